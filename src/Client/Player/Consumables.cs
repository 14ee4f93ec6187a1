using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;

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
            case "credits":
                player.AddCredits(amount, source);
                break;
            case "gems":
                player.AddGems(whole, source);
                break;
            case "golden_currency":
                player.AddStars(whole);
                break;
            case "hint_a":
                player.CreditHints(whole);
                break;
            case "hint_b":
                player.CreditMegaHints(whole);
                break;
            case "hint_c":
                player.CreditPickerHints(whole);
                break;
            case "pets_food":
                player.AddPetsFood(whole, source);
                break;
            case "pet_cards" when source == "Award": // the amount is the pet's number
                if (KLVPetsManager.GetPet(whole) is { } pet)
                    KLVPetsManager.Instance?.RewardPetCards(1, pet);
                break;
            case "pet_cards":
                KLVPetsManager.Instance?.RewardPetCards(whole);
                break;
            case "zoo_tiles":
                TZDailyChallengeManager.Instance?.Zoo.RewardZooTile();
                break;
        }
    }

    /// <summary>
    /// Gives the player what they bought, except for keys, spins and dice rolls, which their events give.
    /// </summary>
    public static void RewardPlayerPurchase(PurchaseModel purchase)
    {
        Reward("credits", purchase.Credits, "PurchasesHandler");
        Reward("golden_currency", purchase.GoldenCurrency);
        Reward("gems", purchase.Gems);
        Reward("pets_food", purchase.PetsFood, "purchase_food");
        Reward("pet_cards", purchase.PetCards);
        if (purchase.GoldenCurrency > 0)
            TavroEventsController.Instance?.OnAppleAwarded(purchase.GoldenCurrency.Whole());
        Reward("hint_a", purchase.Hints_A);
        Reward("hint_b", purchase.Hints_B);
        Reward("hint_c", purchase.Hints_C);
        if (purchase.Id.Contains("remove"))
            App.Player.RemovedAds = true;
        App.Player.SaveState();

        static void Reward(string key, decimal amount, string source = "")
        {
            if (amount > 0)
                RewardPlayer(key, amount, source);
        }
    }
}
