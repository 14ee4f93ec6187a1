using Glyphora.Client.Features.Ads;

namespace Glyphora.Minigames;

/// <summary>
/// Shows videos at the fair, without the usual limit of how many. All that are watched count for the session, whoever
/// has offered them.
/// </summary>
public sealed class MinigamesAdsController : Component
{
    /// <inheritdoc cref="RewardedVideo.Show"/>
    public static bool ShowIncentivizedVideo(Component asker, HeyZapAdTag tag, Action pay) =>
        RewardedVideo.Show(asker, tag, pay, adCapExempt: true);

    protected override void OnCreate() =>
        Bus.Hear(Notifications.OnVideoResponse, OnVideoResponse);

    void OnVideoResponse(Notification notification)
    {
        if (notification.Data?["success"] is true)
            Get<MinigameManager>()!.AdWatched();
    }
}
