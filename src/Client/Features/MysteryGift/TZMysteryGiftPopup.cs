/*
 * Stages a gift in two steps around one button. OnStart settles the payment and the mark that the
 * gift was received, then runs GiftStageAnim, which drops the box and brings up the title and the
 * button. Collect then calls OnCollect, which shows the coins and closes the popup. Derived popups
 * change the content by overriding Pay and OnCollect, and keep the first step as it is.
 */
using System.Collections;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Features.Tickets;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.MysteryGift;

/// <summary>
/// Gives the player a box with a question mark. It contains coins, except in products that have their own popup.
/// </summary>
public class TZMysteryGiftPopup : Popup
{
    const float BoxSize = 600, DropHeight = 900;

    Ribbon titleGroup = null!;
    PushButton collectButton = null!;
    SceneObject giftGroup = null!;
    Prize coinGroup = null!;
    /// <summary>
    /// Set by Pay, and read again by CoinStageAnim for the flight of the coins.
    /// </summary>
    int coins;

    public override void Build(Ui ui)
    {
        ui.Reward(reward => reward
            .Title(out titleGroup, "mystery_gift_upper", "MYSTERY GIFT")
            .Foot(foot => foot.Primary(out collectButton, "collect_upper", "COLLECT", Collect))
            .Own("Heart", new(BoxSize), place =>
            {
                giftGroup = new("Gift", place) { Size = new(BoxSize) };
                giftGroup.Add(new Artwork { Name = MysteryGiftFeature.Picture });
                coinGroup = new SceneObject("Coins", place) { Size = new(442, 527), Scale = default }
                    .Add(new Prize { Picture = "coin", Glows = true });
            }));
        // Title and button begin at scale zero, and GiftStageAnim lets them grow once the box has
        // landed.
        titleGroup.Object.Scale = collectButton.Object.Scale = default;
        giftGroup.Add(new Group { Alpha = 0 });
    }

    /// <summary>
    /// Registered under MysteryGiftFeature.Picture, so the popup and the notice during a level show
    /// the same box. The coordinates are fixed and don't adapt to a size.
    /// </summary>
    internal static void PaintBox(SKCanvas canvas)
    {
        GiftBox.Red.Closed(canvas);
        var look = Theme.Look;
        var centre = new SKPoint(256, 372);
        using var badge = Shapes.Circle(centre, 88);
        canvas.DropShadow(badge, look.Skin.Shadow.Opacity(0.5f), drop: 6, blur: 12);
        Surfaces.Enamel(canvas, look.Skin.Info, badge);
        canvas.Stroke(badge, Palette.Glow, 9);
        look.Letters.Write(canvas, "?", centre, TextStyles.Prize(170));
    }

    protected override void OnStart()
    {
        // The mark is checked before paying and set before the animation, so opening the popup
        // again doesn't pay twice. It is set even where Pay does nothing, which keeps
        // OnSceneChange from offering the gift again.
        if (!App.Player.Properties.MysteryGiftReceived)
            Pay();
        App.Player.Properties.MysteryGiftReceived = true;
        Run(GiftStageAnim());
    }

    /// <summary>
    /// Pays the content before the box opens. It is saved together with the mark that the gift was received.
    /// </summary>
    protected virtual void Pay()
    {
        coins = App.GetGameEcon().MysteryGiftReward;
        CurrencyController.CreditBeforeShow(coins, "Mystery Gift");
        coinGroup.Text = coins.ToString("N0", Localization.Numbers);
    }

    protected virtual void OnCollect() => Run(CoinStageAnim());

    void Collect()
    {
        collectButton.IsInteractable = false;
        Sound.Play("MysteryGiftOpen");
        OnCollect();
    }

    IEnumerator GiftStageAnim()
    {
        yield return Wait.Seconds(0.5);
        // Not waited for, so the box fades in while it falls; both take 0.3.
        giftGroup.Fade(1, 0.3f);
        yield return giftGroup.MoveY(0, 0.3f, Ease.InQuad, from: DropHeight);
        Sound.Play("SelectGift");
        yield return giftGroup.ShakeScale(0.3f, strength: 0.4f, vibrato: 10);
        Sparks.Burst(giftGroup, reach: 2.5f);
        yield return new Spectator().Rest(1.3);
        titleGroup.Object.Grow(1, 0.5f, Ease.OutBack);
        // Shorter than the title's 0.5, so the button starts while the title is still growing.
        yield return Wait.Seconds(0.3);
        yield return collectButton.Object.Grow(1, 0.5f, Ease.OutBack);
    }

    IEnumerator CoinStageAnim()
    {
        collectButton.Object.Fade(0, 0.2f);
        yield return giftGroup.Grow(0, 0.3f, Ease.InBack);
        Sparks.Burst(coinGroup.Object, reach: 2.5f);
        yield return coinGroup.Object.Grow(1, 0.5f, Ease.OutBack);
        yield return Wait.Seconds(0.7);
        // The prize shrinks while its coins fly off. Only the flight is waited for, and the popup
        // closes after it.
        coinGroup.Object.Grow(0, 0.2f, Ease.InBack);
        yield return CoinGrid.Play(Object, coins, from: coinGroup.Object);
        Close();
    }
}

/// <summary>Glyphora's gift contains the free trial of the golden ticket instead of coins.</summary>
public sealed class KLVMysteryGiftPopup : TZMysteryGiftPopup
{
    /// <summary>
    /// Pays nothing, as the trial is taken up in the subscription popup. The coin prize stays at
    /// scale zero, because OnCollect below doesn't run the coin animation.
    /// </summary>
    protected override void Pay()
    {
    }

    protected override void OnCollect()
    {
        // Set before the subscription popup opens, so that the entry point is already known there.
        TZSubscriptionManager.SubEntryPoint = TrackerPurchasePoints.GT_Mystery_Gift_Popup;
        // Without a window manager the whole assignment is skipped, and the gift still closes.
        TZWindowManager.Instance?.ShowUGUIMonolith<TZSubscriptionPopup>(showNext: true).SubPackage =
            SubScriptionType.GOLDEN_TICKET;
        Close();
    }
}
