/*
 * Builds the cup's HTTP calls and feeds the replies back into the cup data. DoRequest sends a
 * call, and its reply filter picks the success or the failure callback. Prizes, standings and
 * scores reach it through Enqueue, while the list of cups, the mark of a claimed prize and the
 * nickname go to it directly. Points wait in one CountedPoints for each event id, which sends them
 * through SendScore and is told of the outcome.
 */
using Parameters = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Cup;

// Sends the cup's requests to the server. Requests for prizes, for standings and for scores each have a queue, of which
// only the first runs.
public partial class Tournaments2Manager
{
    public const string ERRORCODE_UNAUTHORIZED = "0", ERRORCODE_MISSING_PARAMETER = "2",
        ERRORCODE_RECORD_DOESNT_EXIST = "3", ERRORCODE_FEATUREDISABLED = "5";

    const string API_ROOT = "/api/tournament_events", API_GET_REWARDS = API_ROOT + "/{0}/rewards",
        API_GET_LEADERBOARD = API_ROOT + "/{0}/leaderboard", API_POST_ADD_SCORE = API_ROOT + "/{0}/add_score",
        API_POST_REWARDED = API_ROOT + "/{0}/rewarded", API_PUT_PROFILE = API_ROOT + "/profile";

    const string UnconfirmedKey = "klv_trnmt2_rewarded";

    /// <summary>
    /// An action stays at the head of its queue while its request runs, so a count above zero means
    /// that one is under way.
    /// </summary>
    readonly Queue<Action> tournamentRewardsRequestTracker = [], leaderboardRequestTracker = [];
    readonly Queue<Action> postScoreRequestTracker = [];
    readonly Dictionary<string, CountedPoints> scores = [];

    /// <summary>The ids of cups whose result the player has taken, until the server has confirmed that.</summary>
    List<string> Unconfirmed
    {
        // Each read parses the stored text anew, so a change to the returned list is lost unless
        // the list is assigned back.
        get => Json.Read<List<string>>(Stage.Settings.GetString(UnconfirmedKey, "[]")) ?? [];
        set => Stage.Settings.SetString(UnconfirmedKey, Json.Write(value));
    }

    public void GetTournamentRewards(Tournament2Data cup) => GetTournamentRewards(cup.EventUid!, cup.PlayerLevelGroup);

    /// <summary>
    /// The cup is looked up again when the reply comes, as it may have left the list by then; such
    /// a reply is dropped.
    /// </summary>
    public void GetTournamentRewards(string eventId, int levelGroup) => Enqueue(
        tournamentRewardsRequestTracker, RequestType.GET, PathOf(API_GET_REWARDS, eventId),
        new() { ["lvl_group"] = levelGroup },
        reply => GetTournamentData(eventId)?.ParseRewards(reply.GetDictionary("rewards")));

    public void GetTournamentLeaderboard(string eventId, List<int>? leaderboardIds, bool rewards) => Enqueue(
        leaderboardRequestTracker, RequestType.GET, PathOf(API_GET_LEADERBOARD, eventId),
        new() { ["user_id"] = App.Player.Id, ["leaderboard_ids[]"] = leaderboardIds ?? [], ["rewards"] = rewards },
        reply =>
        {
            if (Apply(eventId, reply) is { } cup)
                CheckEnd(cup, isFinal: cup.IsFinal || reply.Setting("final", true));
        },
        reply =>
        {
            // Only this code removes the cup. After other failures it stays, and TakeList asks for
            // its standings again.
            if (CodeOf(reply) == ERRORCODE_RECORD_DOESNT_EXIST)
                RemoveTournament(eventId);
        });

    /// <summary>
    /// Adds to the player's score. It is stored, and sent until the server has counted or refused it.
    /// </summary>
    public void PostTournamentScore(string eventId, int score)
    {
        ScoresOf(eventId).Add(score);
        ScoresOf(eventId).Post();
    }

    /// <summary>Sends a request. At its end, one of the two callbacks is called.</summary>
    protected virtual void DoRequest(
        RequestType verb, string uri, Parameters? parameters, Action<JsonDictionary>? onComplete = null,
        Action<JsonDictionary?>? onFailure = null)
    {
        // A further verb needs its own branch: without one, neither callback runs, and a queue
        // that waits for End stands still.
        if (verb == RequestType.GET)
            App.NetworkManager.DoGet(uri, Hear, parameters, timeout: 20, processParamNamedArrays: true);
        else if (verb == RequestType.POST)
            App.NetworkManager.DoPost(uri, parameters, Hear, timeout: 10);
        else if (verb == RequestType.PUT)
            App.NetworkManager.DoPut(uri, parameters, Hear, timeout: 10);

        void Hear(string url, Parameters? answer)
        {
            // PreProcessFilter refuses null, so onComplete gets a real reply, while onFailure may
            // get null. An override has to keep to that.
            var reply = answer == null ? null : new JsonDictionary(answer);
            if (PreProcessFilter(reply))
                onComplete?.Invoke(reply!);
            else
                onFailure?.Invoke(reply);
        }
    }

