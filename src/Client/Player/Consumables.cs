using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client;

/// <summary>Gives the player goods by their names. The server, the store and links use the same names.</summary>
public static class Consumables
{
    /// <summary>Gives the player an amount of something. An unknown name gives nothing.</summary>
    public static void RewardPlayer(string key, decimal amount, string source)
    {
        var player = App.Player;
        var whole = amount.Whole();
        switch (key)
        {
            case CREDITS:
                CurrencyController.CreditBeforeShow(amount, source);
                break;
            case GEMS:
                player.AddGems(whole, source);
                break;
            case GOLDEN_CURRENCY:
                player.AddStars(whole, source);
                break;
            case HINTS_A:
                player.CreditHints(whole);
                break;
            case HINTS_B:
                player.CreditMegaHints(whole);
                break;
            case HINTS_C:
                player.CreditPickerHints(whole);
                break;
            case PETS_FOOD:
                player.AddPetsFood(whole, source);
                break;
            case PET_CARDS when source == "Award": // the amount is the pet's number
                if (KLVPetsManager.GetPet(whole) is { } pet)
                    KLVPetsManager.Instance?.RewardPetCards(1, pet);
                break;
            case PET_CARDS:
                KLVPetsManager.Instance?.RewardPetCards(whole);
                break;
            case ZOO_TILES:
                TZDailyChallengeManager.Instance?.Zoo.RewardZooTile();
                break;
        }
    }

    /// <summary>
    /// Gives the player what they bought, except for keys, spins and dice rolls, which their events give.
    /// </summary>
    public static void RewardPlayerPurchase(PurchaseModel purchase)
    {
        Reward(CREDITS, purchase.Credits, "PurchasesHandler");
        Reward(GOLDEN_CURRENCY, purchase.GoldenCurrency);
        Reward(GEMS, purchase.Gems);
        Reward(PETS_FOOD, purchase.PetsFood, "purchase_food");
        Reward(PET_CARDS, purchase.PetCards);
        if (purchase.GoldenCurrency > 0)
            TavroEventsController.Instance?.OnAppleAwarded(purchase.GoldenCurrency.Whole());
        Reward(HINTS_A, purchase.Hints_A);
        Reward(HINTS_B, purchase.Hints_B);
        Reward(HINTS_C, purchase.Hints_C);
        if (purchase.Id.Contains("remove"))
            App.Player.RemovedAds = true;

        static void Reward(string key, decimal amount, string source = "")
        {
            if (amount > 0)
                RewardPlayer(key, amount, source);
        }
    }
}
