using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client;

/// <summary>
/// Reports to the attribution what new players do in their first days. Each event is sent only once, and only on its
/// day.
/// </summary>
public sealed class TZSerialTracker : MonoSingleton<TZSerialTracker>
{
    const string PrefkeyBalance = "ChallengeTrackerBalance";
    const string PrefkeyLoginFirst = "ChallengeTrackerLoginFirst";
    const string PrefkeyLoginStart = "ChallengeTrackerLoginStart";
    const string PrefkeyLoginNext = "ChallengeTrackerLoginNext";

    sealed class State
    {
        public bool HasReturned;
    }

    // When the series of daily visits began, and when the next visit is due.
    DateTime loginStreakStart, loginStreakNext;

    // Older versions stored these. They are only read and written back.
    DateTime loginStreakFirst;
    decimal recordCreditBalance;

    /// <summary>How many days ago the player first came.</summary>
    static int Day => DaysSince(App.Player.CreatedAt);

    public void PlayerReturned()
    {
        var daysLate = (DateTimeCheat.UtcNow - loginStreakNext).TotalDays;
        if (daysLate > 1)
            (loginStreakStart, loginStreakNext) = (DateTimeCheat.UtcNow, DateTimeCheat.UtcNow.AddDays(1));
        else if (daysLate > 0)
            loginStreakNext = loginStreakNext.AddDays(1);

        var day = Day;
        if (day is 1 or 2 or 3 or 6 or 7 or 30 && Mark($"ret_d{day}"))
        {
            var cameEveryDay = DaysSince(loginStreakStart) == day;
            if (cameEveryDay && day is not (1 or 30))
                TrackerManager.Instance.Track($"retention_d{day}_consecutive");
            if (cameEveryDay || day != 1)
                TrackerManager.Instance.Track($"retention_d{day}");
        }

        PurchaseAndRetention();
        PlayerLevelAndRetention();
        AdsAndRetention();
    }

    public void PurchaseAndRetention()
    {
        TellOnce(day: 1, App.Player.NumPurchase >= 1, "pur_ret_0101", Events.PUR_RET_0101);
        TellOnce(day: 7, App.Player.NumPurchase >= 10, "pur_ret_1007", Events.PUR_RET_1007);

        var purchased = SubscriptionHandler.Instance.AllNumSubscriptionsPurchased;
        TellOnce(day: 1, purchased >= 1, "d1_pur_sub", Events.D1_SUB_PURCHASE);
        TellOnce(day: 3, purchased >= 1, "d3_pur_sub", Events.D3_SUB_PURCHASE);
    }

    public void PlayerLevelAndRetention()
    {
        var isFar = App.GetBehavior().MetaGameBehavior.PlayerLevel >= 100;
        TellOnce(day: 1, isFar, "d1_lvl_100", Events.D1_LEVEL_100);
        TellOnce(day: 3, isFar, "d3_lvl_100", Events.D3_LEVEL_100);
    }

    public void AdsAndRetention()
    {
        var clicks = App.Player.NumAdClicks >= 10;
        var watches = App.Player.Properties.IncentivisedVideosWatched >= 5;
        TellOnce(day: 1, clicks, "d1_ad_10", Events.D1_AD_CLICKED_10);
        TellOnce(day: 1, watches, "d1_vid_5", Events.D1_REW_VID_05);
        TellOnce(day: 3, clicks, "d3_ad_10", Events.D3_AD_CLICKED_10);
        TellOnce(day: 3, watches, "d3_vid_5", Events.D3_REW_VID_05);
    }

    public void StoreData()
    {
        Stage.Settings.SetString(PrefkeyBalance, $"{recordCreditBalance}");
        Stage.Settings.SetString(PrefkeyLoginFirst, VLMDateTime.SerializeInvariant(loginStreakFirst));
        Stage.Settings.SetString(PrefkeyLoginStart, VLMDateTime.SerializeInvariant(loginStreakStart));
        Stage.Settings.SetString(PrefkeyLoginNext, VLMDateTime.SerializeInvariant(loginStreakNext));
    }

    /// <summary>Forgets the series of visits, but not which events were sent.</summary>
    public void ResetData()
    {
        foreach (var key in new[] { PrefkeyBalance, PrefkeyLoginFirst, PrefkeyLoginStart, PrefkeyLoginNext })
            Stage.Settings.DeleteKey(key);
        Load();
    }

    /// <summary>Moves the series of visits back by a day, for testers.</summary>
    public void DebugLoginDayAdvance()
    {
        if (loginStreakStart != default)
            (loginStreakStart, loginStreakNext) = (loginStreakStart.AddDays(-1), loginStreakNext.AddDays(-1));
    }

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnDeferredReady, OnDeferredReady);
        Stage.Scenes.Loaded += SceneLoaded;
        Load();
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
            StoreData();
    }

    protected override void OnDestroy() => Stage.Scenes.Loaded -= SceneLoaded;

    /// <summary>Called at the start, and again when a tester changes the time. Only the first call counts.</summary>
    void OnDeferredReady()
    {
        if (!Stage.One<State>().HasReturned)
            PlayerReturned();
        Stage.One<State>().HasReturned = true;
    }

    void SceneLoaded(Scene scene) => StoreData();

    void Load()
    {
        recordCreditBalance = decimal.TryParse(Stage.Settings.GetString(PrefkeyBalance), out var balance) ? balance : 0;
        loginStreakFirst = Date(PrefkeyLoginFirst);
        loginStreakStart = Date(PrefkeyLoginStart);
        loginStreakNext = Date(PrefkeyLoginNext);

        static DateTime Date(string key) => Stage.Settings.HasKey(key)
            ? VLMDateTime.Parse(Stage.Settings.GetString(key), DateTimeCheat.UtcNow)
            : default;
    }

    static int DaysSince(DateTime time) => (int)Math.Round((DateTimeCheat.UtcNow - time).TotalDays);

    static void TellOnce(int day, bool isEarned, string marker, string eventName)
    {
        if (Day == day && isEarned && Mark(marker))
            TrackerManager.Instance.Track(eventName);
    }

    /// <returns>False when the event was marked as sent before.</returns>
    static bool Mark(string marker)
    {
        if (Stage.Settings.HasKey(marker))
            return false;

        Stage.Settings.SetInt(marker, 1);
        return true;
    }
}
