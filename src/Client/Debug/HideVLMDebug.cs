namespace Glyphora.Client;

/// <summary>
/// Makes the button on the same object hide the tab of the debug panel. The hidden tab still opens the panel.
/// </summary>
public sealed class HideVLMDebug : Component
{
    public const string TabTag = "SRDebugButton";

    sealed class State
    {
        public bool Hidden;
    }

    /// <summary>A mark over the button.</summary>
    public required SceneObject StrikeThrough { get; init; }

    /// <summary>Shows the tester a message.</summary>
    public required Action<string> Tell { get; init; }

    public static bool Hidden => Stage.One<State>().Hidden;

    protected override void OnCreate()
    {
        StrikeThrough.GetOrAdd<Group>().Alpha = 0;
        Get<Button>()?.Clicked += Toggle;
    }

    /// <summary>Shows the tab again for a tester who has found this button again.</summary>
    protected override void OnEnable()
    {
        if (Hidden)
            Toggle();
    }

    void Toggle()
    {
        StrikeThrough.Fade(Hidden ? 1 : 0, seconds: 0.2f).InRealTime();
        Stage.One<State>().Hidden = !Hidden;
        foreach (var tab in Stage.Scenes.FindAll<Group>().Where(group => group.Object.Tag == TabTag))
            tab.Alpha = Hidden ? 0 : 1;
        Tell(Hidden
            ? "The Quorvel debug tab will now be <b>hidden</b>.\n" +
                "(You can still double-tap the area to open the debug panel)"
            : "The Quorvel debug tab will be <b>visible</b>");
    }
}
