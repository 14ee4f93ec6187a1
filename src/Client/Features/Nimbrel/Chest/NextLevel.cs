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
        if (OpenFullChest() is { } gift)
            gift.OnPopupClosed += ComeAfterPrizes;
        else if (NBRCollectionsManager.ShowCompletedCollection &&
            Meta.ShowUGUIMonolith<NBRCollectionCompletePopup>()?.Get<VLMWindow>() is { } window)
            window.ActionOnClose += Come;
        else
            Come();
    }

    /// <summary>Pays what a full star chest holds, and then shows it.</summary>
    /// <returns>Null if the chest isn't full.</returns>
    public static NBRGiftRewardPopup? OpenFullChest()
    {
        var chest = NBRTreasureChestController.Instance!;
        if (!chest.IsCompleted)
            return null;

        var rewards = chest.LevelRewards();
        chest.CollectRewards(rewards);
        var gift = Meta.ShowUGUIMonolith<NBRGiftRewardPopup>();
        gift?.Setup(rewards);
        return gift;
    }

    public static void Come()
    {
        Meta.LoadScene(SceneType.Game);
        AdsUIController.Instance?.ShowInterstitial(InterstitialContext.OnLevelComplete);
    }
}
