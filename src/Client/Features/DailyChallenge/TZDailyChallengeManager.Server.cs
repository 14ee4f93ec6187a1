using System.Collections;
using System.Globalization;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

// Talks to the server. Only one request runs at a time, so that an older answer can't arrive after a newer one.
public sealed partial class TZDailyChallengeManager
{
    public const string DAILY_CHALLENGE_DATA_UPDATE = Notifications.OnDailyChallengeDataUpdate;

    const string Path = "/api/word/daily_challenges/1";
    const double DataRequestCooldown = 1, SecondsBetweenLooksAtId = 10;

    readonly Outbox outbox = new();
    readonly ChallengeMemory memory = new();

    /// <summary>Requests of testers. They are sent once, and never stored.</summary>
    readonly Queue<Dictionary<string, object?>> errands = [];

    Routine? talk, delayedRequest;
    Action<bool>? currentRequestCallback;
    bool wantsData, hasNews;
    DateTime lastRequestSuccessTime;
    int lastKnownCheatSeconds;

    public static int Version => Meta.DailyChallengeVersion;

    /// <summary>The rules; null until the server has sent them.</summary>
    public DailyChallengeEconomy? Econ { get; private set; }

    /// <summary>Whether the server has answered since the player came to the lobby.</summary>
    public bool IsDataReady { get; private set; }

    /// <summary>For testers: whether requests tell the server the game's time.</summary>
    public bool HackDateTime { get; set; }

    /// <summary>How many results and gifts the server hasn't heard of.</summary>
    public int UnsentUpdates => outbox.Waiting.Count;

    string FirstDayOfWeek => $"{DateOnly.FromDateTime(Status.ThisWeek):O}";

    /// <summary>Fetches the data, unless that has just been done.</summary>
    public void RequestChallengeData(bool firstTimeNewIdRequest = false)
    {
        if (!FeatureAvailable)
            return;

        var age = (DateTimeCheat.Now - lastRequestSuccessTime).TotalSeconds;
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

        IsDataReady = false;
        ResetLastRequestSuccessTime();
        RequestChallengeData();
    }

    /// <summary>Fetches the data now, or waits for the request that runs.</summary>
    /// <param name="callback">Called with whether the server has sent usable data.</param>
    public void RequestServerUpdate(Action<bool>? callback)
    {
        currentRequestCallback = currentRequestCallback - callback + callback;
        wantsData = true;
        Talk();
    }

    public void UnregisterRequestCallback(Action<bool> callback) => currentRequestCallback -= callback;

    public void ResetLastRequestSuccessTime() => lastRequestSuccessTime = default;

    /// <summary>Sends a tester's request. It isn't repeated if it fails.</summary>
    public void UpdateToSever(Dictionary<string, object?> parameters)
    {
        errands.Enqueue(parameters);
        Talk();
    }

    /// <summary>Takes the server's data over. What the reply doesn't contain stays as it is.</summary>
    /// <returns>Whether the reply could be used.</returns>
    public bool UpdateDataFromServer(JsonDictionary reply)
    {
        var month = MonthText(Status.Today);
        if (reply.GetString("month", month) != month) // the answer to an update of an earlier month
            return false;

        Econ = DailyChallengeEconomy.Read(reply.Part("economy")) ?? Econ;
        if (Econ == null)
        {
            Log.Error("TZDailyChallengeManager: Econ is null and we did not get an economy json in the response. " +
                "Aborting UpdateDataFromServer");
            return false;
        }

        if (reply.GetDictionary("zoo_tile_data") is { } zoo)
            ParseMonthZooTileCollection(new(zoo));
        if (reply.GetDictionary("month_data") is { } days)
            ParseMonthProgress(new(days));
        if (DcRevamp && reply.GetDictionary("week_data") is { } weekdays)
            ParseWeekProgress(new(weekdays), reply.GetString("week", FirstDayOfWeek));
        Reconcile();
        if (memory.TakeMissing(IsKnown) is { Count: > 0 } missing)
        {
            missing.ForEach(Send);
            Reconcile();
        }

        memory.Keep(AllKnown());
        MonthHistory.Tile = GetMonthTileName();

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
        TodaysProgress.Delete();
        TodaysProgress = new();
        Hack_ResetLastPlayedTime();
    }

