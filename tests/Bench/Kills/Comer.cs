using Glyphora.Client;
using Glyphora.Client.Features.Goals;
using Glyphora.Minigames;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A player who comes back to what they have left.</summary>
/// <param name="Script">What they were playing, such as "cup/cup".</param>
/// <param name="Form">Which of the way's <see cref="Way.FormsOf"/> it is to be.</param>
/// <param name="Offered">The tunings that are laid over the game's own.</param>
/// <param name="Other">What somebody else has left, who was in the midst of the same script.</param>
sealed record Comer(Session Session, string Script, string Form, IReadOnlyList<string> Offered, Remains? Other)
{
    /// <summary>The features whose gifts depend on when a player comes, and to which server.</summary>
    static readonly string[] Gifts = ["daily-bonus/", "invites/"];

    /// <summary>It keeps the food: pets are hungry again after some ways, and not after others.</summary>
    readonly Solver solver = new(Session, isCalm: true, feedsPets: false);

    /// <summary>Whether they only end a level that they have begun: what another brings is up to the tuning.</summary>
    public bool BeginsNoLevel { get; set; }

    /// <summary>Whether they count only what stays when all events are over.</summary>
    public bool LeavesEvents { get; set; }

    /// <summary>Whether they then play two more levels, for what these may show them.</summary>
    public bool PlaysLonger { get; set; }

    /// <summary>When they last pressed what may open something, by the stage's real clock.</summary>
    public double LastStep => solver.LastStep;

    /// <summary>Switches off the gifts that differ from day to day, unless the script is about them.</summary>
    public void LeaveOutGifts()
    {
        foreach (var gifts in Gifts.Where(gifts => !Script.StartsWith(gifts)))
            Session.Offer(Scenarios.File(gifts + "none.json"));
    }

    /// <summary>Goes to the board, and takes all that waits on the way.</summary>
    public void Enter()
    {
        if (Product.Current.HasWords)
            solver.Play(levels: 0);
        else
            new PictureBot(Session).Play(levels: 0);
    }

    /// <summary>Goes to the lobby.</summary>
    public void GoHome()
    {
        if (Product.Current.HasWords)
            solver.GoHome();
    }

    /// <summary>
    /// Goes to the lobby from whatever they have before them. Only out of the very first level, nothing leads there.
    /// </summary>
    public void FindHome()
    {
        if (MinigameManager.Instance != null)
            new Bot(Session).Leave();
        if (Product.Current.HasWords && App.Player.Level == 1)
            solver.Play(1);
        GoHome();
    }

    /// <summary>Plays until the level is over and has paid.</summary>
    public Estate PlayOn()
    {
        Enter();
        if (!Product.Current.HasWords)
            return Estate.Now;

        // Goals that are reached by now pay here. After that none can be reached, so that the level that follows pays
        // for no goal.
        foreach (var goal in TZChallengeController.Instance?.TaskList ?? [])
        {
            TZChallengeController.Instance!.TryCompleteChallenge(goal.Subject);
            goal.Target = int.MaxValue;
        }

        if (!BeginsNoLevel || WordRegion.Instance!.Lines.Any(line => line.IsShown))
            solver.Play(1);
        GoHome();
        var estate = LeavesEvents ? Estate.Now.WithoutRuns() : Estate.Now;
        if (PlaysLonger)
        {
            solver.Play(2);
            GoHome();
        }

        return estate;
    }
}
