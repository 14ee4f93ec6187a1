using System.Numerics;

namespace Glyphora.Engine;

/// <summary>A tween of one property of one thing.</summary>
abstract class Motion(SceneObject owner, object thing, Property property, float seconds, Ease ease)
    : Tween(owner, seconds)
{
    Track? track;

    private protected sealed override void Begin()
    {
        track = Owner.Stage.Tweens.Track(thing, property);
        Begin(track);
    }

    private protected sealed override void Show(double progress, int turn)
    {
        if (track != null && thing is not IMortal { IsDestroyed: true })
            Show(track, ease.At((float)progress), turn);
    }

    protected abstract void Begin(Track on);

    protected abstract void Show(Track on, float progress, int turn);

    internal override void Leave()
    {
        if (track == null)
            return;

        if (thing is not IMortal { IsDestroyed: true })
            Leave(track);
        Owner.Stage.Tweens.Release(track);
        track = null;
    }

    protected virtual void Leave(Track on)
    {
    }
}

/// <summary>Carries a property from one value to another.</summary>
class Glide(SceneObject owner, object thing, Property property, Axes axes, float seconds, Ease ease)
    : Motion(owner, thing, property, seconds, ease)
{
    Vector4 to;

    /// <summary>Where the motion starts. If this is null, it starts where the thing is at that moment.</summary>
    public Vector4? From { get; init; }

    /// <summary>Where the motion ends or, if it is relative, how far it goes.</summary>
    public Vector4 To
    {
        init => to = value;
    }

    public bool IsRelative { get; init; }

    protected Vector4 Start { get; private set; }

    protected override void Begin(Track on)
    {
        Start = From ?? on.Rest;
        if (IsRelative)
            to += Start;
        on.Take(axes, Outermost);
    }

    protected override void Show(Track on, float progress, int turn)
    {
        var place = At(progress);
        if (LoopKind == LoopKind.Onward)
            place += (At(1) - Start) * turn;
        on.Carry(place, axes, Outermost);
    }

    protected virtual Vector4 At(float progress) => progress == 1 ? to : Vector4.Lerp(Start, to, progress);
}

/// <summary>Goes to where something else is, even if that moves meanwhile.</summary>
sealed class Flight(SceneObject thing, SceneObject target, float seconds, Ease easeX, Ease easeY)
    : Glide(thing, thing, Property.Position, Axes.XY, seconds, Ease.Linear)
{
    Vector2 lastSeen;

    protected override Vector4 At(float progress)
    {
        if (!target.IsDestroyed)
            lastSeen = Owner.PositionOn(target);

        return progress == 1
            ? new(lastSeen, 0, 0)
            : new(
                float.Lerp(Start.X, lastSeen.X, easeX.At(progress)),
                float.Lerp(Start.Y, lastSeen.Y, easeY.At(progress)), 0, 0);
    }
}

/// <summary>Passes through points, in straight lines or in one smooth curve, at an even speed.</summary>
sealed class Journey : Glide
{
    const int StepsPerPiece = 12;

    readonly Vector2[] points;
    readonly bool isCurved;
    readonly float[] lengths;

    public Journey(SceneObject thing, Vector2[] points, bool isCurved, float seconds, Ease ease)
        : base(thing, thing, Property.Position, Axes.XY, seconds, ease)
    {
        this.points = [default, .. points]; // the first is where it starts
        this.isCurved = isCurved;
        lengths = new float[points.Length * StepsPerPiece + 1];
    }

    protected override void Begin(Track on)
    {
        base.Begin(on);
        points[0] = new(Start.X, Start.Y);
        for (var i = 1; i < lengths.Length; i++)
            lengths[i] = lengths[i - 1] + Vector2.Distance(Point(i - 1), Point(i));
    }

    protected override Vector4 At(float progress)
    {
        if (progress == 1)
            return new(points[^1], 0, 0);

        // An ease that goes beyond an end of the way continues there in the same direction.
        var way = progress * lengths[^1];
        var step = Array.BinarySearch(lengths, way);
        step = Math.Clamp(step < 0 ? ~step - 1 : step, 0, lengths.Length - 2);
        var length = lengths[step + 1] - lengths[step];
        var part = length == 0 ? 0 : (way - lengths[step]) / length;
        return new(Vector2.Lerp(Point(step), Point(step + 1), part), 0, 0);
    }