    public static void Hack_ResetLastPlayedTime() => Stage.Settings.DeleteKey(LastPlayedKey);

    void OnServerResponded() => RequestChallengeData();

    /// <summary>Fetches the data after a restore, when the server has joined the data of both players.</summary>
    void OnServerImportResponded()
    {
        ResetLastRequestSuccessTime();
        RequestChallengeData();
    }

    /// <summary>Tries again what has failed while there was no network.</summary>
    void OnNetworkConnectivityResponse()
    {
        if (NetworkConnectivityPinger.Connected && (!IsDataReady || UnsentUpdates > 0))
            RequestChallengeData();
    }

    void Fill(string hack, object value, int days)
    {
        UpdateToSever(new() { [hack] = value });
        App.Player.DcStars += days * 2 * REQUIRED_STARS;
    }

    void Send(ChallengeUpdate update)
    {
        outbox.Add(update);
        hasNews = true;
        Talk();
    }

    void Talk()
    {
        if (talk is not { IsOver: false })
            talk = Run(Converse());
    }

    IEnumerator WaitForId()
    {
        while (App.Player.Id == Player.NoId || !NetworkConnectivityPinger.Connected)
            yield return Wait.Seconds(SecondsBetweenLooksAtId);
        RequestChallengeData(firstTimeNewIdRequest: true);
    }

    IEnumerator Converse()
    {
        do
        {
            for (var frame = 0; frame < 3; frame++)
                yield return Wait.EndOfFrame;

            hasNews = false;
            foreach (var update in outbox.Waiting.ToList())
                yield return SendServerUpdate(update.Date, update.IsMorning, update.Members(), update);
            while (errands.TryDequeue(out var errand))
            {
                memory.Forget(); // or the server would get back what the tester has removed
                yield return SendServerUpdate(Status.Today, Status.PlayingDayMorning, errand);
            }

            if (wantsData)
                yield return DoRequest();
        }
        while (hasNews || wantsData || errands.Count > 0);
    }

    IEnumerator SendServerUpdate(
        DateTime day, bool isMorning, Dictionary<string, object?> members, ChallengeUpdate? update = null) => Await(
        answer => App.NetworkManager.DoPut(Path, About(day, isMorning).And(members), answer),
        reply =>
        {
            if (reply?.GetBool("success") != true)
            {
                Log.Warning("Failed to update progress on server.");
                return;
            }

            if (update != null)
                outbox.Remove(update);
            UpdateDataFromServer(reply);
        });

    IEnumerator DoRequest()
    {
        var isApplied = false;
        var month = Status.ThisMonth;
        if (NetworkConnectivityPinger.Connected)
        {
            yield return Await(
                answer => App.NetworkManager.DoGet(Path, answer, About(month, MorningChallengeAvailableNow)),
                reply => isApplied = OnDailyChallengeRequest(reply));
        }

        if (month != Status.ThisMonth) // a new month has begun meanwhile, and is asked for next
            yield break;

        var waiting = currentRequestCallback;
        wantsData = false;
        currentRequestCallback = null;
        foreach (var callback in Delegate.EnumerateInvocationList(waiting))
            Log.Try(() => callback(isApplied), "The daily challenge's data could not be used");
    }

    static IEnumerator Await(Action<ReplyHandler> ask, Action<JsonDictionary?> take)
    {
        var isOver = !ServerHandler.Instance.AllowServerConnection; // without a connection, nobody would call back
        Dictionary<string, object?>? reply = null;
        ask((_, answer) =>
        {
            reply = answer;
            isOver = true;
        });
        yield return Wait.Until(() => isOver);
        take(reply == null ? null : new(reply));
    }

