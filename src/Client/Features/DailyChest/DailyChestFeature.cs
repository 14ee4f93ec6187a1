using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.DailyChest;

/// <summary>Finished levels fill a chest, which is shown in the window after a level.</summary>
public sealed class DailyChestFeature : Feature
{
    public override bool IsInProduct => base.IsInProduct && !Product.Current.HasChapterGifts;

    static TZDailyChestRewardManager Chests => TZDailyChestRewardManager.Instance;

    /// <summary>Whether the current level fills the chest. Daily challenges and category packs don't.</summary>
    static bool LevelCounts => LevelContext.Current is { PackInPlay: null, IsPlayingDailyChallenge: false };

    protected override void Register()
    {
        GameFlow.Current.OnReportingLevel.Add(report => Chests.AppendLevelCompleteAmpTracking(report, LevelCounts));
        GameFlow.Current.OnLevelCounted.Add(CountLevel);
        AdCards.Add("chest/open", "card_chest", isUnlocked: () => true);
        Facts.Tell("chest", () => $"{Chests.CurrentChest?.Type ?? "none"} {Chests.ChestProgress}");
    }

    static void CountLevel(GameLevel level)
    {
        if (LevelCounts)
            Chests.CountLevel();
    }
}
