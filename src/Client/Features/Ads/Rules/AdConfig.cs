namespace Glyphora.Client.Features.Ads;

public enum AdTypes
{
    Interstitial = 0,
    Banner = 1,
    Video = 2,
}

/// <summary>The moments at which an interstitial is asked for.</summary>
public enum InterstitialContext
{
    OnMinimize = 1,
    OnLevelComplete = 2,
    OnAppQuit = 3,
    MiniGame = 4,
}

/// <summary>
/// How the ads of one format are tuned. A list of five numbers has one for each age of the installation.
/// </summary>
public class AdConfig(AdTypes adType)
{
    const string AllHigherLevels = "i";

    public AdTypes AdType => adType;

    public bool Enabled { get; set; } = true;

    public int UnlockLevel { get; set; } = 26;

    public List<InterstitialContext> AllowedContext { get; set; } =
        [InterstitialContext.OnMinimize, InterstitialContext.OnLevelComplete, InterstitialContext.OnAppQuit];

    /// <summary>The basic rule: how many seconds lie between two interstitials after levels.</summary>
    public int InterstitialSeconds { get; set; } = 60;

    // Whether the "opts" rule is on. It says how many levels and how many seconds lie between two interstitials.
    public bool OptsSwitch { get; set; }
    public int[] LevelCooldown { get; set; } = [2, 2, 1, 1, 1];
    public int[] TimeCooldown { get; set; } = [120, 120, 90, 60, 60];

    // The level rule: groups of levels by their upper bounds, and for each group how many levels lie between two
    // interstitials.
    public bool LevelBased { get; set; }
    public string[] LevelSet { get; set; } = ["50", "100", "200", "400", AllHigherLevels];
    public int[] LevelInterval { get; set; } = [2, 1, 1, 1, 1];

    /// <summary>When a rule last allowed an interstitial.</summary>
    public DateTime LastInterstitial { get; set; } = DateTimeCheat.UtcNow.AddSeconds(-1000);

    /// <summary>How many levels ago the level rule last allowed an interstitial; -1 before the first.</summary>
    public int LastInterstitalLevel { get; set; } = -1;

    static int AgeBand => App.Player.Age switch { <= 7 => 0, <= 30 => 1, <= 60 => 2, <= 120 => 3, _ => 4 };

    public bool IsOptsEnabled() => OptsSwitch;

    public int GetLevelCooldown() => AgeBand < LevelCooldown.Length ? LevelCooldown[AgeBand] : 2;

    public int GetTimeCooldown() => AgeBand < TimeCooldown.Length ? TimeCooldown[AgeBand] : 120;

    /// <returns>The group of a level; -1 if there is none for it.</returns>
    public int GetLevelSet(int level) =>
        Array.FindIndex(LevelSet, bound => int.TryParse(bound, out var end) && end > level) is var band and >= 0
            ? band
            : Array.IndexOf(LevelSet, AllHigherLevels);

    public int GetLevelInterval(int level) => AtOrLast(LevelInterval, GetLevelSet(level)) ?? 1;

    public override string ToString() =>
        $"[AdConfig] Enabled: {Enabled}, UnlockLevel: {UnlockLevel}, Seconds: {InterstitialSeconds}, " +
        $"AllowedContext: {Json.Write(AllowedContext.ConvertAll(context => $"{context}"))}";

    protected static int? ByAge(int[] list) => AtOrLast(list, AgeBand);

    static int? AtOrLast(int[] list, int index) =>
        index >= 0 && index < list.Length ? list[index] : list.Length > 0 ? list[^1] : null;
}

/// <summary>How the videos are tuned that a player watches to earn coins.</summary>
public sealed class VideoAdConfig(AdTypes adType) : AdConfig(adType)
{
    public int[] VideoCapNonPayer { get; set; } = [4, 5, 6, 6, 6];

    public int[] VideoCapPayer { get; set; } = [3, 3, 3, 3, 3];

    /// <summary>How many minutes after the last video the count starts again.</summary>
    public int VideoCooldownMins { get; set; } = 60;

    public bool ShowStoreButton { get; set; }

    public bool ShowW2EOnStoreClosed { get; set; }

    /// <summary>How many videos this player may watch; null if the list is empty.</summary>
    public int? Cap => ByAge(App.Player.NumPurchase > 0 ? VideoCapPayer : VideoCapNonPayer);
}
