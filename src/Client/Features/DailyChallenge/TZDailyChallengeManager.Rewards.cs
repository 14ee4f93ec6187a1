using Glyphora.Client.Features.Cup;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>What the player gets for finishing a challenge.</summary>
public sealed record ChallengeReward(int Coins, int Apples);

// What stars bring: the reward of a finish, the animals of the zoo, and the gifts of a week and of a month.
public sealed partial class TZDailyChallengeManager
{
    const string FREE_COINS_SOURCE = "Daily Challenge";
    const string RewardKey = "dc_unpaid_reward";
    const string TileKey = "dc_month_tile", TileMonthKey = "dc_month_tile_last_saved_time";

    HashSet<ZooTile> monthZooTileCollection = [];
    DateTime lastWeekRewardCollected, lastMonthRewardCollected;

    readonly List<GiftReward> zooTileGift = [];

    /// <summary>A new animal, which the calendar announces the next time that it opens.</summary>
    public ZooTile? NewZooTile { get; private set; }

    /// <summary>All animals that the player has, sorted by name.</summary>
    public List<ZooTile> ZooTileCollection =>
    [
        .. monthZooTileCollection
            .Concat(ZooTilePool.LifetimeZooTiles.Where(tile => tile.RequiredStars <= App.Player.DcStars))
            .OrderBy(tile => tile.Name, StringComparer.Ordinal),
    ];

    public bool IsWeekRewardAvailable => Status.ThisWeek > lastWeekRewardCollected;
    public bool IsMonthRewardAvailable => Status.ThisMonth > lastMonthRewardCollected;

    public static ZooTile? GetNextLifetimeTile() =>
        ZooTilePool.LifetimeZooTiles.FirstOrDefault(tile => tile.RequiredStars > App.Player.DcStars);

    public List<ZooTile> GetLifetimeMonthlyZootiles() =>
        [.. monthZooTileCollection.OrderBy(tile => tile.Name, StringComparer.Ordinal)];

    public int GetGoldenAppleReward() =>
        Econ!.ChallengeDefinition.GoldenRewards[Math.Clamp(CurrentLevel.Stars, 0, REQUIRED_STARS)];

    /// <summary>Pays the reward for the last finished challenge, once.</summary>
    /// <returns>What was paid; null if there was no reward.</returns>
    public ChallengeReward? CollectReward()
    {
        if (Json.Read<ChallengeReward>(CPlayerPrefs.GetString(RewardKey)) is not { } reward)
            return null;

        ForgetReward();
        if (reward.Apples > 0)
            Tournaments2Manager.Instance?.OnLevelComplete(reward.Apples);
        CurrencyController.CreditBalance(reward.Coins, FREE_COINS_SOURCE,
            new Dictionary<string, object?> { ["Base Reward"] = reward.Coins }, animated: false);
        GoldenApplesManager.CreditBalance(reward.Apples, FREE_COINS_SOURCE, ignoreSubscriptionBonus: true,
            additionalParams: new Dictionary<string, object?>
            {
                ["Base Reward"] = reward.Apples,
                ["Daily Challenge"] = true,
            });
        App.Player.SaveState();
        return reward;
    }

    /// <summary>
    /// The animal that this month's stars earn. It is chosen once a month, and "" if the player has them all.
    /// </summary>
    public string GetMonthTileName()
    {
        var stored = Stage.Settings.GetString(TileKey);
        var month = Status.ThisMonth;
        if (ZooTilePool.Choose(month, monthZooTileCollection, previous: stored) is not { } tile)
            return "";
        if (VLMDateTime.ParseInvariant(Stage.Settings.GetString(TileMonthKey), default) == month)
            return stored;

        Stage.Settings.SetString(TileKey, tile.Name);
        Stage.Settings.SetString(TileMonthKey, VLMDateTime.SerializeInvariant(month));
        return tile.Name;
    }

    /// <summary>Returns the new animal and its gift, and forgets them. The player has got both before.</summary>
    public (ZooTile? Tile, IReadOnlyCollection<GiftReward> Gift) TakeNews()
    {
        var news = (NewZooTile, zooTileGift.ToArray());
        NewZooTile = null;
        zooTileGift.Clear();
        return news;
    }

    /// <summary>Gives the player the stars that are missing for the next animal.</summary>
    public void RewardZooTile()
    {
        if (GetNextLifetimeTile() is not { } tile)
            return;

        App.Player.DcStars = tile.RequiredStars;
        Welcome(tile);
        App.Player.SaveState();
    }

    public void CollectWeeklyReward() => CollectGift(
        IsWeekRewardAvailable, "Weekly", GiftRewardSource.DailyChallenge_WeeklyReward, ChallengeUpdate.WeeklyGift);

    public void CollectMonthlyReward() => CollectGift(
        IsMonthRewardAvailable, "Monthly", GiftRewardSource.DailyChallenge_MonthlyReward, ChallengeUpdate.MonthlyGift);

    public string Hack_GetTileInfo() =>
        $"Current month tile: <color=#F2240D>{MonthHistory.Tile}</color>\n\n" +
        "Available month tiles (pool): <color=#D5CF01>" +
        $"{Json.Write(ZooTilePool.MonthlyZooTiles.Except(monthZooTileCollection).Select(tile => tile.Name))}" +
        "</color>\n\n" +
        $"All Tile Collection: <color=#77BB66>{Json.Write(ZooTileCollection.Select(tile => tile.Name))}</color>\n\n";

    static void ForgetReward() => CPlayerPrefs.DeleteKey(RewardKey);

    /// <summary>Stores the reward until the player collects it, or gives it up for another try.</summary>
    void PromiseReward()
    {
        if (Econ!.ChallengeDefinition.CoinReward is > 0 and var coins)
            CPlayerPrefs.SetString(RewardKey, Json.Write(new ChallengeReward(coins, GetGoldenAppleReward())));
    }

    ZooTile? EarnMonthTile()
    {
        if (ZooTilePool.OfMonth(MonthHistory.Tile) is not { } tile || MonthHistory.Stars < Econ!.StarsFor(tile) ||
            !monthZooTileCollection.Add(tile))
            return null;

        Welcome(tile);
        return tile;
    }

    /// <summary>
    /// Notes that an animal is new. In Thistlewane it brings a gift, which is credited now and shown later.
    /// </summary>
    void Welcome(ZooTile tile)
    {
        NewZooTile = tile;
        if (App.Game != GameNames.Thistlewane)
            return;

        var gift = KLVGiftRewardManager.GetRewards(GiftRewardSource.DailyChallenge);
        KLVGiftRewardManager.CollectRewards(gift, GiftRewardSource.DailyChallenge);
        zooTileGift.AddRange(gift);
    }

    /// <summary>
    /// Gives the gift of a week or a month. The gift and its date are saved together, before the player opens the box.
    /// </summary>
    void CollectGift(bool isAvailable, string kind, GiftRewardSource source, string gift)
    {
        if (!isAvailable)
        {
            VLMDebug.Log(
                $"Error: trying to collect Daily Challenge {kind} Reward before it's ready. Aborting.", isError: true);
            return;
        }

        if (Meta.ShowUGUIFlyOut<TZGiftRewardPopup>() is not { } box)
            return;

        // If the result is still open after midnight, this is the gift of the day before.
        var now = IsDayRollover ? Status.Today.AddDays(1).AddSeconds(-1) : DateTimeCheat.Now;
        var update = new ChallengeUpdate(now, Status.PlayingDayMorning, Gift: gift);
        box.Setup(source);
        Apply(update);
        Send(update);
    }
}
