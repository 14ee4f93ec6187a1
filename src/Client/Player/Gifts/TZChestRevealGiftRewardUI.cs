/*
 * Shows one reward as a cell that flies out of a chest, and credits it. Add builds the cell
 * invisibly, LetFly places a whole row of cells, and Credit pays the reward. Paying does not
 * depend on the flight: the popup credits its cells before the animation starts, so closing it
 * early costs the player nothing.
 */
using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <summary>One reward from a prize chest. Kinds that a chest can't contain are neither shown nor given.</summary>
public sealed class TZChestRevealGiftRewardUI(GiftReward reward) : Component
{
    const float Size = 190;

    public GiftReward Reward => reward;

    /// <summary>Adds a reward, which is invisible at first.</summary>
    public static TZChestRevealGiftRewardUI Add(SceneObject parent, GiftReward reward)
    {
        // Scale and opacity both start at zero; LetFly animates both, so a cell that is not passed
        // to it stays invisible.
        var cell = new SceneObject($"{reward.Type}", parent) { Size = new(Size * 1.3f, Size * 1.55f), Scale = default };
        cell.Add(new Group { Alpha = 0 });
        // A card with a pet gets the view of that pet, which is built with the number of cards
        // known now. Credit updates it later.
        if (reward.Pet is { } pet)
            PetsCardStatView.Setup(cell, pet, pet.Cards);
        else if (TextOf(reward) is { } text)
            cell.Add(new Prize { Picture = GiftRewardUI.PictureOf(reward), Text = text, Glows = true });
        if (reward.Type == LIMITTED_TIME_HINT_OFFER)
            cell.Tag($"{reward.Discount}%");
        return cell.Add(new TZChestRevealGiftRewardUI(reward));
    }

    /// <summary>Lets the rewards fly to their places in a bow. If there are many, they are smaller.</summary>
    public static void LetFly(IReadOnlyList<TZChestRevealGiftRewardUI> cells, SceneObject from)
    {
        const float top = 330, bow = 120, widest = 740, widestStep = 320, mostAtFullSize = 4;
        var count = cells.Count;
        // Up to three cells stand 320 apart; more share a width of 740. Five cells get a step of
        // 185, so x runs from -370 to 370, the outer ones hang 120 lower than the middle, and each
        // shrinks to 3/4.
        var step = Math.Min(widestStep, widest / Math.Max(count - 1, 1));
        foreach (var (index, cell) in cells.Select(reward => reward.Object).Index())
        {
            var x = (index - (count - 1) / 2f) * step;
            // Puts the cell at the starting object first, because the move begins at the current
            // position.
            cell.Position = cell.PositionOn(from);
            cell.Move(new(x, top - bow * MathF.Pow(2 * x / widest, 2)), 0.3f, Ease.OutBack);
            cell.Fade(1, 0.1f);
            cell.Grow(Math.Min(1, (mostAtFullSize - 1) / Math.Max(count - 1, 1)), 0.25f);
        }
    }

    /// <summary>Gives the reward to the player.</summary>
    public void Credit(string source, Extras? parameters = null)
    {
        var player = App.Player;
        // Things that are counted use the whole number, while coins are paid with the exact
        // amount.
        var amount = reward.Amount.Whole();
        switch (reward.Type)
        {
            case COINS:
                CurrencyController.CreditBalance(reward.Amount, source, parameters, animated: false);
                break;
            case PET_FOOD:
                player.AddPetsFood(amount, source, additionalParams: parameters);
                break;
            case COLLECTABLE_CARD:
                KLVPetsManager.Instance?.RewardPetCards(amount, reward.Pet, source, additionalParam: parameters);
                // The view exists only if Add found a pet, so the pet can't be null when this call
                // is made.
                Get<PetsCardStatView>()?.Progress.ShowCredited(reward.Pet!);
                break;
            case HINTS_A:
                player.CreditHints(amount, source, parameters);
                break;
            case HINTS_B:
                player.CreditMegaHints(amount, source, parameters);
                break;
            case HINTS_C:
                player.CreditPickerHints(amount, source, parameters);
                break;
            case LIMITTED_TIME_HINT_OFFER:
                player.CreditLimitedTimeHintOffer(
                    reward.HintType, reward.Discount, reward.OfferDuration, source, parameters);
                break;
        }
    }

    /// <summary>
    /// Names the same kinds as Credit, so a new kind has to be added to both. For null, Add draws
    /// no prize.
    /// </summary>
    internal static string? TextOf(GiftReward reward) => reward.Type switch
    {
        COINS or PET_FOOD or COLLECTABLE_CARD or HINTS_A or HINTS_B or HINTS_C =>
            $"x{reward.Amount.Whole()}",
        LIMITTED_TIME_HINT_OFFER => string.Format(Texts.Say("#_mins", "{0} mins"), reward.OfferDuration),
        _ => null,
    };
}
