namespace Glyphora.Client;

/// <summary>
/// The short time after a click has changed what is under the pointer. The second half of a double click was meant for
/// what was there before, and is ignored.
/// </summary>
public struct DoubleClick
{
    public const float Seconds = 0.35f;

    double? start;

    public readonly bool IsOver => start is not { } begun || Stage.Current.Clock.RealNow - begun >= Seconds;

    public void Begin() => start = Stage.Current.Clock.RealNow;
}

/// <summary>A wait in a show, for who looks on. A click ends it, but not the second half of a double click.</summary>
public static class Spectator
{
    public static Wait Seconds(double seconds)
    {
        var pointer = Stage.Current.Input.Pointer;
        var presses = pointer.Presses;
        var all = Wait.Seconds(seconds);
        var hasty = Wait.RealSeconds(DoubleClick.Seconds);
        return Wait.Until(() =>
        {
            if (!hasty.IsOver)
                presses = pointer.Presses;
            return all.IsOver || pointer.Presses > presses;
        });
    }
}
