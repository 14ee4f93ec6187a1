/*
 * Puts the video button into a level, and shows the popup that darkens the rest and points at it.
 * Add registers the button with TZRewardedVideoManager, from which the popup gets it back as the
 * target of its hand. Refresh updates the button and may ask the manager for that prompt.
 */
using Glyphora.Client.Painters;

using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Features.Ads;

/// <summary>
/// The button for a video in a level: a little television. Where "watch to earn" is off, it opens the offer of free
/// coins.
/// </summary>
public sealed class TZRewardedVideoButton(RoundButton face) : MyButton
{
    public static void Add(SceneObject place)
    {
        var face = place.Add(new RoundButton { Picture = "television", PricePicture = "", IsSilent = true });
        var button = place.Add(new TZRewardedVideoButton(face));
        TZRewardedVideoManager.Instance?.RewardedVideoButton = button;
        button.Refresh();
    }

    public void Refresh()
    {
        // Read before IsOn changes below. The prompt is tried only if the button was hidden until
        // now, and the manager checks for itself whether it can be shown.
        var wasHidden = !Object.IsOn;
        face.Price = $"+{VideoReward.Say(VideoReward.Regular.Total)}";
        var hasPet = VideoReward.Regular.PetBonus > 0 && !LevelContext.Current.IsPlayingDailyChallenge;
        PetBadge.Show(Object, hasPet, position: new(-40, 40), size: 64);
        Object.IsOn = AdsUIController_Gameplay.IsVideoButtonDue;
        if (wasHidden)
            TZRewardedVideoManager.Instance?.TryShowButtonPrompt();
    }

    protected override void OnButtonClick()
    {
        Stage.Input.HearOnce(); // the first click ever explains what a second one would do
        base.OnButtonClick();
        if (AdsManager.Instance.W2eVideoConfig.Enabled)
            TZRewardedVideoManager.Instance?.GameplayButtonClicked(this);
        else
            PopupActions.Current.Open(TZConnectionlessType.FREE_HINT);
    }
}

/// <summary>Dims the level, and points at the video button.</summary>
public sealed class TZRewardedVideoPromptPopup : Popup
{
    const float AboveButton = 440;

    Label description = null!;
    SceneObject card = null!;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        PushButton skip = null!;
        ui.Card(width: 820, content: content => card = content
            .Shine()
            .Television(out _, Hour.Golden, height: 240)
            .Text(out description, "rewarded_video_prompt", "Want to earn {0} coins for FREE?\nWatch a Video!")
            .Quiet(out skip, "skip_upper", "SKIP", Skip)
            .Place);
        skip.Object.Add<EscapeKey>();
        // Runs from the shape of the screen, as the card must keep its distance to the level: at a
        // height of 2000, Y is PreviewY minus 560.
        card.Add(new Shaped(shape => card.Y = LevelPlace.PreviewY(shape) - shape.Height / 2 + AboveButton));
        description.Text = string.Format(description.Text, VideoReward.Say(TZRewardedVideoManager.CoinsReward));
    }

    protected override void OnStart()
    {
        if (GameMaskOverlay.Instance is not { } overlay)
            return;

        var button = TZRewardedVideoManager.Instance?.RewardedVideoButton?.Object;
        overlay.SetOptions(fadeInDuration: 0.25f, fadeOutDuration: 0.15f);
        // The button may be missing here. Then no hand is added.
        overlay.ShowOnly(this, card, button);
        if (button != null)
            PointingHand.Add(overlay.ObjectContainer, button);
    }

    void Skip()
    {
        // The manager records the prompt as seen, starts its cooldown and closes the popup it
        // holds. The call below also closes this one when there is no manager.
        TZRewardedVideoManager.Instance?.CloseButtonPromptPopup();
        Close();
    }
}
