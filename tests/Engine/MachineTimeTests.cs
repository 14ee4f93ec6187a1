/*
 * Compares the time elapsed since timestamp zero with the first number in Linux's /proc/uptime,
 * the seconds since boot; elsewhere it passes without checking.
 */
using System.Globalization;

namespace Glyphora.Engine.Tests;

public class MachineTimeTests
{
    [Fact]
    public void Timestamps_tell_how_long_the_machine_has_been_on()
    {
        if (!OperatingSystem.IsLinux())
            return;

        var uptime = double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture);
        Assert.Equal(uptime, new MachineTime().GetElapsedTime(0).TotalSeconds, tolerance: 1);
    }
}
