using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine.Spare;

/// <summary>Triangles whose colours run into each other, or that bend a picture.</summary>
public sealed class Mesh : Graphic
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly SKPaint paint = new();
    SKVertices? vertices;
    SKShader? texture;

    /// <param name="corners">Three for each triangle, around the object's pivot, in design units; y points up.</param>
    /// <param name="colors">One for each corner.</param>
    /// <param name="order">
    /// Needed only if triangles share corners: for each triangle, the indices of its three corners.
    /// </param>
    public void Set(
        ReadOnlySpan<Vector2> corners, ReadOnlySpan<SKColor> colors, ReadOnlySpan<ushort> order = default) =>
        Set(corners, colors, null, order);

    /// <param name="picture">A name from the resources.</param>
    /// <param name="places">The point of the picture at each corner, as fractions; (0, 0) is its upper left.</param>
    public void Set(
        ReadOnlySpan<Vector2> corners, string picture, ReadOnlySpan<Vector2> places,
        ReadOnlySpan<ushort> order = default)
    {
        var image = Stage.Resources.Picture(picture);
        var size = new Vector2(image.Width, image.Height);
        var points = new SKPoint[places.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = new(places[i].X * size.X, places[i].Y * size.Y);

        texture?.Dispose();
        texture = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth);
        Set(corners, default, points, order);
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (vertices == null)
            return;

        paint.Color = Veil(opacity);
        paint.Shader = texture;
        canvas.DrawVertices(vertices, texture == null ? SKBlendMode.Dst : SKBlendMode.Modulate, paint);
    }

    protected internal override void OnDestroy()
    {
        vertices?.Dispose();
        texture?.Dispose();
        paint.Dispose();
    }

    void Set(ReadOnlySpan<Vector2> corners, ReadOnlySpan<SKColor> colors, SKPoint[]? places, ReadOnlySpan<ushort> order)
    {
        var points = new SKPoint[corners.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = new(corners[i].X, -corners[i].Y);

        vertices?.Dispose();
        vertices = SKVertices.CreateCopy(
            SKVertexMode.Triangles, points, places, colors.IsEmpty ? null : colors.ToArray(),
            order.IsEmpty ? null : order.ToArray());
        Redraw();
    }
}
