using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>
/// A random choice between up to three rewards. Chances are in percent. If they add up to less than 100, the rest is
/// the chance of getting 0.
/// </summary>
public sealed record PLPrize(int Chance1, int Chance2, int Chance3, int Reward1 = 1, int Reward2 = 2, int Reward3 = 3)
{
    public enum ChestContents { None, Coins, PetCard, Powerup }

    public enum Powerup { None, Hint, Pick, Mega }

    public int RollPrize() => Outcome(Stage.Current.Dice.Next(100));

    public int Outcome(int roll) =>
        roll < Chance1 ? Reward1
        : roll < Chance1 + Chance2 ? Reward2
        : roll < Chance1 + Chance2 + Chance3 ? Reward3
        : 0;
}

/// <summary>
/// The coins of each rung, and the contents of the chests. The kind of a chest is 1 for wood, 2 for silver and 3 for
/// gold.
/// </summary>
public static class PrizeLadderEcon
{
    public const string Source = "Prize Ladder";

    /// <summary>How many rungs are in view at the same time.</summary>
    public const int GroupSize = 10;

    static readonly int[] TiersCoinRewards =
    [
        1, 2, 3, 4, 5, 6, 7, 8, 9, 10,
        12, 14, 16, 18, 20, 22, 24, 26, 28, 30,
        2, 4, 6, 8, 10, 12, 14, 16, 18, 20,
        25, 30, 35, 40, 45, 50, 55, 60, 65, 70,
        50, 55, 60, 65, 70, 75, 80, 85, 90, 100,
    ];

    static readonly PLPrize CoinsOrCard = new(50, 50, 0), Card = new(0, 100, 0);

    static readonly PLPrize[][] ChestPrizes =
    [
        [CoinsOrCard, Card, new(0, 85, 15)],
        [CoinsOrCard, Card, Card, new(0, 75, 25)],
        [CoinsOrCard, Card, Card, Card, new(0, 75, 25)],
    ];

    static readonly PLPrize[] CoinPrizes =
        [new(25, 50, 25, 10, 15, 20), new(25, 50, 25, 15, 20, 25), new(25, 50, 25, 20, 25, 30)];

    static readonly PLPrize[] PowerupPrizes = [new(65, 25, 10), new(65, 25, 10), new(35, 35, 30)];

    public static int NumTiers => TiersCoinRewards.Length;

    /// <summary>The rungs that have a chest, in the order of the chests' kinds.</summary>
    public static IReadOnlyList<int> ChestTiers { get; } = [20, 40, 50];

    public static int CoinsOf(int tier) => tier > 0 ? TiersCoinRewards[tier - 1] : 0;

    /// <summary>The kind of the chest on a rung; 0 if there is none.</summary>
    public static int ChestOf(int tier) => ChestTiers.ToList().IndexOf(tier) + 1;

    /// <summary>
    /// The coins that the player gets if the event ends while they are on this rung. Rungs with a chest pay when they
    /// are reached, and nothing at the end.
    /// </summary>
    public static int WinOf(int tier) => ChestOf(tier) == 0 ? CoinsOf(tier) : 0;

    public static GiftRewardSource SourceOf(int chest) => GiftRewardSource.PrizeLadder_Wood + chest - 1;

    /// <summary>
    /// Chooses the content of a chest by chance. Products without pets have no cards. A chest that would be empty
    /// contains coins.
    /// </summary>
    public static List<GiftReward> RollChest(int chest)
    {
        List<GiftReward> rewards = [.. ChestPrizes[chest - 1].Select(Roll).OfType<GiftReward>()];
        return rewards.Count > 0 ? rewards : [Coins()];

        GiftReward Coins() => new(COINS, CoinPrizes[chest - 1].RollPrize());

        GiftRewardType Token() => (PLPrize.Powerup)PowerupPrizes[chest - 1].RollPrize() switch
        {
            PLPrize.Powerup.Mega => HINTS_B,
            PLPrize.Powerup.Pick => HINTS_C,
            _ => HINTS_A,
        };

        GiftReward? Roll(PLPrize prize) => (PLPrize.ChestContents)prize.RollPrize() switch
        {
            PLPrize.ChestContents.Coins => Coins(),
            PLPrize.ChestContents.PetCard when KLVPetsManager.GetRandomPet() is { } pet =>
                new(COLLECTABLE_CARD, 1, pet),
            PLPrize.ChestContents.Powerup => new(Token(), 1),
            _ => null,
        };
    }
}
