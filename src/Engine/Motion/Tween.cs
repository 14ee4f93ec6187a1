namespace Glyphora.Engine;

public enum LoopKind
{
    /// <summary>Jumps back and does it again.</summary>
    Restart,

    /// <summary>Every other time it runs backwards.</summary>
    Yoyo,

    /// <summary>Goes on from where it arrived. A sequence can't, and restarts.</summary>
    Onward,
}

/// <summary>
/// A change that takes time. It starts by itself, in the frame in which it is made. A routine can yield it to wait for
/// its end. It ends early, and without <see cref="TweenSettings.Then"/>, when what it changes is destroyed.
/// </summary>
public abstract class Tween : IAwaited
{
    /// <summary>Sums of frame lengths miss the exact end by a hair; that must not cost a frame.</summary>
    const double Hair = 1e-5;

    double time;
    bool hasBegun, hasArrived, isStopped;

    private protected Tween(SceneObject owner, float seconds)
    {
        Owner = owner;
        Seconds = Math.Max(seconds, 0);
    }

    public bool IsOver => isStopped || hasArrived;

    /// <summary>Whether the tween moves now. It doesn't before its delay has passed.</summary>
    public bool IsMoving => hasBegun && !IsOver;

    /// <summary>How long one turn takes, without the delay.</summary>
    public float Seconds { get; private protected set; }

    internal SceneObject Owner { get; }

    internal Sequence? Sequence { get; set; }

    internal Tween Outermost => Sequence?.Outermost ?? this;

    internal float Delay { get; set; }

    internal int Loops { get; set; } = 1;

    internal LoopKind LoopKind { get; set; }

    internal bool IsEndless => Loops <= 0 && Seconds > 0;

    /// <summary>
    /// In the frame in which it is made, a tween only notes where it starts. It moves from the next frame on.
    /// </summary>
    internal int MadeInFrame { get; } = Stage.Current.Clock.Frame;

    internal bool IsUnscaled { get; set; }

    internal Action? Started { get; set; }

    internal Action? Stepped { get; set; }

    internal Action? Arrived { get; set; }

    /// <summary>How long the delay and all turns take. An endless tween counts as one turn.</summary>
    internal double Length => Delay + (double)Seconds * Math.Max(Loops, 1);

    /// <summary>
    /// Ends the tween where it stands. What waits for it goes on, but <see cref="TweenSettings.Then"/> isn't called.
    /// </summary>
    public void Stop()
    {
        if (isStopped)
            return;

        isStopped = true;
        Leave();
    }

    /// <summary>Brings the tween to its end at once, with all that happens on the way.</summary>
    public void Finish()
    {
        if (IsOver)
            return;

        var turns = IsEndless ? Math.Floor(Math.Max(time - Delay, 0) / Seconds) : 0;
        Go(Length + turns * Seconds);
        Stop();
    }

    internal virtual bool Moves(SceneObject thing) => Owner == thing && IsMoving;

    /// <summary>Ends this tween, or those in this sequence, that move the given object.</summary>
    internal virtual void End(SceneObject thing, bool finish)
    {
        if (Owner != thing)
            return;

        if (finish)
            Finish();
        else
            Stop();
    }

    internal void Advance(double seconds)
    {
        Go(time + seconds);
        if (IsOver)
            Stop();
    }

    /// <summary>Takes the tween to a time, counted from the start of its delay.</summary>
    internal void Go(double to)
    {
        if (isStopped)
            return;
        if (Owner.IsDestroyed)
        {
            Stop();
            return;
        }

        time = to;
        if (!hasBegun && to < Delay - Hair)
            return;

        try
        {
            Step(Math.Max(to - Delay, 0));
        }
        catch (Exception exception)
        {
            Log.Error($"A tween of {Owner} failed, and ends", exception);
            Stop();
            return;
        }

        var arrives = !IsEndless && to >= Length - Hair;
        if (arrives && !hasArrived && !isStopped)
        {
            hasArrived = true;
            Tell(Arrived);
        }

        hasArrived = arrives;
    }

    /// <summary>Called when the delay is over, to note where the tween starts.</summary>
    private protected abstract void Begin();

    /// <param name="progress">How much of this turn's time has passed, from 0 to 1.</param>
    /// <param name="turn">How many turns have been completed before.</param>
    private protected abstract void Show(double progress, int turn);

    /// <summary>Called at the tween's end, after which it isn't shown again.</summary>
    internal virtual void Leave()
    {
    }

    private protected bool IsBackward(int turn) => LoopKind == LoopKind.Yoyo && turn % 2 == 1;

    private protected void Tell(Action? listener)
    {
        if (Owner.IsDestroyed)
            return; // by the listener before this one

        try
        {
            listener?.Invoke();
        }
        catch (Exception exception)
        {
            Log.Error($"A step of a tween of {Owner} failed", exception);
        }
    }

    void Step(double running)
    {
        if (!hasBegun)
        {
            hasBegun = true;
            Begin();
            Tell(Started);
        }

        var (turn, progress) = Place(running);
        Show(IsBackward(turn) ? 1 - progress : progress, turn);
        Tell(Stepped);
    }

    (int Turn, double Progress) Place(double running)
    {
        if (Seconds == 0)
            return (Math.Max(Loops, 1) - 1, 1);

        var turn = (int)((running + Hair) / Seconds);
        if (!IsEndless)
            turn = Math.Min(turn, Loops - 1);

        var position = Math.Max(running - (double)turn * Seconds, 0);
        return (turn, position > Seconds - Hair ? 1 : position / Seconds);
    }
}
