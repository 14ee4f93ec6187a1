namespace Glyphora.Engine;

/// <summary>Tweens, pauses and calls in an order of their own, which run, loop and end as one.</summary>
public sealed class Sequence : Tween
{
    readonly List<Entry> entries = [];
    float lastStart;
    int shownTurn;
    double shown;

    internal Sequence(SceneObject owner) : base(owner, 0)
    {
    }

    /// <summary>
    /// Runs a tween after everything that was added before. Set its delay and its turns first: its length is taken now.
    /// </summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Runs a tween together with the one that was added last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Runs a tween from a time on, in seconds from the start.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        if (tween.Sequence != null || tween == this)
            throw new InvalidOperationException("A tween can belong to one sequence only.");

        tween.Sequence = this;
        lastStart = at;
        Add(new() { At = at, Tween = tween });
        Seconds = Math.Max(Seconds, at + (float)tween.Length);
        return this;
    }

    /// <summary>Lets time pass before what is appended next.</summary>
    public Sequence Wait(float seconds)
    {
        lastStart = Seconds;
        Seconds += Math.Max(seconds, 0);
        return this;
    }

    /// <summary>
    /// Calls an action after everything that was added before, or at a time, in seconds from the start.
    /// </summary>
    public Sequence Call(Action action, float? at = null)
    {
        var time = at ?? Seconds;
        Add(new() { At = time, Action = action });
        Seconds = Math.Max(Seconds, time);
        return this;
    }

    internal override void Leave()
    {
        foreach (var entry in entries)
            entry.Tween?.Stop();
    }

    private protected override void Begin()
    {
    }

    private protected override void Show(double progress, int turn)
    {
        // However long a frame was, every turn is played to its end, so that no call is missed.
        for (; shownTurn < turn; shownTurn++)
        {
            RunTo(IsBackward(shownTurn) ? 0 : Seconds);
            if (LoopKind != LoopKind.Yoyo)
                Rewind(0);
        }

        shownTurn = turn;
        RunTo(progress * Seconds);
    }

    internal override bool Moves(SceneObject thing) =>
        IsMoving && (Owner == thing || entries.Exists(entry => entry.Tween?.Moves(thing) == true));

    internal override void End(SceneObject thing, bool finish)
    {
        base.End(thing, finish);
        for (var i = 0; i < entries.Count && !IsOver; i++)
            entries[i].Tween?.End(thing, finish);
    }

    void RunTo(double position)
    {
        if (position < shown)
            Rewind(position);
        else
            Forward(position);
    }

    void Forward(double position)
    {
        shown = position;
        for (var i = 0; i < entries.Count && !IsOver; i++)
        {
            var entry = entries[i];
            if (entry.At > position + 1e-5 || entry.IsPast)
                continue;

            if (entry.Tween != null)
            {
                entry.Tween.Go(position - entry.At);
                entry.IsPast = entry.Tween.IsOver;
            }
            else
            {
                entry.IsPast = true;
                Tell(entry.Action);
            }
        }
    }

    /// <summary>Takes all tweens back to an earlier time. No action is called on the way.</summary>
    void Rewind(double position)
    {
        var before = shown;
        shown = position;
        for (var i = entries.Count - 1; i >= 0; i--)
        {
            var entry = entries[i];
            if (entry.Tween != null && entry.At <= before && entry.At + entry.Tween.Length >= position)
                entry.Tween.Go(position - entry.At);
            if (entry.At >= position || entry.Tween is { IsOver: false })
                entry.IsPast = false;
        }
    }

    void Add(Entry entry)
    {
        var place = entries.FindLastIndex(other => other.At <= entry.At);
        entries.Insert(place + 1, entry);
    }

    sealed class Entry
    {
        public float At;
        public Tween? Tween;
        public Action? Action;
        public bool IsPast;
    }
}
