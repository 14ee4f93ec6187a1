using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// Many people double-click everything. The second half, a press soon after a click at nearly the same place, is meant
/// for what the first has clicked, and not for what that has brought or uncovered. Who goes on clicking gets through
/// after a moment, since only presses that were heard count.
/// </summary>
sealed class DoubleClick(Clock clock)
{
    /// <summary>How close the two halves are, in seconds and in design units.</summary>
    const double Seconds = 0.35;
    const float Reach = 40;

    /// <summary>
    /// How far away it still counts if the thing has only come since, so that nobody can have aimed at it.
    /// </summary>
    const float ReachOfNew = 80;

    SceneObject? clicked;
    Vector2 place;
    double end;
    bool isDone;

    /// <summary>A press is heard.</summary>
    /// <param name="thing">What it may click; null for nothing, which brings nothing either.</param>
    public void Begin(SceneObject? thing, Vector2 at) =>
        (clicked, place, isDone, end) = (thing, at, false, double.NegativeInfinity);

    /// <summary>The press is over, and was no drag. After a drag, nothing is the second half of it.</summary>
    public void End() => end = clock.RealNow;

    /// <summary>The second half is meant for nothing any more, not even for what the first has clicked.</summary>
    public void Finish() => isDone = true;

    /// <summary>Whether a press that may click this thing is meant for another.</summary>
    public bool Misses(SceneObject? thing, Vector2 at) =>
        (isDone || clicked != null && clicked != thing) &&
        clock.RealNow - end < Seconds && Vector2.Distance(at, place) < (IsNew(thing) ? ReachOfNew : Reach);

    bool IsNew(SceneObject? thing) =>
        thing != null && thing.Components.Any(part => part is IClick && part.WorkingSince >= end);
}