    /// <returns>Whether the reply can be used.</returns>
    protected virtual bool PreProcessFilter(JsonDictionary? reply)
    {
        // A missing reply makes this comparison false and so counts as a failure. A successful
        // reply with data_flush set is refused too, but without the error handling below.
        if (reply?.Setting("success", true) == true)
            return !reply.Setting("data_flush", false);

        ProcessServerError(reply);
        return false;
    }

    /// <summary>
    /// Escaping keeps an id within its own part of the path: "a/b" becomes "a%2Fb".
    /// </summary>
    static string PathOf(string form, string eventId) => string.Format(form, Uri.EscapeDataString(eventId));

    /// <summary>
    /// Null if the reply, its error or the code is missing. Failed relies on this to tell a refusal
    /// by the server from an answer that never came.
    /// </summary>
    static string? CodeOf(JsonDictionary? reply) => reply?.GetJsonDictionary("error")?.FindText("code");

    void ProcessServerError(JsonDictionary? reply)
    {
        if (reply?.GetJsonDictionary("error")?.Contains("friendly_name") == true)
            TournamentsTrack("Server Fetch Response");
        // This makes IsEnabled false until TakeList receives a list of cups again.
        if (CodeOf(reply) == ERRORCODE_FEATUREDISABLED)
            isEnabledStatus = -1;
    }

    /// <summary>
    /// Adds a request to a queue. The first one in the queue runs, and when it ends the next one follows, even after a
    /// failure.
    /// </summary>
    void Enqueue(
        Queue<Action> queue, RequestType verb, string uri, Parameters parameters, Action<JsonDictionary> onComplete,
        Action<JsonDictionary?>? onFailure = null)
    {
        queue.Enqueue(() => DoRequest(
            verb, uri, parameters,
            reply => End(() => onComplete(reply)), reply => End(() => onFailure?.Invoke(reply))));
        // With a count of 1 nothing is running, so the request starts here. Otherwise the End of
        // the request before it starts it.
        if (queue.Count == 1)
            queue.Peek()();

        void End(Action hear)
        {
            Log.Try(hear, $"The reply to {uri} could not be taken over");
            // The request leaves the queue only after its callback. If it left earlier, a request
            // that the callback adds to an empty queue would start in Enqueue and then a second
            // time here.
            queue.Dequeue();
            if (queue.TryPeek(out var next))
                next();
        }
    }

    Tournament2Data? Apply(string eventId, JsonDictionary standings)
    {
        var cup = GetTournamentData(eventId);
        cup?.ParseLeaderboard(standings, isLocalData: false);
        if (cup is { IsRewardClaimed: true } or { HasRows: false })
            Lessons.ForgetEndedTournament(eventId); // claimed elsewhere, or the player has changed with a restore
        return cup;
    }

    void GetTournamentInfo() =>
        DoRequest(RequestType.GET, API_ROOT, null, OnGetTournamentInfoComplete, OnGetTournamentInfoFailed);

    /// <summary>
    /// Made at the first use and then kept, so that all points of an event go through the same
    /// object and the same settings key.
    /// </summary>
    CountedPoints ScoresOf(string eventId) => scores.TryGetValue(eventId, out var points)
        ? points
        : scores[eventId] = new($"klv_trnmt2_score_{eventId}", post => SendScore(eventId, post));

    void SendScore(string eventId, PointsPost post)
    {
        var body = new Parameters { ["user_id"] = App.Player.Id, ["score"] = post.Points, ["post"] = post.Id };
        if (GetTournamentData(eventId)?.GetLeaderboardIdsAsPlainList() is { } ids)
            body["leaderboard_ids"] = ids;
        Enqueue(postScoreRequestTracker, RequestType.POST, PathOf(API_POST_ADD_SCORE, eventId), body, Counted, Failed);
        TournamentsTrack("Client Fetch Request");

        void Counted(JsonDictionary reply)
        {
            // Acknowledged before the standings are read, so that an error in those cannot leave
            // counted points waiting to be sent again.
            ScoresOf(eventId).Acknowledge();
            TournamentsTrack("Server Fetch Response", tournament: Apply(eventId, reply));
            if (Primary is { Rewards: null } primary)
                GetTournamentRewards(primary);
            PostNotificationUpdate();
        }

        void Failed(JsonDictionary? reply)
        {
            // An error code means that the server has refused the points, so they are settled like
            // counted ones. Without a code they stay, to be sent later.
            if (CodeOf(reply) != null)
                ScoresOf(eventId).Acknowledge();
            else
                ScoresOf(eventId).Fail();
            PostNotificationUpdate();
        }
    }

    void PostTournamentRewarded(string eventId)
    {
        DoRequest(
            RequestType.POST, PathOf(API_POST_REWARDED, eventId), new() { ["user_id"] = App.Player.Id }, Hear, Hear);

        // Serves as both callbacks: any reply, even an error, settles the id. Only a missing reply
        // keeps it stored, and TakeList then posts it again.
        void Hear(JsonDictionary? reply)
        {
            if (reply != null)
                Unconfirmed = Unconfirmed.FindAll(id => id != eventId);
        }
    }

    void PutProfile(string nickname) =>
        DoRequest(RequestType.PUT, API_PUT_PROFILE, new() { ["user_id"] = App.Player.Id, ["name"] = nickname });
}
