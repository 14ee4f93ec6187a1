using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client;

/// <summary>One thing out of a prize chest. Kinds that it can't hold show nothing and bring nothing.</summary>
public sealed class TZChestRevealGiftRewardUI(GiftReward reward) : Component
{
    const float Size = 190;

    /// <summary>It can't be seen yet.</summary>
    public static TZChestRevealGiftRewardUI Add(SceneObject parent, GiftReward reward)
    {
        var cell = new SceneObject($"{reward.Type}", parent) { Size = new(Size * 1.3f, Size * 1.55f), Scale = default };
        cell.Add(new Group { Alpha = 0 });
        if (reward.Pet is { } pet)
            PetsCardStatView.Setup(cell, pet, pet.Cards, reward.Amount);
        else if (TextOf(reward) is { } text)
            cell.Add(new Prize { Picture = GiftRewardUI.PictureOf(reward), Text = text, Glows = true });
        if (reward.Type == LIMITTED_TIME_HINT_OFFER)
            cell.Tag($"{reward.Discount}%");
        return cell.Add(new TZChestRevealGiftRewardUI(reward));
    }

    /// <summary>The player gets it.</summary>
    public void Credit(string source)
    {
        var (player, amount) = (App.Player, reward.Amount.Whole());
        switch (reward.Type)
        {
            case COINS:
                player.AddCredits(reward.Amount, source);
                NotificationCenter.DefaultCenter.PostNotification(this, Notifications.CoinsStatViewUpdate);
                break;
            case PET_FOOD:
                player.AddPetsFood(amount, source);
                break;
            case COLLECTABLE_CARD:
                KLVPetsManager.Instance?.RewardPetCards(amount, reward.Pet, source);
                Get<PetsCardStatView>()?.Progress.ShowCredited(reward.Pet!);
                break;
            case HINTS_A:
                player.CreditHints(amount, source);
                break;
            case HINTS_B:
                player.CreditMegaHints(amount, source);
                break;
            case HINTS_C:
                player.CreditPickerHints(amount, source);
                break;
            case LIMITTED_TIME_HINT_OFFER:
                player.CreditLimitedTimeHintOffer(reward.HintType, reward.Discount, reward.OfferDuration, source);
                break;
        }
    }

    static string? TextOf(GiftReward reward) => reward.Type switch
    {
        COINS or PET_FOOD or COLLECTABLE_CARD or HINTS_A or HINTS_B or HINTS_C =>
            $"x{reward.Amount.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers)}",
        LIMITTED_TIME_HINT_OFFER => string.Format(Texts.Say("#_mins", "{0} mins"), reward.OfferDuration),
        _ => null,
    };
}
