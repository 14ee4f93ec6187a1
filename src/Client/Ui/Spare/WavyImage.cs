/*
 * Draws a picture on a grid of triangles whose corners drift with smooth noise. Bend rebuilds the
 * whole mesh from the properties and the running time: on creation, on a new size, when a wave
 * property changes while this works, and in updates while there is a wave to show. Noise depends
 * only on its arguments and a fixed table, so the same time and settings give the same shape.
 */
using System.Numerics;
using Glyphora.Engine.Spare;

namespace Glyphora.Client.Spare;

/// <summary>A picture that moves in waves, like jelly or a flag under water.</summary>
public sealed class WavyImage(string picture) : Component
{
    readonly Mesh mesh = new();
    float time;

    public bool PreserveAspect { get; init; }

    /// <summary>Into how many parts the picture is divided in each direction; 0 keeps it stiff.</summary>
    public int WaveSegments
    {
        get;
        set => Change(ref field, value);
    } = 3;

    /// <summary>How far a point may move, as a fraction of the picture's size.</summary>
    public float WaveStrength
    {
        get;
        set => Change(ref field, value);
    } = 0.15f;

    /// <summary>How differently neighbouring points move.</summary>
    public float WaveDiversity
    {
        get;
        set => Change(ref field, value);
    } = 0.5f;

    public float WaveSpeed { get; set; } = 0.5f;

    public bool WaveSpeedIgnoresTimeScale { get; init; } = true;

    protected override void OnCreate()
    {
        Object.Add(mesh);
        Bend();
    }

    protected override void OnSizeChanged() => Bend();

    protected override void OnUpdate()
    {
        if (WaveSegments < 1 || WaveSpeed == 0 || WaveStrength == 0)
            return;

        // The speed scales each step, not the sum, so changing it causes no jump.
        time += (WaveSpeedIgnoresTimeScale ? Stage.Clock.RealDelta : Stage.Clock.Delta) * WaveSpeed;
        Bend();
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        // Bend needs the object, so a value set earlier is only stored until the next Bend.
        if (IsWorking)
            Bend();
    }

    void Bend()
    {
        var parts = Math.Max(WaveSegments, 1);
        var density = MathF.Sqrt(WaveDiversity);
        var corners = new List<Vector2>();
        var places = new List<Vector2>();
        var order = new List<ushort>();
        var size = Size();
        for (var row = 0; row <= parts; row++)
        {
            for (var column = 0; column <= parts; column++)
            {
                var at = new Vector2(column, row) / parts;
                // Noise less 0.5 lies between -0.5 and 0.5, so a strength of 0.15 moves a point by
                // at most 0.075 of the size each way.
                var wave = WaveSegments < 1 ? default : WaveStrength * new Vector2(
                    Noise.At(at.X * density + time, at.Y * density) - 0.5f,
                    Noise.At(at.X * density, at.Y * density + time) - 0.5f);
                corners.Add((at + wave - Object.Pivot) * size);
                // Rows count upwards but the picture's own coordinates downwards, hence the flip.
                places.Add(new(at.X, 1 - at.Y));

                if (row == parts || column == parts)
                    continue;
                // The last row and column start no cell. With 3 parts, the first cell has corner 0
                // and above 4, giving triangles 0, 4, 5 and 5, 1, 0. Indexes fit a ushort up to
                // 255 parts.
                var corner = (ushort)(row * (parts + 1) + column);
                var above = (ushort)(corner + parts + 1);
                order.AddRange([corner, above, (ushort)(above + 1), (ushort)(above + 1), (ushort)(corner + 1), corner]);
            }
        }

        mesh.Set([.. corners], picture, [.. places], [.. order]);
    }

    Vector2 Size()
    {
        if (!PreserveAspect)
            return Object.Size;

        var image = Stage.Resources.Picture(picture);
        // The smaller ratio fits both sides: 200 by 100 in a 100 by 100 object becomes 100 by 50.
        return new Vector2(image.Width, image.Height) *
            Math.Min(Object.Width / image.Width, Object.Height / image.Height);
    }
}

/// <summary>Smooth random numbers: nearby points get similar values, all between 0 and 1.</summary>
static class Noise
{
    static readonly byte[] Order = Shuffle();

    public static float At(float x, float y)
    {
        // Floor, unlike a plain cast, also rounds negatives down: -0.25 is cell -1 with 0.75 left.
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        (x, y) = (x - column, y - row);
        var (across, up) = (Smooth(x), Smooth(y));
        var lower = float.Lerp(Slope(column, row, x, y), Slope(column + 1, row, x - 1, y), across);
        var upper = float.Lerp(Slope(column, row + 1, x, y - 1), Slope(column + 1, row + 1, x - 1, y - 1), across);
        return Math.Clamp(0.5f + float.Lerp(lower, upper, up) * 0.7f, 0, 1);
    }

    /// <summary>
    /// Flat at 0 and 1, so cells join without creases.
    /// </summary>
    static float Smooth(float part) => part * part * part * (part * (part * 6 - 15) + 10);

    /// <summary>The influence of one corner of a grid cell on a point in it.</summary>
    static float Slope(int column, int row, float x, float y)
    {
        // The masks wrap negative cells too, and repeat the pattern every 256 cells.
        var (sin, cos) = MathF.SinCos(Order[(Order[column & 255] + row) & 255] * MathF.Tau / 256);
        return x * cos + y * sin;
    }

    static byte[] Shuffle()
    {
        var order = Enumerable.Range(0, 256).Select(number => (byte)number).ToArray();
        // The fixed seed gives every picture the same table.
        new Random(1).Shuffle(order);
        return order;
    }
}
