/*
 * Shows and changes the pets' food and cards, and passes the unlock, reset and minutes options to
 * KLVPetsManager. Food is kept on App.Player, so its options work without a pets manager, while
 * cards are kept on the pet found for an ability. Typed values arrive as text and are parsed
 * first; text that is not a whole number changes nothing. The card options share CardsOf for
 * reading and SetCards for writing.
 */
using System.Globalization;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Debug;

[Page("KLV Pets Hacks")]
public sealed class SROptions_KLVPets : VelmoraSROptionsParent<SROptions_KLVPets>
{
    static KLVPetsManager? Pets => KLVPetsManager.Instance;

    [Option("Food", "current:", 0)]
    public int Food => App.Player.Food;

    [Option("Food", "Set Food", 1)]
    public string SetFood
    {
        get => $"{Food}";
        set
        {
            // Parsing is culture-independent and takes a sign, so "-5" passes while "1,000" and
            // empty text are refused. Entering the current amount again ends here too, without a
            // write or a message.
            if (!int.TryParse(value, CultureInfo.InvariantCulture, out var food) || food == Food)
                return;

            App.Player.SetPetsFood(food);
            Tell($"Set Pets Food to {food}");
        }
    }

    /// <summary>
    /// The step buttons pass SetPetsFood the new total, not the difference: with 25 food, this one
    /// passes 15.
    /// </summary>
    [Option("Food", "-10", 2)]
    public void PetsFoodDown10() => App.Player.SetPetsFood(Food - 10);

    [Option("Food", "-1", 3)]
    public void PetsFoodDown1() => App.Player.SetPetsFood(Food - 1);

    [Option("Food", "+1", 4)]
    public void PetsFoodUp1() => App.Player.SetPetsFood(Food + 1);

    [Option("Food", "+10", 5)]
    public void PetsFoodUp10() => App.Player.SetPetsFood(Food + 10);

    /// <summary>
    /// The pet is looked up by its ability; "Goldie" serves only as the name in the message. The
    /// other card options work the same way.
    /// </summary>
    [Option("Cards", "Goldie Cards", 1)]
    public string? GoldieCards
    {
        get => CardsOf(KLVPetAbility.DECREASE_REGULAR_HINT_COST);
        set => SetCards(KLVPetAbility.DECREASE_REGULAR_HINT_COST, "Goldie", value);
    }

    [Option("Cards", "Simon Cards", 1)]
    public string? SimonCards
    {
        get => CardsOf(KLVPetAbility.INCREASE_VIDEO_REWARD_COINS);
        set => SetCards(KLVPetAbility.INCREASE_VIDEO_REWARD_COINS, "Simon", value);
    }

    [Option("Cards", "Husky Cards", 1)]
    public string? HuskyCards
    {
        get => CardsOf(KLVPetAbility.BONUS_COIN_REWARD_DAILY_BONUS_CHAPTER_REWARD);
        set => SetCards(KLVPetAbility.BONUS_COIN_REWARD_DAILY_BONUS_CHAPTER_REWARD, "Husky", value);
    }

    [Option("Cards", "Hammer Cards", 1)]
    public string? HammerCards
    {
        get => CardsOf(KLVPetAbility.INCREASE_CHANCE_ALPHABET_TILES_APPEARING);
        set => SetCards(KLVPetAbility.INCREASE_CHANCE_ALPHABET_TILES_APPEARING, "Hammer", value);
    }

    [Option("Cards", "Zave Cards", 1)]
    public string? ZaveCards
    {
        get => CardsOf(KLVPetAbility.BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE);
        set => SetCards(KLVPetAbility.BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE, "Zave", value);
    }

    [Option("Cards", "Persia Cards", 1)]
    public string? PersiaCards
    {
        get => CardsOf(KLVPetAbility.DECREASE_PICKER_HINT_COST);
        set => SetCards(KLVPetAbility.DECREASE_PICKER_HINT_COST, "Persia", value);
    }

    [Option("Actions", "Unlock All Pets", 15)]
    public void UnlockAllPets() => Pets?.HackUnlockAllPets();

    [Option("Actions", "Reset All Pets", 17)]
    public void ResetAllPets() => Pets?.HackResetAllPets();

    [Option("Pets Info", "Pets Info HUD", 18)]
    public void ShowPetsInfoHUD() => View("Pets Info", SRDebugger_Instantiator.GetKLVPetsInfo);

    [Option("Misc", "Use Minutes", 19)]
    public bool UseMinutes
    {
        // Comparing with true turns a missing manager into false, since the option needs a plain
        // bool.
        get => Pets?.QHACK_UseMinutes == true;
        set => Pets?.QHACK_UseMinutes = value;
    }

    /// <summary>
    /// Gives null rather than "0" when no pet has the ability, so a missing pet can be told from
    /// one without cards.
    /// </summary>
    static string? CardsOf(KLVPetAbility ability) =>
        KLVPetsManager.GetPetByAbility(ability) is { } pet ? $"{pet.Cards}" : null;

    static void SetCards(KLVPetAbility ability, string name, string? text)
    {
        // The pet must exist and the text must be a whole number of at least 0. So "0" empties the
        // cards, while "-1", "abc" and null leave them as they are.
        if (KLVPetsManager.GetPetByAbility(ability) is not { } pet ||
            !int.TryParse(text, CultureInfo.InvariantCulture, out var cards) || cards < 0)
            return;

        pet.Cards = cards;
        Tell($"Set {name} Cards to {cards}");
    }
}
