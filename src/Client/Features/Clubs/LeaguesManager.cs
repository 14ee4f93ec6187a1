using System.Collections;
using Glyphora.Client.Features.Identity;
using Glyphora.Client.Features.Restore;

namespace Glyphora.Client.Features.Clubs;

public enum GuildStateChange
{
    joinGuild, leaveGuild, createGuild, seasonRollover, becameMaster, bacameOfficer, nowPendingInvite, none,
}

/// <summary>The whole game's way into clubs. It asks the server at the start, and then by the clock.</summary>
public sealed partial class LeaguesManager : MonoSingleton<LeaguesManager>
{
    /// <summary>The source of a leaving that was the player's own wish.</summary>
    public const string SelfLeave = "self_leave_guild";

    /// <summary>In seconds. The server can make both longer.</summary>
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

    /// <summary>The server is closing a season.</summary>
    public bool IsInSeasonRollover { get; set; }

    /// <summary>In seconds: how often the chat is read.</summary>
    public float RefreshRequestInterval { get; private set; } = LeastRefresh;

    /// <summary>In seconds: how often all else is.</summary>
    public float SlowRefreshRequestInterval { get; private set; } = LeastSlowRefresh;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    double Now => Stage.Clock.Now;

    public static bool IsAvailable() =>
        DAO != null && GameEcon.IsEnabledAndLevelMet(App.Player.Level, App.GetGameEcon().LeaguesUnlockLevel);

    public static bool IsAvailableAndInGuild() => IsAvailable() && DAO!.MyGuild != null;

    /// <summary>Below zero once it is over.</summary>
    public static TimeSpan GetSeasonTimeRemaining() => (Instance?.seasonEnd ?? default) - DateTimeCheat.UtcNow;

    /// <param name="tier">The metal: 0 is bronze.</param>
    public static int GetClubCountByTier(int tier) => Instance?.clubCountByTier.ElementAtOrDefault(tier) ?? 0;

    /// <returns>Whether a request went out: none does without a player, or once one was answered.</returns>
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

    /// <summary>Whether what is known is too old to be shown.</summary>
    public bool WaitFullDataUpdate() => !InitialResponseSuccess || Now > nextSlowRefresh;

    /// <summary>The next frame asks for everything.</summary>
    public void ResetRefreshTime() => nextRefresh = nextSlowRefresh = Now;

    /// <param name="forDisplayOnly">It has been reported before, or will be: nothing is tracked or asked for.</param>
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

    /// <summary>Every reply tells how long the season has left, so the next one begins without a restart.</summary>
    internal void ReadSeason(JsonDictionary reply)
    {
        if (reply.Contains("rolling"))
            IsInSeasonRollover = reply.GetBool("rolling");
        if (reply.Contains("season_remaining"))
            seasonEnd = DateTimeCheat.UtcNow.AddSeconds(reply.GetInt("season_remaining"));
    }

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);
        Bus.Hear(RestoreProgressManager.OnServerImportResponded, OnServerImportResponded);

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
            FlushGCContributions(); // their last post may have got no answer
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

        // Who waits for a club's answer asks in any case: the reply says whether they are in.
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

    /// <summary>One step a frame.</summary>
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
