using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// A cell of the store for a bank. There is one for each tier. Only the cell for the player's own bank is shown, and
/// only when the bank can be broken.
/// </summary>
public abstract class BankCell : TZStoreItem
{
    public override bool ItemCanShow =>
        Bank is { IsEnabled: true, IsBreakAvailable: true } bank &&
        PackID == bank.CurrentTierPackage?.GetString(PackagesManager.ID);

    public override bool OverrideModularStore => true;

    protected static TZPiggyBankV4Manager? Bank => TZPiggyBankV4Manager.Instance;

    public override void HandleConnectionClick(bool result)
    {
        Bank!.PrePurcahseTrack();
        Pack.OverwriteReward(PackagesManager.CREDITS, Bank.Coins);
        base.HandleConnectionClick(result);
    }

    protected sealed override void Fill(PurchaseModel pack, Rank rank)
    {
        if (ItemCanShow)
            Show(Bank!);
    }

    protected abstract void Show(TZPiggyBankV4Manager bank);

    protected static void ShowPig(CellFace face, TZPiggyBankV4Manager bank)
    {
        var pig = TierLook.PigOf(bank.Tier);
        var filled = bank.Filled;
        face.Price.Text = bank.Price;
        face.ShowHero((pig, filled), (canvas, look, box) =>
            pig.Paint(canvas, look, SkiaSharp.SKRect.Inflate(box, 10, 10), filled));
    }
}

/// <summary>Sells the bank on a sunburst card.</summary>
public sealed class TZStoreItemPiggyBankV4 : BankCell
{
    OfferFace card = null!;
    TagSign moreCoins = null!;

    protected override CellFace Build(SceneObject place)
    {
        card = new(place);
        card.Title.Text = Texts.Say("piggy_bank_upper", "PIGGY BANK");
        moreCoins = new SceneObject("More coins", card.Hero) { Y = -150, Size = new(10, 44) }
            .Add(new TagSign { Text = Texts.Say("pigv4_more_next", "Next holds more"), Tone = Tone.Info });
        return card;
    }

    protected override void Show(TZPiggyBankV4Manager bank)
    {
        ShowPig(card, bank);
        card.Show([new(PackagesManager.CREDITS, "coin", bank.Coins)]);
        card.Tag = bank.ExtraCoins > 0 ? $"{bank.ExtraCoins}%" : "";
        moreCoins.Object.IsOn = !bank.MaxTier;
    }
}

/// <summary>
/// Sells the bank in a row among the coins. The row's own package only names the package of the tier, which is sold.
/// </summary>
public sealed class TZStoreItemPiggyBankV4CoinPack : BankCell
{
    protected override PurchaseModel Sold(PurchaseModel listed) =>
        PurchaseModel.Of(PackagesManager.GetPackageById(listed.Id)?.GetString(PackagesManager.CREDIT_PACKAGE) ?? "")
        ?? listed;

    protected override void Show(TZPiggyBankV4Manager bank)
    {
        ShowPig(Row, bank);
        Row.Amount = Goods.Write(bank.Coins);
        Row.Bonus = Texts.Say("piggy_bank_upper", "PIGGY BANK");
    }
}
