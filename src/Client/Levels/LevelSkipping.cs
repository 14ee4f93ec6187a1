using System.Globalization;

namespace Glyphora.Client;

/// <summary>A level that was skipped because the player is quick. Times are in milliseconds.</summary>
public sealed record SkippedLevel(string Word, int Index, int AvgCompletionTime, int SkipTriggerCompletionTime)
{
    public override string ToString() => Json.Write(new Dictionary<string, object>
    {
        ["word"] = Word,
        ["index"] = Index,
        ["avgCompletionTime"] = AvgCompletionTime,
        ["skipTriggerCompletionTime"] = SkipTriggerCompletionTime,
    });

    /// <summary>Reads a stored text; null when it is damaged.</summary>
    public static SkippedLevel? Decode(string? json) => Json.ReadObject(json) is { } members &&
        new JsonDictionary(members) is var skipped && skipped.Contains("word")
            ? new SkippedLevel(skipped.GetString("word"), skipped.GetInt("index"), skipped.GetInt("avgCompletionTime"),
                skipped.GetInt("skipTriggerCompletionTime"))
            : null;

    public string ToDebugString() => string.Create(CultureInfo.InvariantCulture,
        $"{Index}: {Word}\t\t{AvgCompletionTime / 1000.0:##,###.00}sec" +
        $"\t\tSkip Trigger: {SkipTriggerCompletionTime / 1000.0:##,###.00}sec");
}

/// <summary>
/// Lets quick players skip levels of the level-skip curve. It stores their position on it and which levels they
/// skipped, and measures how long a level takes them.
/// </summary>
public sealed class LevelSkipping
{
    const string SkippedKey = "skipped_levels";
    const string StatusKey = "skip_current_level_info";

    double started;

    public LevelSkipping()
    {
        SkippedLevels = ReadSkipped(Stage.Settings.GetString(SkippedKey));
        (Position, IsCompleted) = ReadStatus(Stage.Settings.GetString(StatusKey));
    }

    /// <summary>The skipped levels, the newest first.</summary>
    public List<SkippedLevel> SkippedLevels { get; }

    /// <summary>The player's position on the level-skip curve; null while it isn't in use.</summary>
    public int? Position { get; private set; }

    /// <summary>Whether the level at that position was finished.</summary>
    public bool IsCompleted { get; private set; }

    /// <summary>The position and whether it is completed, as they are stored.</summary>
    public Dictionary<string, object?> Status
    {
        get
        {
            var status = new Dictionary<string, object?>();
            if (Position != null)
                status["index"] = Position;
            if (Position != null || IsCompleted)
                status["status"] = IsCompleted ? "completed" : "started";
            return status;
        }
    }

    public bool LevelCompletedInLessThanAverage { get; private set; }
    public int LevelCompletionInMillis { get; private set; }

    public void StartLevel()
    {
        started = Stage.Current.Clock.RealNow;
        LevelCompletedInLessThanAverage = false;
    }

    public void CompleteLevel(float avgCompletionTime)
    {
        LevelCompletionInMillis = (int)((Stage.Current.Clock.RealNow - started) * 1000);
        LevelCompletedInLessThanAverage = LevelCompletionInMillis < (int)(avgCompletionTime * 1000);
        SetStatus(Position, isCompleted: true);
    }

    /// <summary>Skips the quickest of the levels ahead. Returns false when none of them has a time.</summary>
    public bool SkipQuickest(IReadOnlyList<GameLevel> curve, int level)
    {
        var quickest = curve
            .Skip(PositionOf(level, curve))
            .Where(candidate => candidate.AvgCompletionTime > 0 && !IsSkipped(candidate))
            .MinBy(candidate => candidate.AvgCompletionTime);
        if (quickest is null)
            return false;

        SkippedLevels.Insert(0, new SkippedLevel(quickest.Word, quickest.LevelIndex,
            (int)(quickest.AvgCompletionTime * 1000), LevelCompletionInMillis));
        StoreSkipped();
        return true;
    }

    /// <summary>The next level of the level-skip curve, or null beyond its end.</summary>
    public GameLevel? NextLevel(IReadOnlyList<GameLevel> curve, int level)
    {
        var position = PositionOf(level, curve);
        if (position >= curve.Count)
            return null;

        SetStatus(position, isCompleted: false);
        return curve[position];
    }

    /// <summary>Leaves the level-skip curve.</summary>
    public void Leave()
    {
        if (Position != null)
            SetStatus(null, isCompleted: false);
    }

    /// <summary>
    /// Where a player's level stands on a curve. Each one that was skipped before it moves it by one.
    /// </summary>
    public int PositionOf(int level, IReadOnlyList<GameLevel> curve)
    {
        var position = level - 1;
        for (var i = 0; SkippedLevels.Count > 0 && i <= position && i < curve.Count; i++)
        {
            if (IsSkipped(curve[i]))
                position++;
        }

        return position;
    }

    /// <summary>Forgets everything. For the debug menu.</summary>
    public void Erase()
    {
        SetStatus(null, isCompleted: false);
        SkippedLevels.Clear();
        StoreSkipped();
        LevelCompletedInLessThanAverage = false;
    }

    bool IsSkipped(GameLevel level) => SkippedLevels.Exists(skipped => skipped.Word == level.Word);

    void SetStatus(int? position, bool isCompleted)
    {
        (Position, IsCompleted) = (position, isCompleted);
        Stage.Settings.SetString(StatusKey, Json.Write(Status));
    }

    // Each element of the stored list is a text that contains JSON.
    void StoreSkipped() =>
        Stage.Settings.SetString(SkippedKey, Json.Write(SkippedLevels.Select(skipped => skipped.ToString())));

    static List<SkippedLevel> ReadSkipped(string text) =>
        [.. (Json.Read<string[]>(text) ?? []).Select(SkippedLevel.Decode).OfType<SkippedLevel>()];

    static (int? Position, bool IsCompleted) ReadStatus(string text)
    {
        var status = new JsonDictionary(Json.ReadObject(text));
        int? position = status.GetInt("index", -1) is >= 0 and var index ? index : null;
        return (position, status.GetString("status") == "completed");
    }
}
