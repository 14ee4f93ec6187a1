using System.Collections;

namespace Glyphora.Client.Features.Clubs;

public enum GuildStateChange
{
    joinGuild, leaveGuild, createGuild, seasonRollover, becameMaster, bacameOfficer, nowPendingInvite, none,
}

/// <summary>The entry to all that concerns clubs. It asks the server at the start, and then at intervals.</summary>
public sealed partial class LeaguesManager : MonoSingleton<LeaguesManager>
{
    /// <summary>The source to name when players leave their club of their own accord.</summary>
    public const string SelfLeave = "self_leave_guild";

    /// <summary>The shortest intervals between requests, in seconds. The server can make them longer.</summary>
    const int LeastRefresh = 30, LeastSlowRefresh = 50;

    LeaguesServerController serverController = null!;
    LeaguesDataController dataController = null!;
    LeaguesChatController chatController = null!;
    LeaguesNotifyController notifyController = null!;

    Routine? initialResponseRoutine;
    bool onInitialRequest;
    double nextRefresh = 5, nextSlowRefresh = 5;
    DateTime seasonEnd;
    int[] clubCountByTier = [80000, 6000, 800, 60, 30, 15];

    public static LeaguesDataController? DAO => Instance?.dataController;
    public static LeaguesServerController? API => Instance?.serverController;
    public static LeaguesChatController? CHAT_API => Instance?.chatController;
    public static LeaguesNotifyController? NOTIFY_API => Instance?.notifyController;

    public static AvatarConfig GuildAvatarHandler => AvatarConfig.Emblems;
    public static AvatarConfig MemberAvatarHandler => AvatarConfig.Members;

    public bool InitialResponseSuccess { get; private set; }

    /// <summary>Whether the server is closing a season just now.</summary>
    public bool IsInSeasonRollover { get; set; }

    /// <summary>The interval at which the chat is read, in seconds.</summary>
    public float RefreshRequestInterval { get; private set; } = LeastRefresh;

    /// <summary>The interval at which everything else is read, in seconds.</summary>
    public float SlowRefreshRequestInterval { get; private set; } = LeastSlowRefresh;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    double Now => Stage.Clock.Now;

    /// <summary>Whether the player is far enough for clubs, or is in one already.</summary>
    public static bool IsUnlocked => GameEcon.IsEnabledAndLevelMet(
        App.Player.Level, App.GetGameEcon().LeaguesUnlockLevel, hasBegun: DAO?.MyGuild != null);

    public static bool IsAvailable() => DAO != null && IsUnlocked;

    public static bool IsAvailableAndInGuild() => IsAvailable() && DAO!.MyGuild != null;

    /// <summary>The time until the season ends. It is negative once the season is over.</summary>
    public static TimeSpan GetSeasonTimeRemaining() => (Instance?.seasonEnd ?? default) - DateTimeCheat.ServerNow;

    /// <param name="tier">The number of the tier's metal; 0 is bronze.</param>
    public static int GetClubCountByTier(int tier) => Instance?.clubCountByTier.ElementAtOrDefault(tier) ?? 0;

    /// <returns>Whether a request was sent. None is without a player's id, or once one was answered.</returns>
    public bool RequestInitialData()
    {
        if (string.IsNullOrWhiteSpace(App.Player.Id) || initialResponseRoutine != null)
            return false;

        onInitialRequest = true;
        serverController.InitialRequest(RequestInitialDataCallback);
        return true;
    }

    public void RequestInitialDataCallback(JsonDictionary reply)
    {
        onInitialRequest = false;
        initialResponseRoutine ??= Run(ApplyInitialResponse(reply));
    }

    /// <summary>Whether the clubs' data is missing, or too old to be shown.</summary>
    public bool WaitFullDataUpdate() => !InitialResponseSuccess || Now > nextSlowRefresh;

    /// <summary>Makes the next frame ask the server for everything.</summary>
    public void ResetRefreshTime() => nextRefresh = nextSlowRefresh = Now;

    /// <param name="forDisplayOnly">
    /// Only tells the player. Tracking the change and asking the server is left to another call.
    /// </param>
    public void OnGuildStatusChanged(
        GuildStateChange state, string source = "", int leftGuildId = -1, bool forDisplayOnly = false)
    {
        if (!forDisplayOnly && state is GuildStateChange.joinGuild or GuildStateChange.createGuild)
            LeaguesTracker.TrackGuildJoined(createdGuild: state == GuildStateChange.createGuild);
        if (state != GuildStateChange.seasonRollover || dataController.SeasonRewardAmount != 0)
            ShowStatus(state);
        if (forDisplayOnly)
            return;

        if (state == GuildStateChange.leaveGuild)
            LeaguesTracker.TrackGuildLeft(leftGuildId, wasKicked: source != SelfLeave);
        ResetRefreshTime();
    }

