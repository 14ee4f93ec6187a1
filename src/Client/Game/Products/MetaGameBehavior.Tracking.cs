using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

/// <summary>A spend that the analytics are about to hear of. Features add what they know.</summary>
public sealed record SpendReport(string Source, Dictionary<string, object?> Properties);

// What the analytics hear of levels, of spending and of the store.
public partial class MetaGameBehavior
{
    /// <summary>What a product answers that doesn't name its levels.</summary>
    public const string NoGame = "Game Name Not Set";

    const string SpentOnFirstDay = "PP_P_CSpent";

    static readonly int[] Milestones = [500, 750, 1000];

    /// <summary>The newer products call what coins and gems go to a sink.</summary>
    public bool AdoptNewCurrencySourcePropKey =>
        (int)App.Game is not (>= 1 and <= 12 or >= 14 and <= 18 or 21 or 22 or 24 or 99);

    /// <summary>"m" or "e" while a daily challenge is played; else null.</summary>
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

    /// <summary>Of the player's level. One that hasn't begun is only looked up: making it would use it up.</summary>
    protected string LevelWord =>
        PlayingLevel.GetLevel(GameplayMode.NormalProgression) is { } level && level.PlayerLevel == PlayerLevel
            ? level.Word
            : KLVChapterManager.Instance.GetGameLevel(PlayerLevel - 1)?.Word ?? "";

    string SourceKey => AdoptNewCurrencySourcePropKey ? "Sink" : "Source";

    public virtual string GetLevelForTracking() => NoGame;

    public virtual string GetLevelNameForTracking() => NoGame;

    // The product's own additions to events.
    public virtual void AppendUserProperties(Dictionary<string, object?> properties) { }
    public virtual void AppendCommonEventProperties(Dictionary<string, object?> properties) { }
    public virtual void AppendPurchaseTracking(Dictionary<string, object?> properties, PurchaseModel purchase) { }
    public virtual void TrackAdditionalNonCoinAwardParams(Dictionary<string, object?> properties) { }
    public virtual void InjectAdditionalLevelStartTrackings(Dictionary<string, object?> properties) { }
    public virtual void InjectGameSpecificGlobals(Dictionary<string, object?> globals) { }

    public virtual void AddSessionEndProperties(Dictionary<string, object?> properties) =>
        Reports.Current.OnReportingSessionEnd.Raise(properties);

    /// <param name="actionName">"open", "close", "rewarded_video_button", or the internal id of a package.</param>
    /// <param name="storeId">What the store calls that package, if it knows it.</param>
    public virtual void TrackStoreAction(string actionName, decimal price = 0, string? storeId = null)
    {
        var properties = new Dictionary<string, object?> { ["Action"] = actionName };
        if (actionName.Trim().ToLowerInvariant() is not ("close" or "open" or "rewarded_video_button"))
            (properties["Action"], properties["Price"]) = (storeId ?? actionName, price);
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
        if (context.UseNewLevelGen && WordLevelGen.CLFIsFeatureEnabled)
            properties["Challenge Lvl"] = WordLevelGen.CLFIsFeatureActive && WordLevelGen.CLFIsLevelInterval;
    }

    /// <summary>How much a player spends on the day they come says much about them.</summary>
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
