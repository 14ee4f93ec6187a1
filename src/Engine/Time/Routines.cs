using System.Collections;

namespace Glyphora.Engine;

/// <summary>A list of steps that runs across frames. Keep it to stop it, or yield it to wait for its end.</summary>
public sealed class Routine : IAwaited
{
    readonly Stack<IEnumerator> steps = [];
    object? awaited;
    bool isStepping;

    internal Routine(IEnumerator first, SceneObject? owner)
    {
        steps.Push(first);
        Owner = owner;
    }

    public bool IsOver { get; private set; }

    /// <summary>Whether it waits for a worker or a transfer, which take real time.</summary>
    internal bool AwaitsWork => !IsOver && awaited is Task { IsCompleted: false } or Wait { Work.IsCompleted: false };

    internal SceneObject? Owner { get; }

    internal Moment Moment { get; private set; }

    public void Stop()
    {
        if (IsOver)
            return;

        IsOver = true;
        if (!isStepping) // else it stops itself, and ends when this step does
            End();
    }

    internal void Advance()
    {
        isStepping = true;
        try
        {
            while (!IsOver && IsDue())
            {
                Step();
                if (awaited is not IEnumerator)
                    break;
            }
        }
        catch (Exception exception)
        {
            Report(exception);
            IsOver = true;
        }

        isStepping = false;
        if (IsOver)
            End();
    }

    /// <summary>
    /// Called instead of <see cref="Advance"/> while the owner is frozen: this frame doesn't count for what the routine
    /// waits for.
    /// </summary>
    internal void Rest() => (awaited as Wait)?.Postpone?.Invoke();

    /// <summary>Runs the "finally" blocks of all steps, from the inside out.</summary>
    void End()
    {
        while (steps.TryPop(out var step))
        {
            try
            {
                (step as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Report(exception);
            }
        }
    }

    void Report(Exception exception) =>
        Log.Error(Owner == null ? "A routine failed" : $"A routine of {Owner} failed", exception);

    bool IsDue() => awaited switch
    {
        IAwaited thing => thing.IsOver,
        Task task => task.IsCompleted,
        _ => true,
    };

    void Step()
    {
        var current = steps.Peek();
        var goesOn = current.MoveNext();
        if (IsOver)
            return; // it stopped itself

        if (!goesOn)
        {
            steps.Pop();
            (current as IDisposable)?.Dispose();
            IsOver = steps.Count == 0;
            awaited = steps.TryPeek(out var outer) ? outer : null; // the outer steps go on at once
            return;
        }

        awaited = current.Current;
        if (awaited is IEnumerator inner)
            steps.Push(inner);
        Moment = (awaited as Wait)?.Moment ?? Moment.Update;
    }
}

public sealed class Routines
{
    readonly List<Routine> running = [];
    int inFlight;

    /// <summary>
    /// Whether a routine waits for a worker or a transfer. Those take real time, so a game that is played faster than
    /// that has to wait for them.
    /// </summary>
    public bool AwaitsWork => WorkAwaited > 0;

    /// <summary>How many routines wait for a worker or a transfer.</summary>
    public int WorkAwaited => running.Count(static routine => routine.AwaitsWork);

    /// <summary>Starts a routine. Its first step runs inside this call.</summary>
    /// <param name="owner">The routine ends when this is switched off or destroyed.</param>
    public Routine Run(IEnumerator steps, SceneObject? owner = null)
    {
        var routine = new Routine(steps, owner);
        if (owner is { IsActive: false } or { IsDestroyed: true })
        {
            Log.Warning($"{owner} is switched off, so its routine doesn't start.");
            routine.Stop();
            return routine;
        }

        routine.Advance();
        if (owner is { IsActive: false })
            routine.Stop(); // its first step switched the owner off
        if (!routine.IsOver)
            running.Add(routine);
        return routine;
    }

    internal void StopAll(SceneObject owner)
    {
        for (var i = 0; i < running.Count; i++)
        {
            if (running[i].Owner == owner)
                running[i].Stop();
        }
    }

    internal void Advance(Moment moment)
    {
        // What starts meanwhile has had its first step, and waits for the next turn.
        inFlight++;
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (running[i].Moment != moment || running[i].Owner is { IsDestroyed: true })
                continue;

            if (running[i].Owner is { IsFrozen: true })
                running[i].Rest();
            else
                running[i].Advance();
        }

        if (--inFlight == 0)
            running.RemoveAll(static routine => routine.IsOver);
    }
}
