using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// Many small things that fly and fade: <c>Sparks.Emit(20);</c> or <c>yield return Coins.Fly(12, to: Balance);</c> One
/// call draws them all, however many they are. A routine can wait until the last one is gone.
/// </summary>
public sealed class Particles : Graphic, IAwaited
{
    readonly ParticleSheet sheet;
    Particle[] all = [];
    int count;
    float due, playingFor;
    Vector2 target;
    Matrix3x2 place;

    /// <param name="pictures">Each particle shows one of them. Without any, particles are round dots.</param>
    public Particles(params string[] pictures) => sheet = new(pictures);

    /// <summary>Each particle shows this painting, tinted.</summary>
    public Particles(Action<SKCanvas, SKRect> painter) => sheet = new([], painter);

    // How particles are born

    /// <summary>The largest number of particles that live at the same time.</summary>
    public int Most { get; init; } = 500;

    /// <summary>
    /// How many particles are born in a second, after <see cref="Play"/>. As a <see cref="Trail"/>, this is for each
    /// particle that leaves one.
    /// </summary>
    public float Rate { get; set; }

    /// <summary>For how many seconds particles are born after <see cref="Play"/>.</summary>
    public float Duration { get; set; } = float.PositiveInfinity;

    /// <summary>Particles are born anywhere in a rectangle of this size around the pivot.</summary>
    public Vector2 Area { get; set; }

    /// <summary>How long particles live, in seconds.</summary>
    public Between Life { get; set; } = 1;

    public Between Speed { get; set; } = (100, 300);

    /// <summary>In which direction particles are thrown, in degrees: 0 is to the right, 90 upwards.</summary>
    public Between Direction { get; set; } = (0, 360);

    public Between Size { get; set; } = 20;

    public Between Rotation { get; set; }

    public Between Spin { get; set; }

    /// <summary>Each particle gets one of these colours.</summary>
    public SKColor[] Tints { get; set; } = [SKColors.White];

    // What happens to them

    /// <summary>Added to the velocity in a second; y points up.</summary>
    public Vector2 Gravity { get; set; }

    /// <summary>Which part of its velocity a particle loses in a second, roughly.</summary>
    public float Drag { get; set; }

    /// <summary>
    /// Colours from birth to end, evenly spaced. They are multiplied with the particle's own. Without them particles
    /// fade away, unless they fly to a target.
    /// </summary>
    public SKColor[]? Colours { get; set; }

    /// <summary>Sizes from birth to end, evenly spaced, as parts of the particle's own.</summary>
    public float[] Sizes { get; set; } = [1];

    /// <summary>The object at which all particles arrive at the end of their life, even if it moves.</summary>
    public SceneObject? Target { get; set; }

    /// <summary>Whether particles stay where they are when the object moves away, like smoke.</summary>
    public bool StaysBehind { get; init; }

    /// <summary>Further particles, which are born along the way of each of these.</summary>
    public Particles? Trail { get; set; }

    /// <summary>Further particles: <see cref="EndingCount"/> of them are born where one of these ends.</summary>
    public Particles? Ending { get; set; }

    public int EndingCount { get; set; } = 8;

    /// <summary>Raised when a particle's life is over, as when a coin arrives.</summary>
    public event Action? Ended;

    /// <summary>The living particles, to be read and changed. Valid until the next frame.</summary>
    public Span<Particle> Live => all.AsSpan(0, count);

    public bool IsPlaying => playingFor > 0;

    /// <summary>Whether no particle is left, and no more will be born.</summary>
    public bool IsOver => count == 0 && !IsPlaying;

    /// <summary>Starts the pictures now, so that the first particles don't have to wait for them.</summary>
    public void Bake()
    {
        if (Stage.Screen.IsPainted)
            sheet.Prepare(this);
    }

    /// <summary>Lets particles be born at the <see cref="Rate"/>.</summary>
    public Particles Play()
    {
        playingFor = Duration;
        return this;
    }

    public void Clear()
    {
        count = 0;
        Redraw();
    }

