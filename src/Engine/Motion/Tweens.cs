namespace Glyphora.Engine;

/// <summary>Everything that moves by tweens.</summary>
public sealed class Tweens
{
    readonly List<Tween> running = [];
    readonly Dictionary<(object, Property), Track> tracks = [];

    /// <summary>
    /// The random numbers for shakes and particles. The game's rules have others, so that they don't depend on what is
    /// shown.
    /// </summary>
    internal Random Chance { get; } = new(1);

    /// <summary>Ends all tweens where they stand.</summary>
    public void StopAll()
    {
        for (var i = 0; i < running.Count; i++)
            running[i].Stop();
    }

    internal T Start<T>(T tween) where T : Tween
    {
        running.Add(tween);
        return tween;
    }

    internal void StopAll(SceneObject owner, bool finish = false)
    {
        for (int i = 0, count = running.Count; i < count; i++)
            running[i].End(owner, finish);
    }

    internal bool IsMoving(SceneObject thing)
    {
        foreach (var tween in running)
        {
            if (tween.Moves(thing))
                return true;
        }

        return false;
    }

    /// <summary>Advances the tweens that were made before this frame.</summary>
    internal void Advance(Clock clock)
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            if (running[i].MadeInFrame != clock.Frame)
                Advance(running[i], clock);
        }
    }

    /// <summary>
    /// Lets the tweens that were made in this frame note where they start, so that the first picture shows it.
    /// </summary>
    internal void Settle(Clock clock)
    {
        for (var i = 0; i < running.Count; i++)
        {
            if (running[i].MadeInFrame == clock.Frame)
                Advance(running[i], clock, isNew: true);
        }

        running.RemoveAll(static tween => tween.IsOver || tween.Sequence != null);
    }

    internal Track Track(object thing, Property property)
    {
        if (!tracks.TryGetValue((thing, property), out var track))
            tracks[(thing, property)] = track = new(thing, property);

        track.Users++;
        return track;
    }

    internal void Release(Track track)
    {
        if (--track.Users == 0)
            tracks.Remove(track.Key);
    }

    static void Advance(Tween tween, Clock clock, bool isNew = false)
    {
        if (!tween.IsOver && tween.Sequence == null && (isNew || !tween.Owner.IsFrozen))
            tween.Advance(isNew ? 0 : tween.IsUnscaled ? clock.RealDelta : clock.Delta);
    }
}
