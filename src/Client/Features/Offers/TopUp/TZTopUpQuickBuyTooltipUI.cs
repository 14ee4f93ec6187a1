/*
 * Shows the top-up offer at the coin balance and takes the player through buying it. Changes of
 * coins or hints make it ask the manager again, and the manager answers through Toggle, which
 * switches the tag and the glow together. A tap goes to TryPurchase, which hides the tag and
 * starts the payment; the manager later reports the result to OnPurchaseResponse. PaperTag only
 * draws the bundle, while the button beside it on the same place takes the taps.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;
using Manager = Glyphora.Client.Features.Offers.TZTopUpQuickBuyManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A paper tag that hangs from the coin balance. It names the bundle and its price, and a tap on it buys the bundle.
/// </summary>
public sealed class TZTopUpQuickBuyTooltipUI : MonoSingleton<TZTopUpQuickBuyTooltipUI>
{
    readonly PaperTag purchaseButton;
    /// <summary>
    /// Made when the tag is first switched. It stays null while there is no coin balance to hang it
    /// on, and the next switch tries again.
    /// </summary>
    SceneObject? storeButtonGlow;
    /// <summary>
    /// True from the start of a payment until its answer, so that only an answer that is awaited
    /// opens a popup or a message.
    /// </summary>
    bool isBuying;

    TZTopUpQuickBuyTooltipUI(SceneObject place)
    {
        place.IsOn = false;
        purchaseButton = place.Add(new PaperTag());
        place.Add(new UGUINetworkedButton { OnConnectionClick = TryPurchase });
    }

    static PurchaseModel? BigBundlePackage => TZStoreController.Instance.RetrieveHintPurchasePacks()?.FirstOrDefault();

    /// <summary>Adds this beside the place of its tag, because that place is switched off most of the time.</summary>
    public static void Build(SceneObject place) => place.Parent!.Add(new TZTopUpQuickBuyTooltipUI(place));

    internal void Toggle(bool show)
    {
        var tag = purchaseButton.Object;
        // Stops if nothing changes, so that the tag doesn't swing anew with every change of coins.
        // The bundle is looked up only when the tag is to show, and then kept; without one the tag
        // stays hidden.
        if (show == tag.IsOn || show && (purchaseButton.Bundle ??= BigBundlePackage) == null)
            return;

        tag.IsOn = show;
        (storeButtonGlow ??= AddGlow())?.IsOn = show;
        if (show)
            tag.Turn(0, 0.9f, Ease.OutElastic, from: 9); // the tag swings on its strings
    }

    /// <summary>
    /// Called when a payment has succeeded or failed. One from an earlier visit brings its goods, but no show.
    /// </summary>
    internal void OnPurchaseResponse(PurchaseModel purchase, bool success)
    {
        if (!isBuying)
            return;

        // Cleared first, so that a second answer to the same payment shows nothing more.
        isBuying = false;
        if (success)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZTopUpQuickBuyCollectPopup>().Bundle = purchase;
        else
            PurchaseMessage.For(purchase).Show();
    }

    protected override void OnStart()
    {
        App.Player.OnCreditsChanged.Add(OnCreditsChanged);
        Bus.Hear(Notifications.OnHintInventoryChanged, OnHintInventoryChanged);
        // The subscriptions report only later changes, so the state at the start has to be checked
        // here.
        Manager.ToggleOffer(true);
    }

    /// <summary>Adds a steady ring of light around the plus of the balance.</summary>
    static SceneObject? AddGlow()
    {
        if (MainController.Instance?.CoinStatView?.Object is not { } balance)
            return null;

        // A square as high as the balance, its middle half that height in from the right edge: for
        // a height of 60, 60 wide and 30 to the left.
        var glow = new SceneObject("Glow", balance)
        {
            Anchor = new(1, 0.5f), X = -balance.Height / 2, Size = new(balance.Height),
        };
        glow.Add(new Painting(PaintGlow, margin: 30, state: "top-up's glow"));
        return glow;
    }

    /// <summary>
    /// The blurred stroke goes first and the thin, sharp one on top, which gives a clear ring in a
    /// soft halo. The margin of the painting leaves room for the blur.
    /// </summary>
    static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        using var ring = Shapes.Circle(box.Centre, box.Width * 0.46f);
        canvas.Stroke(ring, Palette.Glow, 10, blur: 12);
        canvas.Stroke(ring, Palette.Glow, 4);
    }

    /// <summary>
    /// The amount doesn't matter, because the manager compares the new balance with its limit
    /// itself.
    /// </summary>
    void OnCreditsChanged(int change) => OnHintInventoryChanged();

    /// <summary>Shows or hides the offer. After the end of a level it stays hidden until the next one.</summary>
    void OnHintInventoryChanged() => Manager.ToggleOffer(MainController.Instance?.IsGameComplete != true);

    void TryPurchase(bool connected)
    {
        // Set even if the payment can't start, so one tap uses up the offer for this level. It
        // also keeps the tag hidden when the bought coins and hints arrive and the conditions are
        // checked again.
        Manager.OfferOpened = true;
        Toggle(false);

        // The manager recognises its own purchases by this point, so it has to be set before the
        // purchase starts.
        PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Top_Up;
        // Purchase is called only with a connection and a bundle. If either is missing, or it
        // returns false, nothing is awaited and the message shows at once.
        isBuying = connected && BigBundlePackage is { } bundle && PurchaseProxy.Purchase(bundle);
        if (!isBuying)
            PurchaseMessage.InternetRequired.Show();
    }

    sealed class PaperTag : PressedButton, IText
    {
        const float PriceWidth = 124, PriceHeight = 43;

        readonly Painting face;

        public PaperTag() => face = new Front(this);

        public PurchaseModel? Bundle
        {
            get;
            set => Change(ref field, value);
        }

        public string Text => Bundle?.LocalPrice ?? "";

        protected override Painting Face => face;

        sealed class Front(PaperTag tag) : Painting
        {
            /// <summary>
            /// The strings rise 14 above the box and the shadow falls outside it, so the painted
            /// area has to be larger than the tag.
            /// </summary>
            protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 24, 34);

            protected override void Paint(SKCanvas canvas, Look look, SKRect box)
            {
                // Placed from the middle of the top edge. The strings end 8 below it and are drawn
                // before the paper, which covers their lower ends.
                using var strings = Shapes.Drawn("M-70 -14 L-76 8 M70 -14 L76 8", box.At(0.5f, 0));
                using var paper = Shapes.Rounded(box, 20);
                canvas.Stroke(strings, look.Skin.Wood.Light, 5);
                canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 5, blur: 10);
                Surfaces.Paper(canvas, look, paper);
                if (tag.Bundle is not { } bundle)
                    return;

                var (upper, lower) = (box.Top + 30, box.Bottom - 25);
                Write("coin", Goods.Write(bundle.Credits), box.Left + 34, upper);
                // The coins already have the upper row, so they are left out of the lower one.
                var tokens = Goods.In(bundle).FindAll(goods => goods.Key != PackagesManager.CREDITS);
                // Shares the width evenly: with a box 316 wide and three kinds of token, they
                // start 34, 134 and 234 from the left. Without tokens the loop doesn't run, so
                // nothing is divided by zero.
                foreach (var (index, goods) in tokens.Index())
                    Write(goods.Picture, goods.Text, box.Left + 34 + index * (box.Width - 16) / tokens.Count, lower);

                var price = SKRect.Create(box.Right - 10 - PriceWidth, box.Top + 7, PriceWidth, PriceHeight);
                // Only a picture of a button: the whole tag is pressed, so the price is drawn with
                // the tag's own depth.
                Painters.Button.Paint(canvas, look, price, tag.Text, look.Skin.Primary, 30, tag.Depth);

                void Write(string picture, string amount, float x, float y)
                {
                    look.Pictures.Show(canvas, picture, new(x, y), 38, shadow: 0);
                    look.Letters.Write(
                        canvas, amount, new(x + 24, y), look.Skin.Heading with { Size = 32, Anchor = Side.Left }, 84);
                }
            }
        }
    }
}
