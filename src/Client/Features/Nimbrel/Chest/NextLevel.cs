using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Leads from the end of a level to the next one.</summary>
static class NextLevel
{
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Shows the prizes of a full star chest and of complete collections first, then starts the next level.
    /// </summary>
    public static void ComeAfterPrizes()
    {
        var chest = NBRTreasureChestController.Instance!;
        if (chest.IsCompleted)
        {
            var rewards = chest.LevelRewards();
            chest.CollectRewards(rewards);
            if (Meta.ShowUGUIMonolith<NBRGiftRewardPopup>() is { } gift)
            {
                gift.Setup(rewards);
                gift.OnPopupClosed += ComeAfterPrizes;
                return;
            }
        }

        if (NBRCollectionsManager.ShowCompletedCollection &&
            Meta.ShowUGUIMonolith<NBRCollectionCompletePopup>()?.Get<VLMWindow>() is { } window)
            window.ActionOnClose += Come;
        else
            Come();
    }

    public static void Come()
    {
        Meta.LoadScene(SceneType.Game);
        AdsUIController.Instance?.ShowInterstitial(InterstitialContext.OnLevelComplete);
    }
}
