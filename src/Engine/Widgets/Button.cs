namespace Glyphora.Engine;

public class Button : Widget, IClick
{
    public event Action? Clicked;

    /// <summary>Raised when the pointer goes down on the button.</summary>
    public event Action? Pressed;

    /// <summary>Does what a click does.</summary>
    public virtual void Click()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Clicked))
            Log.Try(listener, $"The button {Object.Name} failed");
    }

    public virtual void OnClick(Pointer pointer)
    {
        if (IsUsable)
            Click();
    }

    public override void OnPress(Pointer pointer)
    {
        base.OnPress(pointer);
        if (IsUsable)
            Pressed?.Invoke();
    }
}
