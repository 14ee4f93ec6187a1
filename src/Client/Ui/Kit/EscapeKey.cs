namespace Glyphora.Client;

/// <summary>
/// Makes the Escape key click the button on the same object, if the player could click it now. Close and back buttons
/// have this.
/// </summary>
/// <param name="button">Returns another button to click, or null for none.</param>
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
