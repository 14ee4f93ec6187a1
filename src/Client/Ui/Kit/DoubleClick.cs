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
