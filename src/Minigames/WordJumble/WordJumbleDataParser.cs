using System.Globalization;

namespace Glyphora.Minigames.WordJumble;

public sealed record WordJumbleLevel(string Category, IReadOnlyList<string> LevelWords);

/// <summary>Makes levels: a theme that wasn't played lately, and a word of it for each length of the level.</summary>
/// <param name="wordData">The words of each theme and length, joined by "-".</param>
/// <param name="perLevelData">The lengths of the words in each level from 0 on, joined by "-".</param>
public sealed class WordJumbleDataParser(string wordData, string perLevelData)
{
    readonly Dictionary<string, Dictionary<string, string>> availableData = Read(wordData);
    readonly Dictionary<string, Dictionary<string, string>> levelData = Read(perLevelData);
    readonly ThemeHistory usedKeys = new([]);

    /// <summary>Makes a level. After the last one, its lengths are used again.</summary>
    public WordJumbleLevel GetLevel(int level)
    {
        var category = usedKeys.Draw(availableData.Keys);
        var lengths = levelData[Math.Clamp(level, 0, levelData.Count - 1).ToString(CultureInfo.InvariantCulture)];
        return new(category, [.. lengths["WordLength"].Split('-')
            .Select(length => availableData[category][length].Split('-').Draw())]);
    }

    static Dictionary<string, Dictionary<string, string>> Read(string text) =>
        Json.Read<Dictionary<string, Dictionary<string, string>>>(text)!;
}
