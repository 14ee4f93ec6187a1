using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Glyphora.Client.Tests;

/// <summary>Plays the scripts in tests/Player/scenarios, each in a process and with a profile of its own.</summary>
public class ScenarioTests
{
    public static TheoryData<string> Names =>
        [.. Directory.GetFiles(Folder(), "*.txt").Select(file => Path.GetFileName(file))];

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
        var said = await player.StandardError.ReadToEndAsync();
        await player.WaitForExitAsync();
        Assert.True(player.ExitCode == 0, said);
    }

    static string Folder([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../Player/scenarios");
}
