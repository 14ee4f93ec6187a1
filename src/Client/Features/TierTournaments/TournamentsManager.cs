/*
 * Keeps the client's tournament state in step with the server. Syncs, won points and collected
 * results send requests, and their replies meet in OnTournamentDataResponse, which replaces the
 * current round and passes a finished one to TakeResult. A finished round is stored in the
 * settings until it is collected, so it survives a restart. ShowTournamentResults pays it and
 * opens the popup; HandleTournamentResultsCollected then clears it and tells the server. Tiers and
 * ranks count from 0 here but from 1 in the server's replies.
 */
using static Glyphora.Client.Features.TierTournaments.TournamentsEconomy;
using Parameters = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>
/// Reports the golden currency that the player wins as points, keeps the standings, and pays each finished round once.
/// </summary>
public sealed class TournamentsManager : MonoSingleton<TournamentsManager>
{
    /// <summary>The message on the bus that the server has sent the player's standings.</summary>
    public const string OnTournamentUpdate = nameof(OnTournamentUpdate);

    const string TrackedRewardSource = "Tournament Reward";
    const string LastKey = "lst_tnmt", CollectedKey = "lst_tnmt_collected", PointsKey = "tnmt_points";
    /// <summary>
    /// Set when points are first counted. From then on OnServerSync keeps asking for results even
    /// if the level condition is no longer met.
    /// </summary>
    const string BegunKey = "tnmt_begun";
    const int Timeout = 20;

    static readonly string[] LastKeys = ["last_tier_priority", "last_rank", "last_score"];

    readonly Newest standings = new();
    /// <summary>
    /// The cards that Pay made, held so that the popup can show the same ones if it opens again
    /// before the result is collected.
    /// </summary>
    List<GiftReward> paidCards = [];
    bool isActiveTournamentOnServer, isEnabledOnServer, isLevelMet;

    public static bool IsEnabled =>
        Instance is { isActiveTournamentOnServer: true, isEnabledOnServer: true, isLevelMet: true };

    /// <summary>The round that the player is shown; null while there is none.</summary>
    public static TournamentInfo? Running => IsEnabled ? Instance!.CurrentTournamentInfo : null;

    public TournamentInfo? CurrentTournamentInfo { get; private set; }

    /// <summary>The round whose result the player hasn't collected yet.</summary>
    public TournamentInfo? LastTournamentInfo
    {
        // The first read loads the stored round. While there is none, the field stays null and the
        // next read looks in the settings again.
        get => field ??= LoadLast();
        private set
        {
            if ((field = value) == null)
                Stage.Settings.DeleteKey(LastKey);
            else
                Stage.Settings.SetString(LastKey, Json.Write(value));
        }
    }

    static string Path => $"/api/tournaments/{App.Player.Id}";

    CountedPoints Points => field ??= new(PointsKey, UpdatePendingGoldenCurrency);

    /// <summary>
    /// Shows the last result, until the player has collected it. The prize is paid when the result is first shown.
    /// </summary>
    public bool ShowTournamentResults()
    {
        if (LastTournamentInfo is not { } last)
            return false;
        // A popup that is already queued counts as shown, so a second call neither pays nor opens
        // another one.
        if (TZWindowManager.Instance?.IsWindowInQueue<TournamentsResultsPopup>() != null)
            return true;

        // PrizeOf takes a place from 1. Rank 3 in Master becomes place 4, the fourth group, which
        // wins 50 coins and either 35 gems or 2 pet food, but no cards.
        var prize = PrizeOf(last.TierIndex, last.MyRank + 1);
        if (!last.IsPaid)
            Pay(last, prize);
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TournamentsResultsPopup>()
            ?.ShowResults(prize, paidCards, last.MyRank + 1, last.TierIndex);
        return true;
    }

