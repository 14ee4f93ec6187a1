/*
 * Changes the progression directly, so that a tester gets a line, all numbers or more banked balls
 * without playing levels. CallCardFirst takes the place of the random call when CallCollectedBalls
 * finds HackGuaranteeNumber set on a company device.
 */
namespace Glyphora.Client.Features.WordBingo;

// For testers. Nothing here saves.
public partial class BingoEventHandler
{
    /// <summary>For testers: whether the numbers of the card are called before all others.</summary>
    public bool HackGuaranteeNumber { get; set; }

    public void HACKGrantBingo()
    {
        if (EventCompleted())
            return;

        var line = BingoCard.Combinations[Stage.Current.Dice.Next(BingoCard.Combinations.Count)];
        // Except leaves out the numbers that are already called, so none is added twice.
        Progression.Balls.AddRange([.. BingoCard.NumbersOf(Progression.CurrentCard, line).Except(Progression.Balls)]);
        Progression.BallsCollected = 1;
    }

    public void HACKGrantAllBalls()
    {
        if (EventCompleted())
            return;

        Progression.Balls.AddRange(Uncalled());
        Progression.BallsCollected = 0;
    }

    public void HACKAddBall()
    {
        if (!EventCompleted())
            Progression.BallsCollected++;
    }

    public override string GetHackPanelEventData() =>
        $"{Progression.BallsCollected} balls banked, {Progression.Balls.Count} called, {Progression.BingoCalls} paid";

    List<int> CallCardFirst()
    {
        // False sorts before true, so the numbers on the card come first. The sort is stable and
        // keeps the shuffled order within both groups.
        List<int> called =
            [.. Uncalled().OrderBy(ball => !Progression.CurrentCard.Contains(ball)).Take(Progression.BallsCollected)];
        Progression.BallsCollected = 0;
        return called;
    }
}
