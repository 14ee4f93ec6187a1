using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Glyphora.Client.Tests;

/// <summary>Plays the scripts below tests/Player/scenarios, each in a process and with a profile of its own.</summary>
[Trait("Long", "yes")]
public class ScenarioTests
{
    /// <summary>Far more than any script takes on a busy machine: only one that hangs gets there.</summary>
    static readonly TimeSpan Limit = TimeSpan.FromMinutes(5);

    /// <summary>Such as "core/restart.txt".</summary>
    public static TheoryData<string> Names =>
    [
        .. Directory.GetFiles(Folder(), "*.txt", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(Folder(), file).Replace('\\', '/')),
    ];

    [Theory]
    [MemberData(nameof(Names))]
    public async Task It_plays_out(string name)
    {
        // The player stands in its own output folder, with the game server beside it.
        var build = Path.GetRelativePath(Path.Combine(Folder(), "../../Client/bin"), AppContext.BaseDirectory);
        var program = Path.Combine(Folder(), "../bin", build);
        using var player = Process.Start(
            new ProcessStartInfo(Path.Combine(program, "Glyphora.Player"), [Path.Combine(Folder(), name)])
            {
                RedirectStandardError = true,
            })!;
        var said = player.StandardError.ReadToEndAsync();
        var isInTime = player.WaitForExit(Limit);
        if (!isInTime)
            player.Kill(entireProcessTree: true);
        Assert.True(isInTime, $"It didn't end within {Limit.TotalMinutes} minutes. {await said}");
        Assert.True(player.ExitCode == 0, await said);
    }

    /// <summary>A file among the scripts, for the tests that play in their own process.</summary>
    internal static string PathOf(string name) => Path.Combine(Folder(), name);

    static string Folder([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../Player/scenarios");
}
