/*
 * Plays one coroutine from start to end and then closes itself. The handler has already counted
 * the finished level, so Advance steps back by one to find where the bar stood, and fills it from
 * there. If that level reached a new tier, OpenGift asks for the sale popup, brings the gift
 * forward and counts the bonus up. The button and the coroutine share only isGiftTapped, which a
 * click sets and OpenGift polls.
 */
using System.Collections;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Offers.OSLProgressiveIAPHandler;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Shown after each level: the bar to the next tier moves on by one. A full bar opens a gift that names the new bonus,
/// and the sale follows.
/// </summary>
public sealed class OSLProgressiveIAPProgressPopup : Popup
{
    /// <summary>
    /// Step is the common beat in seconds, for waits as well as for the bar and the counting.
    /// </summary>
    const float Step = 0.3f, GiftSize = 420, GiftY = 120;

    ProgressBar fillBar = null!;
    Label fillText = null!, freeText = null!;
    SceneObject banner = null!, rays = null!;
    Artwork gift = null!;
    Engine.Button openGiftButton = null!;
    bool isGiftTapped;

    public override void Build(Ui ui)
    {
        // The back button is off, so Advance, or OnStart when there is no handler, has to call
        // Close.
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false });
        rays = ui.Rays();
        ui.Card(width: 860, content: card =>
        {
            banner = card.Place;
            card.Title(out _, "play_more_get_more_upper", "PLAY MORE GET MORE", Tone.Alert);
            card.Row(gap: 12, content: row => row
                .Art(out _, OfferArt.CoinTree, 130)
                .Progress(out fillBar, width: 450)
                .Art(out gift, "gift", 130));
        });
        fillText = new SceneObject("Count", fillBar.Object).Fill()
            .Add(new Label("", TextStyles.Prize(40)) { Wraps = false });

        // Belongs to the window and not to the card, which OpenGift fades out. Its Y is 120 - 320
        // = -200.
        freeText = new SceneObject("Bonus", ui.Window) { Y = GiftY - 320, Size = new(1000, 150) }
            .Add(new Label("", TextStyles.Prize(96)) { Wraps = false, SmallestFit = 0.6f });
        gift.IsTouchable = true;
        openGiftButton = gift.Object.Add(new Engine.Button { IsInteractable = false });
        openGiftButton.Clicked += () => isGiftTapped = true;
    }

    protected override void OnStart()
    {
        if (Instance is { } handler)
            Run(Advance(handler));
        else
            Close();
    }

    IEnumerator Advance(OSLProgressiveIAPHandler handler)
    {
        var before = handler.PlayerProgress - 1;
        // A requirement of 0 is raised to 1, as it divides below. With 2 of 5 done, the bar runs
        // from 0.4 to 0.6.
        var (done, needed) = (GetCurrentTierProgress(before), Math.Max(GetCurrentTierRequirement(before), 1));
        fillText.Text = $"{done}/{needed}";
        fillBar.Fill = (float)done / needed;
        yield return Wait.Seconds(Step);

        // This sequence is not awaited, so the sound starts 0.1 seconds into the bar's movement.
        Object.Sequence().Wait(0.1f).Call(() => Sound.Play("ProgressBar1"));
        yield return fillBar.FillTo((done + 1f) / needed, Step);

        fillText.Text = $"{done + 1}/{needed}";
        Sparks.Burst(fillText.Object);
        // True only if this very level lifted the tier.
        if (handler.Tier > GetCurrentTier(before))
            yield return OpenGift(handler);
        yield return Wait.Seconds(Step);
        Close();
    }

    IEnumerator OpenGift(OSLProgressiveIAPHandler handler)
    {
        var box = gift.Object;
        yield return Wait.Seconds(0.25f);
        handler.ShowSalePopup();

        // Takes the gift out of the card before the card fades, or it would vanish with it.
        box.MoveTo(Object);
        banner.Fade(0, 0.15f);
        box.Move(new(0, GiftY), 0.4f, Ease.InOutSine);
        box.Resize(new(GiftSize), 0.4f, Ease.OutBack);
        openGiftButton.IsInteractable = true;
        // Waits for a tap, but at most half a second, so the gift also opens by itself.
        var patience = Object.Sequence().Wait(0.5f);
        yield return Wait.Until(() => isGiftTapped || patience.IsOver);

        openGiftButton.IsInteractable = false;
        box.ShakeRotation(0.2f, strength: 5, vibrato: 10);
        box.ShakeScale(0.2f, strength: 0.2f, vibrato: 10);
        // Outlasts both shakes of 0.2 seconds, so the picture changes when the box is still.
        yield return Wait.Seconds(Step);

        var (old, now) = (handler.BonusOf(handler.Tier - 1), handler.BonusOf(handler.Tier));
        gift.Name = OfferArt.OpenGift;
        rays.IsOn = true;
        rays.Fade(1, 0.2f, from: 0);
        // Writes the old bonus before the label fades in, so that the count starts from a visible
        // number.
        Write(old);
        Sound.Play("ProgressEndOpenReward");
        yield return freeText.Object.Fade(1, 0.2f, from: 0);
        yield return Wait.Seconds(Step);
        yield return Object.Count(old, now, Step, Write);

        freeText.Object.Punch(by: 0.15f, seconds: 0.4f);
        Sparks.Burst(box, reach: 3.5f);
        yield return Wait.Seconds(2 * Step);

        // The format rounds the values in between to whole percents.
        void Write(decimal bonus) =>
            freeText.Text = string.Format(Texts.Say("get_pct_more_upper", "GET {0} MORE"), $"{bonus:0}%");
    }
}
