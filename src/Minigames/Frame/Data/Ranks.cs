using SkiaSharp;

namespace Glyphora.Minigames;

/// <param name="RankLevel">How many levels lie before this rank.</param>
/// <param name="PercentPlayersComplete">The percentage of players who are said to complete this rank.</param>
/// <param name="RankCheckpoints">
/// The checkpoints, in levels from the rank's start. The last one is the rank's length.
/// </param>
public sealed record MinigameLevelRank(
    int RankLevel, decimal PercentPlayersComplete, string RankName, IReadOnlyList<int> RankCheckpoints)
{
    public enum RankNames { None, Gold, Platinum, Ruby, Diamond, Master }

    static readonly SKColor[] RankColors =
        [new(98, 98, 98), new(189, 156, 19), new(128, 97, 183), new(225, 22, 60), new(98, 180, 243), new(255, 175, 38)];

    static readonly SKColor[] TitleColors =
        [default, new(252, 219, 69), new(180, 145, 227), new(255, 26, 69), new(163, 210, 253), new(255, 175, 38)];

    public int NumCheckpoints => RankCheckpoints.Count;

    /// <summary>Whether this is the time before the first rank.</summary>
    public bool IsNone => RankName == nameof(RankNames.None);

    /// <summary>The colour of bars. It is grey for a rank that only the tuning knows.</summary>
    public SKColor Color => ColorOf(Known ?? RankNames.None);

    public SKColor TitleColor => Known is { } known ? TitleColors[(int)known] : SKColors.Silver;

    /// <summary>The rank's name as the player reads it.</summary>
    public string Title => Known is { } known ? TitleOf(known) : Markup.Escape(RankName);

    /// <summary>The heading of a bar or a window; empty before the first rank.</summary>
    public string Heading => IsNone ? "" : Title.ToUpperInvariant();

    /// <summary>The rank among those that the game knows; null for one that only the tuning knows.</summary>
    public RankNames? Known => Enum.GetNames<RankNames>().Contains(RankName) ? Enum.Parse<RankNames>(RankName) : null;

    public static RankNames RankIndexToName(int index) =>
        Enum.IsDefined((RankNames)index) ? (RankNames)index : RankNames.None;

    public static SKColor ColorOf(RankNames rank) => RankColors[(int)rank];

    public static string TitleOf(RankNames rank) => Localization.Localize($"rank_{rank}".ToLowerInvariant(), $"{rank}");
}

public sealed record MinigameRankData(IReadOnlyList<MinigameLevelRank> Ranks)
{
    public static readonly IReadOnlyList<int> UsualCheckpoints = [5, 15, 25, 35, 50, 75, 100];

    public static readonly MinigameRankData Usual = new(
    [
        .. new[] { 85, 60, 30, 10, 0.5m, 0.5m }.Select((percent, index) => new MinigameLevelRank(
            100 * index, percent, $"{MinigameLevelRank.RankIndexToName(index)}", UsualCheckpoints)),
    ]);

    /// <returns>Null for a table that can't be used, because it is empty, out of order, or lacks checkpoints.</returns>
    public static MinigameRankData? Read(List<object?>? rows)
    {
        var ranks = (rows ?? []).Select(row => new JsonDictionary(row as Dictionary<string, object?>))
            .Select(row => new MinigameLevelRank(
                row.GetInt("level"), row.GetDecimal("pct", 0), row.GetString("name"),
                [.. (row.GetList("checkpoints") ?? []).Select(offset => Json.As<int>(offset) ?? 0)]))
            .ToList();
        return Rises([.. ranks.Select(rank => rank.RankLevel)], above: -1) &&
            ranks.TrueForAll(rank => Rises(rank.RankCheckpoints, above: 0)) ? new(ranks) : null;

        static bool Rises(IReadOnlyList<int> numbers, int above) =>
            numbers.Count > 0 && numbers.Prepend(above).Zip(numbers).All(pair => pair.First < pair.Second);
    }
}

public static class MinigamesUtils
{
    static readonly string[] Numerals = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII"];

    public static string RomanNumeralize(int number) => Numerals[Math.Clamp(number, 1, Numerals.Length) - 1];

    public static string ColorToHex(SKColor color) => $"{color.Red:X2}{color.Green:X2}{color.Blue:X2}";

    /// <summary>Writes a price or a balance.</summary>
    public static string Amount(decimal amount) =>
        amount.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers);
}
