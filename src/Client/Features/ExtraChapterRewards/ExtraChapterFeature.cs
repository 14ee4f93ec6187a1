using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.ExtraChapterRewards;

/// <summary>A live event. Players who finish a chapter during the event are paid more for the next chapters.</summary>
public sealed class ExtraChapterFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<ExtraChapterEventHandler>(
            ExtraChapterEventHandler.EXTRA_CHAPTER_EVENT_ID,
            reminder: new(
                "Extra Chapter Rewards are now available! Earn DOUBLE the coins for every Chapter completed!",
                "extra_chp_pnl"));
        Facts.Tell("chapter-multiplier", () => App.GetGameEcon().ChapterClearedRewardMulitplier);
    }
}
