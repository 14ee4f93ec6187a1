/*
 * Turns a gift source into a list of rewards and credits such a list to the player. GetRewards
 * throws the dice for the rows of the source's table, Roll finds the amount for a row that wins,
 * and Add collects the results, merging cards of one pet and leaving out empty rewards.
 * MakeRewards builds a gift of one known kind without the tables. CollectRewards works on a
 * finished list and draws nothing, so a gift can be shown before it is paid. The class keeps no
 * state: tables, balance and dice are read when they are needed.
 */
using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardSource;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <summary>Draws what a gift contains, and gives it to the player.</summary>
public static class KLVGiftRewardManager
{
    /// <summary>
    /// Looked up at each use and not kept, so a change to the tables counts from the next draw on.
    /// </summary>
    static GiftTables Tables => App.GetGameEcon().Gifts;
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Draws the content of a gift. It is never empty.</summary>
    public static List<GiftReward> GetRewards(GiftRewardSource source)
    {
        // These sources have their own manager, so neither the tables nor the fallback to coins
        // below apply to them.
        if (source is DailyChestReward_Wood or DailyChestReward_Silver or DailyChestReward_Gold)
            return TZDailyChestRewardManager.Instance.GetRewards(source);

        // Unsupported kinds are removed before the dice are thrown, so they can't win and then
        // leave the gift empty. The FTUX source gets no rows on purpose and so ends at the fixed
        // coins below.
        var rows = source == DailyBonusFTUX
            ? []
            : GetRewardTypeChances(source).Where(row => IsSupported(row.RewardType)).ToList();
        var rewards = new List<GiftReward>();
        // The query is lazy: a row is drawn and its content rolled before the next row is drawn,
        // which fixes the order in which the dice are used. A chance of 100 wins for any number
        // from 0 to 99, a chance of 5 for the numbers 0 to 4. A kind that is listed twice can win
        // twice.
        foreach (var row in rows.Where(row => Stage.Current.Dice.Next(100) < row.Chance))
            Add(rewards, Roll(row.RewardType, source));
        if (rewards.Count > 0)
            return rewards;

        // Rows that gave nothing are logged as an error. FTUX gifts and sources without a table
        // have no rows and get the same coins without a message.
        if (rows.Count > 0)
            Log.Error($"Zero rewards supported for {source}. Returning ftux coins.");
        return [new(COINS, App.GetGameEcon().DbFtuxCr)];
    }

    /// <summary>A gift with an amount of one thing; empty when the product doesn't have it.</summary>
    public static List<GiftReward> MakeRewards(GiftRewardType type, int amount)
    {
        var rewards = new List<GiftReward>();
        // Cards are drawn one at a time, so an amount of 3 can become two cards of one pet and one
        // of another. Add merges equal pets and drops the empty reward that comes back when there
        // are no pets.
        if (type == COLLECTABLE_CARD && Meta.SupportsPets)
        {
            for (var i = 0; i < amount; i++)
                Add(rewards, RandomCard());
        }
        else if (type == COLLECTABLE_CARD)
            Log.Error("Attempting to reward Pets collectible card but game does not support Pets!");
        else if (type is COINS or GOLDEN_CURRENCY or PET_FOOD or PET_COINS or GEMS or HINTS_A or HINTS_B or HINTS_C &&
            IsSupported(type))
            rewards.Add(new(type, amount));
        return rewards;
    }

