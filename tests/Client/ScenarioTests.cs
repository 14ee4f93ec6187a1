using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Glyphora.Client.Tests;

/// <summary>Plays the scripts below tests/Player/scenarios, each in a process and with a profile of its own.</summary>
[Trait("Long", "yes")]
public class ScenarioTests
{
    /// <summary>Far more than any script takes on a busy machine: only one that hangs gets there.</summary>
    static readonly TimeSpan Limit = TimeSpan.FromMinutes(5);

    /// <summary>West and east, with summer time and without, and with odd half hours.</summary>
    static readonly string[] Zones =
    [
        "Europe/Berlin", "Asia/Tokyo", "America/Sao_Paulo", "Pacific/Auckland", "America/Los_Angeles", "Asia/Kolkata",
        "Pacific/Honolulu", "Australia/Sydney", "America/St_Johns", "Pacific/Kiritimati",
    ];

    /// <summary>Whether the machine knows them by these names, as Windows doesn't.</summary>
    internal static bool HasZones => TimeZoneInfo.TryFindSystemTimeZoneById(Zones[0], out _);

    /// <summary>Each script, such as "core/restart.txt", and the options with which it is played.</summary>
    public static TheoryData<string, string> Plays
    {
        get
        {
            var plays = new TheoryData<string, string>();
            foreach (var file in Directory.GetFiles(Folder(), "*.txt", SearchOption.AllDirectories))
            {
                var name = Path.GetRelativePath(Folder(), file).Replace('\\', '/');
                plays.Add(name, "");
                if (SecondPlay(name) is { } options)
                    plays.Add(name, options);
            }

            return plays;
        }
    }

    [Theory]
    [MemberData(nameof(Plays))]
    public async Task It_plays_out(string name, string options)
    {
        // The player stands in its own output folder, with the game server beside it.
        var build = Path.GetRelativePath(Path.Combine(Folder(), "../../Client/bin"), AppContext.BaseDirectory);
        var program = Path.GetFullPath(Path.Combine(Folder(), "../bin", build, "Glyphora.Player"));
        string[] arguments =
            [.. options.Split(' ', StringSplitOptions.RemoveEmptyEntries), Path.Combine(Folder(), name)];
        using var player = Process.Start(
            new ProcessStartInfo(program + (OperatingSystem.IsWindows() ? ".exe" : ""), arguments)
            {
                RedirectStandardError = true,
            })!;
        var said = player.StandardError.ReadToEndAsync();
        var isInTime = player.WaitForExit(Limit);
        if (!isInTime)
            player.Kill(entireProcessTree: true);
        Assert.True(isInTime, $"It didn't end within {Limit.TotalMinutes} minutes. {await said}");
        Assert.True(player.ExitCode == 0, $"{await said}\nIt was played with: {string.Join(' ', arguments)}");
    }

    /// <summary>
    /// A third of the scripts is played with late replies too, and another third in some other part of the world. The
    /// name decides, so that it is always the same.
    /// </summary>
    static string? SecondPlay(string name)
    {
        var lot = name.Sum(letter => letter);
        return (lot % 3) switch
        {
            0 => "--late 0.5-3",
            1 when HasZones => $"--zone {Zones[lot / 3 % Zones.Length]}",
            _ => null,
        };
    }

    /// <summary>A file among the scripts, for the tests that play in their own process.</summary>
    internal static string PathOf(string name) => Path.Combine(Folder(), name);

    static string Folder([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../Player/scenarios");
}
