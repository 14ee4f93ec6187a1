/*
 * Keeps the list of cups in step with the server and picks from it the primary one, which the
 * player plays. OnUpdate requests the list when the interval has passed; TakeList merges the
 * reply, chooses the primary cup anew if needed, and asks for prizes and standings. The standings
 * lead to CheckEnd, which starts the result popup of a cup that is over. OnLevelComplete adds
 * points to the primary cup, and OnTournamentRewardCollect pays a prize. Setting lastSync to its
 * default is how the code asks for an early request, and OnTournaments2Update on the bus tells
 * others of changes.
 */
using System.Collections;
using System.Globalization;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Pets;
using static Glyphora.Client.Features.Cup.Tournaments2MainScreen;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// Manages the cups that the server lists. It adds to the score of the running cup, and pays the prizes of those that
/// are over.
/// </summary>
public partial class Tournaments2Manager : MonoSingleton<Tournaments2Manager>
{
    public const string REZID_IVURAR_EVENT_TYPE_ID = "rezid_ivurar",
        OnTournaments2Update = nameof(OnTournaments2Update);
    public const double DATA_SYNC_INTERVAL_SECS_STANDARD = 20;

    const string CacheKey = "klv_trnmt2", LastSeenKey = "klv_trnmt2P_uilastseen";
    const int QuickRetries = 2;

    /// <summary>
    /// Index 0 is the first place. GetDefaultRewards reads this table.
    /// </summary>
    static readonly List<GiftReward>[] DefaultRewards =
    [
        Tournament2Data.RewardsOf(500, food: 2, cards: 2, offerMinutes: 5), Tournament2Data.RewardsOf(250, cards: 2),
        Tournament2Data.RewardsOf(125, food: 2), Tournament2Data.RewardsOf(60), Tournament2Data.RewardsOf(40),
    ];

    /// <summary>
    /// Ids of cups whose end has been tracked, as ShowTournamentCompletion may run more than once
    /// for a cup.
    /// </summary>
    readonly HashSet<string?> trackedEnds = [];
    List<Tournament2Data> activeTournamentsList = [];
    /// <summary>
    /// The status starts at 0, which already counts as enabled; a list from the server makes it 1,
    /// and the error code for a disabled feature makes it -1. The unlock level is -1 until the
    /// settings bring one.
    /// </summary>
    int masterUnlockLevel = -1, isEnabledStatus, failedNetworkTries;
    DateTime lastSync;
    /// <summary>
    /// The first is the text of the last list, kept to notice changes. The second is set while a
    /// result waits for a free screen, and blocks CheckEnd for all cups meanwhile.
    /// </summary>
    string? lastGeneralUpdateSyncData, eventUidProcessingForCompletion;

    /// <summary>
    /// Set here because a property initializer cannot use "this".
    /// </summary>
    public Tournaments2Manager() => Lessons = new(this);

    public static int UnlockLevel => Instance?.masterUnlockLevel ?? -1;

    public static DateTime CurrentTime =>
        Instance?.EnableTimeHack == true ? DateTimeCheat.ServerNow : ServerHandler.ServerTime;

    public CupLessons Lessons { get; }

    /// <summary>For testers: whether cups follow the testers' clock.</summary>
    public bool EnableTimeHack { get; set; }

    public double DATA_SYNC_INTERVAL_SECS
    {
        // CheckEnd may set the interval to the little time that a cup has left. The floor of 5
        // seconds keeps that from causing a request at nearly every update: 0.3 is read as 5.
        get => Math.Max(field, 5);
        set;
    } = DATA_SYNC_INTERVAL_SECS_STANDARD;

    public bool IsEnabled => isEnabledStatus >= 0;

    /// <summary>The cup that the player plays. After its end it stays here until the server's list changes.</summary>
    public Tournament2Data? ActivePrimaryTournamentData { get; private set; }

    /// <summary>The cup that the player plays, while it can still be won.</summary>
    public Tournament2Data? Running =>
        IsEnabled && Primary is { IsRewardClaimed: false } cup && cup.CountsLevels() ? cup : null;

    internal static bool IsLevelOver =>
        SceneDictator.IsInGameScene && MainController.Instance?.IsGameComplete == true;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsTournamentResultPopupShown =>
        TZWindowManager.Instance?.IsWindowInQueue<Tournament2ResultPopup>() != null;

    Tournament2Data? Primary => ActivePrimaryTournamentData;

