namespace Glyphora.Client;

/// <summary>A tap beside a card presses one of its buttons, if the player could press that now.</summary>
sealed class TapBeside(Func<Button?> button) : Component, IClick
{
    /// <summary>The second half of a double click mustn't close what the first has opened.</summary>
    const double Grace = 0.35;

    double shownAt;

    public void OnClick(Pointer pointer)
    {
        if (button() is { IsUsable: true } way && Stage.Clock.RealNow - shownAt >= Grace)
            way.Click();
    }

    protected override void OnEnable() => shownAt = Stage.Clock.RealNow;
}
