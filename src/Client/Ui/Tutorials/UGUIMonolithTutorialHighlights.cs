namespace Glyphora.Client;

/// <summary>Makes one object of a list bright at a time, in its place.</summary>
public sealed class UGUIMonolithTutorialHighlights : Component
{
    Raised? current;

    public required IReadOnlyList<SceneObject> Highlights { get; init; }

    /// <param name="stage">The layer above which the bright object lies.</param>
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
