using System.Collections;
using System.Numerics;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <summary>
/// The things of a gift: they rise out of it, and then fly to where they belong. The player has them already; here the
/// balances only tell the story.
/// </summary>
public sealed class GiftRewardUI : Component
{
    const float Gap = 0.12f, RiseSeconds = 0.5f;
    const float Size = 200;

    // Where the things lie: the middle of the first row, how far its ends hang down, and the next row above it.
    const int MostInRow = 4;
    const float Top = 330, Bow = 120, RowHeight = 320;
    const float Widest = 760, WidestStep = 340;

    readonly List<(GiftRewardUIParams Reward, SceneObject Cell)> cells = [];

    /// <summary>A thing comes out: how many are left in the gift.</summary>
    public event Action<int>? Revealing;

    /// <summary>Everything comes at once.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Lets the things come out, to their places in a bow above.</summary>
    /// <param name="from">Where the gift is, as seen from here.</param>
    /// <param name="collectOneByOne">Each comes to the middle, and flies to its balance before the next one.</param>
    public IEnumerator Reveal(IReadOnlyList<GiftRewardUIParams> rewards, Vector2 from, bool collectOneByOne)
    {
        Tween? last = null;
        for (var i = 0; i < rewards.Count; i++)
        {
            var cell = Make(rewards[i].Reward);
            cells.Add((rewards[i], cell));
            TZAudioController.Play("UnwrapGift");
            Revealing?.Invoke(rewards.Count - cells.Count);
            var place = collectOneByOne ? PlaceOf(0, 1) : PlaceOf(i, rewards.Count);
            last = cell.Move(place, IsHurried ? 0 : RiseSeconds, Ease.OutBack, from: from);
            cell.Grow(1, IsHurried ? 0 : RiseSeconds, Ease.OutBack, from: 0.2f);
            if (collectOneByOne)
            {
                yield return last;
                yield return BalanceOf(rewards[i].Reward.Type) == Currency.Coins
                    ? CollectCoins(rewards[i], cell)
                    : Collect(rewards[i], cell);
            }
            else if (!IsHurried)
                yield return Wait.Seconds(Gap);
        }

        yield return last;
    }

    public IEnumerator CollectAllReward()
    {
        var flights = cells.Select(cell => Collect(cell.Reward, cell.Cell)).ToList();
        foreach (var flight in flights)
            yield return flight;
    }

    /// <summary>Up to four side by side, the middle ones higher.</summary>
    internal static Vector2 PlaceOf(int index, int count)
    {
        var (row, inRow) = (index / MostInRow, Math.Min(count - index / MostInRow * MostInRow, MostInRow));
        var step = inRow < 3 ? WidestStep : Widest / (inRow - 1);
        var x = (index % MostInRow - (inRow - 1) / 2f) * step;
        return new(x, Top + row * RowHeight - Bow * MathF.Pow(x / (Widest / 2), 2));
    }

    SceneObject Make(GiftReward reward)
    {
        var cell = new SceneObject($"{reward.Type}", Object) { Size = new(Size * 1.3f, Size * 1.55f) };
        cell.Add(new Prize { Picture = PictureOf(reward), Text = TextOf(reward), Glows = true });
        return cell;
    }

    internal static string PictureOf(GiftReward reward) => reward.Type switch
    {
        GOLDEN_CURRENCY => "apple",
        GEMS => "gem-stone",
        PET_FOOD => "pet-food",
        COLLECTABLE_CARD => "fox",
        HINTS_B => "magic-wand",
        HINTS_C => "bullseye",
        LIMITTED_TIME_HINT_OFFER when reward.HintType == TokenHintType.Hint_B => "magic-wand",
        LIMITTED_TIME_HINT_OFFER when reward.HintType == TokenHintType.Hint_C => "bullseye",
        HINTS_A or TOKENIZED_HINTS or LIMITTED_TIME_HINT_OFFER => "light-bulb",
        _ => "coin",
    };

    static string TextOf(GiftReward reward) => reward.Type switch
    {
        LIMITTED_TIME_HINT_OFFER => $"−{reward.Discount}% · {reward.OfferDuration} min",
        COLLECTABLE_CARD when reward.Pet != null => $"{reward.Pet.Name} +{reward.Amount}",
        _ => reward.Amount.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers),
    };

    /// <summary>The thing becomes part of its balance. One without a balance on the screen just goes.</summary>
    Routine Collect(GiftRewardUIParams reward, SceneObject cell)
    {
        cell.Grow(0, 0.35f, Ease.InBack);
        if (BalanceOf(reward.Reward.Type) is not { } currency)
            return Run(Rest());

        return CurrencyCollectAnimation.Add(Object.Parent!, currency, hides: true)
            .Play(reward.StartBalance, reward.EndBalance, originObject: cell);

        static IEnumerator Rest()
        {
            yield return Wait.Seconds(0.5);
        }
    }

    /// <summary>Coins that have the stage to themselves fan out before they fly.</summary>
    Routine CollectCoins(GiftRewardUIParams reward, SceneObject cell)
    {
        cell.Grow(0, 0.35f, Ease.InBack);
        var coins = GridCoinCollectAnimationInstantiator.On(Object.Parent!);
        coins.SetCoinStartPosition(cell);
        return coins.Play(reward.StartBalance, reward.EndBalance);
    }

    static Currency? BalanceOf(GiftRewardType type) => type switch
    {
        COINS or PET_COINS => Currency.Coins,
        GOLDEN_CURRENCY => Currency.GoldenApples,
        HINTS_A => Currency.Hints,
        HINTS_B => Currency.MegaHints,
        HINTS_C => Currency.PickerHints,
        _ => null,
    };
}
