/*
 * Registers the hunt's handler, its reminder and its level pill with the live events, and adds
 * what the coin report and the facts tell about a running hunt.
 */
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.WordHunt;

/// <summary>A live event. The player looks for words of one theme, which are hidden in the next levels.</summary>
public sealed class WordHuntFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<WordHuntEvent>(
            WordHuntEvent.WORD_HUNT_EVENT_ID,
            trackingName: "Word Hunt",
            reminder: new("The monthly Word Hunt event is now available! Come play!", "word_hnt_pnl")
            {
                IsOffered = () => WordHuntEvent.IsInLanguage,
            });
        EventPrefabsConfig.Add<TZEventButtonProgressWordHunt>(WordHuntEvent.WORD_HUNT_EVENT_ID);
        GameFlow.Current.OnReportingCoinsSpent.Add(spend =>
        {
            // The property is left out when no hunt is running, so false means a hunt without a
            // word to find in this level.
            if (WordHuntEvent.Instance is { } hunt)
                spend.Properties["Word Hunt Words"] = hunt.IsLevelContainEventWord;
        });

        Facts.Tell("hunted", () => WordHuntEvent.Instance?.PointsCollected);
    }
}
