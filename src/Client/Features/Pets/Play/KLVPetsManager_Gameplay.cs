/*
 * Join hooks a coming level's board, so that finishing it credits the pets' golden apples, and the
 * alphabet tiles, so that one brought by a pet can open its tip.
 */
using Glyphora.Client.Features.Alphabet;
using static Glyphora.Client.Features.Pets.KLVPetAbility;

namespace Glyphora.Client.Features.Pets;

/// <summary>Lets the pets help by themselves while a level is played.</summary>
public static class KLVPetsManager_Gameplay
{
    public const string Notification_OnExtraGoldenCurrency = nameof(Notification_OnExtraGoldenCurrency);

    public static void Join(WordRegion board)
    {
        board.OnBoardFinished.Add(OnLevelComplete);
        Alphabet2Manager.Instance?.OnPetAlphabetTileSpawned.Add(OnPetAlphabetTileSpawned);
    }

    static void OnLevelComplete(GameLevel level)
    {
        // Null, zero and negative bonuses end here, without a credit or a notification.
        if (KLVPetsManager.ReckonGoldenApplesBonus(level) is not (> 0 and var bonus))
            return;

        GoldenApplesManager.CreditBalance(bonus, source: "");
        level.GoldenApplesPetsBonus += bonus;
        // Posted last, after the bonus is credited and noted in the level.
        Bus.Post(
            null, Notification_OnExtraGoldenCurrency, new Dictionary<string, object?> { ["extraAmount"] = bonus });
    }

    static void OnPetAlphabetTileSpawned(SceneObject tile)
    {
        // If the popup is already open, this tip replaces those still waiting.
        if (KLVPetsManager.GetPetByAbility(INCREASE_CHANCE_ALPHABET_TILES_APPEARING) is { } pet && pet.IsTipDue())
            TZWindowManager.Instance?.ShowUGUIMonolith<KLVPetsFtuxPopup>().AddPetAlphabetTileFtux(pet);
    }
}
