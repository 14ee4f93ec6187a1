namespace Glyphora.Client;

/// <summary>Lights one thing of a list at a time, in its place.</summary>
public sealed class UGUIMonolithTutorialHighlights : Component
{
    Raised? current;

    public required IReadOnlyList<SceneObject> Highlights { get; init; }

    /// <param name="stage">What is lit stands above this.</param>
    public SceneObject HighlightByIndex(int index, Raised stage)
    {
        UnhighlightCurrent();
        current = Highlights[index].Add(new Raised { Order = stage.Order + 1 });
        return Highlights[index];
    }

    public void UnhighlightCurrent()
    {
        current?.Remove();
        current = null;
    }
}