    /// <summary>Gives the player everything in the gift.</summary>
    /// <param name="isShown">Whether the player is about to see the coins arrive. Until then, displays wait.</param>
    public static void CollectRewards(
        IReadOnlyCollection<GiftReward> rewards, GiftRewardSource rewardSource, bool isShown = false)
    {
        var player = App.Player;
        var source = GetRewardSourceTracking(rewardSource);

        // Amounts of one kind are summed first, so two coin rewards of 20 and 30 become one credit
        // of 50 with one entry under the source's name. Cards are the exception, because each
        // reward names its own pet. A kind without a line here is not credited by this method.
        Collect(COINS, sum => Pay(sum, source));
        CollectCards();
        Collect(PET_FOOD, sum => player.AddPetsFood(sum.Whole(), source));
        // Pet coins go to the same balance as coins, but under a name of their own, so that the
        // two can be told apart by source.
        Collect(PET_COINS, sum => Pay(sum, $"{source} Pet Coins"));
        Collect(GOLDEN_CURRENCY, sum => GoldenApplesManager.CreditBalance(sum.Whole(), source));
        Collect(GEMS, sum => player.AddGems(sum.Whole(), source));
        Collect(HINTS_A, sum => player.CreditHints(sum.Whole(), source));
        Collect(HINTS_B, sum => player.CreditMegaHints(sum.Whole(), source));
        Collect(HINTS_C, sum => player.CreditPickerHints(sum.Whole(), source));
        // Comes after the credits, so the daily bonus manager hears of the gift when the player
        // already has it.
        if (GiftTables.DailyBonusSources.Contains(rewardSource))
            TZDailyBonusManager.Instance?.HandleCollected(rewardSource);

        void Pay(decimal coins, string from)
        {
            if (isShown)
                CurrencyController.CreditBeforeShow(coins, from);
            else
                CurrencyController.CreditBalance(coins, from, animated: false);
        }

        void Collect(GiftRewardType type, Action<decimal> credit)
        {
            // Without this check, a kind that is missing from the gift would still be credited,
            // with a sum of 0.
            if (rewards.Any(reward => reward.Type == type))
                credit(rewards.Where(reward => reward.Type == type).Sum(reward => reward.Amount));
        }

        void CollectCards()
        {
            var cards = rewards.Where(reward => reward.Type == COLLECTABLE_CARD).ToList();
            foreach (var card in cards)
                KLVPetsManager.Instance?.RewardPetCards(card.Amount.Whole(), card.Pet, source);
            if (cards.Count > 0)
                player.TrackNonCoinReward(source, "", "Cards", $"{cards.Count}");
        }
    }

    /// <summary>
    /// Returns the array of the table itself, which several sources may share, so callers must not
    /// write to it. A source without a table gives an empty array.
    /// </summary>
    public static GiftRewardTypeChance[] GetRewardTypeChances(GiftRewardSource source) =>
        Tables.TypeChances.GetValueOrDefault(source, []);

    /// <summary>
    /// Tries three places in order: the amounts for a watched video, the tiers by coin balance, and
    /// the weighted amounts. A source found in none of them gives 0, which Add then leaves out of
    /// the gift.
    /// </summary>
    public static decimal GetCoinReward(GiftRewardSource source)
    {
        var videoRewards = App.GetGameEcon().DailyBonusVideoRewards;
        if (source == DailyBonusPickAnother && videoRewards.Length > 0)
            return OneOf(videoRewards);

        if (!Tables.CoinTiers.TryGetValue(source, out var tiers))
            return GetRewardByAmountChance(Tables.CoinAmounts.GetValueOrDefault(source));

        // With the chapter tiers and a balance of 45, the tier from 30 applies and gives 20, 25 or
        // 30. If the multiplier were 1.5, a draw of 25 would become 37.5 and be cut to 37.
        var coins = (decimal)GetRewardByAmountTier(tiers, App.Player.Credits);
        return source == ChapterReward
            ? decimal.Truncate(coins * (decimal)App.GetGameEcon().ChapterClearedRewardMulitplier)
            : coins;
    }

    /// <summary>One of the amounts, drawn by weight.</summary>
    public static int GetRewardByAmountChance(IReadOnlyList<GiftRewardAmountChance>? chances)
    {
        // The bag holds positions and not amounts, so rows with equal amounts keep their own
        // weights. Weights are relative: with 60 for 1 and 40 for 2, an amount of 1 comes in 60 of
        // 100 draws on average. A missing or empty list gives 0.
        var bag = new RandomSet();
        for (var i = 0; i < (chances?.Count ?? 0); i++)
            bag.Add(i, chances![i].Chance);
        return bag.Count > 0 ? chances![bag.Roll()].Amount : 0;
    }

    /// <summary>One of the amounts for this balance. A balance below the first tier counts as the highest.</summary>
    public static int GetRewardByAmountTier(IReadOnlyList<GiftRewardTier>? tiers, decimal balance)
    {
        if (tiers is not { Count: > 0 })
            return 0;

        // The thresholds have to ascend, because the search stops at the first one above the
        // balance. With 0, 30, 60 and a balance of 45, it takes 0 and 30 and keeps 30. If even the
        // first is too high, nothing is taken and the last tier steps in.
        var tier = tiers.TakeWhile(tier => tier.Threshold <= balance).LastOrDefault() ?? tiers[^1];
        return OneOf(tier.Rewards);
    }

