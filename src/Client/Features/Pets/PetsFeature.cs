/*
 * Plugs the pets into the client: Register hands callbacks to the lobby, menu, store, popups,
 * level flow, reports and facts. The callbacks read the manager's state when they are called, not
 * when they are registered. Describe turns that state into a menu item, while ReportPets and
 * ReportCards write it into the report they are given.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Pets;

/// <summary>Cards from chests unlock six pets, which help the player while they are fed.</summary>
public sealed class PetsFeature : Feature
{
    public override IReadOnlyList<string> Tips =>
        ["Each Pet has a special ability that is active for a limited time after they are fed!"];

    public override bool IsInProduct => Meta.SupportsPets;

    /// <summary>
    /// Looked up anew at each use, and null while there is no manager. The popup checks compare
    /// with true, so that null counts as nothing to show.
    /// </summary>
    static KLVPetsManager? Pets => KLVPetsManager.Instance;

    protected override void Register()
    {
        AddManager<KLVPetsManager>();
        AddScene(KLVPetsScreenUI.SceneName, KLVPetsScreenUI.Build);
        PetArt.AddPictures();
        Lobby.Add(LobbyEntry.Pets, UnlockableUIPets.Build);
        FeatureMenu.Add(MenuEntry.Pets, Describe);
        StoreCells.Add(StoreCells.PetFood, () => new TZStoreItem_pet());
        // Assigning by key replaces an action that was already set for this type.
        PopupActions.Current.ConnectionlessPopupActions[TZConnectionlessType.PETS_FOOD_STORE] =
            () => TZStore_KLVPets.Open(showNext: false);
        AutoPopups.Add(PopupStep.PetTutorial, () => Pets?.CheckFTUX() == true);
        AutoPopups.Add(PopupStep.PetNews, () => Pets?.ShowNews() == true);

        GameFlow.Current.OnLevelComing.Add(KLVPetsManager_Gameplay.Join);
        GameFlow.Current.OnReportingLevel.Add(report => Pets?.AppendLevelCompleteData(report));
        Reports.Current.OnReportingUser.Add(ReportPets);
        Reports.Current.OnReportingPurchase.Add(ReportCards);

        Facts.Tell("pets' home", () => KLVPetsScreenUI.IsOpen);
        Facts.Tell("pets' numbers", () => string.Join(
            ' ', HintPrice.Regular, HintPrice.Picker, Ads.VideoReward.Regular.Total, KLVPetsManager.BonusCoins > 0));
        Facts.Tell("cards", () => KLVPetsManager.GetCardsBalance());
        foreach (var name in Enum.GetValues<KLVPetName>())
        {
            // Gives status, level index and cards, such as "ACTIVE 2 15", or null if there is no
            // such pet. Each callback keeps its own name from the loop.
            Facts.Tell($"pet:{name}", () =>
                KLVPetsManager.GetPet((int)name) is { } pet ? $"{pet.GetStatus()} {pet.LevelIndex} {pet.Cards}" : null);
        }
    }

    static FeatureMenuItemConfig Describe(TZFeatureMenu menu)
    {
        // Holds up to two icons, the upgrade arrow before the food. Its length also decides
        // whether the item calls for action.
        string[] news =
        [
            .. KLVPetsManager.IsAnyUpgradeAvailable() ? [PetArt.Arrow] : Array.Empty<string>(),
            .. KLVPetsManager.IsAnyPetHungry() ? [PetArt.Packs[0]] : Array.Empty<string>(),
        ];
        return new(PetArt.Emblem, Texts.Say("pets_upper", "PETS"), Visit)
        {
            Enabled = KLVPetsManager.IsFeatureUnlocked(),
            FeatureActionable = news.Length > 0,
            CustomActionableIcons = news,
        };

        void Visit()
        {
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.pets_featuremenu_pets_button;
            KLVPetsScreenUI.ShowMainScreen();
            menu.Close();
        }
    }

    static void ReportPets(Dictionary<string, object?> user)
    {
        // A missing manager or uninitialized data leaves the report without any pet entries.
        if (Pets is not { IsDataInitialized: true } pets)
            return;

        foreach (var pet in KLVPetsManager.AllPetsCollection)
        {
            user[$"Pet {pet.GetPrettyName()} Status"] = $"{pet.GetStatus()}";
            user[$"Pet {pet.GetPrettyName()} Cards"] = pet.Cards;
        }

        user["Lifetime Food"] = pets.LifetimeTrackingInfo.Food;
        user["Card Balance"] = KLVPetsManager.GetCardsBalance();
        user["food_balance"] = App.Player.Food;
    }

    static void ReportCards(PurchaseReport report)
    {
        // The earlier balance is reckoned backwards, which needs the bought cards to be in the
        // balance already: 30 now, after buying 10, gives 20.
        var cards = KLVPetsManager.GetCardsBalance();
        report.Properties["Current Cards"] = cards;
        report.Properties["Previous Cards"] = cards - report.Purchase.PetCards.Whole();
    }
}
