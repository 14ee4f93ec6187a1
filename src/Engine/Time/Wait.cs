namespace Glyphora.Engine;

/// <summary>Something that a routine can wait for: another routine, a tween, a load.</summary>
public interface IAwaited
{
    bool IsOver { get; }
}

/// <summary>When in a frame a routine goes on.</summary>
public enum Moment
{
    Update,
    EndOfFrame,
}

/// <summary>
/// What a routine may yield besides null (the next frame), another list of steps, a <see cref="Task"/> and anything
/// that <see cref="IAwaited"/> describes.
/// </summary>
public sealed class Wait : IAwaited
{
    readonly Func<bool> isOver;

    Wait(Func<bool> isOver, Moment moment = Moment.Update)
    {
        this.isOver = isOver;
        Moment = moment;
    }

    /// <summary>
    /// The moment after everything is drawn. A routine that yields it in that moment goes on after the next frame is
    /// drawn.
    /// </summary>
    public static Wait EndOfFrame { get; } = new(() => true, Moment.EndOfFrame);

    public bool IsOver => isOver();

    /// <summary>Makes the wait longer by this frame.</summary>
    internal Action? Postpone { get; private init; }

    internal Moment Moment { get; }

    internal Task? Work { get; private init; }

    /// <summary>
    /// The next frame, for a routine that watches a worker or a transfer. Those take real time, so a game that is
    /// played faster has to wait for them.
    /// </summary>
    public static Wait Watching(Task work) => new(static () => true) { Work = work };

    /// <summary>A time that is counted from this call on, so make a new one for each wait.</summary>
    public static Wait Seconds(double seconds)
    {
        var clock = Stage.Current.Clock;
        var end = clock.Now + seconds;
        return new(() => clock.Now >= end) { Postpone = () => end += clock.Delta };
    }

    /// <summary>The same in real time, which passes while the game's time stands still.</summary>
    public static Wait RealSeconds(double seconds)
    {
        var clock = Stage.Current.Clock;
        var end = clock.RealNow + seconds;
        return new(() => clock.RealNow >= end);
    }

    public static Wait Until(Func<bool> condition) => new(condition);

    public static Wait While(Func<bool> condition) => new(() => !condition());
}
