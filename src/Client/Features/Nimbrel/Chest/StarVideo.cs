using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// A button that gives stars, or saves them, in return for a video. It can't be pressed while no video is loaded.
/// </summary>
public sealed class StarVideo(PushButton button, Action pay, Action then) : Component
{
    public PushButton Button => button;

    /// <summary>Whether the button shows. It never does for players who get no videos.</summary>
    public bool IsOffered
    {
        set => Object.IsOn = value && AdsUIController.VideoAdsAllowed;
    }

    /// <summary>Whether the player may still choose between this button and the one beside it.</summary>
    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    } = true;

    /// <summary>Called when the button was pressed and the game has looked for a network.</summary>
    public void Choose(bool isOnline)
    {
        if (!IsOpen)
            return; // the player has chosen otherwise while the game looked for a network

        if (!isOnline)
            TZMessagePopup.TellOffline();
        else if (RewardedVideo.Show(this, HeyZapAdTag.rewarded_ads_control_level_complete, pay, OnVideoOver))
        {
            IsOpen = false;
            PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.Game_Ads_Control_No_Ads;
        }
        else
            PostLevelOffer.ShowVideoUnavailable();
    }

    protected override void OnCreate() => Object.Add(new FrameSkipper { Logic = Follow });

    protected override void OnEnable() => Follow();

    void Follow() => button.IsInteractable = IsOpen && RewardedVideo.IsReady;

    void OnVideoOver(bool isEarned)
    {
        if (isEarned)
            then();
        else
            IsOpen = true;
    }
}

static class StarVideos
{
    public const float Height = 116;

    /// <param name="pay">Called when the video was seen, to credit the reward.</param>
    /// <param name="then">Called when the game is back on the screen, to show the reward.</param>
    public static T StarVideo<T>(this T flow, out StarVideo video, Action pay, Action then) where T : Flow
    {
        flow.Push(out var button, Tone.Price, "", "", null, width: 420, height: Height, picture: "television");
        var choice = video = button.Object.Add(new StarVideo(button, pay, then));
        button.AskForNetwork(choice.Choose);
        return flow;
    }
}
