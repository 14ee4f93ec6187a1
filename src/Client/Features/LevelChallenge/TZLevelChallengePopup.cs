using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>The challenge's rule, its prize, and how many of those are left.</summary>
public sealed class TZLevelChallengePopup : EventPopup
{
    Artwork flag = null!;
    GoalBar goal = null!;

    public override void Build(Ui ui) => ui.Offer(card =>
    {
        var rule = Texts.Say(
            "first_#_players_to_complete_#_levels_win", "First {0} players to complete {1} levels win!");
        card.Title(out _, "level_challenge_upper", "LEVEL CHALLENGE")
            .Close(out _, Close)
            .Art(out flag, LevelChallengeHandler.Picture, 260)
            .Text(out _, "", string.Format(rule, Challenge.NumWinners, Challenge.RequiredLevels))
            .PrizesLeft();
        goal = new(card);
        goal.AddSecondPrize("apple", Challenge.RewardGoldenCurrency);
        AddTimer(card, out _);
        AddPlay(card, out _);
    });

    protected override void OnStart()
    {
        flag.Object.PunchRotation(by: 14, seconds: 1.2f, vibrato: 4).After(0.2f);
        goal.Show(Challenge.CompletedLevels, Challenge.RequiredLevels, Challenge.Reward);
    }
}
