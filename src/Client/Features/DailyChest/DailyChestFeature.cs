using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.DailyChest;

/// <summary>Finished levels fill a chest on the window after the level.</summary>
public sealed class DailyChestFeature : Feature
{
    public override string Tip =>
        $"Every level fills your {(App.Game == GameNames.Ushermoor ? "chalice" : "chest")}. " +
        "Open three in one day to reach the golden one!";

    public override bool IsInProduct => base.IsInProduct && !Product.Current.HasChapterGifts;

    static TZDailyChestRewardManager Chests => TZDailyChestRewardManager.Instance;

    /// <summary>Levels of special modes fill no chest.</summary>
    static bool LevelCounts => LevelContext.Current is { PackInPlay: null, IsPlayingDailyChallenge: false };

    protected override void Register()
    {
        GameFlow.Current.OnReportingLevel.Add(report => Chests.AppendLevelCompleteAmpTracking(report, LevelCounts));
        GameFlow.Current.OnLevelComplete.Add(CountLevel);
        AdCards.Add("chest/open", "card_chest", isUnlocked: () => true);
        Facts.Tell("chest", () => $"{Chests.CurrentChest?.Type ?? "none"} {Chests.ChestProgress}");
    }

    static void CountLevel(GameLevel level)
    {
        if (!LevelCounts)
            return;

        MainController.Instance?.CoinStatView?.AutoUpdate = false; // coins from a chest are shown when it opens
        Chests.CountLevel();
    }
}
