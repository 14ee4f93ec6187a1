using System.Globalization;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.CategoryPacks.CategoryColorCode;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary><see cref="None"/> is the colour of packs that are locked.</summary>
public enum CategoryColorCode
{
    None, Color1, Color2, Color3, Color4, Color5, Color6, Color7, Color8, Color9, Color10,
    Color11, Color12, Color13, Color14, Color15, Color16, Color17, Color18, Color19,
}

/// <param name="ColorValue">The colour of labels and tiles. It is light enough for dark letters.</param>
public sealed record CategoryColor(CategoryColorCode ColorType, SKColor ColorValue)
{
    /// <summary>A dark form of the colour, for letters on paper and for edges.</summary>
    public SKColor Deep
    {
        get
        {
            ColorValue.ToHsl(out var hue, out var saturation, out _);
            return SKColor.FromHsl(hue, Math.Min(saturation, 70), 30);
        }
    }
}

public sealed record CategoryCompletionReward(string BundleId, Dictionary<GameEventRewardType, decimal> Rewards);

/// <summary>A pack of a hundred levels about one subject.</summary>
/// <param name="Suffix">The number of the pack among those with the same subject, as a Roman numeral.</param>
public sealed record CategoryPackInfo(
    int PackId, string Title, string Suffix, decimal Cost, CategoryColorCode Color, bool TimeLimited = false)
{
    public bool IsTimeLimited { get; private set; } = TimeLimited;

    public DateTime AvailableDate { get; private set; }

    /// <summary>How many days the pack can be bought.</summary>
    public float AvailableDuration { get; private set; }

    public string FullTitle => $"{Title} {Suffix}";

    public string Picture => $"packs/{Title.Split(' ', '\'')[0].ToLowerInvariant()}";

    public DateTime ExpiryDate => AvailableDate.AddDays(AvailableDuration);

    /// <summary>Whether the pack can be bought now. A player who owns it can play it at any time.</summary>
    public bool IsAvailable =>
        !IsTimeLimited || DateTimeCheat.ServerNow >= AvailableDate && DateTimeCheat.ServerNow <= ExpiryDate;

    public void SetTimeLimited(DateTime start, float days)
    {
        AvailableDate = start;
        AvailableDuration = days;
        IsTimeLimited = true;
    }
}

/// <summary>Sorts packs that the player doesn't own, the cheapest first.</summary>
public sealed class LockedCategoryPacksComparer : IComparer<CategoryPackInfo>
{
    public int Compare(CategoryPackInfo? x, CategoryPackInfo? y) => x!.Cost != y!.Cost
        ? x.Cost.CompareTo(y.Cost)
        : string.Compare(x.FullTitle, y.FullTitle, StringComparison.InvariantCulture);
}

/// <summary>The catalogue of all packs.</summary>
public sealed class CategoryPackData
{
    /// <summary>The gifts for reaching the goal, which is a number of finished packs. One of them is drawn.</summary>
    public static readonly IReadOnlyList<CategoryCompletionReward> RewardBundleEcon =
    [
        Coins("Bundle1", 250), Coins("Bundle6", 150), Coins("Bundle7", 75), Coins("Bundle8", 200),
        Coins("Bundle9", 100),
    ];

    public static readonly IReadOnlyList<CategoryColor> ColorList =
    [
        .. ("E9DCC0 FFB85C C9A8FF 9BDC6E 7CC4FF 6FD6E0 A9B8FF FF9E86 FFDD55 F5A8E0 " +
            "C4EC7A F2A35E FF9A45 9DBBF5 8FDDB4 FFD07A BFE4FA FF9494 FFA8C2 E3B778")
            .Split(' ').Select((code, i) => new CategoryColor((CategoryColorCode)i, Palette.Hex($"#{code}"))),
    ];

    public IReadOnlyList<CategoryPackInfo> PackList { get; } =
    [
        new(0, "ANIMALS", "I", 0, Color1),
        new(1, "ANIMALS", "II", 700, Color1),
        new(2, "PLANTS", "I", 400, Color3),
        new(3, "COMPUTERS", "I", 500, Color6),
        new(4, "SPORTS", "I", 100, Color8),
        new(5, "ADJECTIVES", "I", 200, Color2),
        new(6, "ADJECTIVES", "II", 300, Color2),
        new(7, "ADJECTIVES", "III", 500, Color2),
        new(8, "ADJECTIVES", "IV", 700, Color2),
        new(9, "ADJECTIVES", "V", 900, Color2),
        new(10, "ADJECTIVES", "VI", 1200, Color2),
        new(11, "ADJECTIVES", "VII", 1500, Color2),
        new(12, "FOOD", "I", 200, Color7),
        new(13, "FOOD", "II", 1200, Color7),
        new(14, "TRANSPORT", "I", 300, Color4),
        new(15, "ADVERBS", "I", 400, Color9),
        new(16, "ADVERBS", "II", 1500, Color9),
        new(17, "SHIPS", "I", 900, Color5),
        new(18, "SPRING", "I", 900, Color10, TimeLimited: true),
        new(19, "SUMMER", "I", 900, Color15, TimeLimited: true),
        new(20, "FALL", "I", 900, Color11, TimeLimited: true),
        new(21, "WINTER", "I", 900, Color16, TimeLimited: true),
        new(22, "HALLOWEEN", "I", 900, Color12, TimeLimited: true),
        new(23, "CHRISTMAS", "I", 900, Color17, TimeLimited: true),
        new(24, "THANKSGIVING", "I", 900, Color19, TimeLimited: true),
        new(25, "INDEPENDENCE DAY", "I", 900, Color13, TimeLimited: true),
        new(26, "VALENTINE'S DAY", "I", 900, Color18, TimeLimited: true),
        new(27, "BACK TO SCHOOL", "I", 900, Color14, TimeLimited: true),
    ];

    /// <summary>
    /// Reads from the server's tuning when seasonal packs can be bought. A pack that isn't mentioned keeps its time.
    /// </summary>
    public void ReadWindows(JsonDictionary knobs)
    {
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        foreach (var entry in knobs.GetJsonDictionary("cat")?.GetList("ltc") ?? [])
        {
            var window = new JsonDictionary(entry as Dictionary<string, object?>);
            var date = window.GetSafeString("start_date");
            if (window.Find<int>("id") is { } id &&
                DateTime.TryParse(date, CultureInfo.InvariantCulture, utc, out var start) &&
                window.Find<float>("duration") is >= 0 and var days && days < (DateTime.MaxValue - start).Days)
                PackList.FirstOrDefault(pack => pack.PackId == id)?.SetTimeLimited(start, days);
            else
                Log.Warning($"The days of a seasonal pack can't be read: {Json.Write(entry)}");
        }
    }

    static CategoryCompletionReward Coins(string id, decimal coins) =>
        new(id, new() { [GameEventRewardType.Coins] = coins });
}
