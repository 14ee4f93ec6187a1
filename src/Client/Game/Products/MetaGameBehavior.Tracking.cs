using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>A spend that is about to be reported to the analytics. Features add what they know about it.</summary>
public sealed record SpendReport(string Source, Dictionary<string, object?> Properties);

// What is reported to the analytics about levels, spending and the store.
public partial class MetaGameBehavior
{
    /// <summary>The answer of a product that doesn't name its levels.</summary>
    public const string NoGame = "Game Name Not Set";

    const string SpentOnFirstDay = "PP_P_CSpent";

    static readonly int[] Milestones = [500, 750, 1000];

    /// <summary>
    /// Whether reports name the purpose of a spend by the key "Sink", as the newer products do, instead of "Source".
    /// </summary>
    public bool AdoptNewCurrencySourcePropKey =>
        (int)App.Game is not (>= 1 and <= 12 or >= 14 and <= 18 or 21 or 22 or 24 or 99);

    /// <summary>The stage of the daily challenge, "m" or "e"; null while none is played.</summary>
    protected static string? ChallengeStage =>
        LevelContext.Current.IsPlayingDailyChallenge ? TZDailyChallengeManager.GetStageForTracking() : null;

    protected static IRunningMinigame? Minigame =>
        MinigamesWindowManager.Instance?.Object.FindAbove<IRunningMinigame>();

    /// <summary>The word of the daily challenge while one is played; else null.</summary>
    protected static string? ChallengeWord => LevelContext.Current.IsPlayingDailyChallenge
        ? TZDailyChallengeManager.Instance?.GetLevelForTracking()
        : null;

    protected static string ChapterAndLevel =>
        $"{KLVChapterManager.GetCurrentChapter()}-{KLVChapterManager.GetCurrentLevelWithinChapter()}";

    /// <summary>
    /// The letters of the player's level. A level that hasn't begun is only looked up, because making it would count as
    /// playing it.
    /// </summary>
    protected string LevelWord =>
        PlayingLevel.GetLevel(GameplayMode.NormalProgression) is { } level && level.PlayerLevel == PlayerLevel
            ? level.Word
            : KLVChapterManager.Instance.GetGameLevel(PlayerLevel - 1)?.Word ?? "";

    string SourceKey => AdoptNewCurrencySourcePropKey ? "Sink" : "Source";

    public virtual string GetLevelForTracking() => NoGame;

    public virtual string GetLevelNameForTracking() => NoGame;

    // Adds the product's own properties to events.
    public virtual void AppendUserProperties(Dictionary<string, object?> properties) { }
    public virtual void AppendCommonEventProperties(Dictionary<string, object?> properties) { }
    public virtual void AppendPurchaseTracking(Dictionary<string, object?> properties, PurchaseModel purchase) { }
    public virtual void TrackAdditionalNonCoinAwardParams(Dictionary<string, object?> properties) { }
    public virtual void InjectAdditionalLevelStartTrackings(Dictionary<string, object?> properties) { }
    public virtual void InjectGameSpecificGlobals(Dictionary<string, object?> globals) { }

    public virtual void AddSessionEndProperties(Dictionary<string, object?> properties) =>
        Reports.Current.OnReportingSessionEnd.Raise(properties);

    /// <param name="actionName">"open", "close", "rewarded_video_button", or the internal id of a package.</param>
    /// <param name="storeId">The store's own id of that package, if it has one.</param>
    public virtual void TrackStoreAction(string actionName, decimal price = 0, string? storeId = null)
    {
        var properties = new Dictionary<string, object?> { ["Action"] = actionName };
        if (actionName.Trim().ToLowerInvariant() is not ("close" or "open" or "rewarded_video_button"))
        {
            properties["Action"] = storeId ?? actionName;
            properties["Price"] = price;
        }

        TrackerManager.Instance.Track("Store Action", properties);
    }

    public void TrackCreditsSpent(decimal amount, string source, decimal previousBalance, Extras? extraParams)
    {
        if (source == Player.NotTracked)
            return;

        var properties = new Dictionary<string, object?>
        {
            [SourceKey] = source,
            ["Coins Spent"] = amount,
            ["Current Coins"] = App.Player.Credits,
            ["Previous Balance"] = previousBalance,
        };
        Log.Try(() => AddWhatIsPlayed(properties), "TrackCreditsSpent :: ");
        GameFlow.Current.OnReportingCoinsSpent.Raise(new(source, properties));
        TrackerManager.Instance.Track("Coins Spent", properties.And(extraParams));
        TrackFirstDay(Math.Abs(amount));
    }

    public void TrackGemsSpent(int amount, string source, int previousBalance)
    {
        if (source == Player.NotTracked)
            return;

        var properties = new Dictionary<string, object?>
        {
            [SourceKey] = source,
            ["Gems Spent"] = amount,
            ["Current Gems"] = App.Player.Gems,
            ["Previous Balance"] = previousBalance,
        };
        GameFlow.Current.OnReportingGemsSpent.Raise(new(source, properties));
        TrackerManager.Instance.Track("Gems Spent", properties);
    }

    public void TrackGoldenCurrencySpent(int amount, string source, Extras? additionalParams)
    {
        if (source == Player.NotTracked)
            return;

        TrackerManager.Instance.Track("Golden Currency Spent", new Dictionary<string, object?>
        {
            ["Amount Spent"] = amount,
            ["Source"] = source,
        }.And(additionalParams));
    }

    void AddWhatIsPlayed(Dictionary<string, object?> properties)
    {
        var context = LevelContext.Current;
        properties["Current Lvl"] = GetLevelForTracking();
        properties["Current Lvl Name"] = GetLevelNameForTracking();
        if (DailyChallengeSupported)
            properties["Daily Challenge"] = context.IsPlayingDailyChallenge;
        if (SupportsCategoryLevelPacks)
            properties["Categories"] = $"{context.PackInPlay != null}";
        if (WordLevelGen.CLFIsFeatureEnabled)
            properties["Challenge Lvl"] = WordLevelGen.CLFIsFeatureActive && WordLevelGen.CLFIsLevelInterval;
    }

    /// <summary>Reports when the coins that a player has spent on the first day reach a milestone.</summary>
    static void TrackFirstDay(decimal amount)
    {
        var settings = Stage.Settings;
        var created = VLMDateTime.ParseInvariant(settings.GetString("PP_P_DateCreated"), DateTime.MinValue);
        if (created.Date != DateTimeCheat.Today || settings.HasKey($"{SpentOnFirstDay}_{Milestones[^1]}"))
            return;

        var total = (int)Math.Min(settings.GetInt(SpentOnFirstDay) + amount, int.MaxValue);
        settings.SetInt(SpentOnFirstDay, total);
        foreach (var milestone in Milestones.Where(milestone => total >= milestone))
        {
            var mark = $"{SpentOnFirstDay}_{milestone}";
            if (settings.HasKey(mark))
                continue;

            TrackerManager.Instance.Track($"coin_spent{milestone}");
            settings.SetInt(mark, 1);
        }
    }
}
