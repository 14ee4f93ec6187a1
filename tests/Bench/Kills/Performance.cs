using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A script that is played, step by step. A step ends where the player does something.</summary>
sealed class Performance : IDisposable
{
    readonly string script, file;
    readonly string[] lines;
    readonly Profile profile = new(null);

    /// <param name="script">Such as "cup/cup".</param>
    public Performance(string script)
    {
        this.script = script;
        file = Scenarios.File(script + ".txt");
        lines = File.ReadAllLines(file);
        var options = new Options(file, null);
        if (Array.FindIndex(lines, line => line.StartsWith("options ")) is var head and >= 0)
        {
            options = Options.Read([.. lines[head].Split(' ', StringSplitOptions.RemoveEmptyEntries)[1..], file]);
            lines[head] = "";
        }

        Session = new(Game, options, profile.Folder);
    }

    /// <summary>Raised before the next step.</summary>
    public event Action? StepEnded;

    public RealGame Game { get; } = new();

    public Session Session { get; }

    /// <summary>The line of the script that is played now.</summary>
    public string Line { get; private set; } = "";

    public int LineNumber { get; private set; }

    /// <summary>Whether the player has come to the second half of the script.</summary>
    public bool IsHalfOver { get; private set; }

    /// <summary>How many steps have ended.</summary>
    public int Steps { get; private set; }

    /// <summary>
    /// What a player has who plays a script up to one of its steps, and then on without ever leaving.
    /// </summary>
    /// <param name="form">One of a way's <see cref="Way.FormsOf"/>.</param>
    /// <param name="meanwhile">What happens there, before they go on.</param>
    public static Estate StayAfter(string script, int steps, string form = "", Action<Comer>? meanwhile = null)
    {
        using var played = new Performance(script);
        played.StepEnded += () =>
        {
            if (played.Steps == steps)
                throw new Stopped();
        };
        try
        {
            played.Play();
        }
        catch (Stopped)
        {
            played.Session.Serve(true);
            played.Session.Arrange(() => Stage.Current.Dice = new FrameDice(Stage.Current));
            WordRegion.Instance?.OnInvalidWordSubmitted.Raise(""); // a streak would end with a restart, too
            var player = new Comer(played.Session, script, form, played.Game.Offered, null);
            player.LeaveOutGifts();
            var seen = new Sights(player);
            meanwhile?.Invoke(player);
            return player.PlayOn() with { Seen = seen };
        }

        throw new Failure("The script is shorter when it is played again.");
    }

    /// <exception cref="Failure">The script can't be played.</exception>
    public void Play()
    {
        Session.Acting += EndStep;
        var steps = lines.Append("").Select(Begin); // the last step ends before the game does
        new Script(Session, TextWriter.Null).Run(steps, file);
        EndStep();
    }

    /// <summary>What is on the disk.</summary>
    public Remains Leave(Remains? other) => new(Session, Game, profile.Folder, script, other);

    public void Dispose()
    {
        Session.Dispose();
        profile.Dispose();
    }

    void EndStep()
    {
        Steps++;
        StepEnded?.Invoke();
    }

    /// <summary>
    /// Ends the last step before a line is played: the script asks for each line when the one before it is done.
    /// </summary>
    string Begin(string next, int number)
    {
        IsHalfOver = number > lines.Length / 2;
        EndStep();
        LineNumber = number + 1;
        return Line = next;
    }

    sealed class Stopped : Exception;
}
