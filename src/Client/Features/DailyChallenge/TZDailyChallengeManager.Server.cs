/*
 * Keeps the challenge data in step with the server. RequestChallengeData decides whether a fetch
 * is due, and talk carries the requests. A reply enters through UpdateDataFromServer, which
 * replaces the local month, week and animals and then lets Reconcile put unsent and today's
 * results back on top. After that, talk.Memory is used to find what the server has lost and is
 * refilled from the merged state. Listeners are told last, through DAILY_CHALLENGE_DATA_UPDATE.
 */
using System.Collections;
using System.Globalization;

namespace Glyphora.Client.Features.DailyChallenge;

// Decides when the server is asked, and joins its answers with what is known here.
public sealed partial class TZDailyChallengeManager
{
    public const string DAILY_CHALLENGE_DATA_UPDATE = Notifications.OnDailyChallengeDataUpdate;

    /// <summary>
    /// Both are in seconds.
    /// </summary>
    const double DataRequestCooldown = 1, SecondsBetweenLooksAtId = 10;

    readonly ChallengeTalk talk;
    Routine? delayedRequest;
    /// <summary>
    /// Set only by a usable reply, so a failed or rejected one doesn't start the cooldown. The
    /// default lies so far back that the next request is due at once.
    /// </summary>
    DateTime lastRequestSuccessTime;
    int lastKnownCheatSeconds;

    public TZDailyChallengeManager()
    {
        talk = new(this);
        Zoo = new(this);
    }

    public static int Version => Meta.DailyChallengeVersion;

    /// <summary>The rules; null until the server has sent them.</summary>
    public DailyChallengeEconomy? Econ { get; private set; }

    /// <summary>Whether the server has answered since the player came to the lobby.</summary>
    public bool IsDataReady { get; private set; }

    /// <summary>For testers: whether requests tell the server the game's time.</summary>
    public bool HackDateTime { get; set; }

    /// <summary>How many results and gifts the server hasn't heard of.</summary>
    public int UnsentUpdates => talk.Waiting.Count;

    /// <summary>
    /// The "O" format gives yyyy-MM-dd in every culture, so this can be compared as text with the
    /// week that the reply names.
    /// </summary>
    string FirstDayOfWeek => $"{DateOnly.FromDateTime(Status.ThisWeek):O}";

    /// <summary>Fetches the data, unless that has just been done.</summary>
    public void RequestChallengeData(bool firstTimeNewIdRequest = false)
    {
        if (!FeatureAvailable)
            return;

        // The age is negative if the game's clock has been set back, for example -3600 after an
        // hour. That counts as expired, or requests would be blocked until the clock caught up.
        var age = (DateTimeCheat.Now - lastRequestSuccessTime).TotalSeconds;
        // Within the cooldown nothing is fetched, but listeners are told if the clock's shift has
        // changed since the last reply. Otherwise a player with an id asks now, and one without
        // waits in a single WaitForId routine: a new one starts only if there is none or the last
        // is over.
        if (!firstTimeNewIdRequest && age is >= 0 and < DataRequestCooldown)
        {
            if (lastKnownCheatSeconds != DateTimeCheat.Seconds)
                Bus.Post(this, DAILY_CHALLENGE_DATA_UPDATE);
        }
        else if (App.Player.Id != Player.NoId)
            RequestServerUpdate(null);
        else if (delayedRequest is not { IsOver: false })
            delayedRequest = Run(WaitForId());
    }

    public void RequestDataInLobby()
    {
        if (Meta.GetOverlayedSceneType() != SceneType.Lobby)
            return;

        // Both resets must come before the request. With the old success time, the cooldown could
        // swallow it and leave IsDataReady false.
        IsDataReady = false;
        ResetLastRequestSuccessTime();
        RequestChallengeData();
    }

    /// <summary>Fetches the data now, or waits for the request that runs.</summary>
    /// <param name="callback">Called with whether the server has sent usable data.</param>
    public void RequestServerUpdate(Action<bool>? callback) => talk.Ask(callback);

    public void UnregisterRequestCallback(Action<bool> callback) => talk.Unregister(callback);

    public void ResetLastRequestSuccessTime() => lastRequestSuccessTime = default;

