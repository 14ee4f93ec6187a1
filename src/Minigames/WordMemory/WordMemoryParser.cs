namespace Glyphora.Minigames.WordMemory;

public sealed record WordMemoryLevel(int Level, int Lives, int Pairs);

/// <summary>Reads the themes with their words, and how hard each level is.</summary>
public sealed class WordMemoryParser
{
    const string Folder = "WordMemory";

    readonly List<WordMemoryLevel> levelDataSource =
        Json.Read<List<WordMemoryLevel>>(MinigameFiles.ReadShared(Folder, "WordMemory_levels"))!;

    public Dictionary<string, string[]> WordDataSource { get; } =
        Json.Read<Dictionary<string, string[]>>(MinigameFiles.Read(Folder, "word_categories"))!;

    /// <summary>The data of a level. After the last one, that one is used again.</summary>
    public WordMemoryLevel GetWordMemoryLevelData(int level) =>
        levelDataSource[Math.Clamp(level, 0, levelDataSource.Count - 1)];
}