    /// <summary>
    /// Read from the settings at the first use and then held in memory. Null entries are dropped,
    /// because the searches read EventUid of each one.
    /// </summary>
    List<LastSeenRankUIData> LastSeenUIDataList => field ??=
        Json.Read<List<LastSeenRankUIData>>(Stage.Settings.GetString(LastSeenKey))?.FindAll(seen => seen != null) ?? [];

    /// <summary>
    /// Places count from 1, so place 1 reads index 0. Place 0, or one past the end of the table,
    /// gives null.
    /// </summary>
    public static List<GiftReward>? GetDefaultRewards(int place) => DefaultRewards.ElementAtOrDefault(place - 1);

    public static void ScreenStateTrack(string state) =>
        TrackerManager.Instance.Track(Events.REZID_IVURAR_SCREEN, "Screen State", state);

    public static void FTUXPopupTrack(string popup, string ftuxStep = "") => TrackerManager.Instance.Track(
        Events.REZID_IVURAR_DIALOG, new Dictionary<string, object?> { ["Dialog"] = popup, ["FTUX Step"] = ftuxStep });

    public void SetTournamentAsPrimaryActive(Tournament2Data? tournament) => ActivePrimaryTournamentData = tournament;

    /// <summary>
    /// Hands out the manager's own list, not a copy: it changes with later replies, and a caller
    /// that changes it changes the manager. GetActiveTournaments builds a new list instead.
    /// </summary>
    public List<Tournament2Data> GetAllTournaments() => activeTournamentsList;

    public List<Tournament2Data> GetActiveTournaments() => activeTournamentsList.FindAll(cup => cup.IsActive());

    public Tournament2Data? GetTournamentData(string? eventId) =>
        activeTournamentsList.Find(cup => cup.EventUid == eventId);

    public Tournament2Data? GetTournamentData(string eventType, string eventId) =>
        activeTournamentsList.Find(cup => cup.EventType == eventType && cup.EventUid == eventId);

    /// <summary>
    /// Null if no active cup fits.
    /// </summary>
    public Tournament2Data? GetActiveTournamentEndingSoonest(string? eventType = null) =>
        GetActiveTournaments().Where(cup => eventType == null || cup.EventType == eventType)
            .MinBy(cup => cup.EndDateTime);

    public LastSeenRankUIData? GetTournamentLBLastSeenUIData(string? eventId) =>
        LastSeenUIDataList.Find(seen => seen.EventUid == eventId);

    /// <param name="rank">The place; null to forget it.</param>
    public void SetTournamentLBLastSeenRank(string? eventId, int? rank)
    {
        if (string.IsNullOrWhiteSpace(eventId))
            return;

        // The old entry goes first, so an id has at most one. With a null rank nothing is added,
        // and the shorter list is saved.
        LastSeenUIDataList.RemoveAll(seen => seen.EventUid == eventId);
        if (rank is { } seen)
            LastSeenUIDataList.Add(new(eventId, seen));
        Stage.Settings.SetString(LastSeenKey, Json.Write(LastSeenUIDataList));
    }

    public void OnLevelComplete(int scoreDelta)
    {
        var hasJoined = Primary?.HasPlayerJoined() == true;
        if (!IsEnabled || !GameEcon.IsEnabledAndLevelMet(App.Player.Level, UnlockLevel, hasJoined))
            return;

        if (Primary is { EventUid: { } id } && Lessons.IsNewTournament(id))
            Lessons.StartNewTournaments(id);
        if ((ActivePrimaryTournamentData ??= GetActiveTournamentEndingSoonest()) is not { } cup)
            // The player has just reached the level for cups, and the next request brings the first one.
            lastSync = default;
        else if (Lessons.CheckForStartFTUX() == Tournament2FTUXStep.None && cup.CountsLevels())
        {
            Lessons.CountTowardsLeaderboardFTUX(cup);
            // Has to come before PlayerScore changes, because the tracking takes that as the
            // previous score.
            TournamentsTrack("Score Change", scoreDelta);
            PostTournamentScore(cup.EventUid!, scoreDelta);
            // Shows the points at once, without waiting for the server's standings. A negative
            // score counts as 0, so -1 and a gain of 10 give 10, not 9.
            cup.PlayerScore = Math.Max(cup.PlayerScore, 0) + scoreDelta;
        }
    }

