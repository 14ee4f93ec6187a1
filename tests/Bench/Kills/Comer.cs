using Glyphora.Client;
using Glyphora.Client.Features.Goals;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A player who comes back to what they have left.</summary>
/// <param name="Script">What they were playing, such as "cup/cup".</param>
/// <param name="Form">Which of the way's <see cref="Way.Forms"/> it is to be.</param>
/// <param name="Offered">The tunings that are laid over the game's own.</param>
/// <param name="Other">What somebody else has left, who was in the midst of the same script.</param>
sealed record Comer(Session Session, string Script, string Form, IReadOnlyList<string> Offered, Remains? Other)
{
    readonly Solver solver = new(Session, isCalm: true);

    /// <summary>Goes to the board, and takes all that waits on the way.</summary>
    public void Enter()
    {
        if (Product.Current.HasWords)
            solver.Play(levels: 0);
        else
            new PictureBot(Session).Play(levels: 0);
    }

    /// <summary>Plays until the level is over and has paid.</summary>
    public void PlayOn()
    {
        Enter();
        if (!Product.Current.HasWords)
            return;

        // Goals that are reached by now pay here. After that none can be reached, so that the level that follows pays
        // for no goal.
        foreach (var goal in TZChallengeController.Instance?.TaskList ?? [])
        {
            TZChallengeController.Instance!.TryCompleteChallenge(goal.Subject);
            goal.Target = int.MaxValue;
        }

        solver.Play(1);
        solver.GoHome();
    }
}
