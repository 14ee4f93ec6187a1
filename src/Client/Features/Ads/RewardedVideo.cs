namespace Glyphora.Client.Features.Ads;

/// <summary>
/// Shows a video for any feature. Only the asker is paid, once, and the reward isn't lost if the game is killed.
/// </summary>
public sealed class RewardedVideo : DefaultHandler<RewardedVideo>
{
    Request? request;

    /// <summary>Whether the tuning and the player's level allow videos. Without them, nothing offers one.</summary>
    public static bool IsOffered => AdsManager.Instance is var rules &&
        (rules.W2eVideoConfig.Enabled || rules.VideoEnabledAndUnlocked);

    /// <summary>Whether a video is loaded. If there is none, this starts to load one.</summary>
    public static bool IsReady => IsOffered && ApplovinMaxPlugin.Instance?.IsVideoAvailable() == true;

    /// <param name="pay">
    /// Credits the reward and shows nothing. It is called when the reward is earned, even if the asker has gone by
    /// then, and its changes are saved with that frame.
    /// </param>
    /// <param name="then">
    /// Called with whether the reward was earned, when the video has gone and the asker still exists.
    /// </param>
    /// <param name="source">The feature's name for the analytics.</param>
    /// <param name="adCapExempt">
    /// Whether to show it even to a player who has seen as many videos as are allowed.
    /// </param>
    /// <returns>False if no video can be shown now. Then neither callback is called.</returns>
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
        _ = AdsManager.Instance; // created first, so that it counts the video before the reward is saved
        Bus.Hear(Notifications.OnVideoResponse, OnVideoResponse);
        Bus.Hear(Notifications.OnInterstitialResponse, OnInterstitialResponse);
    }


    void OnVideoResponse(Notification notification)
    {
        if (request is not { IsPaid: false } || notification.Data?["success"] is not true)
            return;

        request.IsPaid = true;
        Log.Try(request.Pay, $"{request.Asker.GetType().Name} could not pay for its video");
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