    /// <summary>Pays the prize of a cup. The prize is saved together with the mark that it is claimed.</summary>
    /// <returns>The rewards that were paid.</returns>
    public List<GiftReward> OnTournamentRewardCollect(string? eventId)
    {
        // An unknown cup, or one already claimed, gives an empty list, so a second call pays
        // nothing.
        if (GetTournamentData(eventId) is not { IsRewardClaimed: false } cup)
            return [];

        // ConvertAll builds the list at once, so the random pet of a card is drawn a single time,
        // and the rewards that are paid and returned name the same one.
        var prize = (cup.Prize ?? []).ConvertAll(reward => reward.Type == GiftRewardType.COLLECTABLE_CARD
            ? reward with { Pet = KLVPetsManager.GetRandomPet() }
            : reward);
        // Both marks are set before the payment. The id stays in Unconfirmed until a reply to
        // PostTournamentRewarded arrives, so a lost request is repeated with a later list.
        cup.IsRewardClaimed = true;
        Unconfirmed = [.. Unconfirmed, cup.EventUid!];
        Lessons.ForgetEndedTournament(eventId);

        KLVGiftRewardManager.CollectRewards(prize, GiftRewardSource.Tournaments2);
        var source = KLVGiftRewardManager.GetRewardSourceTracking(GiftRewardSource.Tournaments2);
        foreach (var offer in prize.Where(reward => reward.Type == GiftRewardType.LIMITTED_TIME_HINT_OFFER))
            App.Player.CreditLimitedTimeHintOffer(offer.HintType, offer.Discount, offer.OfferDuration, source);

        LocalNotificationsPlugin.KillNotification(NotificationType.TOURNAMENTSV2_REWARDTOCLAIM);
        PostTournamentRewarded(cup.EventUid!);
        PostNotificationUpdate();
        return prize;
    }

    public void SetTournamentPlayerProfile(string nickname)
    {
        PutProfile(nickname);
        if (LeaguesManager.DAO != null)
            ProfileChanges.Rename(nickname);
        Primary?.SetNickname(nickname);
        Tournaments2MainScreen.Instance?.GetAnchorLeadeboardEntry()?.DisableUpdateNickname(nickname);
        // Choosing a name is what the nickname step asks for, so that step ends here if it is
        // active.
        if (Lessons.IsFTUXActivated(Tournament2FTUXStep.Nickname))
            Lessons.SkipFTUX();
    }

    /// <param name="gained">How much the level has added to the score.</param>
    public void TournamentsTrack(string status, int gained = 0, Tournament2Data? tournament = null)
    {
        // Without a given cup the primary one is meant; if there is none either, nothing is
        // tracked.
        if ((tournament ?? Primary) is not { } cup)
            return;

        var data = new Dictionary<string, object?>
        {
            ["Type"] = "Rezid Ivurar",
            ["Tournament_ID"] = "KLV_af_" + cup.StartDateTimeServer.ToString("yyyyMMdd", CultureInfo.InvariantCulture),
            ["Status"] = status,
        };
        // The status itself serves as the key of this entry.
        if (status == "Server Fetch Response")
            data[status] = cup.HasRows ? "Leaderboard Fetched" : "Not Enough Players";
        if (status is "Tournament Start" or "Tournament Enter" or "Client Fetch Request" or "Server Fetch Response")
            data["Puzzle Group"] = cup.PlayerLevelGroup;
        if (status is "Server Fetch Response" or "Tournament End" or "Score Change")
            data["Rank"] = cup.PlayerRank;
        // The "is var" pattern matches any value and only names the score, with a negative one
        // taken as 0. The gain is added here: a score of 30 and a gain of 10 are tracked as 30 and
        // 40.
        if (status == "Score Change" && Math.Max(cup.PlayerScore, 0) is var before)
        {
            data["Previous Score"] = before;
            data["Current Score"] = before + gained;
        }

        TrackerManager.Instance.Track(Events.REZID_IVURAR, data);
    }

    public void HackBlastNotifications()
    {
        if (Primary is { } cup)
            CupReminders.Blast(cup);
    }

    public string GetEventsStatusDebugInfo() => string.Concat(activeTournamentsList.Select(cup => $"""
        {cup.EventType}(ID: {cup.EventUid})
        Is active: {cup.IsActive()}
        Unlocked: {cup.IsUnlocked()}
        Can join: {cup.CanPlayerJoin()}
        Last update: {cup.LastUpdate}
        {new string('-', 39)}


        """));