    public void HandleTournamentResultsCollected()
    {
        if (LastTournamentInfo is not { } last)
            return;

        // An id of 0 means that the server sent none. If it were stored, TakeResult would take the
        // next result without an id for one already collected.
        if (last.Id != 0)
            Stage.Settings.SetInt(CollectedKey, last.Id);
        LastTournamentInfo = null;
        paidCards = [];
        PostRewarded(last.Id);
    }

    public void Refresh() => App.NetworkManager.DoGet(Path, IfNews(OnTournamentDataResponse), timeout: Timeout);

    public void UpdateGoldenCurrency(int amount)
    {
        // Points won below the required level are dropped, not saved for later.
        if (!isLevelMet)
            return;

        Stage.Settings.SetInt(BegunKey, 1);
        Points.Add(amount);
        Points.Post();
    }

    public void OnTournamentDataResponse(string url, Parameters? answer)
    {
        // The data may be nested under "tournament_info" or be the answer itself. A null answer,
        // or an entry of another type, leaves the state as it was.
        if (answer?.GetValueOrDefault("tournament_info", answer) is not Parameters data)
            return;

        var reply = new JsonDictionary(data);
        isEnabledOnServer = reply.GetBool("enabled", isEnabledOnServer);
        isActiveTournamentOnServer = reply.GetBool("active", isActiveTournamentOnServer);
        // A reply without a readable round clears the current one and ends here, so its last
        // result isn't taken and no listener is told.
        if ((CurrentTournamentInfo = ReadRound(reply)) == null)
            return;

        // The result is taken before the message is posted, so listeners find both rounds up to
        // date.
        if (LastKeys.All(reply.Contains))
            TakeResult(reply);
        Bus.Post(this, OnTournamentUpdate);
    }

    public void Hack_1_thru_3() => Hack(0, 3);

    public void Hack_4_thru_10() => Hack(3, 10);

    public void Hack_11_thru_30() => Hack(10, 30);

    public void Hack_31_thru_50() => Hack(30, 49);

    public void Hack_Master_Promoted() => Hack(0, 10, tier: 0);

