using Glyphora.Client.Features.Store;
using Controller = Glyphora.Client.Features.Offers.TZStarterPackController;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Offers the starter pack, below a watering can that pours coins. Players who were out of coins and don't buy it get
/// to the store.
/// </summary>
public sealed class TZStarterPackPopup : CoinOfferPopup
{
    bool hasFailed;

    /// <summary>
    /// What follows when this popup closes. Another popup that has closed to make way for it can set this.
    /// </summary>
    public (Action Bought, Action Refused)? Then { get; set; }

    protected override TimeSpan TimeLeft => Controller.TimeRemaining;

    protected override TrackerPurchasePoints PurchasePoint => Controller.Instance?.AccessPoint ?? default;

    public override void Close()
    {
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        base.Close();
        if (Then is var (bought, refused))
            (MadePurchase ? bought : refused)();
        else if (!MadePurchase && (PurchasePoint == TrackerPurchasePoints.StarterPackOOCFlow || hasFailed && IsOver))
            TZStoreProxy.Open(PurchaseProxy.CurrentPurchasePoint);
    }

    public override void Build(Ui ui) => ui.Card(card =>
    {
        AddShowcase(Head(card, "starter_pack_upper", "STARTER PACK"), Sky.Spring, OfferArt.WateringCan);
        Showcase.Pour(from: new(-156, 30), direction: 250, seconds: 0.62f);
        AddDeal(card, pitch => pitch.Text(out _, "starter_pack_body", "A little something to help your orchard grow!"));
    });

    protected override void Setup()
    {
        Controller.SetPrompted();
        Controller.SetTimeShown();
        var pack = Controller.GetStarterPack();
        Show(pack, coins: $"{Goods.Write(pack?.Credits ?? 0)} {Texts.Say("coins_upper", "COINS")}");
    }

    protected override void OnPurchaseFailed() => hasFailed = true;

    protected override void OnGoodsArrived() => Close();
}

/// <summary>
/// The pack's button in a level, with a clock. It takes the place of the video's button while the pack is sold.
/// </summary>
public sealed class TZStarterPackButton : FrameSkipper
{
    readonly SceneObject place;
    DateTime end;

    TZStarterPackButton(SceneObject place)
    {
        this.place = place;
        Logic = Refresh;
        var medal = place.Add(new Medal { Picture = OfferArt.WateringCan });
        medal.Clicked += () => Controller.Instance?.Show(TrackerPurchasePoints.StarterPackGameplay);
        medal.CountDown(() => end - DateTimeCheat.UtcNow).Wording = left => left.ToString(formatted: true);
        Refresh();
    }

    /// <summary>Adds this beside the place of its medal, because that place is switched off most of the time.</summary>
    public static void Build(SceneObject place) => place.Parent!.Add(new TZStarterPackButton(place));

    void Refresh()
    {
        place.IsOn = Controller.FeatureRelevant;
        if (place.IsOn)
            end = DateTimeCheat.UtcNow + Controller.TimeRemaining;
    }
}

/// <summary>The pack's cell in the classic store, before all other coins.</summary>
public sealed class TZStarterPackStoreItem : OfferCell
{
    public override bool ItemCanShow => Controller.FeatureRelevant;

    public override string Picture => "coin";

    protected override CellFace Build(SceneObject place)
    {
        var face = base.Build(place);
        Card.Title.Text = Texts.Say("starter_pack_upper", "STARTER PACK");
        Card.ShowPicture(OfferArt.WateringCan);
        Card.AddCountdown(() => Controller.TimeRemaining).Wording = left => left.ToString(formatted: true);
        return face;
    }
}
