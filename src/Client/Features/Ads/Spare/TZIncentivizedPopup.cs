/*
 * Polls RewardedVideo.IsReady every few frames and shows either the watch button or the
 * explanation, until the reward has been given.
 */
namespace Glyphora.Client.Features.Ads.Spare;

/// <summary>The offer of free coins that hides its watch button while there is no video.</summary>
public sealed class TZIncentivizedPopup : TZFreeHintPopup
{
    const int FramesBetweenChecks = 15;

    Label videoNotAvailableText = null!;
    bool isOffering;

    public override void SetUp()
    {
        base.SetUp();
        isOffering = true;
        // Checks at once, so that the popup doesn't wait for the FrameSkipper to get its first
        // state right.
        CheckVideo();
    }

    protected override void BuildFoot(Flow face) => base.BuildFoot(
        face.Note(out videoNotAvailableText, "no_videos_explanation", "Sorry, no videos available at this time."));

    protected override void OnCreate()
    {
        base.OnCreate();
        Object.Add(new FrameSkipper { FramesToSkip = FramesBetweenChecks, Logic = CheckVideo });
    }

    protected override void ShowSuccess()
    {
        base.ShowSuccess();
        // The FrameSkipper keeps calling CheckVideo; without this it would bring back the button
        // or the explanation on the success face.
        isOffering = false;
        videoNotAvailableText.Object.IsOn = false;
    }

    protected override void OnDisable() => AdsUIController.SawFreeHint();

    void CheckVideo()
    {
        if (isOffering)
            videoNotAvailableText.Object.IsOn = !(WatchButton.Object.IsOn = RewardedVideo.IsReady);
    }
}
