using System.Globalization;

namespace Glyphora.Client.Features.Support;

/// <summary>
/// Keeps the letters that the player writes to the support. Each letter is a file on the player's machine.
/// </summary>
static class SupportLetter
{
    /// <summary>The files of all letters, the oldest first.</summary>
    public static IEnumerable<string> Kept =>
        Directory.Exists(Folder) ? Directory.GetFiles(Folder, "*.json").Order(StringComparer.Ordinal) : [];

    static string Folder => Path.Combine(Stage.DataFolder, "support");

    /// <returns>The file; null if it couldn't be written.</returns>
    public static string? Keep(string text)
    {
        var name = DateTimeCheat.Now.ToString("yyyy-MM-dd-HHmmss-fff", CultureInfo.InvariantCulture);
        var file = Path.Combine(Folder, $"{name}.json");
        var letter = Json.Write(new Dictionary<string, object?>
        {
            ["text"] = text,
            ["tags"] = HelpshiftPlugin.GetTags(),
            ["metadata"] = HelpshiftPlugin.Instance.GetMetadata(),
        }, indented: true);

        var isKept = false;
        Log.Try(() =>
        {
            Directory.CreateDirectory(Folder);
            File.WriteAllText(file, letter);
            isKept = true;
        }, "A letter to the support could not be kept");
        return isKept ? file : null;
    }
}
