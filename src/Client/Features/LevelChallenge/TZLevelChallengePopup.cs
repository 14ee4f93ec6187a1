/*
 * Builds one card that explains the challenge from the numbers stored in Challenge, with the race
 * on top, the rule, the prizes left, the goal bar and a timer. Build creates the animals and the
 * bar, which OnStart then sets moving and fills. The prizes are counted while the card is built,
 * so their number stands still while it is open.
 */
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>Explains the challenge, and shows the prize and how many are left.</summary>
public sealed class TZLevelChallengePopup : EventPopup
{
    SceneObject tortoise = null!, hare = null!;
    GoalBar goal = null!;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        var rule = Texts.Say(
            "first_#_players_to_complete_#_levels_win", "First {0} players to complete {1} levels win!");
        card.Title(out _, "level_challenge_upper", "LEVEL CHALLENGE")
            .Close(out _, Close)
            .View(out var race, $"race over {Challenge.RequiredLevels}",
                (canvas, look, box) => Race.PaintView(canvas, look, box, Challenge.RequiredLevels), height: 400)
            .Text(out var description, "", string.Format(rule, Challenge.NumWinners, Challenge.RequiredLevels))
            .Face(out var prizes, face => face.PrizesLeft());
        (tortoise = race.Pin("Tortoise", new(-40, -92), new(170))).Draw(Race.Tortoise);
        (hare = race.Pin("Hare", new(240, -66), new(190))).Draw(Race.Hare);
        goal = new(card);
        goal.AddSecondPrize("apple", Challenge.RewardGoldenCurrency);
        AddTimer(card, out var timer);
        // The event can end while the card is open. The rule then gives way to the closing text,
        // and the row of prizes is hidden.
        timer.Ended += () => (description.Text, prizes.IsOn) = (Over, false);
        AddPlay(card, out _);
    });

    protected override void OnStart()
    {
        // Each move runs back and forth, so the animals stay near their places: the tortoise
        // drifts 26 units slowly, the hare bobs 34 units quickly.
        tortoise.Shift(new(-26, 0), 2.4f, Ease.InOutSine).Yoyo();
        hare.Shift(new(0, 34), 0.34f, Ease.OutQuad).Yoyo();
        tortoise.IsCalm = true;
        hare.IsCalm = true;
        goal.Show(Challenge.CompletedLevels, Challenge.RequiredLevels, Challenge.Reward);
    }
}
