namespace Glyphora.Client;

/// <summary>Makes a tap beside a card press one of its buttons, if the player could press that now.</summary>
sealed class TapBeside(Func<Button?> button) : Component, IClick
{
    DoubleClick opening;

    public void OnClick(Pointer pointer)
    {
        if (button() is { IsUsable: true } way && opening.IsOver)
            way.Click();
    }

    protected override void OnEnable() => opening.Begin();
}
