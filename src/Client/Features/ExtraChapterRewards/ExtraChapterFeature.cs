using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.ExtraChapterRewards;

/// <summary>Whoever finishes a chapter during the event is paid more for the chapters that follow.</summary>
public sealed class ExtraChapterFeature : Feature
{
    public override string? Tip => Product.Current.HasChapterGifts
        ? "Now and then, finishing a chapter doubles the coins of the next ones."
        : null;

    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<ExtraChapterEventHandler>(ExtraChapterEventHandler.EXTRA_CHAPTER_EVENT_ID);
        Facts.Tell("chapter-multiplier", () => App.GetGameEcon().ChapterClearedRewardMulitplier);
    }
}