    Dictionary<string, object?> About(DateTime day, bool isMorning)
    {
        var members = new Dictionary<string, object?>
        {
            ["version"] = Version,
            ["user_id"] = App.Player.Id,
            ["timezone"] = DeviceIdPlugin.GetTimeZone(),
            ["period"] = Code(isMorning),
            ["month"] = MonthText(day),
        };
        if (HackDateTime)
            members["hack_time"] = VLMDateTime.SerializeInvariant(DateTimeCheat.Now);
        return members;
    }

    static string MonthText(DateTime day) => day.ToString("yyyy-MM", CultureInfo.InvariantCulture);

    bool OnDailyChallengeRequest(JsonDictionary? reply)
    {
        CheckAndHandleRollover();
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"{Path}\n{Json.Write(reply?.Data, indented: true)}");
        if (reply?.GetBool("success") == true)
            return UpdateDataFromServer(reply);

        Log.Warning($"Daily Challenge Request Failed: {reply?.ToString() ?? "null"}");
        return false;
    }

    void ParseMonthProgress(JsonDictionary days)
    {
        (MonthHistory = new()).Parse(days);
        lastMonthRewardCollected = VLMDateTime.ParseInvariant(days.GetString(ChallengeUpdate.MonthlyGift), default);
    }

    void ParseWeekProgress(JsonDictionary days, string sunday)
    {
        if (sunday == FirstDayOfWeek) // around midnight, the server may be in another week
            (WeekHistory = new()).Parse(days);
        lastWeekRewardCollected = VLMDateTime.ParseInvariant(days.GetString(ChallengeUpdate.WeeklyGift), default);
    }

    void ParseMonthZooTileCollection(JsonDictionary zoo) => monthZooTileCollection =
        [.. (zoo.GetList("collection") ?? []).Select(name => ZooTilePool.OfMonth($"{name}")).OfType<ZooTile>()];

    bool IsKnown(ChallengeUpdate update)
    {
        // The server only sends the results of this month.
        var result = IsSameMonth(update.Date, Status.Today) ? update.Stars : null;
        return (result == null || MonthHistory[update.Date.Day].Of(update.IsMorning) >= result) &&
            (update.Tile == null || monthZooTileCollection.Any(tile => tile.Name == update.Tile)) &&
            (update.Gift != ChallengeUpdate.WeeklyGift || update.Date <= lastWeekRewardCollected) &&
            (update.Gift != ChallengeUpdate.MonthlyGift || update.Date <= lastMonthRewardCollected);
    }

    IEnumerable<ChallengeUpdate> AllKnown()
    {
        foreach (var (day, progress) in MonthHistory.Progress)
        {
            foreach (var isMorning in new[] { true, false })
            {
                if (progress.Of(isMorning) is { } stars)
                    yield return new(Status.ThisMonth.AddDays(day - 1), isMorning, stars);
            }
        }

        foreach (var tile in monthZooTileCollection)
            yield return new(Status.Today, IsMorning: false, Tile: tile.Name);
        if (lastWeekRewardCollected != default)
            yield return new(lastWeekRewardCollected, IsMorning: false, Gift: ChallengeUpdate.WeeklyGift);
        if (lastMonthRewardCollected != default)
            yield return new(lastMonthRewardCollected, IsMorning: false, Gift: ChallengeUpdate.MonthlyGift);
    }

    void Apply(ChallengeUpdate update)
    {
        if (update.Stars is { } stars)
            Record(update.Date, update.IsMorning, stars);
        if (ZooTilePool.OfMonth(update.Tile) is { } tile)
            monthZooTileCollection.Add(tile);
        if (update.Gift == ChallengeUpdate.WeeklyGift && update.Date > lastWeekRewardCollected)
            lastWeekRewardCollected = update.Date;
        if (update.Gift == ChallengeUpdate.MonthlyGift && update.Date > lastMonthRewardCollected)
            lastMonthRewardCollected = update.Date;
    }
}
