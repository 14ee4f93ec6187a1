namespace Glyphora.Client.Features.ChapterGift;

/// <summary>Gives a gift for each finished chapter, in the products whose levels don't fill a chest.</summary>
public sealed class ChapterGiftFeature : Feature
{
    sealed class State
    {
        public IReadOnlyList<GiftRewardUIParams> LastGift = [];
    }

    public override bool IsInProduct => Product.Current.HasChapterGifts;

    /// <summary>
    /// The gift for the last level that the player has finished; empty unless that level ended a chapter. The player
    /// has already been paid.
    /// </summary>
    public static IReadOnlyList<GiftRewardUIParams> LastGift => Stage.One<State>().LastGift;

    protected override void Register()
    {
        GameFlow.Current.OnLevelCounted.Add(_ => CountLevel());
        Facts.Tell("chapter gift", () => LastGift.Select(thing => $"{thing.Reward.Amount} {thing.Reward.Type}"));
    }

    /// <summary>
    /// Pays the gift together with the level, so that players who leave before it is shown don't lose it.
    /// </summary>
    static void CountLevel()
    {
        Stage.One<State>().LastGift = [];
        if (!Meta.InNormalGameMode || !KLVChapterManager.ChapterComplete)
            return;

        const GiftRewardSource source = GiftRewardSource.ChapterReward;
        Stage.One<State>().LastGift = GiftReveal.Wrap(KLVGiftRewardManager.GetRewards(source), source);
    }
}
