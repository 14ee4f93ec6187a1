using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Which of a property's numbers a tween changes.</summary>
[Flags]
enum Axes
{
    X = 1,
    Y = 2,
    XY = X | Y,
    All = 15,
}

static class AxesExtensions
{
    public static bool Has(this Axes axes, int axis) => ((int)axes >> axis & 1) != 0;
}

/// <summary>
/// Something that a tween can change in a thing, such as its position: up to four numbers that are read and written
/// together.
/// </summary>
sealed class Property(Func<object, Vector4> read, Action<object, Vector4> write)
{
    public static readonly Property Position = Of<SceneObject>(
        static thing => new(thing.Position, 0, 0), static (thing, value) => thing.Position = new(value.X, value.Y));

    public static readonly Property Scale = Of<SceneObject>(
        static thing => new(thing.Scale, 0, 0), static (thing, value) => thing.Scale = new(value.X, value.Y));

    public static readonly Property Size = Of<SceneObject>(
        static thing => new(thing.Size, 0, 0), static (thing, value) => thing.Size = new(value.X, value.Y));

    public static readonly Property Rotation = Of<SceneObject>(
        static thing => new(thing.Rotation, 0, 0, 0), static (thing, value) => thing.Rotation = value.X);

    public static readonly Property Alpha = Of<Group>(
        static group => new(group.Alpha, 0, 0, 0), static (group, value) => group.Alpha = value.X);

    public static readonly Property Tint = Of<Painted>(
        static thing => ToNumbers(thing.Tint), static (thing, value) => thing.Tint = ToColour(value));

    public Vector4 Read(object thing) => read(thing);

    public void Write(object thing, Vector4 value) => write(thing, value);

    /// <summary>Writes some of the numbers and leaves the others as they are.</summary>
    public void Write(object thing, Axes axes, Vector4 value)
    {
        var whole = read(thing);
        for (var i = 0; i < 4; i++)
        {
            if (axes.Has(i))
                whole[i] = value[i];
        }

        write(thing, whole);
    }

    public static Vector4 ToNumbers(SKColor colour) => new(colour.Red, colour.Green, colour.Blue, colour.Alpha);

    public static SKColor ToColour(Vector4 value)
    {
        // An ease that overshoots must not turn the brightest channel into a dark one.
        value = Vector4.Clamp(value + new Vector4(0.5f), Vector4.Zero, new(255));
        return new((byte)value.X, (byte)value.Y, (byte)value.Z, (byte)value.W);
    }

    static Property Of<T>(Func<T, Vector4> read, Action<T, Vector4> write) where T : class =>
        new(thing => read((T)thing), (thing, value) => write((T)thing, value));
}
