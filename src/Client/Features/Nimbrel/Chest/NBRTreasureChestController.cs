namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The star chest. The stars of every won level go into it, and a full chest gives prizes that are drawn from a table.
/// </summary>
public sealed class NBRTreasureChestController : MonoSingleton<NBRTreasureChestController>
{
    public const string TREASURE_CHEST_KEY = "nbr_treasure_chest_key";

    /// <summary>
    /// Stores the level at which the first chest was opened. After that, players are told of chest tiles, once.
    /// </summary>
    public const string TREASURE_CHEST_FTUX_KEY = "nbr_treasure_chest_ftux_key";

    const int FtuxDone = -1;

    public int CurrentStars { get; private set; }

    /// <summary>How many prizes the next full chest holds. Each chest tile that was caught adds one.</summary>
    public int TotalRewards { get; private set; } = 1;

    /// <summary>How full the chest is; above 1 when it has more stars than it needs.</summary>
    public float Progress => (float)CurrentStars / Econ.ChestStarReq;

    public bool IsCompleted => CurrentStars >= Econ.ChestStarReq;

    /// <summary>Whether to explain chest tiles: the player meets the first ones since a chest was opened.</summary>
    public static bool ShowFtux =>
        NBRGameplayController.Instance is { CurrentLevel: { Points: 0, ChestReward: > 0 } } &&
        Stage.Settings.GetInt(TREASURE_CHEST_FTUX_KEY, FtuxDone) is var level and not FtuxDone &&
        PlayerLevel >= level;

    static NBREcon Econ => NBRDataController.Econ;

    static int PlayerLevel => App.GetBehavior().MetaGameBehavior.PlayerLevel;

    public static void CompletedFtux() => Stage.Settings.SetInt(TREASURE_CHEST_FTUX_KEY, FtuxDone);

    /// <summary>Adds the stars and the chests that a level has brought.</summary>
    public void Bank(NBRLevel level)
    {
        CurrentStars += level.TotalStars;
        TotalRewards += level.CollectedChestRewards;
    }

    /// <param name="stars">Negative to take them away.</param>
    public void AddStarProgress(int stars)
    {
        CurrentStars = Math.Max(0, CurrentStars + stars);
        Track(stars);
    }

    /// <summary>Adds the stars for a video. Those of the level are in the chest already.</summary>
    public void AddVideoStars(int levelStars)
    {
        CurrentStars += Econ.StarsPerVideo;
        Track(levelStars, incentiveVideoReward: true);
    }

    /// <summary>Tells the analytics how many stars a level has brought.</summary>
    public static void Track(int stars, bool incentiveVideoReward = false)
    {
        if (stars < 1)
            return;

        App.Player.TrackNonCoinReward("Gameplay", "", "Golden Currency",
            $"{stars + (incentiveVideoReward ? Econ.StarsPerVideo : 0)}",
            incentiveVideoReward ? new Dictionary<string, object?> { ["Base Award"] = stars } : null);
    }

    public void AddChestReward(int rewards) => TotalRewards += rewards;

    /// <summary>Draws the prizes of a full chest, though never all that are in the table.</summary>
    /// <returns>Coins first, then pictures; nothing unless the chest is full.</returns>
    public List<GiftReward> LevelRewards()
    {
        if (!IsCompleted)
            return [];

        var table = Econ.ChestRewards
            .Where(entry => entry.Type == NBRChestRewardType.Coins || NBRCollectionsManager.Unlocked).ToList();
        table.Shuffle();
        return [.. table.Take(Math.Min(TotalRewards, table.Count - 1)).Select(Draw)
            .OrderBy(reward => reward.Type)
            .ThenByDescending(reward => reward.CollectionItem?.IsCompleted)];
    }

    /// <summary>Pays what was drawn, and begins a new chest. Stars beyond a full one are lost.</summary>
    public void CollectRewards(IReadOnlyCollection<GiftReward> rewards)
    {
        foreach (var item in rewards.Select(reward => reward.CollectionItem))
        {
            if (item is { IsCompleted: false })
                NBRCollectionsManager.Instance?.CollectItem(item.ImageSet, item.ItemIndex);
        }

        ResetProgress();
        if (!Stage.Settings.HasKey(TREASURE_CHEST_FTUX_KEY))
            Stage.Settings.SetInt(TREASURE_CHEST_FTUX_KEY, PlayerLevel);

        var coins = rewards.Where(reward => reward.CollectionItem is null or { IsCompleted: true })
            .Sum(reward => reward.Amount);
        if (coins > 0)
        {
            CurrencyController.CreditBeforeShow(coins, "Treasure Chest Reward",
                extraParams: new Dictionary<string, object?> { ["Chest Rewards"] = rewards.Count });
        }
    }

    /// <summary>Begins a new chest.</summary>
    public void ResetProgress() => (CurrentStars, TotalRewards) = (0, 1);

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Load();
        SavedRecords.Keep(TREASURE_CHEST_KEY, () => (CurrentStars, TotalRewards), _ => Save());
    }

    /// <summary>Reads the chest from the server's record, if this device has none yet.</summary>
    void OnServerSync()
    {
        if (Stage.Settings.HasKey(TREASURE_CHEST_KEY) ||
            Json.ReadObject(App.Player.Properties.TreasureChest) is not { Count: > 0 })
            return;

        Stage.Settings.SetString(TREASURE_CHEST_KEY, App.Player.Properties.TreasureChest);
        Load();
    }

    static GiftReward Draw(NBRChestRewards entry) => entry.Type == NBRChestRewardType.Coins
        ? new(GiftRewardType.COINS, entry.Amount)
        : new(GiftRewardType.COLLECTION, 1, CollectionItem: NBRCollectionsManager.Instance!.GetRandomItem());

    void Load()
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(TREASURE_CHEST_KEY)));
        CurrentStars = Math.Max(0, stored.GetInt("c_stars"));
        TotalRewards = Math.Max(1, stored.GetInt("rewards"));
    }

    void Save()
    {
        if ((CurrentStars, TotalRewards) == (0, 1) && !Stage.Settings.HasKey(TREASURE_CHEST_KEY))
            return; // the server may know of a chest that isn't empty

        var text = Json.Write(new Dictionary<string, object?>
        {
            ["c_stars"] = CurrentStars,
            ["rewards"] = TotalRewards,
        });
        Stage.Settings.SetString(TREASURE_CHEST_KEY, text);
        App.Player.Properties.TreasureChest = text;
    }
}
