using System.Runtime.InteropServices;

namespace Glyphora.Engine;

/// <summary>
/// The machine's clocks. Unlike the system's own stopwatch, timestamps go on while the machine sleeps, and so tell how
/// long it has been on. They begin anew when it is started.
/// </summary>
public sealed partial class MachineTime : TimeProvider
{
    const int LinuxBootTime = 7, MacContinuousTime = 4;

    public override long TimestampFrequency =>
        OperatingSystem.IsWindows() ? base.TimestampFrequency : TimeSpan.NanosecondsPerTick * TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        if (OperatingSystem.IsWindows())
            return base.GetTimestamp(); // counts sleep already

        _ = clock_gettime(OperatingSystem.IsLinux() ? LinuxBootTime : MacContinuousTime, out var time);
        return time.Seconds * TimestampFrequency + time.Nanoseconds;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Span time);

    struct Span
    {
        public nint Seconds, Nanoseconds;
    }
}