    /// <summary>Sends a tester's request. It isn't repeated if it fails.</summary>
    public void UpdateToSever(Dictionary<string, object?> parameters) => talk.RunErrand(parameters);

    /// <summary>Takes the server's data over. What the reply doesn't contain stays as it is.</summary>
    /// <returns>Whether the reply could be used.</returns>
    public bool UpdateDataFromServer(JsonDictionary reply)
    {
        var month = MonthText(Status.Today);
        // A reply without a month passes. One for March, while Status.Today is in April, is
        // refused before anything has changed.
        if (reply.GetString("month", month) != month) // the answer to an update of an earlier month
            return false;

        // A reply without an economy keeps the earlier rules, so only a first reply has to bring
        // them.
        Econ = DailyChallengeEconomy.Read(reply.Part("economy")) ?? Econ;
        if (Econ == null)
        {
            Log.Error("TZDailyChallengeManager: Econ is null and we did not get an economy json in the response. " +
                "Aborting UpdateDataFromServer");
            return false;
        }

        if (reply.GetDictionary("zoo_tile_data") is { } zoo)
            Zoo.ParseMonthZooTileCollection(new(zoo));
        if (reply.GetDictionary("month_data") is { } days)
            ParseMonthProgress(new(days));
        if (DcRevamp && reply.GetDictionary("week_data") is { } weekdays)
            ParseWeekProgress(new(weekdays), reply.GetString("week", FirstDayOfWeek));
        // The parsing above has replaced the local records, so results that still wait to be sent
        // would vanish from the calendar without this.
        Reconcile();
        // What was remembered but fails IsKnown is sent again. The second Reconcile applies
        // whatever is waiting by then.
        if (talk.Memory.TakeMissing(IsKnown) is { Count: > 0 } missing)
        {
            missing.ForEach(talk.Send);
            Reconcile();
        }

        // This comes after the merging, so that the memory also holds what was just restored.
        talk.Memory.Keep(AllKnown());
        // The month may be a new object by now, and the choice of its animal depends on the merged
        // collection.
        MonthHistory.Tile = Zoo.GetMonthTileName();

        // The state is complete before the post, so a listener that requests data again runs into
        // the cooldown.
        lastRequestSuccessTime = DateTimeCheat.Now;
        lastKnownCheatSeconds = DateTimeCheat.Seconds;
        IsDataReady = true;
        Bus.Post(this, DAILY_CHALLENGE_DATA_UPDATE);
        return true;
    }

    public void Hack_ResetMonthTileOnServer() => UpdateToSever(new() { ["reset_month_tile"] = true });

    public void Hack_MonthTileCollection() => UpdateToSever(new() { ["hack_collection"] = true });

    public void Hack_FillStars(int days) => Fill("fill_stars", days, days);

    public void Hack_CompleteWeekStars() => Fill("hack_week_stars", true, days: 7);

    public void Hack_CompleteMonthStars() =>
        Fill("hack_month_stars", true, DateTime.DaysInMonth(DateTimeCheat.UtcNow.Year, DateTimeCheat.UtcNow.Month));

    public void Hack_ResetDailyChallenge()
    {
        UpdateToSever(new() { ["reset_progress"] = true });
        TodaysProgress = new();
        Hack_ResetLastPlayedTime();
    }

    public static void Hack_ResetLastPlayedTime() => Stage.Settings.DeleteKey(LastPlayedKey);

    /// <summary>
    /// The cooldown keeps this from fetching again right after a usable reply.
    /// </summary>
    void OnServerResponded() => RequestChallengeData();

    /// <summary>Tries again what has failed while there was no network.</summary>
    void OnNetworkConnectivityResponse()
    {
        if (NetworkConnectivityPinger.Connected && (!IsDataReady || UnsentUpdates > 0))
            RequestChallengeData();
    }

    /// <summary>
    /// Adds the stars to the player's total at once, without waiting for the answer. Each day has
    /// two challenges of three stars, so 7 days add 7 * 2 * 3 = 42.
    /// </summary>
    void Fill(string hack, object value, int days)
    {
        UpdateToSever(new() { [hack] = value });
        App.Player.DcStars += days * 2 * REQUIRED_STARS;
    }

