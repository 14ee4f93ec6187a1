using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Nimbrel;
using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <summary>
/// Shows the rewards of a gift: they rise out of it, and then fly to their balances. The player has already received
/// them.
/// </summary>
public sealed class GiftRewardUI : Component
{
    const float FadeSeconds = 0.1f, RiseSeconds = 0.2f;
    const float Size = 200;

    /// <summary>
    /// How long rewards that are collected together are shown, with and without a balance that counts.
    /// </summary>
    const float FlightSeconds = 2, RestSeconds = 1;

    // Where the rewards lie: the middle of the first row, how far its ends hang down, and the next row above it.
    const int MostInRow = 4;
    const float Top = 330, Bow = 120, RowHeight = 320;
    const float Widest = 760, WidestStep = 340;

    // If they are collected one by one, they stand on pages. A gift with few rewards shows them larger.
    const float PageStep = 285, FewScale = 1.1f, ManyScale = 0.9f;
    const float TwoRowsScale = 0.75f, LowerRow = 190;
    const float PerRewardWait = 0.5f;

    /// <summary>How long a reward rests before it flies, if each waits for a tap.</summary>
    const float SightSeconds = 0.6f;

    readonly List<(GiftRewardUIParams Reward, SceneObject Cell)> cells = [];

    /// <summary>The balances that are shown. Rewards of one kind fly to the same.</summary>
    readonly Dictionary<Currency, CurrencyCollectAnimation> balances = [];

    bool isTapped;

    /// <summary>Raised when a reward comes out, with the number of those that are left in the gift.</summary>
    public event Action<int>? Revealing;

    /// <summary>The object from which the rewards come. It shakes with each of them.</summary>
    public SceneObject? OpenedBox { get; set; }

    /// <summary>Whether this is a daily chest, where hints have no balance to which they could fly.</summary>
    public bool UseDailyChestLogic { get; init; }

    /// <summary>Whether a page has up to five rewards, in two rows if there are more than three.</summary>
    public bool HasTwoRows { get; set; }

    /// <summary>Whether each reward after the first waits for a tap.</summary>
    public bool WaitsForTaps { get; set; }

    /// <summary>Whether the player has skipped all pauses.</summary>
    public bool IsHurried { get; private set; }

    int MostOnPage => HasTwoRows ? 5 : MostInRow;

    /// <summary>Whether a reward is shown. Others aren't counted either.</summary>
    public static bool HasCell(GiftRewardUIParams thing) => thing.Reward.Type switch
    {
        COLLECTION => thing.Reward.CollectionItem != null,
        DICE_ROLL or DailyChest_Wood or DailyChest_Silver or DailyChest_Gold or TOKENIZED_HINTS => false,
        _ => true,
    };

    /// <summary>Lets the rewards come out and move to their places in a bow above.</summary>
    /// <param name="from">The gift's position, relative to this object.</param>
    /// <param name="collectOneByOne">Whether each reward flies to its balance before the next one comes.</param>
    public IEnumerator Reveal(IReadOnlyList<GiftRewardUIParams> rewards, Vector2 from, bool collectOneByOne)
    {
        List<GiftRewardUIParams> shown = [.. rewards.Where(HasCell)];
        return collectOneByOne ? RevealOneByOne(shown, from) : RevealTogether(shown, from);
    }

    /// <summary>Called when the player taps: the next reward comes while this one still flies.</summary>
    public void RevealNext() => isTapped = true;

    public void RevealAllRewards() => IsHurried = true;

    /// <summary>Lets all rewards fly to their balances. A click passes what is left of that.</summary>
    public IEnumerator CollectAllReward()
    {
        foreach (var (reward, cell) in cells)
            Send(reward, cell);
        yield return new Spectator().Rest(cells.All(cell => StaysHere(cell.Reward)) ? RestSeconds : FlightSeconds);
    }

