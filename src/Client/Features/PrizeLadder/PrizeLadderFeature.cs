using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>
/// A live event. Every level is a rung of a ladder with three chests. When the event ends, the rung that the player has
/// reached pays coins.
/// </summary>
public sealed class PrizeLadderFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<PrizeLadderEventHandler>(PrizeLadderEventHandler.PRIZE_LADDER_EVENT_ID);
        EventPrefabsConfig.Add<TZEventButtonV2_PrizeLadder>(PrizeLadderEventHandler.PRIZE_LADDER_EVENT_ID);
    }
}

/// <summary>The event's button. When the event ends, it slides away with its last number on it.</summary>
public sealed class TZEventButtonV2_PrizeLadder : TZEventButtonV2
{
    public override void OnEventEnded()
    {
        Refresh(null);
        SlideAway().Then(() => Object.IsOn = false);
    }
}
