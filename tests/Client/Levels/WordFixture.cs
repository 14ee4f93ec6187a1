using System.Text.Json;
using Glyphora.Client.Levels;
using Glyphora.Engine;

namespace Glyphora.Client.Tests.Levels;

/// <summary>A new game with a handful of words in files of its own, for a player that a test describes.</summary>
public sealed class WordFixture : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("levels-").FullName;

    public WordFixture(int seed = 1)
    {
        _ = new Stage(seed: seed);
        LevelContext.Current = Context;
        Context.Files = new LevelFiles(folder);
    }

    public LevelContext Context { get; } = new();

    /// <summary>Writes one list a word length: "CommonWords", "AT CAT ACT".</summary>
    public WordFixture Words(string list, string words, string bucket = "A")
    {
        foreach (var length in words.Split(' ').GroupBy(word => word.Length))
            Write($"WordGroups/{bucket}/{list}/{length.Key}", JsonSerializer.Serialize(length));
        return this;
    }

    public WordFixture Write(string name, string json)
    {
        var path = Path.Combine(folder, name + ".json");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, json);
        return this;
    }

    /// <summary>Writes a curve of levels with their words only, or with "WORD:answers:seconds".</summary>
    public WordFixture Curve(string name, params string[] levels) =>
        Write($"Levels/android/{name}", JsonSerializer.Serialize(new
        {
            levels = levels.Select((level, i) =>
            {
                var parts = level.Split(':');
                return new
                {
                    l = WordText.Letters(parts[0]),
                    r = parts.ElementAtOrDefault(1) ?? parts[0],
                    n = (i + 1).ToString(),
                    c_t = parts.ElementAtOrDefault(2),
                };
            }),
        }));

    /// <summary>Starts the game again with what it stored.</summary>
    public void Restart()
    {
        var settings = Stage.Settings;
        _ = new Stage();
        foreach (var key in StoredKeys.Where(settings.HasKey))
            Stage.Settings.SetString(key, settings.GetString(key));
        LevelContext.Current = Context;
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static readonly string[] StoredKeys = ["PP_currPL", "klvpct_pw_vars", "skipped_levels", "skip_current_level_info"];
}