    /// <summary>The place of a reward. Up to four stand side by side, the middle ones higher.</summary>
    internal static Vector2 PlaceOf(int index, int count)
    {
        var row = index / MostInRow;
        var inRow = Math.Min(count - row * MostInRow, MostInRow);
        var step = inRow < 3 ? WidestStep : Widest / (inRow - 1);
        var x = (index % MostInRow - (inRow - 1) / 2f) * step;
        return new(x, Top + row * RowHeight - Bow * MathF.Pow(x / (Widest / 2), 2));
    }

    internal static string PictureOf(GiftReward reward) => reward.Type switch
    {
        GOLDEN_CURRENCY => "apple",
        GEMS => "gem-stone",
        PET_FOOD => "pet-food",
        COLLECTABLE_CARD => reward.Pet?.Info.CardIcon ?? "store/pet-card",
        HINTS_B => "magic-wand",
        HINTS_C => "bullseye",
        COLLECTION when reward.CollectionItem is { } item => NBRDataController.GetSprite(item.ImageSet, item.ItemIndex),
        LIMITTED_TIME_HINT_OFFER when reward.HintType == TokenHintType.Hint_B => "magic-wand",
        LIMITTED_TIME_HINT_OFFER when reward.HintType == TokenHintType.Hint_C => "bullseye",
        HINTS_A or TOKENIZED_HINTS or LIMITTED_TIME_HINT_OFFER => "light-bulb",
        _ => "coin",
    };

    /// <param name="count">The number of rewards on the page, including those still to come.</param>
    (Vector2 Place, float Scale) PlaceOnPage(int index, int count)
    {
        if (HasTwoRows && count >= MostInRow)
        {
            var inPage = Math.Min(count, MostOnPage);
            var inUpper = (inPage + 1) / 2;
            var isUpper = index < inUpper;
            var column = isUpper ? index - (inUpper - 1) / 2f : index - inUpper - (inPage - inUpper - 1) / 2f;
            var row = isUpper ? RowHeight * TwoRowsScale : 0;
            return (new(column * PageStep, LowerRow + row), TwoRowsScale);
        }

        var scale = count < MostInRow ? FewScale : ManyScale;
        var x = (index - (Math.Min(count, MostInRow) - 1) / 2f) * PageStep * scale;
        return (new(x, Top - Bow * MathF.Pow(x / (Widest / 2), 2)), scale);
    }

    IEnumerator RevealTogether(List<GiftRewardUIParams> rewards, Vector2 from)
    {
        Tween? last = null;
        foreach (var (index, reward) in rewards.Index())
        {
            (_, last) = ComeOut(reward, from, PlaceOf(index, rewards.Count), scale: 1, left: rewards.Count - index - 1);
            if (!IsHurried)
                yield return Wait.Seconds(RiseSeconds);
        }

        yield return last;
    }

    IEnumerator RevealOneByOne(List<GiftRewardUIParams> rewards, Vector2 from)
    {
        var flights = new List<Routine>();
        foreach (var (index, reward) in rewards.Index())
        {
            if (cells.Count == MostOnPage)
                TurnPage();

            var (place, scale) = PlaceOnPage(cells.Count, cells.Count + rewards.Count - index);
            var (cell, rise) = ComeOut(reward, from, place, scale, left: rewards.Count - index - 1);
            isTapped = false;
            yield return rise;
            if (WaitsForTaps)
            {
                var seen = Wait.Seconds(SightSeconds);
                yield return Wait.Until(() => seen.IsOver || isTapped);
            }

            flights.Add(reward.Reward.Type is COINS or PET_COINS ? FanOut(reward, cell) : Send(reward, cell));
            var isLast = index == rewards.Count - 1;
            yield return Wait.Until(() => isTapped || flights[^1].IsOver && (isLast || !WaitsForTaps));
        }

        foreach (var flight in flights)
            yield return flight;
        if (!IsHurried)
            yield return Wait.Seconds(PerRewardWait);
    }

