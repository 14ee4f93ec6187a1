/*
 * Builds a fixed page of help from the tuning's list of tiers: one grid cell for each, with its
 * pig, name and capacity. The player's own bank plays no part in it.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>Shows all six banks side by side, and explains how one leads to the next.</summary>
public sealed class TZPiggyBankV4InfoPopup : Popup
{
    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "pigv4_info_title_upper", "HOW IT GROWS")
            .Close(out _, Close)
            .Grid(out var banks, columns: 3, cell: new(250, 316), gap: 12)
            .Text(out _, "pigv4_info_fill", "The #currency_l of every level drop coins into your Piggy Bank.")
            .Note(out _, "pigv4_info_break",
                "Once it is ready, buy it and break it open. Some levels later, a bigger one takes its place.");
        // The cells follow the list's order, three to a row, so the list must run from the first
        // tier to the last for the page to make sense.
        foreach (var tier in App.GetGameEcon().PiggyBankTierList)
            AddBank(new(tier, banks), tier);
    });

    static void AddBank(SceneObject cell, string tier)
    {
        var pig = TierLook.PigOf(tier);
        new SceneObject("Pig", cell) { Y = 46, Size = new(224) }
            .Add(new Painting((canvas, look, box) => pig.Paint(canvas, look, box, filled: 0.6f), 12, state: pig));
        new SceneObject("Name", cell) { Y = -90, Size = new(240, 48) }
            .Add(new Label(TierLook.NameOf(tier), Theme.Skin.Note with { Color = Theme.Skin.Ink }) { Wraps = false });
        // The most coins that the tier's package can hold, read while the popup is built; 0 if the
        // tier has no package.
        CoinCounter.Add(cell, y: -138, height: 46).Coins =
            TZPiggyBankV4Manager.PackageOf(tier)?.GetInt(PackagesManager.MAX_COINS) ?? 0;
    }
}