    /// <summary>
    /// Reads how long the season still lasts. Every reply tells this, so a new season begins without a restart of the
    /// game.
    /// </summary>
    internal void ReadSeason(JsonDictionary reply)
    {
        if (reply.Contains("rolling"))
            IsInSeasonRollover = reply.GetBool("rolling");
        if (reply.Contains("season_remaining"))
            seasonEnd = DateTimeCheat.ServerNow.AddSeconds(reply.GetInt("season_remaining"));
    }

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);
        Bus.Hear(Notifications.OnServerImportResponded, OnServerImportResponded);

        serverController = Object.Add<LeaguesServerController>();
        dataController = Object.Add<LeaguesDataController>();
        chatController = Object.Add<LeaguesChatController>();
        notifyController = Object.Add<LeaguesNotifyController>();
        serverController.RegisterDataFilter(dataController.DataFilter);
        chatController.RegisterDataFilter(dataController.DataFilter);

        Stage.Current.Scenes.Loaded += OnSceneLoaded;
        GoldenApplesManager.OnAppleAwarded.Add(OnAppleAwarded);
    }

    protected override void OnUpdate()
    {
        if (onInitialRequest || Now <= Math.Min(nextRefresh, nextSlowRefresh) ||
            Meta.GetActiveSceneType() == SceneType.Minigame)
            return;

        if (Now > nextSlowRefresh)
        {
            nextSlowRefresh = Now + SlowRefreshRequestInterval;
            RefreshSlowly();
        }

        if (Now > nextRefresh)
        {
            nextRefresh = Now + RefreshRequestInterval;
            if (IsOnScreen)
                dataController.GetGuildChat();
        }
    }

    protected override void OnDestroy() => Stage.Current.Scenes.Loaded -= OnSceneLoaded;

    static void UpdateGameplayKnobs()
    {
        if (App.StorageManager.GetKnobs().GetGameplayKnobs().GetJsonDictionary("c_m") is { } knobs)
            LeaguesEconomy.UpdateMultiplier(knobs);
    }

    static void OnSceneLoaded(Scene scene) => FlushGCContributions();

    void OnServerResponded()
    {
        UpdateGameplayKnobs();
        if (InitialResponseSuccess)
            FlushGCContributions(); // the answer to the last post may have been lost
        else
            RequestInitialData();
    }

    void OnServerImportResponded()
    {
        Log.Note("LeaguesManager: OnServerImportResponded RequestInitialDataCallback");
        dataController.ForgetMyself();
        App.Player.SynchedGoldenCurrency = false;
        serverController.InitialRequest(RequestInitialDataCallback);
    }

    void RefreshSlowly()
    {
        if (!InitialResponseSuccess)
        {
            RequestInitialData();
            return;
        }

        // A player who waits for a club's answer sends the profile in any case: the reply says whether they were
        // accepted.
        dataController.UpdateMyProfileInfo(force: dataController.MyProfile.PendingGuildRequestId > 0);
        if (dataController.MyGuild != null)
            RefreshMyGuild();
        else if (IsOnScreen)
            RefreshGuildsToJoin();
    }

    void RefreshMyGuild()
    {
        dataController.GetMembersAndUpdateMyGuild();
        dataController.GetGuildsInMyTier();
    }

    void RefreshGuildsToJoin()
    {
        dataController.UpdateMyGuildInvites();
        dataController.UpdateEligibleGuildsToJoin();
    }

    /// <summary>Reads the server's first reply, a part in each frame.</summary>
    IEnumerator ApplyInitialResponse(JsonDictionary reply)
    {
        if (Logger.Leagues)
            Log.Warning($"LEAGUES INITIAL RESPONSE: {PrettyPrint.PrintJSON(reply.Data)}");
        InitialResponseSuccess = true;
        if (reply.GetDictionary("myself") is { } myself)
        {
            dataController.ReadMyself(myself);
            dataController.UpdateMyProfileInfo();
        }

        yield return null;
        dataController.DecodeAndAddOrMergeGuild(reply.GetDictionary("guild"));
        if (reply.Contains("guild"))
            RefreshMyGuild();
        else
            RefreshGuildsToJoin();

        yield return null;
        LeaguesEconomy.Update(reply.Part("economy"));

        yield return null;
        if (reply.GetList("clubs_counts") is { } counts && counts.TrueForAll(count => int.TryParse($"{count}", out _)))
            clubCountByTier = [.. counts.Select(count => int.Parse($"{count}"))];

        var intervals = reply.Part("refresh_intervals");
        RefreshRequestInterval = Math.Max(LeastRefresh, intervals.GetInt("normal"));
        SlowRefreshRequestInterval = Math.Max(LeastSlowRefresh, intervals.GetInt("slow"));
    }
}