    (SceneObject Cell, Tween Rise) ComeOut(
        GiftRewardUIParams reward, Vector2 from, Vector2 place, float scale, int left)
    {
        var cell = Make(reward);
        cells.Add((reward, cell));
        Unwrap(left);
        var seconds = IsHurried ? 0 : RiseSeconds;
        cell.Fade(1, FadeSeconds, from: 0);
        cell.Grow(scale, seconds, Ease.OutBack, from: 0.2f);
        return (cell, cell.Move(place, seconds, Ease.OutBack, from: from));
    }

    void TurnPage()
    {
        foreach (var (_, cell) in cells)
            cell.Fade(0, 0.15f).Then(cell.Destroy);
        cells.Clear();
    }

    void Unwrap(int left)
    {
        TZAudioController.Play("UnwrapGift");
        OpenedBox?.StopTweens(finish: true);
        OpenedBox?.Punch(by: new Vector2(0.22f, -0.2f), seconds: 0.24f);
        Revealing?.Invoke(left);
    }

    SceneObject Make(GiftRewardUIParams thing)
    {
        var reward = thing.Reward;
        var cell = new SceneObject($"{reward.Type}", Object) { Size = new(Size * 1.3f, Size * 1.55f) };
        if (reward.Pet is { } pet)
            PetsCardStatView.Setup(cell, pet, thing.StartBalance);
        else if (reward.CollectionItem is { } item)
            NBRGiftRewardPopup.ShowPicture(cell, item);
        else
            cell.Add(new Prize { Picture = PictureOf(reward), Text = TextOf(reward), Glows = true });
        return cell;
    }

    static string TextOf(GiftReward reward) => reward.Type switch
    {
        LIMITTED_TIME_HINT_OFFER =>
            $"{reward.Discount}% · {string.Format(Texts.Say("#_mins", "{0} mins"), reward.OfferDuration)}",
        _ => $"{reward.Amount.Whole()}",
    };

    /// <summary>Whether the reward has no balance here to which it could fly.</summary>
    bool StaysHere(GiftRewardUIParams thing) =>
        UseDailyChestLogic && thing.Reward.Type is HINTS_A or HINTS_B or HINTS_C;

    /// <summary>Lets the reward fly to its balance. One without a balance stays for a moment.</summary>
    Routine Send(GiftRewardUIParams reward, SceneObject cell)
    {
        if (reward.Reward.Pet is { } pet)
        {
            cell.Get<PetsCardStatView>()!.OnPetCardRewardAction(reward.EndBalance);
            KLVPetsManager.Instance?.OnCardRevealed(pet);
        }

        if (reward.Reward.CollectionItem is { IsCompleted: false } item)
            return Run(NBRGiftRewardPopup.AddToCollection(Object.Parent!, item, cell));

        if (StaysHere(reward) || BalanceOf(reward.Reward) is not { } currency)
            return Run(Rest());

        if (!balances.TryGetValue(currency, out var balance))
            balances[currency] = balance = CurrencyCollectAnimation.Add(Object.Parent!, currency, hides: true);
        return balance.Play(reward.StartBalance, reward.EndBalance, originObject: cell);

        static IEnumerator Rest()
        {
            yield return Wait.RealSeconds(RestSeconds);
        }
    }

    /// <summary>Lets coins that are shown alone fan out before they fly.</summary>
    Routine FanOut(GiftRewardUIParams reward, SceneObject cell)
    {
        var coins = GridCoinCollectAnimationInstantiator.On(Object.Parent!);
        coins.SetCoinStartPosition(OpenedBox ?? cell); // so that they don't cover the numbers
        return coins.Play(reward.StartBalance, reward.EndBalance);
    }

    static Currency? BalanceOf(GiftReward reward) => reward.Type switch
    {
        COINS or PET_COINS or COLLECTION => Currency.Coins,
        GOLDEN_CURRENCY => Currency.GoldenApples,
        GEMS => Currency.Gems with { IsShown = true },
        PET_FOOD => Currency.PetFood,
        HINTS_A => Currency.Hints,
        HINTS_B => Currency.MegaHints,
        HINTS_C => Currency.PickerHints,
        _ => null,
    };
}
