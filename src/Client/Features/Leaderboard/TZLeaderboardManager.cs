/*
 * Sends the golden currency that the player wins to the server and fetches rankings from it.
 * Awards are collected in Points, which posts them through Send and is told there whether the post
 * succeeded. A server sync registers the player if needed, and a successful registration requests
 * the first ranking. Refresh may push a lifetime resync before it gets the ranking. ParseData then
 * replaces PlayerInfo and RankedPlayersInfo before the bus announces the result, so listeners read
 * these properties instead of receiving the data.
 */
using Glyphora.Client.Features.Clubs;
using Parameters = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Leaderboard;

/// <summary>
/// Reports the golden currency that the player wins to the server, and keeps the ranking that was requested last.
/// </summary>
public sealed class TZLeaderboardManager : MonoSingleton<TZLeaderboardManager>
{
    public const int TotalLeaderboardRanks = 200, LEADERBOARD_UNLOCK_LEVEL = 10;

    /// <summary>Messages on the bus: a ranking has arrived, or it couldn't be fetched.</summary>
    public const string RefreshLeaderboard = nameof(RefreshLeaderboard), LeaderboardFailed = nameof(LeaderboardFailed);

    const string Api = "/api/leaderboards", PointsKey = "leaderboard_points";
    const int Timeout = 20;

    string? currentCountry;
    string qaHackRawLeaderboardData = "";
    DateTime qaHackLastLeaderboardDataTime;
    bool isRegistered;
    int latestRequest;

    public LeaderboardPlayerInfo_Self? PlayerInfo { get; private set; }

    public List<LeaderboardPlayerInfo> RankedPlayersInfo { get; private set; } = [];

    public LeaderboardGeoType GeoType { get; private set; }

    public LeaderboardInterval Interval { get; private set; }

    /// <summary>The player's country in three letters, or the word "Country" until the server has named one.</summary>
    public string LeaderBoardCountry => currentCountry == null
        ? Texts.Say("leaderboard_country", "Country")
        : Stage.One<Countries>().GetValueOrDefault(currentCountry, currentCountry);

    static bool HasId => App.Player.Id != Player.NoId;

    static string OwnPath => $"{Api}/{App.Player.Id}";

    /// <summary>
    /// Created on first use, because a field initializer can't refer to the instance method Send.
    /// </summary>
    CountedPoints Points => field ??= new(PointsKey, Send);

    public static void ShowLeaderboardWindow()
    {
        // If the level complete popup is in the queue, the leaderboard is stacked on it and the
        // access point is recorded; otherwise the meta game opens it.
        if (TZWindowManager.Instance?.IsWindowInQueue<LevelCompletePopup>() is { } afterLevel)
        {
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.leaderboard_lc_button;
            afterLevel.OpenStackingMonolith<TZLeaderboardWindow>();
        }
        else
            App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZLeaderboardWindow>(showNext: true);
    }

    public void UpdateGoldenCurrency(int amount)
    {
        // A negative amount counts as 0. Points are added even while the player has no id, and go
        // out with the post in OnServerSync later.
        Points.Add(Math.Max(0, amount));
        if (HasId)
            Points.Post();
    }

    /// <summary>Requests a ranking. Replies to earlier requests are ignored from now on.</summary>
    public void Refresh(LeaderboardGeoType geoType, LeaderboardInterval interval, bool toInitialize = false)
    {
        (GeoType, Interval) = (geoType, interval);
        // The reply's callback keeps this number. If the player switches from Global to Country
        // while request 1 is under way, latestRequest becomes 2 and the reply to request 1 is
        // dropped.
        var request = ++latestRequest;
        // Null until a ranking has arrived. Null differs from any number of stars, so a first
        // Lifetime request also asks for a resync.
        var known = PlayerInfo?.LifetimeBalance;
        // Ends in a failure at once, a resync followed by the ranking, or the ranking alone. If
        // the last reply said 480 and the player now has 500 stars, a Lifetime request resyncs,
        // provided that no points are cached; a Monthly one does so only with toInitialize.
        if (!HasId || !ServerHandler.Instance.AllowServerConnection) // the server couldn't answer
            Bus.Post(this, LeaderboardFailed);
        else if ((toInitialize || interval == LeaderboardInterval.Lifetime && known != App.Player.Stars) &&
            Points.Cached == 0) // unsent points are in the record too, and would count twice
            Resync();
        else
            Get();

        void Resync()
        {
            Log.Note($"Lifetime value resync, is this a Initialize call: {toInitialize} From Last Get: {known}, " +
                $"Local value: {App.Player.Stars}");
            // If the league info is already updated, the streaks are sent as 0. Otherwise the
            // current level's streaks are sent, or 0 if there is no level.
            var isKnown = GoldenApplesManager.LeagueInfoAlreadyUpdated;
            Log.Note($"Has League info updated: {isKnown}");
            var streaks = isKnown ? 0 : MainController.Instance?.GameLevel?.GoldenApplesStreaks ?? 0;
            if (streaks > 0)
                Log.Note($"Level complete lifetime resync to add: {streaks}");
            var earned = new Parameters { ["value"] = streaks, ["update_lifetime"] = "true" };
            // The callback ignores the reply, so the ranking is requested even if the resync
            // failed.
            App.NetworkManager.DoPut(OwnPath, earned, (_, _) => Get(), Timeout);
        }

        // The enum names go to the server in lower case, such as "country" and "lifetime", so
        // renaming a member changes the request.
        void Get() => App.NetworkManager.DoGet(OwnPath, (_, reply) =>
        {
            if (request == latestRequest)
                OnLeaderboardDataUpdated(new(reply));
        }, new Parameters
        {
            ["type"] = $"{geoType}".ToLowerInvariant(),
            ["interval"] = $"{interval}".ToLowerInvariant(),
        }, Timeout);
    }

