using System.Globalization;

namespace Glyphora.Player;

/// <summary>How a game is to be played.</summary>
/// <param name="Profile">The folder in which the game stores what it remembers.</param>
/// <param name="Now">When the game starts, on the clocks of the device's zone, or with a Z behind it in UTC.</param>
/// <param name="Language">Two letters, as "es".</param>
/// <param name="Late">How many seconds each reply of a server takes, as "2" or "0.5-3".</param>
/// <param name="Zone">Where the device is, as "America/Los_Angeles"; the server is always in UTC.</param>
public sealed record Options(
    string Script, string? Profile, string? Product = null, int Seed = 1, DateTime? Now = null, string? Language = null,
    string Late = "0", TimeZoneInfo? Zone = null)
{
    public const string Usage = "usage: [--profile DIR] [--product NAME] [--seed N] [--now 2026-12-26T09:00] " +
        "[--zone America/Los_Angeles] [--late SECONDS] [--language es] SCRIPT";

    /// <summary>When a game starts unless it is told otherwise: never the real date, or scripts would age.</summary>
    public static readonly DateTime UsualStart = new(2026, 3, 3, 9, 0, 0);

    /// <summary>The name of the script's folder, which is that of the feature it plays; "" without a script.</summary>
    public string FolderName =>
        Script == "" ? "" : Path.GetFileName(Path.GetDirectoryName(Path.GetFullPath(Script))) ?? "";

    /// <summary>When the game starts, in UTC.</summary>
    public DateTime Start => Now is { Kind: DateTimeKind.Utc } start
        ? start
        : TimeZoneInfo.ConvertTimeToUtc(Now ?? UsualStart, Zone ?? TimeZoneInfo.Utc);

    /// <summary>
    /// The folder of the product that is played. As on a player's machine, each of our games has its own.
    /// </summary>
    public string FolderIn(string profile) => Client.WordApp.GetGameEnum(Product ?? "") is var game &&
        game != Client.GameNames.Glyphora ? Path.Combine(profile, $"{game}") : profile;

    /// <exception cref="FormatException">The arguments make no sense; the message says which.</exception>
    public static Options Read(string[] arguments)
    {
        var options = new Options("", null);
        for (var i = 0; i < arguments.Length; i++)
        {
            var argument = arguments[i];
            if (!argument.StartsWith("--"))
            {
                options = options with { Script = argument };
                continue;
            }

            var value = ++i < arguments.Length ? arguments[i] : throw new FormatException($"{argument} needs a value.");
            options = argument switch
            {
                "--profile" => options with { Profile = value },
                "--product" => options with { Product = value },
                "--language" => options with { Language = value },
                "--seed" => options with { Seed = int.Parse(value, CultureInfo.InvariantCulture) },
                "--late" => options with { Late = value },
                "--zone" => options with { Zone = FindZone(value) },
                "--now" => options with { Now = ReadTime(value) },
                _ => throw new FormatException($"{argument} is unknown."),
            };
        }

        return options.Script != "" ? options : throw new FormatException("Which script?");
    }

    static DateTime ReadTime(string text) =>
        DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);

    static TimeZoneInfo FindZone(string name) => TimeZoneInfo.TryFindSystemTimeZoneById(name, out var zone)
        ? zone
        : throw new FormatException($"There is no time zone {name}.");
}
