using System.Text.RegularExpressions;

namespace Glyphora.Client;

/// <summary>A file with words or levels. Its name is given without the extension.</summary>
public sealed record LevelFile(string Name, byte[] Content);

/// <summary>
/// The JSON files of words and levels in one folder. A name such as "Levels/android/en_B/Flattened_Levels_2023" is for
/// one group of players, one device and one curve. Where these have no file of their own, they read the one for
/// everybody: "Levels/en/Flattened_Levels".
/// </summary>
/// <param name="own">A folder in it whose files replace files of the same name.</param>
public sealed partial class LevelFiles(string root, string own = "")
{
    /// <summary>The files that come with the game.</summary>
    public static LevelFiles Shipped { get; } = new(Path.Combine(Assets.Folder, "words"));

    [GeneratedRegex("WordGroups/[A-Z]/|android/|(?<=/en)_[A-Z]|_2023$|_LCS3$")]
    private static partial Regex Special { get; }

    /// <summary>The same files, except for those that the product replaces.</summary>
    public LevelFiles Of(GameNames product) => new(root, $"{product}");

    public byte[]? Read(string name) => Places(name).Select(place => place + ".json")
        .Where(File.Exists).Select(File.ReadAllBytes).FirstOrDefault();

    /// <summary>Every file of a folder; nothing when there is no such folder.</summary>
    public List<LevelFile> ReadFolder(string name)
    {
        var files = Places(name).Where(Directory.Exists).Select(folder => Directory.GetFiles(folder, "*.json"));
        return
        [
            .. from path in files.FirstOrDefault(found => found.Length > 0) ?? []
               select new LevelFile(Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path)),
        ];
    }

    IEnumerable<string> Places(string name) =>
        from folder in new[] { own, "" }
        from wanted in new[] { name, Special.Replace(name, "") }
        select Path.Combine(root, folder, wanted);
}