    public void Load()
    {
        // Records without a type or an id are left out, since cups are matched by these two and
        // the requests need the id.
        activeTournamentsList =
        [
            .. from data in JsonDictionary.Each(Json.ReadList(Stage.Settings.GetString(CacheKey, "[]")))
            where data.FindText("event_type") != null && data.FindText("id") != null
            select new Tournament2Data(data, isLocalData: true),
        ];
        // The lambda reads the field whenever it is called, so it also sees the cups that were
        // added or removed after Load.
        SavedRecords.Keep(
            CacheKey, () => activeTournamentsList,
            cups => Stage.Settings.SetString(CacheKey, Json.Write(cups.ConvertAll(cup => cup.ToCache()))));
        Lessons.LoadFTUXProgress();
        ChoosePrimary();
    }

    protected override void InitMonoSingleton() =>
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.tournaments, OnSettingsAcquired);

    protected override void OnStart() => Load();

    protected override void OnUpdate()
    {
        // The difference may be negative: a clock that was set back must not stop the requests.
        if (Math.Abs((CurrentTime - lastSync).TotalSeconds) <= DATA_SYNC_INTERVAL_SECS)
            return;

        // Set before the reply is there, so that the following updates do not send the same
        // request again. A failure may reset it.
        lastSync = CurrentTime;
        GetTournamentInfo();
    }

    void OnSettingsAcquired(JsonDictionary settings)
    {
        var text = settings.GetJsonDictionary("apple_f")?.FindText("ul");
        // A missing or unreadable text fails to parse and leaves the level as it was. Only a
        // different level asks for a new list, as it may open cups to the player.
        if (int.TryParse(text, NumberStyles.Any, CultureInfo.InvariantCulture, out var level) && level != UnlockLevel)
        {
            masterUnlockLevel = level;
            lastSync = default;
        }
    }

    void OnGetTournamentInfoFailed(JsonDictionary? reply)
    {
        // The first two failures in a row lead to a new request at the next update. From the third
        // on the normal interval applies, until a success sets the count back to 0.
        if (++failedNetworkTries <= QuickRetries)
            lastSync = default;
        PostNotificationUpdate();
    }

    void OnGetTournamentInfoComplete(JsonDictionary reply)
    {
        failedNetworkTries = 0;
        // A list is taken over. If the key is there but gives no list, the reply is ignored
        // without a notification; if the key is missing, the cups stay as they are and the
        // notification is still posted.
        if (reply.GetList("tournament_events") is { } events)
            TakeList(events);
        else if (reply.Contains("tournament_events"))
            return;

        PostNotificationUpdate();
    }

    void TakeList(List<object?> events)
    {
        var text = Json.Write(events);
        var known = activeTournamentsList.Count;
        // Has to be worked out before the stored text and the cups are updated below. A primary
        // cup that is no longer active counts as a change even if the text is the same, while
        // having no primary cup does not.
        var isChanged = text != lastGeneralUpdateSyncData || Primary?.IsActive() == false;
        isEnabledStatus = 1;
        lastGeneralUpdateSyncData = text;
        foreach (var data in JsonDictionary.Each(events))
        {
            var type = data.FindText("event_type");
            var id = data.FindText("id");
            if (string.IsNullOrWhiteSpace(type) || string.IsNullOrWhiteSpace(id))
                continue;

            // A known cup is updated in place, so that the primary cup and other references to it
            // stay valid. A new one is added only if the player can join it.
            if (GetTournamentData(type, id) is { } held)
                held.ParseData(data, isLocalData: false);
            else if (new Tournament2Data(data, isLocalData: false) is var fresh && fresh.CanPlayerJoin())
                activeTournamentsList.Add(fresh);
        }

        // The count covers a cup that was listed before with the same text but can be joined only
        // now.
        if (isChanged || activeTournamentsList.Count > known)
            OnListChanged();
        // Repeats the confirmations that have had no reply. The getter returns a separate list, so
        // a reply that shortens the stored one does not disturb this loop.
        Unconfirmed.ForEach(PostTournamentRewarded);
        foreach (var cup in activeTournamentsList.Where(cup => !cup.IsRewardClaimed))
        {
            // Adds nothing, but gives points that are still waiting another chance to be sent.
            ScoresOf(cup.EventUid!).Post();
            if (cup.HasRows)
                GetTournamentLeaderboard(cup.EventUid!, cup.GetLeaderboardIdsAsPlainList(), rewards: false);
        }
    }

    void OnListChanged()
    {
        // ToList makes a copy, because Forget removes cups from the list itself, which would break
        // a running enumeration.
        foreach (var cup in activeTournamentsList.Where(IsHistory).ToList())
            Forget(cup.EventUid!);
        // Comes after the removal and before the tracking below, which describes the primary cup.
        ChoosePrimary();
        // Prizes are requested by level group, so cups without a positive one are passed over.
        activeTournamentsList.FindAll(cup => cup is { PlayerLevelGroup: > 0, IsRewardClaimed: false })
            .ForEach(GetTournamentRewards);
        if (Primary is not { EventUid: { } id } primary || !primary.CanPlayerJoin() || !Lessons.IsNewTournament(id))
            return;

        TournamentsTrack("Tournament Start");
        Lessons.StartNewTournaments(id);
        Lessons.CheckGameSceneFTUX();
    }

    void ChoosePrimary()
    {
        activeTournamentsList.Sort((one, other) => one.EndDateTime.CompareTo(other.EndDateTime));
        // Null if no cup is active, so a cup that has ended stops being the primary one here.
        ActivePrimaryTournamentData = GetActiveTournamentEndingSoonest();
    }

    /// <param name="isFinal">
    /// Whether the server says that the cup is over. Before the first sync, the game only knows the device's clock.
    /// </param>
    void CheckEnd(Tournament2Data cup, bool isFinal)
    {
        var remaining = cup.TimeLeft.TotalSeconds;
        // One result is handled at a time. If the time is up but the end is not final, nothing
        // happens until a later reply settles it.
        if (eventUidProcessingForCompletion != null || remaining <= 0 && !isFinal)
            return;

        if (remaining <= 0)
        {
            // Undoes the shortening from the branch below. With 12 seconds left, for example, that
            // branch sets the interval from 20 to 12.
            DATA_SYNC_INTERVAL_SECS = DATA_SYNC_INTERVAL_SECS_STANDARD;
            eventUidProcessingForCompletion = cup.EventUid;
            Run(ShowTournamentCompletion(cup));
        }
        else if (remaining <= DATA_SYNC_INTERVAL_SECS)
            DATA_SYNC_INTERVAL_SECS = remaining; // so that the next request comes right at the end
    }

    /// <summary>
    /// Shows the result of a cup as soon as the screen is free. If that fails, it is tried again after the next reply.
    /// </summary>
    IEnumerator ShowTournamentCompletion(Tournament2Data cup)
    {
        // Add returns false for an id that is already there, so a further attempt neither tracks
        // the end nor schedules the reminder again.
        if (trackedEnds.Add(cup.EventUid))
        {
            TournamentsTrack("Tournament End", tournament: cup);
            CupReminders.ScheduleRewardLPN(cup);
        }

        yield return Wait.Until(() => Meta.GetActiveSceneType() is SceneType.Lobby or SceneType.Game &&
            !Meta.IsLoadingScene && Tournaments2MainScreen.Instance == null && !IsLevelOver);
        // Cleared whether or not the popup opens, so that the next reply with standings can start
        // another attempt.
        eventUidProcessingForCompletion = null;
        // Checked only after the wait, during which the prize may have been claimed or the rows
        // lost. The prizes may also not have arrived yet.
        if (cup is { IsRewardClaimed: false, HasRows: true, Rewards: not null } && !IsTournamentResultPopupShown)
            TZWindowManager.Instance?.ShowUGUIMonolith<Tournament2ResultPopup>().Init(cup);
    }

    /// <summary>Whether a cup can be forgotten: it is over, its prize is claimed, and the server knows that.</summary>
    bool IsHistory(Tournament2Data cup) =>
        cup.IsRewardClaimed && CurrentTime >= cup.EndDateTime && !Unconfirmed.Contains(cup.EventUid!);

    /// <summary>
    /// The last seen rank is stored apart from the cup, so it has to be removed as well.
    /// </summary>
    void Forget(string eventId)
    {
        activeTournamentsList.RemoveAll(cup => cup.EventUid == eventId);
        SetTournamentLBLastSeenRank(eventId, null);
    }

    /// <summary>
    /// For a cup whose record the server no longer has. It goes even if its prize is unclaimed, and
    /// as it may have been the primary one, that is chosen again.
    /// </summary>
    void RemoveTournament(string eventId)
    {
        Forget(eventId);
        Lessons.ForgetEndedTournament(eventId);
        ChoosePrimary();
    }

    void PostNotificationUpdate()
    {
        Bus.Post(this, OnTournaments2Update);
        // Null is passed when cups are disabled or there is no primary one, so that reminders
        // follow the same state as the notification.
        CupReminders.ScheduleLPNs(IsEnabled ? Primary : null);
    }
}
