using System.Globalization;

namespace Glyphora.Player;

/// <summary>How a game is to be played.</summary>
/// <param name="Profile">Where the game remembers.</param>
/// <param name="Now">When the game starts, in UTC, which is also the played device's time.</param>
/// <param name="Language">Two letters, as "es".</param>
public sealed record Options(
    string Script, string? Profile, string? Product = null, int Seed = 1, DateTime? Now = null, string? Language = null)
{
    public const string Usage =
        "usage: [--profile DIR] [--product NAME] [--seed N] [--now 2026-12-26T09:00] [--language es] SCRIPT";

    /// <summary>When a game starts unless it is told otherwise: never the real date, or scripts would age.</summary>
    public static readonly DateTime UsualStart = new(2026, 3, 3, 9, 0, 0);

    /// <summary>As on a player's machine, each sibling remembers in a folder of its own.</summary>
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
                "--now" => options with { Now = DateTime.Parse(value, CultureInfo.InvariantCulture) },
                _ => throw new FormatException($"{argument} is unknown."),
            };
        }

        return options.Script != "" ? options : throw new FormatException("Which script?");
    }
}
