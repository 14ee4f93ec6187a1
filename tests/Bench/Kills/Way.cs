namespace Glyphora.Bench;

/// <summary>
/// A way back into the game: what happens until the player is there, and what they have to have then.
/// </summary>
abstract class Way
{
    public static readonly Way[] All =
    [
        new KillWay(), new MoveWay(), new ClockWay(), new AnewWay(), new TuningWay(), new OverWay(), new AwayWay(),
        new TwiceWay(),
    ];

    /// <summary>What the command line calls it.</summary>
    public abstract string Name { get; }

    /// <summary>What may happen on this way to the players of a script. Its moments take turns.</summary>
    public virtual IReadOnlyList<string> FormsOf(string script) => [""];

    /// <summary>The forms that a script has to meet, however few of its moments are looked at.</summary>
    public virtual IEnumerable<string> Due(string script) => [];

    /// <summary>Whether the player may be torn out of the midst of a step, while things are being stored.</summary>
    public virtual bool IsSudden => false;

    /// <summary>
    /// Whether the game runs on all the while, in the midst of a script. What the player then has before them has to
    /// lead on.
    /// </summary>
    public virtual bool Stays => false;

    /// <summary>Whether the way is to play the whole script in another manner.</summary>
    public virtual bool Replays => false;

    /// <summary>Whether the players of a script can go this way.</summary>
    public virtual bool Suits(string script) => true;

    /// <summary>
    /// Whether the player plays several levels on this way, and so has to have what these bring to anybody else.
    /// </summary>
    public virtual bool IsLong(string form) => false;

    /// <summary>What may differ on this way.</summary>
    protected virtual string[] Apart => [];

    /// <summary>Goes the way, which ends with a game that runs.</summary>
    public abstract void Go(Comer player);

    /// <summary>
    /// Starts as often and plays as long as on the way, with nothing amiss: some things come once, and at one start
    /// rather than at another.
    /// </summary>
    public virtual void GoAtEase(Comer player) => player.Session.Start();

    /// <summary>What the player has lost or has twice; empty when all is well.</summary>
    /// <param name="form">Which of the <see cref="FormsOf"/> it was.</param>
    /// <param name="before">What they had before the step, had they simply started again.</param>
    /// <param name="after">And what after it.</param>
    public virtual string Judge(string form, Estate back, Estate before, Estate after) =>
        back.Compare(before, after, Apart);
}
