namespace Glyphora.Client;

/// <summary>
/// A level of the loyalty programme: the points that it takes, and the bonus on purchases in percent.
/// </summary>
public sealed record BonusRewardsContainer(
    int Level, int PointsRequired, int GoldenCurrencyPercent, int GemPercent, int CoinPercent);

/// <summary>
/// How many levels a player has to complete for the piggy bank's next tier. This depends on how many days ago they
/// first played.
/// </summary>
/// <param name="MaxDays">The last day; -1 if there is none.</param>
public sealed record PiggyBankV4TierUnlockConfig(int MinDays, int MaxDays, int UnlockLevel)
{
    public static readonly IReadOnlyList<PiggyBankV4TierUnlockConfig> Usual =
        [new(0, 7, 100), new(8, 30, 30), new(31, 60, 25), new(61, 120, 20), new(120, -1, 20)];

    public bool MetPlayerAge(int age) => age >= MinDays && (MaxDays < 0 || age <= MaxDays);
}

/// <summary>A chest that the player gets after a number of levels.</summary>
public sealed record DailyChestRewardEcon(int ChestId, string Type, int LevelsRequired);

/// <param name="Chance">The chance in percent.</param>
public readonly record struct DailyChestCoinReward(int Amount, int Chance);

/// <summary>What one place in a chest may hold. All chances are in percent.</summary>
public sealed record DailyChestRewardsChance(
    int CoinChance, int PetCardChance, int PowerUpChance, DailyChestCoinReward[] Coins,
    int HintChance, int PickerHintChance, int MegaHintChance);

// This part has the tables of the economy.
public sealed partial class GameEcon
{
    static readonly DailyChestCoinReward[] FewCoins = [new(5, 15), new(10, 70), new(15, 15)];
    static readonly DailyChestCoinReward[] MoreCoins = [new(10, 25), new(15, 50), new(20, 25)];

    /// <summary>What gifts may contain.</summary>
    public GiftTables Gifts { get; } = new();

    /// <summary>The coins of the older daily bonus for different balances, as the server first sent them.</summary>
    public Dictionary<int, GiftRewardTier> DailyBonusTiers { get; } = [];

    /// <summary>The rewards of the daily bonus calendar, by the day of a streak.</summary>
    public Dictionary<int, DBCGiftReward[]> NonPurchaserDBCRewards { get; } = Calendar();
    public Dictionary<int, DBCGiftReward[]> PurchaserDBCRewards { get; } = Calendar();

    /// <summary>The rewards that a video adds to the daily bonus.</summary>
    public DBCGiftReward[] NonPurchaserDBCW2eRewards { get; set; } = [new(GiftRewardType.COINS, 30)];
    public DBCGiftReward[] PurchaserDBCW2eRewards { get; set; } = [new(GiftRewardType.COINS, 30)];

    public IReadOnlyList<BonusRewardsContainer> BonusRewardTiers { get; } =
    [
        new(0, 0, 0, 0, 0), new(1, 200, 10, 5, 5), new(2, 500, 20, 10, 5), new(3, 700, 30, 10, 10),
        new(4, 1200, 40, 15, 10), new(5, 1900, 50, 15, 20), new(6, 3100, 60, 25, 25), new(7, 5000, 70, 30, 30),
        new(8, 8100, 80, 35, 35), new(9, 13100, 90, 40, 40), new(10, 21200, 100, 50, 50),
    ];

    public IReadOnlyList<string> PiggyBankTierList { get; } =
        ["basic", "bronze", "silver", "gold", "emerald", "diamond"];

    /// <summary>The rules for each tier. They are separate, so that the server can change those of one.</summary>
    public Dictionary<string, List<PiggyBankV4TierUnlockConfig>> PiggyBankV4TierUnlockConfigs =>
        field ??= PiggyBankTierList.ToDictionary(tier => tier, _ => PiggyBankV4TierUnlockConfig.Usual.ToList());

    public IReadOnlyList<DailyChestRewardEcon> DCRChestEcon { get; } =
        [new(0, "Wooden", 5), new(1, "Silver", 10), new(2, "Gold", 15)];

    /// <summary>One entry for each place in the chest.</summary>
    public DailyChestRewardsChance[] DCRRewardsChancesWooden { get; set; } = App.Game switch
    {
        GameNames.Ushermoor => [new(90, 0, 10, FewCoins, 85, 0, 15)],
        GameNames.Orrinsby => [new(90, 0, 10, FewCoins, 85, 15, 0)],
        _ => [new(47, 50, 3, FewCoins, 85, 15, 0)],
    };

    public DailyChestRewardsChance[] DCRRewardsChancesSilver { get; set; } = App.Game switch
    {
        GameNames.Ushermoor => [new(100, 0, 0, MoreCoins, 0, 0, 0), new(84, 0, 16, MoreCoins, 80, 5, 15)],
        GameNames.Orrinsby => [new(100, 0, 0, MoreCoins, 0, 0, 0), new(81, 0, 19, MoreCoins, 85, 15, 0)],
        _ => [new(45, 48, 7, MoreCoins, 65, 25, 10), new(0, 100, 0, MoreCoins, 65, 25, 10)],
    };

    public DailyChestRewardsChance[] DCRRewardsChancesGold { get; set; } = App.Game switch
    {
        GameNames.Ushermoor =>
        [
            new(100, 0, 0, MoreCoins, 0, 0, 0), new(95, 0, 5, MoreCoins, 80, 5, 15),
            new(85, 0, 15, MoreCoins, 80, 5, 15),
        ],
        GameNames.Orrinsby =>
        [
            new(100, 0, 0, MoreCoins, 0, 0, 0), new(85, 0, 15, MoreCoins, 85, 15, 0),
            new(82, 0, 18, MoreCoins, 85, 15, 0),
        ],
        _ =>
        [
            new(50, 50, 0, MoreCoins, 65, 25, 10), new(0, 100, 0, MoreCoins, 65, 25, 10),
            new(0, 100, 0, MoreCoins, 65, 25, 10), new(0, 85, 15, MoreCoins, 65, 25, 10),
        ],
    };

    static Dictionary<int, DBCGiftReward[]> Calendar()
    {
        var fewCoins = new DBCGiftReward(GiftRewardType.COINS, 30);
        var coins = new DBCGiftReward(GiftRewardType.COINS, 60);
        var hint = new DBCGiftReward(GiftRewardType.HINTS_A, 1);
        var pickerHint = new DBCGiftReward(GiftRewardType.HINTS_C, 1);
        return new()
        {
            [1] = [fewCoins],
            [2] = [hint],
            [3] = [coins],
            [4] = [fewCoins, HalfPrice(5)],
            [5] = [coins, hint],
            [6] = [hint, HalfPrice(5)],
            [7] = [coins, hint, HalfPrice(10)],
            [8] = [fewCoins, pickerHint, HalfPrice(10)],
        };

        static DBCGiftReward HalfPrice(int minutes) => new(
            GiftRewardType.LIMITTED_TIME_HINT_OFFER, 0, TokenHintType.Hint_B, Discount: 50, OfferDuration: minutes);
    }
}
