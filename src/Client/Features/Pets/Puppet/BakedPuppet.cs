using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>A puppet whose parts are painted only once, by worker threads, and then just moved and bent.</summary>
sealed class BakedPuppet : Puppet, IDisposable
{
    /// <summary>A part that bends is divided into this many meshes in each direction.</summary>
    const int Meshes = 4;

    /// <summary>At this distance from its root, a part is turned by the whole angle of its bend.</summary>
    const float BendReach = 280;

    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly ushort[] Triangles = [.. Enumerable.Range(0, Meshes * Meshes).SelectMany(Corners)];

    readonly Task<Piece?>[] pieces;
    readonly SKPaint paint = new();
    readonly SKPoint[] bent = new SKPoint[(Meshes + 1) * (Meshes + 1)];

    /// <param name="resolution">How many pixels one unit of the pet's drawing takes.</param>
    public BakedPuppet(Breed breed, float resolution) : base(breed) =>
        pieces = [.. Enum.GetValues<PetPart>().Select(part => Task.Run(() => Bake(breed, part, resolution)))];

    public float Opacity { get; set; } = 1;

    /// <summary>
    /// A filter for all parts, which may turn the pet into a silhouette. Null for the pet's own colours.
    /// </summary>
    public SKColorFilter? Shade { get; set; }

    public void Dispose()
    {
        paint.Dispose();
        foreach (var piece in pieces)
            piece.ContinueWith(static done => done.Result?.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    protected override void Put(SKCanvas canvas, PetPart part, float opacity = 1)
    {
        if (opacity > 0 && pieces[(int)part].Result is { } piece)
            canvas.DrawImage(piece.Image, piece.Box, Smooth, Dip(opacity, null));
    }

    protected override void Bend(SKCanvas canvas, PetPart part, SKPoint root, float bend)
    {
        if (pieces[(int)part].Result is not { } piece)
            return;

        for (var i = 0; i < bent.Length; i++)
        {
            var arm = Knot(piece.Box, i) - root;
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(bend) * arm.Length / BendReach);
            bent[i] = root + new SKPoint(arm.X * cos - arm.Y * sin, arm.X * sin + arm.Y * cos);
        }

        using var net = SKVertices.CreateCopy(SKVertexMode.Triangles, bent, piece.Knots, null, Triangles);
        canvas.DrawVertices(net, SKBlendMode.Modulate, Dip(1, piece.Texture));
    }

    SKPaint Dip(float opacity, SKShader? texture)
    {
        paint.Color = SKColors.White.WithAlpha((byte)(255 * Math.Min(opacity, 1) * Opacity));
        paint.Shader = texture;
        paint.ColorFilter = Shade;
        return paint;
    }

    /// <returns>The painted part; null if the breed doesn't have it.</returns>
    static Piece? Bake(Breed breed, PetPart part, float resolution)
    {
        using var recorder = new SKPictureRecorder();
        breed.Paint(recorder.BeginRecording(new(-500, -900, 500, 200), useRTree: true), part);
        using var steps = recorder.EndRecording();
        if (steps.CullRect.IsEmpty)
            return null;

        var all = SKRect.Inflate(steps.CullRect, 2 / resolution, 2 / resolution);
        using var surface = SKSurface.Create(
            new SKImageInfo((int)(all.Width * resolution), (int)(all.Height * resolution)));
        surface.Canvas.Scale(resolution);
        surface.Canvas.DrawPicture(steps, -all.Left, -all.Top);

        // The picture is cut to what was painted, since even a transparent pixel takes time to draw.
        var used = surface.Used();
        var place = SKMatrix.CreateScaleTranslation(1 / resolution, 1 / resolution, all.Left, all.Top);
        return new(surface.Snapshot(used), place.MapRect(used));
    }

    static SKPoint Knot(SKRect box, int index) => new(
        box.Left + box.Width * (index % (Meshes + 1)) / Meshes, box.Top + box.Height * (index / (Meshes + 1)) / Meshes);

    static IEnumerable<ushort> Corners(int mesh) => new[] { 0, 1, Meshes + 1, 1, Meshes + 2, Meshes + 1 }
        .Select(corner => (ushort)(mesh + mesh / Meshes + corner));

    sealed record Piece(SKImage Image, SKRect Box) : IDisposable
    {
        public SKShader Texture { get; } = Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth);

        /// <summary>The corners of the meshes, as points of the picture.</summary>
        public SKPoint[] Knots { get; } =
            [.. Enumerable.Range(0, (Meshes + 1) * (Meshes + 1)).Select(i => Knot(Image.Info.Rect, i))];

        public void Dispose()
        {
            Texture.Dispose();
            Image.Dispose();
        }
    }
}