    public void Hack_BronzeVII_Demoted() => Hack(30, 49, tier: TierNames.Length - 1);

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        GoldenApplesManager.OnAppleAwarded.Add(UpdateGoldenCurrency);
    }

    /// <summary>
    /// Reads the stored knobs, which are valid until the server answers. Points that the player wins before that count,
    /// too.
    /// </summary>
    protected override void OnStart() => ReadFromKnobs();

    protected override void OnPause(bool paused)
    {
        if (!paused)
            return;

        // The old reminder goes first, even if no new one follows. It may belong to a round that
        // has ended or to a place that no longer wins a prize.
        LocalNotificationsPlugin.KillNotification(NotificationType.TOURNAMENTS_ENDED);
        if (!isLevelMet || CurrentTournamentInfo is not { } round || round.EndTime <= DateTimeCheat.ServerNow ||
            !PrizeOf(round.TierIndex, round.MyRank + 1).IsAny)
            return;

        // The time left is measured on the server's clock and then added to the local one, so a
        // difference between the clocks doesn't shift the reminder.
        LocalNotificationsPlugin.PostNotification(
            NotificationType.TOURNAMENTS_ENDED, DateTimeCheat.Now + (round.EndTime - DateTimeCheat.ServerNow),
            "tournament_over_reminder", new Parameters { ["notification_type"] = "tournament_end" });
    }

    /// <summary>
    /// Guards the lookups by tier and place that follow. It also rejects the rank of -1 that a
    /// TournamentInfo has when none was set.
    /// </summary>
    static bool IsSound(TournamentInfo result) =>
        IsTier(result.TierIndex) && result.MyRank is >= 0 and < PlayersInTournament;

    static TournamentInfo? ReadRound(JsonDictionary reply)
    {
        // A row that can't be read is left out, but those below it keep their places.
        var rows = reply.GetList("rankings") ?? [];
        List<TournamentPlayer> players =
        [
            .. from row in rows.Index()
               let player = row.Item as Parameters
               where player != null
               select new TournamentPlayer(new(player), row.Index),
        ];
        if (players.Count < rows.Count)
            Log.Warning($"Error parsing Tournaments members:\n{PrettyPrint.PrintJSON(reply.Data)}");

        // The server counts tiers from 1, so 1 is Master and 20 is Bronze VII. A tier outside that
        // range, or rankings without the player, give no round.
        var tier = reply.GetInt("tier_priority") - 1;
        return !IsTier(tier) || players.Find(player => player.IsMe) is not { } me ? null : new()
        {
            TierIndex = tier,
            EndTime = VLMDateTime.Parse(reply.GetString("ends_at"), default),
            TournamentPlayers = players,
            Me = me,
            MyRank = me.Rank,
            MyScore = me.Score,
        };
    }

    /// <summary>
    /// Reports the result of a round to the analytics. This happens with each reply that has the result, until it is
    /// collected.
    /// </summary>
    static void TrackTournamentRollover(TournamentInfo last) => TrackerManager.Instance.Track(
        Events.TOURNAMENT_ROLLOVER, new Parameters
        {
            ["Player Demoted"] = RankIndexIsDemotion(last.MyRank),
            ["Player League Points"] = last.MyScore,
            ["Player Promoted"] = RankIndexIsPromotion(last.MyRank),
            ["Tournament Rank"] = last.MyRank,
            ["Tournament Tier"] = TierNames[last.TierIndex],
        });

    void OnServerSync()
    {
        // The knobs come first, because they set the isLevelMet that both conditions below depend
        // on.
        ReadFromKnobs();
        if (isLevelMet || Stage.Settings.HasKey(BegunKey)) // a prize may be owed, though the tiers were taken out
            Refresh();
        if (isLevelMet)
            Points.Post();
    }

    void ReadFromKnobs()
    {
        // Without the knob, isLevelMet keeps its last value.
        if (App.StorageManager.GetKnobs().GetWordGameplayKnobs() is var knobs && knobs.Contains("t_u_l"))
        {
            isLevelMet = GameEcon.IsEnabledAndLevelMet(
                App.Player.Level, knobs.Find<int>("t_u_l") ?? -1, hasBegun: Stage.Settings.HasKey(BegunKey));
        }
    }

    /// <summary>
    /// Lets a handler ignore replies that come late. Each reply has the standings, and an old one would turn them back.
    /// </summary>
    ReplyHandler IfNews(ReplyHandler take)
    {
        // The turn is taken when the request is made, not when its reply arrives. If a second
        // request is answered before the first, the first reply is then recognised as old.
        var turn = standings.Ask();
        return (url, reply) =>
        {
            if (reply != null && standings.Takes(turn))
                take(url, reply);
        };
    }

    void UpdatePendingGoldenCurrency(PointsPost post)
    {
        var take = IfNews(OnTournamentDataResponse);
        App.NetworkManager.DoPut(
            Path, new Parameters { ["points"] = post.Points, ["post"] = post.Id }, (url, reply) =>
            {
                // The points are settled by this reply even if its standings are too old to use,
                // so this happens outside the handler that IfNews wraps.
                if (reply == null)
                    Points.Fail();
                else
                    Points.Acknowledge();
                take(url, reply);
            }, Timeout);
    }

    /// <summary>
    /// Tells the server that the player has collected a result. The reply may bring an older one that they haven't
    /// collected.
    /// </summary>
    void PostRewarded(int? round, bool isRepeated = false) => App.NetworkManager.DoPost(
        $"{Path}/rewarded", new Parameters { ["rewarded"] = true, ["last_id"] = round },
        isRepeated ? null : IfNews(OnTournamentDataResponse), Timeout);

    /// <summary>
    /// Stores a finished round from the reply unless it is incomplete, invalid or already
    /// collected. Those are only acknowledged. The caller must have checked that the reply contains
    /// LastKeys, since they are looked up directly here.
    /// </summary>
    void TakeResult(JsonDictionary reply)
    {
        if (LastKeys.Any(key => reply.Data[key] == null))
        {
            Log.Note("Some of the last ranking values are null, not parsing for last tournament info");
            PostRewarded(null, isRepeated: true);
            return;
        }

        var result = new TournamentInfo
        {
            Id = reply.GetInt("last_id"),
            TierIndex = reply.GetInt("last_tier_priority") - 1,
            MyRank = reply.GetInt("last_rank") - 1,
            MyScore = reply.GetInt("last_score"),
        };
        // The default of -1 differs from the id 0, so a result without an id isn't mistaken for a
        // collected one.
        if (!IsSound(result) || result.Id == Stage.Settings.GetInt(CollectedKey, -1))
        {
            // The reply to this post gets no handler. If it were handled and brought the same
            // result again, this method would post again, and so on without end.
            PostRewarded(result.Id, isRepeated: true);
            return;
        }

        // The same result comes with each reply until it is collected. The held one must then
        // stay, because the new object has IsPaid false and would have the prize paid again.
        var held = LastTournamentInfo;
        if (held == null || (held.Id, held.TierIndex, held.MyRank, held.MyScore) !=
            (result.Id, result.TierIndex, result.MyRank, result.MyScore))
        {
            if (held != null)
            {
                Log.Warning("TournamentsManager.OnTournamentDataResponse() - Strange occurrence! Attempting to " +
                    $"overwrite existing lastTournamentInfo {Json.Write(held)} with new info: {Json.Write(result)}");
            }

            LastTournamentInfo = result;
        }

        TrackTournamentRollover(result);
    }

    TournamentInfo? LoadLast()
    {
        if (!Stage.Settings.HasKey(LastKey))
            return null;
        if (Json.Read<TournamentInfo>(Stage.Settings.GetString(LastKey)) is { } stored && IsSound(stored))
            return stored;

        Log.Warning("TournamentsManager.LastTournamentInfo failed to parse saved player pref for last tournament. " +
            "Deleting useless empty key.");
        // Assigning null through the property also deletes the unreadable entry, so the warning
        // isn't repeated at the next read.
        return LastTournamentInfo = null;
    }

    void Pay(TournamentInfo last, TierPrize prize)
    {
        var player = App.Player;
        // The mark is set and stored before anything is credited, so an interruption can't lead to
        // a second payment. The assignment below is needed although the object is the same, since
        // only the setter writes it to the settings.
        last.IsPaid = true;
        LastTournamentInfo = last;
        if (prize.Coins > 0)
            CurrencyController.CreditBeforeShow(prize.Coins, TrackedRewardSource, subSource: TrackedRewardSource);
        if (prize.GemsOrPetFood > 0 && PaysGems)
        {
            player.AddGems(prize.GemsOrPetFood, TrackedRewardSource);
            player.TrackNonCoinReward(TrackedRewardSource, "", "Gems", $"{prize.GemsOrPetFood}");
        }
        else if (prize.GemsOrPetFood > 0)
            player.AddPetsFood(prize.GemsOrPetFood, TrackedRewardSource, TrackedRewardSource);

        paidCards =
            prize.Cards > 0 ? KLVGiftRewardManager.MakeRewards(GiftRewardType.COLLECTABLE_CARD, prize.Cards) : [];
        KLVGiftRewardManager.CollectRewards(paidCards, GiftRewardSource.Tournaments);
    }

    /// <summary>
    /// Makes up a result and sends it through the usual path, so the prize is really paid. The
    /// first rank is included and the end isn't: 3 and 10 give ranks 3 to 9, which are places 4 to
    /// 10.
    /// </summary>
    void Hack(int firstRank, int endRank, int? tier = null)
    {
        var dice = Random.Shared;
        LastTournamentInfo = new()
        {
            TierIndex = tier ?? dice.Next(TierNames.Length),
            MyRank = dice.Next(firstRank, endRank),
            MyScore = dice.Next(1, 1000),
        };
        ShowTournamentResults();
    }
}
