/*
 * Offers one pack for coins. Build creates the card, and Show must then fill it and remember the
 * pack's id for Unlock. Unlock only asks CategoryPacksManager to buy; the outcome arrives through
 * the event that OnStart subscribes to, which closes the popup and, after a failure, opens the
 * store.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>Asks whether to buy a pack. A player with too few coins is led to the store.</summary>
public sealed class CategoryPackPurchasePopup : Popup
{
    Label unlockBlurbLabel = null!, unlockCost = null!;
    OpeningCrate crate = null!;
    int currentActionedPackId = -1;

    static CategoryPacksManager Packs => CategoryPacksManager.Instance!;

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out _, "categories_upper", "CATEGORIES")
            .Close(out _, Close)
            .Own("Crate", new(0, OpeningCrate.Height), view => crate = OpeningCrate.Add(view))
            .Write(out unlockBlurbLabel, "", "", Theme.Skin.Heading with { Size = 64 })
            .Row(gap: 10, content: price => price.Art(out _, "coin", height: 110).Number(out unlockCost, size: 88))
            .Primary(out _, "unlock_upper", "UNLOCK", Unlock));
    }

    public void Show(int packId)
    {
        // Stores the id for Unlock in the same step. The pack has to be known to the manager, as
        // its colour is read right after.
        var pack = Packs.GetPackInfo(currentActionedPackId = packId)!;
        var ink = CategoryPacksManager.GetColor(pack.Color).Deep;
        crate.Show(pack, Packs.GetPackSize(packId));
        // The colour goes into the text as eight hex digits, alpha last: 255, 128, 0 with alpha
        // 255 gives FF8000FF.
        unlockBlurbLabel.Text = $"{Texts.Say("unlock_pack", "Unlock")}\n" +
            $"<color=#{ink.Red:X2}{ink.Green:X2}{ink.Blue:X2}{ink.Alpha:X2}>{pack.FullTitle}?</color>";
        unlockCost.Text = pack.Cost.ToString("N0", Localization.Numbers);
    }

    protected override void OnStart() => Packs.OnPackPurchaseComplete += OnPackPurchaseComplete;

    protected override void OnDestroy() =>
        CategoryPacksManager.Instance?.OnPackPurchaseComplete -= OnPackPurchaseComplete;

    void Unlock()
    {
        // While the window is closing, a further click buys nothing.
        if (Get<VLMWindow>() is not { IsClosing: true })
            Packs.PurchasePack(currentActionedPackId);
    }

    void OnPackPurchaseComplete(bool isSuccess, int packId)
    {
        Close();
        if (!isSuccess)
            TZStoreProxy.Open(TrackerPurchasePoints.Category_Unlock_OOC, outOfCredits: true);
    }
}