    Vector2 Point(int step)
    {
        var (piece, part) = (step / StepsPerPiece, step % StepsPerPiece / (float)StepsPerPiece);
        if (part == 0)
            return points[piece];

        var (from, to) = (points[piece], points[piece + 1]);
        if (!isCurved)
            return Vector2.Lerp(from, to, part);

        // Catmull-Rom: the way through a point runs parallel to the line between its neighbours.
        var before = piece == 0 ? from * 2 - to : points[piece - 1];
        var after = piece + 2 == points.Length ? to * 2 - from : points[piece + 2];
        return from + part * ((to - before) / 2 +
            part * (before - from * 2.5f + to * 2 - after / 2 +
            part * ((from - to) * 1.5f + (after - before) / 2)));
    }
}

/// <summary>Hops to a place.</summary>
sealed class Leap(SceneObject thing, float height, int jumps, float seconds, Ease ease)
    : Glide(thing, thing, Property.Position, Axes.XY, seconds, ease)
{
    protected override Vector4 At(float progress)
    {
        var place = base.At(progress);
        var part = progress * jumps % 1;
        place.Y += height * 4 * part * (1 - part);
        return place;
    }
}

/// <summary>Throws something off and lets it swing back.</summary>
sealed class Punch(
    SceneObject thing, Property property, Vector4 by, float seconds, float vibrato, float elasticity)
    : Motion(thing, thing, property, seconds, Ease.OutQuad)
{
    readonly int swings = Math.Max((int)(vibrato * seconds) - 1, 1);

    protected override void Begin(Track on) => on.TakeShake(Outermost);

    protected override void Leave(Track on) => on.Shake(default, Outermost);

    protected override void Show(Track on, float progress, int turn)
    {
        var swing = MathF.Sin(progress * swings * MathF.PI);
        var fading = Math.Min((1 - progress) / (1 - 0.5f / swings), 1);
        on.Shake(progress == 1 ? default : by * swing * fading * (swing < 0 ? elasticity : 1), Outermost);
    }
}

/// <summary>Throws something about at random.</summary>
sealed class Shake(
    SceneObject thing, Property property, Vector4 strength, float seconds, float vibrato, float randomness, bool fades)
    : Motion(thing, thing, property, seconds, Ease.Linear)
{
    readonly int jolts = Math.Max((int)(vibrato * seconds), 2);
    readonly uint seed = (uint)thing.Stage.Tweens.Chance.Next();

    protected override void Begin(Track on) => on.TakeShake(Outermost);

    protected override void Leave(Track on) => on.Shake(default, Outermost);

    protected override void Show(Track on, float progress, int turn)
    {
        var way = progress * jolts;
        var jolt = (int)way;
        var offset = Vector4.Lerp(Jolt(jolt), Jolt(jolt + 1), way - jolt);
        on.Shake(progress == 1 ? default : offset * strength * (fades ? 1 - progress : 1), Outermost);
    }

    /// <summary>
    /// How far the thing is off its place after this jolt. Each jolt goes roughly against the one before. The first one
    /// starts at rest, and the last one ends there.
    /// </summary>
    Vector4 Jolt(int number)
    {
        if (number <= 0 || number >= jolts)
            return default;

        var noise = (seed + (uint)number) * 2654435769u;
        noise = (noise ^ noise >> 15) * 2246822519u;
        var stray = (noise >> 8) / (float)(1 << 24) * 2 - 1;
        var angle = (seed % 360 + number * 180 + stray * randomness) * MathF.PI / 180;
        return new(MathF.Cos(angle), MathF.Sin(angle), 0, 0);
    }
}

/// <summary>Hands the progress to an action.</summary>
sealed class Change(SceneObject owner, float seconds, Ease ease, Action<float> show) : Tween(owner, seconds)
{
    private protected override void Begin()
    {
    }

    private protected override void Show(double progress, int turn) =>
        show(ease.At((float)progress) + (LoopKind == LoopKind.Onward ? turn : 0));
}
