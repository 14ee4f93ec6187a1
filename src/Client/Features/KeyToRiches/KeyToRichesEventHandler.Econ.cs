/*
 * Holds the event's numbers and draws the contents of the chests. The constructor starts from
 * built-in values and replaces the parts that the server's data contains. Fill then draws from
 * these pools, tier by tier, and goes back to the built-in pool of a tier if nothing in the
 * server's pool can be paid. The popup gets its rewards this way through GenerateRewards.
 */
using Glyphora.Client.Features.Alphabet;

namespace Glyphora.Client.Features.KeyToRiches;

// How often keys come, and what the chests contain.
public partial class KeyToRichesEventHandler
{
    public enum RewardType
    {
        /// <summary>
        /// The order matters: Rarity is the distance from ALPHABET_COMMON, so ALPHABET_RARE gives 4
        /// - 2 = 2. Types without a rarity must stay in front of the letter tiles.
        /// </summary>
        COIN, GOLDEN_CURRENCY, ALPHABET_COMMON, ALPHABET_UNCOMMON, ALPHABET_RARE, ALPHABET_SUPERRARE,
    }

    public enum Tier { TIER1, TIER2, TIER3 }

    public sealed record Reward(RewardType RewardType, int Count)
    {
        /// <summary>The rarity, if the reward is letter tiles; null for coins and golden currency.</summary>
        internal Alphabet2Manager.Rarity? Rarity => RewardType < RewardType.ALPHABET_COMMON
            ? null
            : (Alphabet2Manager.Rarity)(RewardType - RewardType.ALPHABET_COMMON);

        public override string ToString() => $"{RewardType}:\n{Count}";
    }

    public sealed class Econ
    {
        public const int Chests = 9;

        const int MostInAChest = 1_000_000;

        /// <summary>
        /// Each tier needs a coin reward here. Fill falls back on these pools, and when letter
        /// tiles can't be paid, coins are what keeps the pool of a tier from being empty.
        /// </summary>
        static readonly Dictionary<Tier, List<Reward>> Usual = new()
        {
            [Tier.TIER1] = Pool([50, 75, 100], [100, 250, 500], Many(RewardType.ALPHABET_UNCOMMON, [1, 2])),
            [Tier.TIER2] = Pool([250, 375, 500], [1000, 1250, 1500], Many(RewardType.ALPHABET_RARE, [1, 2])),
            [Tier.TIER3] = Pool([1000], [], Many(RewardType.ALPHABET_SUPERRARE, [1])),
        };

        /// <param name="economy">The numbers from the server. Those that are missing keep their usual values.</param>
        public Econ(JsonDictionary? economy = null)
        {
            economy ??= new();
            LevelsPerKey = economy.Setting("lvls_pk", 25, 1, Player.LastLevel);
            var quantities = economy.Part("t_qty");
            var rewards = economy.Part("t_rew");
            foreach (var (tier, key) in Enum.GetValues<Tier>().Zip(["t1", "t2", "t3"]))
            {
                // A tier that is present but has no valid amounts gets an empty list, which Fill
                // treats like one that can't be paid.
                TierQuantity[tier] = quantities.Setting(key, TierQuantity[tier], 0, Chests);
                if (rewards.Contains(key))
                    TierRewards[tier] = Read(rewards.Part(key));
            }
        }

        public int LevelsPerKey { get; }

        /// <summary>How many chests are filled from each tier.</summary>
        public Dictionary<Tier, int> TierQuantity { get; } =
            new() { [Tier.TIER1] = 5, [Tier.TIER2] = 3, [Tier.TIER3] = 1 };

        /// <summary>
        /// The dictionary is a copy, so replacing a tier's list leaves Usual alone. The lists
        /// themselves are shared with Usual and must not be changed in place.
        /// </summary>
        public Dictionary<Tier, List<Reward>> TierRewards { get; } = new(Usual);

        /// <summary>Chooses the rewards by chance, at least one for each chest, in random order.</summary>
        /// <param name="canBePaid">
        /// Whether a reward can be paid. A tier without such a reward uses its usual ones.
        /// </param>
        public List<Reward> Fill(bool withTopTier, Func<Reward, bool> canBePaid)
        {
            var dice = Stage.Current.Dice;
            List<Reward> rewards =
            [
                .. TierQuantity.Where(tier => withTopTier || tier.Key != Tier.TIER3)
                    .SelectMany(tier => Enumerable.Repeat(tier.Key, Math.Max(tier.Value, 0))).Select(Draw),
            ];
            // Fills up what the quantities leave open. The usual 5 + 3 + 1 give nine, but without
            // the top tier only eight, so one more is drawn from TIER1 or TIER2 with equal chance.
            // Quantities that add up to more than nine are not cut here; the popup uses the first
            // nine.
            while (rewards.Count < Chests)
                rewards.Add(Draw(dice.Next(2) == 0 ? Tier.TIER1 : Tier.TIER2));
            // Until here the list is grouped by tier, so without this the place of a chest would
            // give away its tier.
            rewards.Shuffle();
            return rewards;

            Reward Draw(Tier tier)
            {
                var pool = (TierRewards[tier].Any(canBePaid) ? TierRewards : Usual)[tier].Where(canBePaid).ToList();
                return pool[dice.Next(pool.Count)];
            }
        }

        static List<Reward> Read(JsonDictionary tier)
        {
            var tiles = tier.Part("a_t");
            return Pool(Amounts(tier, "c"), Amounts(tier, "g"),
            [
                .. Many(RewardType.ALPHABET_COMMON, Amounts(tiles, "c")),
                .. Many(RewardType.ALPHABET_UNCOMMON, Amounts(tiles, "uc")),
                .. Many(RewardType.ALPHABET_RARE, Amounts(tiles, "r")),
                .. Many(RewardType.ALPHABET_SUPERRARE, Amounts(tiles, "sr")),
            ]);
        }

        static IEnumerable<int> Amounts(JsonDictionary lists, string key)
        {
            // A missing list yields nothing. Zero, negative, too large or unreadable amounts are
            // logged and skipped one by one, so that the rest of the list still counts.
            foreach (var element in lists.GetList(key) ?? [])
            {
                if (Json.As<int>(element) is > 0 and <= MostInAChest and var amount)
                    yield return amount;
                else
                    Log.Warning($"Key to Riches: \"{element}\" is no amount for a chest");
            }
        }

        static List<Reward> Pool(IEnumerable<int> coins, IEnumerable<int> golden, IEnumerable<Reward> tiles) =>
            [.. Many(RewardType.COIN, coins), .. Many(RewardType.GOLDEN_CURRENCY, golden), .. tiles];

        static IEnumerable<Reward> Many(RewardType type, IEnumerable<int> counts) =>
            counts.Select(count => new Reward(type, count));
    }
}
