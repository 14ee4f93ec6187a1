using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// How things move: <c>yield return Amount.Rise(by: 120, seconds: 0.6f, Ease.OutBack);</c> If <c>from</c> is given, the
/// thing is put there at once. If two tweens move the same property, the newer one counts. Punches and shakes are added
/// to it.
/// </summary>
public static class Moves
{
    const Ease Usual = Ease.OutQuad;

    // Position

    public static Tween Move(
        this SceneObject thing, Vector2 to, float seconds, Ease ease = Usual, Vector2? from = null) =>
        Run(thing, Property.Position, Axes.XY, Numbers(to), seconds, ease, Numbers(from));

    public static Tween MoveX(this SceneObject thing, float to, float seconds, Ease ease = Usual, float? from = null) =>
        Run(thing, Property.Position, Axes.X, Number(to), seconds, ease, Number(from));

    public static Tween MoveY(this SceneObject thing, float to, float seconds, Ease ease = Usual, float? from = null) =>
        Run(thing, Property.Position, Axes.Y, Upwards(to), seconds, ease, Upwards(from));

    public static Tween Shift(this SceneObject thing, Vector2 by, float seconds, Ease ease = Usual) =>
        Run(thing, Property.Position, Axes.XY, Numbers(by), seconds, ease, isRelative: true);

    /// <summary>Moves to the right, or to the left by a negative number.</summary>
    public static Tween Slide(this SceneObject thing, float by, float seconds, Ease ease = Usual) =>
        Run(thing, Property.Position, Axes.X, Number(by), seconds, ease, isRelative: true);

    /// <summary>Moves upwards, or downwards by a negative number.</summary>
    public static Tween Rise(this SceneObject thing, float by, float seconds, Ease ease = Usual) =>
        Run(thing, Property.Position, Axes.Y, Upwards(by), seconds, ease, isRelative: true);

    /// <summary>
    /// Moves to where another object is, even if that moves meanwhile. The two may stand anywhere in the tree.
    /// </summary>
    /// <param name="easeY">Another curve for the way up or down bends the flight.</param>
    public static Tween Fly(
        this SceneObject thing, SceneObject to, float seconds, Ease ease = Usual, Ease? easeY = null) =>
        Start(thing, new Flight(thing, to, seconds, ease, easeY ?? ease));

    /// <summary>The position that would put an object onto another one, wherever in the tree that stands.</summary>
    public static Vector2 PositionOn(this SceneObject thing, SceneObject other)
    {
        var place = other.ToWorld.Translation;
        return thing.Position + (thing.Parent?.FromWorld(place) ?? place) - thing.LocalPosition;
    }

    /// <summary>Moves through all these positions, at an even speed.</summary>
    /// <param name="curved">Whether the way is one smooth curve; else it runs straight from point to point.</param>
    public static Tween Follow(
        this SceneObject thing, Vector2[] path, float seconds, Ease ease = Usual, bool curved = true) =>
        Start(thing, new Journey(thing, path, curved, seconds, ease));

    public static Tween Jump(
        this SceneObject thing, Vector2 to, float height, float seconds, int jumps = 1, Ease ease = Ease.Linear) =>
        Start(thing, new Leap(thing, height, Math.Max(jumps, 1), seconds, ease) { To = Numbers(to) });

    // Scale, rotation, size

    public static Tween Grow(this SceneObject thing, float to, float seconds, Ease ease = Usual, float? from = null) =>
        thing.Grow(new Vector2(to), seconds, ease, from is { } start ? new(start) : null);

    public static Tween Grow(
        this SceneObject thing, Vector2 to, float seconds, Ease ease = Usual, Vector2? from = null) =>
        Run(thing, Property.Scale, Axes.XY, Numbers(to), seconds, ease, Numbers(from));

    /// <summary>Adds to the scale: (0, -0.2) squashes a thing by a fifth of its design height.</summary>
    public static Tween Stretch(this SceneObject thing, Vector2 by, float seconds, Ease ease = Usual) =>
        Run(thing, Property.Scale, Axes.XY, Numbers(by), seconds, ease, isRelative: true);

    /// <summary>Swells and sinks for ever, as a button does that waits to be pressed.</summary>
    public static Sequence Breathe(this SceneObject thing, float to = 1.04f, float seconds = 0.9f)
    {
        thing.IsCalm = true;
        return thing.Sequence()
            .Append(thing.Grow(to, seconds, Ease.InOutSine))
            .Append(thing.Grow(1, seconds, Ease.InOutSine))
            .Loop();
    }

    /// <summary>Turns to an angle in degrees, counterclockwise.</summary>
    public static Tween Turn(this SceneObject thing, float to, float seconds, Ease ease = Usual, float? from = null) =>
        Run(thing, Property.Rotation, Axes.X, Number(to), seconds, ease, Number(from));

    /// <summary>Turns by an angle in degrees, counterclockwise.</summary>
    public static Tween Spin(this SceneObject thing, float by, float seconds, Ease ease = Usual) =>
        Run(thing, Property.Rotation, Axes.X, Number(by), seconds, ease, isRelative: true);

    public static Tween Resize(this SceneObject thing, Vector2 to, float seconds, Ease ease = Usual) =>
        Run(thing, Property.Size, Axes.XY, Numbers(to), seconds, ease);

    public static Tween ResizeY(this SceneObject thing, float to, float seconds, Ease ease = Usual) =>
        Run(thing, Property.Size, Axes.Y, Upwards(to), seconds, ease);

    // Looks

