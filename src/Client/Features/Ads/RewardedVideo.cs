namespace Glyphora.Client.Features.Ads;

/// <summary>The way for every feature to offer a video: only who asked is paid, once, and no kill loses it.</summary>
public sealed class RewardedVideo : DefaultHandler<RewardedVideo>
{
    Request? request;

    /// <summary>Whether one is loaded. When none is, one is asked for.</summary>
    public static bool IsReady => ApplovinMaxPlugin.Instance?.IsVideoAvailable() == true;

    /// <param name="pay">
    /// Credits the reward and shows nothing. It runs when the reward is earned, even if the asker is gone by then, and
    /// what it changes is saved with that frame.
    /// </param>
    /// <param name="then">Takes whether it was earned, when the game is back and the asker still there.</param>
    /// <param name="source">The feature's name for the books.</param>
    /// <param name="adCapExempt">It is shown even to a player who has reached the cap.</param>
    /// <returns>False when none can be shown now; then neither is called.</returns>
    public static bool Show(
        Component asker, HeyZapAdTag tag, Action pay, Action<bool>? then = null,
        string? source = null, bool adCapExempt = false)
    {
        if (Instance.request != null)
            return false;

        if (source != null)
            AdsManager.RewardedVideoTriggerSource = source;
        if (AdsUIController.Instance?.ShowIncentivizedVideo(tag, adCapExempt) != true)
            return false;

        Instance.request = new(asker, pay, then);
        return true;
    }

    protected override void AwakeLogic()
    {
        _ = AdsManager.Instance; // it counts the video first, and the count is saved with the reward
        Bus.Hear(Notifications.OnVideoResponse, OnVideoResponse);
        Bus.Hear(Notifications.OnInterstitialResponse, OnInterstitialResponse);
    }


    void OnVideoResponse(Notification notification)
    {
        if (request is not { IsPaid: false } || notification.Data?["success"] is not true)
            return;

        request.IsPaid = true;
        Log.Try(request.Pay, $"{request.Asker.GetType().Name} could not pay for its video");
        App.Player.SaveState();
    }

    void OnInterstitialResponse(Notification notification)
    {
        if (request is not { } over || notification.Data?["displayed"] is true)
            return;

        request = null;
        if (!over.Asker.IsDestroyed)
            over.Then?.Invoke(over.IsPaid);
    }

    sealed record Request(Component Asker, Action Pay, Action<bool>? Then)
    {
        public bool IsPaid { get; set; }
    }
}