    /// <summary>
    /// The defaults are the first members of the enums, Global and Monthly. Reordering the enums
    /// would change what Initialize requests.
    /// </summary>
    public void ResetLeaderboardGeoAndInterval() => (GeoType, Interval) = (default, default);

    public void AppendGlobals(Parameters globals)
    {
        if (PlayerInfo != null)
            globals["Lifetime Golden Currency"] = PlayerInfo.LifetimeBalance;
    }

    public string QAHack_GetLeaderboardDataHUD() =>
        $"{qaHackRawLeaderboardData}\nLast Update: {DateTimeCheat.ServerNow - qaHackLastLeaderboardDataTime}\n";

    protected override void InitMonoSingleton()
    {
        GoldenApplesManager.OnAppleAwarded.Add(UpdateGoldenCurrency);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
    }

    /// <summary>Registers the player, who may have no id before the first sync, and sends their points.</summary>
    void OnServerSync()
    {
        if (!HasId)
            return;

        if (!isRegistered)
            Initialize();
        // Initialize only starts its request, so this post doesn't wait for the registration to be
        // answered.
        Points.Post();
    }

    void Send(PointsPost post) => App.NetworkManager.DoPut(
        OwnPath, new Parameters { ["value"] = post.Points, ["post"] = post.Id }, (_, reply) =>
        {
            // Only a null reply counts as a failure; the content of a reply isn't examined.
            if (reply == null)
                Points.Fail();
            else
                Points.Acknowledge();
        }, Timeout);

    void Initialize()
    {
        // Set before the request leaves, so that another sync in the meantime doesn't register the
        // player again. The reply overwrites it, and if that gives false, the next sync tries once
        // more.
        isRegistered = true;
        App.NetworkManager.DoPost(Api, new Parameters { ["user_id"] = App.Player.Id }, (_, reply) =>
        {
            isRegistered = new JsonDictionary(reply).GetBool("success");
            if (isRegistered)
                Refresh(GeoType, Interval, toInitialize: true);
        }, Timeout);
    }

    void OnLeaderboardDataUpdated(JsonDictionary reply)
    {
        // After a failure, the previous ranking stays in the properties, because ParseData is
        // skipped.
        var isGood = reply.GetBool("success");
        if (isGood)
            ParseData(reply);
        Bus.Post(this, isGood ? RefreshLeaderboard : LeaderboardFailed);
    }

    void ParseData(JsonDictionary reply)
    {
        if (CompanyDevices.Instance.CompanyDevice)
        {
            qaHackRawLeaderboardData = PrettyPrint.PrintJSON(reply.Data);
            qaHackLastLeaderboardDataTime = DateTimeCheat.ServerNow;
        }

        var name = SocialManager.ProfileName;
        var me = LeaguesManager.DAO?.MyProfile;
        // A reply without a country keeps the one that was known before.
        currentCountry = reply.GetSafeString("country") is { Length: > 0 } country ? country : currentCountry;
        // Has to be assigned before the rows are read, because Read takes the avatar and portrait
        // of the player's own row from it.
        PlayerInfo = new()
        {
            IsMe = true,
            Name = name,
            Avatar = me?.AvatarId ?? SocialManager.AvatarID,
            Portrait = me?.Portrait_ID ?? "",
            Apples = reply.GetInt("total"),
            LifetimeBalance = reply.GetInt("lifetime_value"),
            Rank = reply.GetInt("rank"),
        };
        RankedPlayersInfo =
            [.. JsonDictionary.Each(reply.GetList("rankings")).Take(TotalLeaderboardRanks).Select(Read)];

        LeaderboardPlayerInfo Read(JsonDictionary line)
        {
            // The key's presence alone marks the player's row; its value isn't read. That row
            // shows the local name and picture instead of the server's.
            var isMe = line.Contains("is_me");
            return new()
            {
                IsMe = isMe,
                IsComputer = line.GetBool("cpu"),
                Rank = line.GetInt("rank"),
                Apples = line.GetInt("value"),
                Name = isMe ? name : line.GetSafeString("name"),
                Avatar = isMe ? PlayerInfo.Avatar : line.GetInt("avatar_id"),
                Portrait = isMe ? PlayerInfo.Portrait : line.GetSafeString("portrait_id"),
            };
        }
    }

    /// <summary>
    /// A line holds a code of two characters, one character that is skipped, and the text to show:
    /// "DE GER" maps "DE" to "GER". The text must have no empty line, not even at its end, and no
    /// repeated code, because the slices or the dictionary would throw.
    /// </summary>
    sealed class Countries() : Dictionary<string, string>(
        Stage.Resources.Text("game/features/leaderboard/countries").Split('\n')
            .Select(line => KeyValuePair.Create(line[..2], line[3..])));
}
