namespace Glyphora.Client.Spare;

/// <summary>Lets its object appear with a level and disappear just before the level ends.</summary>
public sealed class AnimatedTransitionUIElement : Component
{
    const float InSeconds = 0.25f, OutSeconds = 0.5f, FigureOutSeconds = 0.75f;

    Group canvasGroup = null!;

    /// <summary>Whether the object has an animation of its own. It then disappears more slowly.</summary>
    public bool SpineAnimation { get; init; }

    /// <summary>The wait before the object disappears, in seconds.</summary>
    public float OutDelay { get; init; }

    /// <summary>Whether the object fades in. Otherwise it is visible from the start.</summary>
    public bool TransitionIn { get; init; }

    protected override void OnCreate() => canvasGroup = Object.GetOrAdd<Group>();

    protected override void OnStart()
    {
        MainController.Instance?.OnBeforeLevelComplete.Add(Leave);
        WordRegion.Instance?.OnBeforeLevelComplete.Add(_ => canvasGroup.ReceivesTouches = false);
        if (MainController.Instance == null)
        {
            Enabled = WordRegion.Instance != null;
            return;
        }

        if (TransitionIn)
            Object.Fade(1, InSeconds, from: 0);
    }

    void Leave(MainController level)
    {
        if (SpineAnimation)
            Object.Fade(0, FigureOutSeconds);
        else
            Object.Fade(0, OutSeconds).After(OutDelay);
    }
}