    /// <summary>Lets this many particles be born at once; none while the object is switched off.</summary>
    /// <param name="at">Around the object's pivot; else in the <see cref="Area"/>.</param>
    public Particles Emit(int number, Vector2? at = null)
    {
        if (!IsWorking)
            return this;

        var chance = Stage.Tweens.Chance;
        for (number = Math.Min(number, Most - count); number > 0; number--)
        {
            if (count == all.Length)
                Array.Resize(ref all, Math.Min(Math.Max(count * 2, 16), Most));

            var (sin, cos) = MathF.SinCos(Direction.Draw(chance) * MathF.PI / 180);
            all[count++] = new()
            {
                Position = at ?? new Vector2(chance.NextSingle() - 0.5f, chance.NextSingle() - 0.5f) * Area,
                Velocity = new Vector2(cos, sin) * Speed.Draw(chance),
                Life = Math.Max(Life.Draw(chance), 0.001f),
                Size = Size.Draw(chance),
                Rotation = Rotation.Draw(chance),
                Spin = Spin.Draw(chance),
                Tint = Tints[chance.Next(Tints.Length)],
                Picture = chance.Next(sheet.Count),
            };
        }

        Redraw();
        return this;
    }

    /// <summary>Lets this many particles fly to an object, where they arrive when their life is over.</summary>
    public Particles Fly(int number, SceneObject to)
    {
        Target = to;
        return Emit(number);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (count > 0)
            sheet.Draw(canvas, this, opacity);
    }

    protected internal override void OnUpdate()
    {
        var seconds = Stage.Clock.Delta;
        if (seconds <= 0)
            return;

        if (StaysBehind)
            StayBehind();
        if (count > 0)
        {
            Redraw();
            Move(seconds);
        }

        if (IsPlaying)
        {
            due += Rate * Math.Min(seconds, playingFor);
            playingFor -= seconds;
            Emit(TakeWhole(ref due));
        }
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        count = 0;
        playingFor = 0;
    }

    protected internal override void OnDestroy() => sheet.Dispose();

    void Move(float seconds)
    {
        if (Target.Alive() is { } goal)
            target = Object.FromWorld(goal.ToWorld.Translation);

        var slowing = MathF.Exp(-Drag * seconds);
        for (var i = 0; i < count; i++)
        {
            ref var one = ref all[i];
            var before = one.Progress;
            one.Age += seconds;
            one.Velocity = (one.Velocity + Gravity * seconds) * slowing;
            one.Rotation += one.Spin * seconds;
            if (Target == null)
                one.Position += one.Velocity * seconds;
            else
                Approach(ref one, before, seconds);

            if (Trail != null)
                LeaveTrail(ref one, seconds);
            if (one.Age >= one.Life)
                End(i--);
        }
    }

    /// <summary>Moves a particle as it was thrown at first, and then ever faster to the target.</summary>
    void Approach(ref Particle one, float before, float seconds)
    {
        var (was, now) = (before * before, one.Progress * one.Progress);
        one.Position += one.Velocity * seconds * (1 - now);
        one.Position += (target - one.Position) * (now >= 1 ? 1 : (now - was) / (1 - was));
    }

    void LeaveTrail(ref Particle one, float seconds)
    {
        one.TrailDue += Trail!.Rate * seconds;
        if (TakeWhole(ref one.TrailDue) is > 0 and var number)
            Trail.Emit(number, In(Trail, one.Position));
    }

    /// <summary>
    /// Takes the whole part of a number that grows a little in each frame. No part may be lost: each particle may stand
    /// for a coin.
    /// </summary>
    static int TakeWhole(ref float due)
    {
        var whole = (int)(due + 0.001f);
        due -= whole;
        return whole;
    }

    void End(int index)
    {
        var place = all[index].Position;
        all[index] = all[--count];
        Ending?.Emit(EndingCount, In(Ending, place));
        if (Ended == null)
            return;

        try
        {
            Ended();
        }
        catch (Exception exception)
        {
            Log.Error($"What happens when a particle of {Object} ends failed", exception);
        }
    }

    Vector2 In(Particles other, Vector2 point) =>
        other.Object == Object ? point : other.Object.FromWorld(Object.AtWorld(point));

    void StayBehind()
    {
        var now = Object.ToWorld;
        if (now != place && count > 0 && Matrix3x2.Invert(now, out var inverse))
        {
            var moved = place * inverse;
            foreach (ref var one in Live)
                one.Position = Vector2.Transform(one.Position, moved);
        }

        place = now;
    }
}
