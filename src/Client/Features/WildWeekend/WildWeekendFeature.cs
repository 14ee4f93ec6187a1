using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.WildWeekend;

/// <summary>A live event. Players who finish enough levels before the weekend is over win a heap of coins.</summary>
public sealed class WildWeekendFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register() =>
        TavroEventsController.Add<WildWeekendHandler>(
            WildWeekendHandler.WILD_WEEKEND_EVENT_ID,
            reminder: new("Wild Word Weekend is available. Beat levels to earn a big prize!", "wild_wknd_pnl"));
}
