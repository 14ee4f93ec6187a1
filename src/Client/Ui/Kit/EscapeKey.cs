namespace Glyphora.Client;

/// <summary>
/// Escape clicks the button beside this component, if the player could click it now. Crosses and ways back have it.
/// </summary>
/// <param name="button">Another one; null for nothing at the moment.</param>
public sealed class EscapeKey(Func<Button?>? button = null) : Component
{
    public EscapeKey() : this(null)
    {
    }

    protected override void OnEnable() => Stage.Input.Back.Add(Press);

    protected override void OnDisable() => Stage.Input.Back.Remove(Press);

    bool Press()
    {
        if ((button == null ? Get<Button>() : button()) is not { IsUsable: true } way || !IsOnTop(way.Object))
            return false;

        way.Click();
        return true;
    }

    bool IsOnTop(SceneObject thing)
    {
        var box = Stage.Screen.PixelsOf(thing);
        var top = Stage.Input.Find(Stage.Screen.FromPixels(new(box.MidX, box.MidY)));
        return top == thing || top?.IsBelow(thing) == true;
    }
}
