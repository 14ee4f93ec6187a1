namespace Glyphora.Client.Features.ChapterGift;

/// <summary>Where levels fill no chest, each finished chapter brings a gift.</summary>
public sealed class ChapterGiftFeature : Feature
{
    sealed class State
    {
        public IReadOnlyList<GiftRewardUIParams> LastGift = [];
    }

    public override string Tip => "A gift waits at the end of every chapter.";

    public override bool IsInProduct => Product.Current.HasChapterGifts;

    /// <summary>What the last finished level has brought, if it ended a chapter. The player has that already.</summary>
    public static IReadOnlyList<GiftRewardUIParams> LastGift => Stage.One<State>().LastGift;

    protected override void Register()
    {
        GameFlow.Current.OnLevelComplete.Add(_ => CountLevel());
        Facts.Tell("chapter gift", () => LastGift.Select(thing => $"{thing.Reward.Amount} {thing.Reward.Type}"));
    }

    /// <summary>The gift is paid with the level, so that nobody loses it by leaving before the show.</summary>
    static void CountLevel()
    {
        Stage.One<State>().LastGift = [];
        if (!Meta.InNormalGameMode || !KLVChapterManager.ChapterComplete)
            return;

        const GiftRewardSource source = GiftRewardSource.ChapterReward;
        MainController.Instance?.CoinStatView?.AutoUpdate = false; // its coins are shown when it opens
        Stage.One<State>().LastGift = GiftReveal.Open(KLVGiftRewardManager.GetRewards(source), source);
    }
}
