namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>Packs of levels about one subject each, which the player can play instead of the usual levels.</summary>
public sealed class CategoryPacksFeature : Feature
{
    public const string Picture = "packs/crate";

    public override bool IsInProduct => Product.Current.IsLikeGlyphora;

    static CategoryPacksManager Packs => CategoryPacksManager.Instance!;

    protected override void Register()
    {
        AddManager<CategoryPacksManager>();
        AddScene(CategoryPacksMenuUI.SceneName, CategoryPacksMenuUI.Build);
        Painters.Pictures.Add(Picture, Crate.PaintSmall);
        Painters.Pictures.Add(WaxSeal.Picture, WaxSeal.Paint);

        Lobby.Add(LobbyEntry.Categories, UnlockableUICategories.Add);
        FeatureMenu.Add(MenuEntry.Categories, Describe);
        TZTaskController.Add(
            Announced.Categories, "categories_title", "Categories",
            () => CategoryPacksManager.FeatureAvailable ? App.GetGameEcon().CategoryUnlockLevel : null);
        GameFlow.Current.OnLevelComing.Add(CategoryPacksGameplayUI.Dress);

        GameFlow.Current.OnReportingCoinsSpent.Add(report =>
        {
            if (report.Source == CategoryPacksManager.EVENT_PROPERTY_CATEGORY_PACK)
                report.Properties["Category Level Pack Purchased"] = Packs.PackNewlyPurchased;
        });
        Reports.Current.OnReportingUser.Add(user =>
        {
            user["Total Categories Complete"] = CategoryPacksManager.Instance?.TotalCompletedPacks ?? 0;
            user["Total Categories Purchased"] = CategoryPacksManager.Instance?.TotalPurchasedPacks ?? 0;
        });

        Facts.Tell("pack in play", () => LevelContext.Current.PackInPlay?.CurrentPackId);
        Facts.Tell("pack", id => Packs.IsPackOwned(int.Parse(id)) ? Packs.GetPackProgress(int.Parse(id)) : null);
        Facts.Tell("pack goal", () => $"{Packs.RewardCurrentPacks}/{Packs.RewardTargetPacks}");
        Facts.Tell("packs in season", () =>
            Packs.PackData.PackList.Where(pack => pack is { IsTimeLimited: true, IsAvailable: true })
                .Select(pack => pack.Title));
    }

    static FeatureMenuItemConfig? Describe(TZFeatureMenu menu)
    {
        if (!CategoryPacksManager.FeatureAvailable)
            return null;

        return new(Picture, Texts.Say("categories_upper", "CATEGORIES"), Open)
        {
            Enabled = CategoryPacksManager.IsUnlocked,
            FeatureUnlockLevel = App.GetGameEcon().CategoryUnlockLevel,
            FeatureActionable = Packs.HasNewlyDiscoveredPacks,
        };

        void Open()
        {
            AmplitudePluginHelper.LastFeatureAccessPoint = SceneDictator.IsInGameScene
                ? FeatureAccessPoints.categories_pause_categories_button
                : FeatureAccessPoints.categories_lobby_categories_button;
            CategoryPacksMenuUI.ShowMainScreen(fromLevelComplete: false);
            menu.Close();
        }
    }
}
