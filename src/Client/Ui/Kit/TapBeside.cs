namespace Glyphora.Client;

/// <summary>Makes a tap beside a card press one of its buttons, if the player could press that now.</summary>
sealed class TapBeside(Func<Button?> button) : Component, IClick
{
    public void OnClick(Pointer pointer)
    {
        if (button() is { IsUsable: true } way)
            way.Click();
    }
}
