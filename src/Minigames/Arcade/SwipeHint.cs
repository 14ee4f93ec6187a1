namespace Glyphora.Minigames;

/// <summary>A hand that shows how to drag to both sides.</summary>
public static class SwipeHint
{
    /// <param name="y">The height above the parent's lower edge.</param>
    public static SceneObject Add(SceneObject parent, float y)
    {
        var hint = new SceneObject("Swipe", parent, active: false) { Anchor = new(0.5f, 0), Y = y };
        float[] stops = [0, 260, 0, -260, 0];
        TracingHand.Add(hint, [.. stops.Select(x => new SceneObject("Stop", hint) { X = x })], seconds: 2);
        return hint;
    }
}