    /// <summary>Fades the object with all that is below it, through its <see cref="Group"/>.</summary>
    public static Tween Fade(
        this SceneObject thing, float to, float seconds, Ease ease = Ease.Linear, float? from = null) =>
        Run(thing, thing.GetOrAdd<Group>(), Property.Alpha, Axes.X, Number(to), seconds, ease, Number(from));

    /// <summary>Changes the colour that a graphic is multiplied with. Its alpha fades this graphic alone.</summary>
    public static Tween TintTo(this Painted graphic, SKColor to, float seconds) =>
        Run(graphic.Object, graphic, Property.Tint, Axes.All, Property.ToNumbers(to), seconds, Ease.Linear);

    // Punches and shakes

    /// <summary>Swells and swings back.</summary>
    /// <param name="by">What is added to the scale when the thing is largest.</param>
    /// <param name="vibrato">How often it swings in a second; it swells at least once.</param>
    /// <param name="elasticity">How far it swings to the other side; 1 is equally far.</param>
    public static Tween Punch(
        this SceneObject thing, float by, float seconds, float vibrato = 1, float elasticity = 1) =>
        thing.Punch(new Vector2(by), seconds, vibrato, elasticity);

    public static Tween Punch(
        this SceneObject thing, Vector2 by, float seconds, float vibrato = 1, float elasticity = 1) =>
        Start(thing, new Punch(thing, Property.Scale, Numbers(by), seconds, vibrato, elasticity));

    public static Tween PunchPosition(
        this SceneObject thing, Vector2 by, float seconds, float vibrato = 10, float elasticity = 1) =>
        Start(thing, new Punch(thing, Property.Position, Numbers(by), seconds, vibrato, elasticity));

    public static Tween PunchRotation(this SceneObject thing, float by, float seconds, float vibrato = 10) =>
        Start(thing, new Punch(thing, Property.Rotation, Number(by), seconds, vibrato, elasticity: 1));

    /// <summary>Throws the object about.</summary>
    /// <param name="strength">How far, in design units.</param>
    /// <param name="vibrato">How often in a second.</param>
    /// <param name="randomness">How far a jolt may stray from the line of the one before, in degrees.</param>
    /// <param name="fades">Whether it calms down; else it ends suddenly.</param>
    public static Tween Shake(
        this SceneObject thing, float seconds, float strength = 12, float vibrato = 25, float randomness = 90,
        bool fades = true) =>
        Start(thing, new Shake(
            thing, Property.Position, new(strength, strength, 0, 0), seconds, vibrato, randomness, fades));

    /// <param name="strength">How far, in degrees.</param>
    public static Tween ShakeRotation(
        this SceneObject thing, float seconds, float strength = 12, float vibrato = 25, float randomness = 90,
        bool fades = true) =>
        Start(thing, new Shake(thing, Property.Rotation, Number(strength), seconds, vibrato, randomness, fades));

    public static Tween ShakeScale(this SceneObject thing, float seconds, float strength, float vibrato) =>
        Start(thing, new Shake(
            thing, Property.Scale, new(strength, strength, 0, 0), seconds, vibrato, randomness: 90, fades: true));

    // Anything else

    /// <summary>Changes any number: <c>Object.Animate(0, 1, seconds: 1.5f, value => Bar.Value = value);</c></summary>
    public static Tween Animate(
        this SceneObject owner, float from, float to, float seconds, Action<float> set, Ease ease = Ease.Linear) =>
        Start(owner, new Change(owner, seconds, ease, part => set(part == 1 ? to : from + (to - from) * part)));

    /// <summary>Counts from one balance to another, exactly, however large they are.</summary>
    public static Tween Count(
        this SceneObject owner, decimal from, decimal to, float seconds, Action<decimal> set,
        Ease ease = Ease.Linear) =>
        Start(owner, new Change(
            owner, seconds, ease, part => set(part == 1 ? to : from + (to - from) * (decimal)part)));

    /// <summary>Begins a sequence that ends with this object.</summary>
    public static Sequence Sequence(this SceneObject owner) => Start(owner, new Sequence(owner));

    /// <summary>Ends all that moves this object, and the sequences it has begun.</summary>
    /// <param name="finish">Whether everything arrives at its end; else it stops where it is.</param>
    public static void StopTweens(this SceneObject thing, bool finish = false) =>
        thing.Stage.Tweens.StopAll(thing, finish);

    public static bool IsMoving(this SceneObject thing) => thing.Stage.Tweens.IsMoving(thing);

    static Tween Run(
        SceneObject owner, object thing, Property property, Axes axes, Vector4 to, float seconds, Ease ease,
        Vector4? from = null, bool isRelative = false)
    {
        if (from is { } start)
            property.Write(thing, axes, start);
        return Start(owner, new Glide(owner, thing, property, axes, seconds, ease)
        {
            From = from,
            To = to,
            IsRelative = isRelative,
        });
    }

    static Tween Run(
        SceneObject thing, Property property, Axes axes, Vector4 to, float seconds, Ease ease,
        Vector4? from = null, bool isRelative = false) =>
        Run(thing, thing, property, axes, to, seconds, ease, from, isRelative);

    static T Start<T>(SceneObject owner, T tween) where T : Tween => owner.Stage.Tweens.Start(tween);

    static Vector4 Number(float value) => new(value, 0, 0, 0);

    static Vector4? Number(float? value) => value is { } number ? Number(number) : null;

    static Vector4 Upwards(float value) => new(0, value, 0, 0);

    static Vector4? Upwards(float? value) => value is { } number ? Upwards(number) : null;

    static Vector4 Numbers(Vector2 value) => new(value, 0, 0);

    static Vector4? Numbers(Vector2? value) => value is { } numbers ? Numbers(numbers) : null;
}
