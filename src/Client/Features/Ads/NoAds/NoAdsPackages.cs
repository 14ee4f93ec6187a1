/*
 * Two forms of the no-ads offer share the base popup: each finds its packages, lets
 * TZAdsControlPackageDisplay lay out the goods, and ties every buy button to its package with
 * Sell. AdsControlButtonDisplay puts the medal on a lobby spot and opens the offer from there. The
 * last popup only thanks the player for a video.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Ads;

/// <summary>The no-ads offer with one package, and what that is worth.</summary>
public sealed class TZAdsControlPopupV2 : TZAdsControlPopup
{
    /// <summary>
    /// Rounds the price up, multiplies it, rounds up again and takes off a cent. With a multiplier
    /// of 2, a price of 4.99 becomes 5, then 10, and shows as $9.99.
    /// </summary>
    public static string DisplayValue(float price) =>
        $"${MathF.Ceiling(Meta.AdsDisplayValueMultiplier * MathF.Ceiling(price)) - 0.01f:0.00}";

    public override void Build(Ui ui) => BuildCard(ui, card =>
    {
        card.Heading(out _, "no_ads_forever_upper", "NO ADS FOREVER!");
        // Without a package the card keeps only its heading.
        if (FetchNoAdsPackage() is not { } package)
            return;

        card.Row(goods => TZAdsControlPackageDisplay.AddGoods(goods, package, size: 150))
            .Note(out var value, "no_ads_value", "Worth {0}")
            .Buy(out var buy, TrackerPurchasePoints.Unknown, OnPurchaseNoAdsPackSuccess);
        // The translated text holds the {0}, so the amount can be put in only after the note
        // exists.
        value.Text = string.Format(value.Text, DisplayValue(package.SalePrice));
        Sell(buy, package);
    });
}

/// <summary>The no-ads offer with several packages side by side.</summary>
public sealed class TZAdsControlPopupV3 : TZAdsControlPopup
{
    /// <summary>The numbers in the packages' ids, from the smallest package to the largest.</summary>
    static readonly int[] PackageIndices = [1, 3, 2];

    /// <summary>
    /// Filled by AddPackages during Build. If it is still empty in OnStart, there is nothing to
    /// sell.
    /// </summary>
    readonly List<BuyButton> buttons = [];

    public override void Build(Ui ui) =>
        BuildCard(ui, card => card.Heading(out _, "no_ads_forever_upper", "NO ADS FOREVER!").Row(AddPackages, gap: 16));

    /// <summary>
    /// Each scene other than the lobby counts as the end of a level.
    /// </summary>
    protected override TrackerPurchasePoints EntryPoint() => Meta.GetActiveSceneType() == SceneType.Lobby
        ? TrackerPurchasePoints.Home_Screen_Ads_Control
        : TrackerPurchasePoints.Level_Complete_Ads_Control;

    /// <summary>
    /// Closes the offer when no package was found, since it would have nothing but a heading.
    /// </summary>
    protected override void OnStart()
    {
        if (buttons.Count > 0)
            return;

        Log.Error("no ads packs not found, ads contol popup is broken");
        Close();
    }

    void AddPackages(Flow row)
    {
        // Packs from the gem list are preferred. The other list is asked only if that one has no
        // no-ads package, and the two are never mixed.
        var packages = Store.RetrieveGemPurchasePacks().FindAll(RemovesAds) is { Count: > 0 } withGems
            ? withGems
            : Store.RetrievePurchasePacks().FindAll(RemovesAds);
        // With no packages at all the loop is skipped, which leaves the one error in OnStart
        // instead of a note for each number.
        foreach (var index in packages.Count > 0 ? PackageIndices : [])
        {
            // Takes the first package with the digit anywhere in its id. The order on the card
            // comes from PackageIndices, not from the store.
            if (packages.Find(package => package.Id.Contains($"{index}")) is not { } package)
            {
                Log.Note($"removeAds{index} not found"); // some products have only one
                continue;
            }

            buttons.Add(TZAdsControlPackageDisplay.Add(row, package, OnPurchaseNoAdsPackSuccess));
            Sell(buttons[^1], package);
        }

        static bool RemovesAds(PurchaseModel package) => package.Id.Contains(NoAdsPackages);
    }
}

/// <summary>What a no-ads package holds, above its price.</summary>
static class TZAdsControlPackageDisplay
{
    const float Width = 256;

    public static BuyButton Add(Flow row, PurchaseModel package, Action<PurchaseModel> bought)
    {
        // Set inside the column's content, which has to run before Column returns for the result
        // to be valid.
        BuyButton buy = null!;
        row.Column(width: Width, gap: 8, content: column =>
        {
            AddGoods(column, package, size: 170);
            column.Buy(out buy, TrackerPurchasePoints.Unknown, bought);
        });
        return buy;
    }

    /// <summary>
    /// Goods with an amount of 0 are left out, so a package that only removes ads shows no prizes.
    /// </summary>
    public static void AddGoods(Flow flow, PurchaseModel package, float size)
    {
        (string Picture, decimal Amount)[] goods =
            [("coin", package.Credits), ("gem-stone", package.Gems), ("light-bulb", package.Hints_A)];
        foreach (var (picture, amount) in goods.Where(good => good.Amount > 0))
            flow.Prize(out _, picture, $"{amount:0}", size);
    }
}

/// <summary>The medal that opens the no-ads offer, in the style that the tuning names.</summary>
static class AdsControlButtonDisplay
{
    const int NewStyle = 2;

    public static void Add(LobbySpot spot)
    {
        // Any style number but NewStyle gives the "no-entry" picture and the short note.
        var isNew = App.GetGameEcon().AdsControlButtonDisplayStyle == NewStyle;
        var button = spot.Button(isNew ? "hot-beverage" : "no-entry", Open);
        button.Note = isNew ? Texts.Say("no_ads_upper", "NO ADS") : Texts.Say("ads", "Ads");
        // Passed as a function, so the spot can ask again when the rules change.
        spot.ShowWhile(() => AdsManager.ShowAdsControlButtons(fromSettings: false));

        void Open()
        {
            // Set before the popup opens. In the lobby the purchase point is left as it was.
            if (spot.IsLevelComplete)
                PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Game_Ads_Control_No_Ads_Level_Complete;
            spot.Open<TZAdsControlPopup>()?.InitEntryTag(HeyZapAdTag.rewarded_ads_control_button);
        }
    }
}

/// <summary>Thanks the player for a video, which has removed the ads from a few levels.</summary>
public sealed class TZFreeAdsControlPopup : Popup
{
    Label description = null!;

    public override void Build(Ui ui)
    {
        ui.Card(card => card
            .Title(out _, "thank_you_e_upper", "THANK YOU!")
            .Siesta()
            .Text(out description, "free_ads_control_success_description",
                "Thank you for watching!\n\nAds are removed for the next {0} levels")
            .Dismiss("continue_upper", "CONTINUE", Close));
        // The number comes from the tuning, the same value that the game sets for the ad-free
        // levels.
        description.Text = string.Format(description.Text, App.GetGameEcon().PostLevelAdsControlDuration);
    }
}
