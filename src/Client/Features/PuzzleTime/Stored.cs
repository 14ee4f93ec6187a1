namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>Reads and writes the event's settings, each of which has a key of its own.</summary>
static class Stored
{
    public static int Number(string key, int usual = 0) => Stage.Settings.GetInt(key, usual);
    public static bool Flag(string key, bool usual = false) => Number(key, usual ? 1 : 0) == 1;
    public static string Text(string key, string usual = "") => Stage.Settings.GetString(key, usual);

    public static void Set(string key, bool flag) => Set(key, flag ? 1 : 0);
    public static void Set(string key, int number) => Stage.Settings.SetInt(key, number);
    public static void Set(string key, float number) => Stage.Settings.SetFloat(key, number);
    public static void Set(string key, string text) => Stage.Settings.SetString(key, text);
    public static void Set(string key, int[] list) => PlainLists.SetInts(key, list);
    public static void Set(string key, string[] list) => PlainLists.SetTexts(key, list);

    public static void Delete(params string[] keys) => Array.ForEach(keys, Stage.Settings.DeleteKey);
}

/// <summary>Stores in which level the last piece was laid, and how many levels ago that was.</summary>
public sealed class PuzzleCollectionV2_EventProgress
{
    const string LevelKey = "pc_last_lvl", LapsedKey = "pc_lvl_lapsed", IntervalKey = "pc_lvl_itvl";
    const string ModeKey = "pc_last_mode", PackKey = "pc_last_mode_subid";

    public int LastLevel { get; set; }

    /// <summary>The number of levels since the last piece; below 0 before the first piece of a run.</summary>
    public int LevelsLapsed { get; set; } = -1;

    public int LevelInterval { get; set; }
    public GameplayMode LastMode { get; set; } = GameplayMode.NormalProgression;
    public string LastModeSecondaryId { get; set; } = "";

    public static void Delete() => Stored.Delete(LevelKey, LapsedKey, IntervalKey, ModeKey, PackKey);

    public void Load()
    {
        LastLevel = Stored.Number(LevelKey);
        LevelsLapsed = Stored.Number(LapsedKey, -1);
        LevelInterval = Stored.Number(IntervalKey);
        LastModeSecondaryId = Stored.Text(PackKey);
        LastMode = (GameplayMode)Stored.Number(ModeKey, (int)GameplayMode.NormalProgression);
        SavedRecords.Keep(LevelKey, this, _ => Save());
    }

    public void Save()
    {
        Stored.Set(LevelKey, LastLevel);
        Stored.Set(LapsedKey, LevelsLapsed);
        Stored.Set(IntervalKey, LevelInterval);
        Stored.Set(ModeKey, (int)LastMode);
        Stored.Set(PackKey, LastModeSecondaryId);
    }
}

/// <summary>How many levels without a piece follow one that had a piece.</summary>
public sealed class PuzzleCollectionEcon
{
    public static PuzzleCollectionEcon Current => Stage.One<PuzzleCollectionEcon>();

    public int MinLevelInterval { get; set; } = 2;
    public int MaxLevelInterval { get; set; } = 2;
}