    /// <summary>The name of a source in the analytics.</summary>
    public static string GetRewardSourceTracking(GiftRewardSource source) => source switch
    {
        DailyBonusRegular => "Daily Bonus Reward",
        DailyBonusPickAnother => "ad_seen_rewarded_pick_another_db",
        DailyBonusFTUX => "Daily Bonus Reward FTUX",
        ChapterReward => "Chapter Complete",
        >= SnakesAndLaddersBoardReward_1 and <= SnakesAndLaddersBoardReward_5 =>
            $"Snakes and Ladders Board {source - SnakesAndLaddersBoardReward_1 + 1}",
        DailyChallenge_WeeklyReward => "Daily Challenge Weekly Reward",
        DailyChallenge_MonthlyReward => "Daily Challenge Monthly Reward",
        Tournaments => "Tournament Reward",
        Tournaments2 => "Rezid Ivurar",
        DailyChestReward_Wood => "Wooden Chest",
        DailyChestReward_Silver => "Silver Chest",
        DailyChestReward_Gold => "Gold Chest",
        Jigsaw => "Event_Jigsaw",
        _ when LevelContext.Current.PackInPlay != null => "Category Chapter Complete",
        _ => "unknown source gift reward",
    };

    /// <summary>
    /// Asked by both GetRewards and MakeRewards, so a new kind that depends on a feature needs its
    /// line here. Kinds that are not named count as supported.
    /// </summary>
    static bool IsSupported(GiftRewardType type) => type switch
    {
        PET_FOOD or PET_COINS or COLLECTABLE_CARD => Meta.SupportsPets,
        GEMS or HINTS_A or HINTS_B or HINTS_C or TOKENIZED_HINTS => Meta.SupportsTokenizedHints,
        _ => true,
    };

    /// <summary>
    /// Finds the amount for a kind that has already won its draw. Sources that are missing from an
    /// amount table get 0 here, and Add removes such a reward, so a won row may still add nothing.
    /// </summary>
    static GiftReward Roll(GiftRewardType type, GiftRewardSource source) => type switch
    {
        COINS => new(COINS, GetCoinReward(source)),
        PET_FOOD => new(PET_FOOD, GetRewardByAmountChance(Tables.FoodAmounts.GetValueOrDefault(source))),
        PET_COINS => new(PET_COINS, KLVPetsManager.BonusCoins),
        COLLECTABLE_CARD => RandomCard(),
        GOLDEN_CURRENCY =>
            new(type, GetRewardByAmountChance(Tables.GoldenCurrencyAmounts.GetValueOrDefault(source))),
        GEMS => new(GEMS, GetRewardByAmountTier(Tables.GemTiers.GetValueOrDefault(source), App.Player.Gems)),
        TOKENIZED_HINTS => RollToken(source),
        _ => new(type),
    };

    /// <summary>
    /// The number drawn here is a kind of token, not a count, and is turned into one hint of that
    /// kind. A 0 means that the source has no token table; the reward then keeps the general type.
    /// </summary>
    static GiftReward RollToken(GiftRewardSource source) =>
        (TokenHintType)GetRewardByAmountChance(Tables.TokenizedHints.GetValueOrDefault(source)) switch
        {
            0 => new(TOKENIZED_HINTS),
            TokenHintType.Hint_A => new(HINTS_A, 1),
            TokenHintType.Hint_B => new(HINTS_B, 1),
            _ => new(HINTS_C, 1),
        };

    /// <summary>A card of a random pet; an empty reward if there are no pets.</summary>
    static GiftReward RandomCard() =>
        KLVPetsManager.GetRandomPet() is { } pet ? new(COLLECTABLE_CARD, 1, pet) : new(COLLECTABLE_CARD);

    /// <summary>Adds a reward. Cards of the same pet are added up.</summary>
    static void Add(List<GiftReward> rewards, GiftReward reward)
    {
        // Only rewards with a pet are merged: two cards of one pet become one entry with an amount
        // of 2, while two coin rewards stay apart until CollectRewards sums them.
        var same = rewards.FindIndex(known => reward.Pet != null && known.Pet == reward.Pet);
        if (same >= 0)
            rewards[same] = rewards[same] with { Amount = rewards[same].Amount + reward.Amount };
        else if (reward.Amount != 0)
            rewards.Add(reward);
    }

    /// <summary>
    /// Needs at least one amount. GetCoinReward checks the length of the video rewards, and
    /// GiftRewardTier.Read gives no tier without amounts. An amount that is listed twice is twice
    /// as likely.
    /// </summary>
    static int OneOf(int[] amounts) => amounts[Stage.Current.Dice.Next(amounts.Length)];
}
