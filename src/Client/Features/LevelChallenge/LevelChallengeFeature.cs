using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>A live event. Players win a prize if they finish a number of levels before all prizes are gone.</summary>
public sealed class LevelChallengeFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<LevelChallengeHandler>(
            LevelChallengeHandler.LEVEL_CHALLENGE_EVENT_ID,
            reminder: new("A special Level Challenge event is now active!", "level_ch_pnl"));
        Facts.Tell("challenge prizes", () => Challenge.WinsRemaining);
    }
}
