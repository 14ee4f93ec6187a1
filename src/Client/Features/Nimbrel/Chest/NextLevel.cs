using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The way from a level's end to the next level.</summary>
static class NextLevel
{
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Opens what the level has filled: the star chest, then a complete collection.</summary>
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
