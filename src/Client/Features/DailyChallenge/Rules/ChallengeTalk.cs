using System.Collections;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Tells the server the results of challenges, and asks for its data. Only one request runs at a time, so that an older
/// answer can't arrive after a newer one.
/// </summary>
sealed class ChallengeTalk(TZDailyChallengeManager challenges)
{
    const string Path = "/api/word/daily_challenges/1";

    readonly Outbox outbox = new();

    /// <summary>Requests of testers. They are sent once, and never stored.</summary>
    readonly Queue<Dictionary<string, object?>> errands = [];

    Routine? talk;
    Action<bool>? callbacks;
    bool wantsData, hasNews;

    public ChallengeMemory Memory { get; } = new();

    /// <summary>The results and gifts that the server hasn't confirmed yet.</summary>
    public IReadOnlyList<ChallengeUpdate> Waiting => outbox.Waiting;

    /// <summary>Fetches the data, after the request that runs.</summary>
    /// <param name="callback">Called with whether the server has sent usable data.</param>
    public void Ask(Action<bool>? callback)
    {
        callbacks = callbacks - callback + callback;
        wantsData = true;
        Talk();
    }

    public void Unregister(Action<bool> callback) => callbacks -= callback;

    public void Send(ChallengeUpdate update)
    {
        outbox.Add(update);
        hasNews = true;
        Talk();
    }

    public void RunErrand(Dictionary<string, object?> parameters)
    {
        errands.Enqueue(parameters);
        Talk();
    }

    void Talk()
    {
        if (talk is not { IsOver: false })
            talk = challenges.Run(Converse());
    }

    IEnumerator Converse()
    {
        do
        {
            for (var frame = 0; frame < 3; frame++)
                yield return Wait.EndOfFrame;

            hasNews = false;
            foreach (var update in outbox.Waiting.ToList())
                yield return Tell(update.Date, update.IsMorning, update.Members(), update);
            while (errands.TryDequeue(out var errand))
            {
                Memory.Forget(); // or the server would get back what the tester has removed
                yield return Tell(challenges.Status.Today, challenges.Status.PlayingDayMorning, errand);
            }

            if (wantsData)
                yield return DoRequest();
        }
        while (hasNews || wantsData || errands.Count > 0);
    }

    /// <param name="update">What stays stored until the server confirms it; null for a tester's request.</param>
    IEnumerator Tell(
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
            challenges.UpdateDataFromServer(reply);
        });

    IEnumerator DoRequest()
    {
        var isApplied = false;
        var month = challenges.Status.ThisMonth;
        if (NetworkConnectivityPinger.Connected)
        {
            yield return Await(
                answer => App.NetworkManager.DoGet(Path, answer, About(month, MorningChallengeAvailableNow)),
                reply => isApplied = OnDailyChallengeRequest(reply));
        }

        if (month != challenges.Status.ThisMonth) // a new month has begun meanwhile, and is asked for next
            yield break;

        var waiting = callbacks;
        wantsData = false;
        callbacks = null;
        foreach (var callback in Delegate.EnumerateInvocationList(waiting))
            Log.Try(() => callback(isApplied), "The daily challenge's data could not be used");
    }

    bool OnDailyChallengeRequest(JsonDictionary? reply)
    {
        challenges.CheckAndHandleRollover();
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"{Path}\n{Json.Write(reply?.Data, indented: true)}");
        if (reply?.GetBool("success") == true)
            return challenges.UpdateDataFromServer(reply);

        Log.Warning($"Daily Challenge Request Failed: {reply?.ToString() ?? "null"}");
        return false;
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
            ["version"] = TZDailyChallengeManager.Version,
            ["user_id"] = App.Player.Id,
            ["timezone"] = DeviceIdPlugin.GetTimeZone(),
            ["period"] = Code(isMorning),
            ["month"] = TZDailyChallengeManager.MonthText(day),
        };
        if (challenges.HackDateTime)
            members["hack_time"] = VLMDateTime.SerializeInvariant(DateTimeCheat.Now);
        return members;
    }
}
