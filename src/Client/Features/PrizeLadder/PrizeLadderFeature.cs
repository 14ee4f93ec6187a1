using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>Every level is a rung. Chests hang on the way, and the last rung reached pays its coins.</summary>
public sealed class PrizeLadderFeature : Feature
{
    public override string Tip => "On the Prize Ladder every level is a rung, and three chests hang in the tree.";

    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<PrizeLadderEventHandler>(PrizeLadderEventHandler.PRIZE_LADDER_EVENT_ID);
        EventPrefabsConfig.Add<TZEventButtonV2_PrizeLadder>(PrizeLadderEventHandler.PRIZE_LADDER_EVENT_ID);
        TavroEventsController.OnPass.Add(SettleLeftRun);
    }

    /// <summary>A run may leave the list while the game is closed, and no handler sees it.</summary>
    static void SettleLeftRun(IReadOnlyList<GameEventV2> records)
    {
        var progress = new PrizeLadderProgress();
        progress.LoadFromJSON();
        if (progress.EventId != 0 && !records.Any(record => record.Id == progress.EventId))
            progress.Settle();
    }
}

/// <summary>It leaves with its last number on it.</summary>
public sealed class TZEventButtonV2_PrizeLadder : TZEventButtonV2
{
    public override void OnEventEnded()
    {
        Refresh(null);
        SlideAway().Then(() => Object.IsOn = false);
    }
}
