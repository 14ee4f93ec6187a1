using System.Text.RegularExpressions;

namespace Glyphora.Client.Features.Restore;

/// <summary>
/// A mail of the game's own server, which sends none but leaves them in a folder. Another server's folder is out of
/// reach, so there the code proves the address.
/// </summary>
public sealed partial record Mail(string To, string Body)
{
    public string Code => Digits.Match(Body).Value;

    [GeneratedRegex("[0-9]{5}")]
    private static partial Regex Digits { get; }

    /// <summary>Null when it doesn't lie on this machine.</summary>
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