    /// <summary>
    /// Looks every 10 seconds until there are both an id and a network, then asks regardless of the
    /// cooldown.
    /// </summary>
    IEnumerator WaitForId()
    {
        while (App.Player.Id == Player.NoId || !NetworkConnectivityPinger.Connected)
            yield return Wait.Seconds(SecondsBetweenLooksAtId);
        RequestChallengeData(firstTimeNewIdRequest: true);
    }

    /// <summary>
    /// The invariant culture matters, since a device's own calendar could give another year and the
    /// reply's month would never match.
    /// </summary>
    internal static string MonthText(DateTime day) => day.ToString("yyyy-MM", CultureInfo.InvariantCulture);

    void ParseMonthProgress(JsonDictionary days)
    {
        (MonthHistory = new()).Parse(days);
        // The gift's date comes in the same dictionary as the days. If it falls back to default,
        // the gift counts as not collected.
        lastMonthRewardCollected = VLMDateTime.ParseInvariant(days.GetString(ChallengeUpdate.MonthlyGift), default);
    }

    void ParseWeekProgress(JsonDictionary days, string sunday)
    {
        if (sunday == FirstDayOfWeek) // around midnight, the server may be in another week
            (WeekHistory = new()).Parse(days);
        // Taken even if the days were for another week, because IsWeekRewardAvailable compares the
        // full date with the start of the current one.
        lastWeekRewardCollected = VLMDateTime.ParseInvariant(days.GetString(ChallengeUpdate.WeeklyGift), default);
    }

    /// <summary>
    /// Parts that an update lacks count as known. A result of 3 stars is unknown if the month has 2
    /// or none, since a comparison with null is false.
    /// </summary>
    bool IsKnown(ChallengeUpdate update)
    {
        // The server only sends the results of this month.
        var result = IsSameMonth(update.Date, Status.Today) ? update.Stars : null;
        return (result == null || MonthHistory[update.Date.Day].Of(update.IsMorning) >= result) &&
            (update.Tile == null || Zoo.OfMonths.Any(tile => tile.Name == update.Tile)) &&
            (update.Gift != ChallengeUpdate.WeeklyGift || update.Date <= lastWeekRewardCollected) &&
            (update.Gift != ChallengeUpdate.MonthlyGift || update.Date <= lastMonthRewardCollected);
    }

    /// <summary>
    /// Turns the merged state back into updates, the form in which talk.Memory keeps it.
    /// </summary>
    IEnumerable<ChallengeUpdate> AllKnown()
    {
        // Days count from 1, so day 15 is the month's start plus 14.
        foreach (var (day, progress) in MonthHistory.Progress)
        {
            foreach (var isMorning in new[] { true, false })
            {
                if (progress.Of(isMorning) is { } stars)
                    yield return new(Status.ThisMonth.AddDays(day - 1), isMorning, stars);
            }
        }

        // The date is only a filler here, as IsKnown looks for an animal by its name alone.
        foreach (var tile in Zoo.OfMonths)
            yield return new(Status.Today, IsMorning: false, Tile: tile.Name);
        if (lastWeekRewardCollected != default)
            yield return new(lastWeekRewardCollected, IsMorning: false, Gift: ChallengeUpdate.WeeklyGift);
        if (lastMonthRewardCollected != default)
            yield return new(lastMonthRewardCollected, IsMorning: false, Gift: ChallengeUpdate.MonthlyGift);
    }

    /// <summary>
    /// Reconcile repeats this for waiting updates, so applying one twice must do no harm: animals
    /// go into a set, and gift dates only move forward.
    /// </summary>
    void Apply(ChallengeUpdate update)
    {
        if (update.Stars is { } stars)
            Record(update.Date, update.IsMorning, stars);
        if (ZooTilePool.OfMonth(update.Tile) is { } tile)
            Zoo.Add(tile);
        // An older waiting gift must not replace a later date from the server, or the gift could
        // be collected again.
        if (update.Gift == ChallengeUpdate.WeeklyGift && update.Date > lastWeekRewardCollected)
            lastWeekRewardCollected = update.Date;
        if (update.Gift == ChallengeUpdate.MonthlyGift && update.Date > lastMonthRewardCollected)
            lastMonthRewardCollected = update.Date;
    }
}
