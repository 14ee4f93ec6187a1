namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// The animals that the player has won with stars: one in each good month, and others for all stars taken together.
/// </summary>
public sealed class ChallengeZoo(TZDailyChallengeManager challenges)
{
    const string TileKey = "dc_month_tile", TileMonthKey = "dc_month_tile_last_saved_time";

    readonly List<GiftReward> zooTileGift = [];
    HashSet<ZooTile> monthZooTileCollection = [];

    /// <summary>A new animal, which the calendar announces the next time that it opens.</summary>
    public ZooTile? NewZooTile { get; private set; }

    /// <summary>All animals that the player has, sorted by name.</summary>
    public List<ZooTile> ZooTileCollection =>
    [
        .. monthZooTileCollection
            .Concat(ZooTilePool.LifetimeZooTiles.Where(tile => tile.RequiredStars <= App.Player.DcStars))
            .OrderBy(tile => tile.Name, StringComparer.Ordinal),
    ];

    /// <summary>The animals of single months.</summary>
    public IReadOnlyCollection<ZooTile> OfMonths => monthZooTileCollection;

    public static ZooTile? GetNextLifetimeTile() =>
        ZooTilePool.LifetimeZooTiles.FirstOrDefault(tile => tile.RequiredStars > App.Player.DcStars);

    public List<ZooTile> GetLifetimeMonthlyZootiles() =>
        [.. monthZooTileCollection.OrderBy(tile => tile.Name, StringComparer.Ordinal)];

    /// <summary>
    /// The animal that this month's stars earn. It is chosen once a month, and "" if the player has them all.
    /// </summary>
    public string GetMonthTileName()
    {
        var stored = Stage.Settings.GetString(TileKey);
        var month = challenges.Status.ThisMonth;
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
        Welcome(tile, isEarned: false);
    }

    public string Hack_GetTileInfo() =>
        $"Current month tile: <color=#F2240D>{challenges.MonthHistory.Tile}</color>\n\n" +
        "Available month tiles (pool): <color=#D5CF01>" +
        $"{Json.Write(ZooTilePool.MonthlyZooTiles.Except(monthZooTileCollection).Select(tile => tile.Name))}" +
        "</color>\n\n" +
        $"All Tile Collection: <color=#77BB66>{Json.Write(ZooTileCollection.Select(tile => tile.Name))}</color>\n\n";

    /// <summary>Takes over the server's list.</summary>
    internal void ParseMonthZooTileCollection(JsonDictionary zoo) => monthZooTileCollection =
        [.. (zoo.GetList("collection") ?? []).Select(name => ZooTilePool.OfMonth($"{name}")).OfType<ZooTile>()];

    internal void Add(ZooTile tile) => monthZooTileCollection.Add(tile);

    /// <returns>This month's animal if its last star has just come.</returns>
    internal ZooTile? EarnMonthTile()
    {
        var month = challenges.MonthHistory;
        if (ZooTilePool.OfMonth(month.Tile) is not { } tile || month.Stars < challenges.Econ!.StarsFor(tile) ||
            !monthZooTileCollection.Add(tile))
            return null;

        Welcome(tile, isEarned: true);
        return tile;
    }

    /// <summary>
    /// Notes that an animal is new. In Thistlewane it brings a gift, which is credited now and shown later. After a
    /// challenge that is at once. An award may wait for long, so that its coins are in the balance already.
    /// </summary>
    void Welcome(ZooTile tile, bool isEarned)
    {
        NewZooTile = tile;
        if (App.Game != GameNames.Thistlewane)
            return;

        const GiftRewardSource source = GiftRewardSource.DailyChallenge;
        var gift = KLVGiftRewardManager.GetRewards(source);
        _ = isEarned ? GiftReveal.Wrap(gift, source) : GiftReveal.Open(gift, source);
        zooTileGift.AddRange(gift);
    }
}
