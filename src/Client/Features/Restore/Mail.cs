using System.Text.RegularExpressions;

namespace Glyphora.Client.Features.Restore;

/// <summary>
/// A mail from the server. The game's own server sends none, but writes them into a folder in which the game can read
/// them. If the player is on another server, that isn't possible, and the code proves that the address is theirs.
/// </summary>
public sealed partial record Mail(string To, string Body)
{
    public string Code => Digits.Match(Body).Value;

    [GeneratedRegex("[0-9]{5}")]
    private static partial Regex Digits { get; }

    /// <summary>Reads a mail. Null if it isn't on this machine.</summary>
    public static Mail? Read(string name)
    {
        try
        {
            var path = Path.Combine(Stage.One<LocalServer>().DataFolder, "outbox", Path.GetFileName(name));
            return File.Exists(path) && File.ReadAllLines(path) is [var to, _, "", var body, ..]
                ? new(to.Replace("To: ", ""), body)
                : null;
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The mail can't be read: {problem.Message}");
            return null;
        }
    }
}
