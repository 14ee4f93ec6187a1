/*
 * Draws the living particles with a single atlas call, from a strip of square cells with one
 * picture in each. Draw first has Prepare record the strip and hand it to a worker, then fills
 * three parallel arrays with each particle's cell, placement and colour, and waits for the image
 * only at the end. The strip is kept until the wanted cell size changes, so the image and the cell
 * size must change together.
 */
using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>The pictures of particles side by side in one, so that all particles are drawn by one call.</summary>
sealed class ParticleSheet(string[] pictures, Action<SKCanvas, SKRect>? painter = null) : IDisposable
{
    const int LargestCell = 512;

    static readonly SKColor[] Lasting = [SKColors.White], Fading = [SKColors.White, SKColors.White.WithAlpha(0)];
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    Task<SKImage>? image;
    /// <summary>
    /// Side of one cell in pixels, including the clear edge of one pixel on either side.
    /// </summary>
    int cell;
    SKRect[] cells = [];
    SKRotationScaleMatrix[] places = [];
    SKColor[] colours = [];

    /// <summary>
    /// At least 1, as a painter or the plain dot also fills one cell.
    /// </summary>
    public int Count => Math.Max(pictures.Length, 1);

    public void Draw(SKCanvas canvas, Particles particles, float opacity)
    {
        var live = particles.Live;
        // Without colours of their own, particles fade out, but those with a target stay visible
        // until they arrive.
        var colouring = particles.Colours ?? (particles.Target == null ? Fading : Lasting);
        // Must come before the loop, which measures with the cell size set here.
        Prepare(particles);
        MakeRoom(live.Length, particles.Most);
        // Runs over the whole arrays, since the atlas call takes them at full length and entries
        // of particles now gone would be drawn again.
        for (var i = 0; i < cells.Length; i++)
        {
            if (i >= live.Length)
            {
                places[i] = default; // too small to be seen
                continue;
            }

            ref var one = ref live[i];
            var size = one.Size * At(particles.Sizes, one.Progress);
            cells[i] = SKRect.Create(one.Picture * cell, 0, cell, cell);
            // The clear edge doesn't count towards the size, hence cell - 2. Rotation and y change
            // sign because the canvas's y points down.
            places[i] = SKRotationScaleMatrix.Create(
                size / (cell - 2), -one.Rotation * MathF.PI / 180,
                one.Position.X, -one.Position.Y, cell / 2f, cell / 2f);
            colours[i] = Multiply(one.Tint, At(colouring, one.Progress), opacity);
        }

        canvas.DrawAtlas(image!.Result, cells, places, colours, SKBlendMode.Modulate, Smooth, null);
    }

    /// <summary>
    /// Lets a worker make the pictures, for the size in which they are shown. Whoever draws them waits for it.
    /// </summary>
    public void Prepare(Particles particles)
    {
        // A largest size of 20 at a screen scale of 2 gives 40, plus 2 for the edges: 42.
        var wanted = (int)Math.Clamp(particles.Size.Most * particles.Object.Stage.Screen.Scale, 4, LargestCell - 2) + 2;
        if (image != null && wanted == cell)
            return;

        Dispose();
        cell = wanted;
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(cell * Count, cell));
        for (var i = 0; i < Count; i++)
        {
            // A clear edge of one pixel keeps neighbours out and turned edges smooth.
            var box = SKRect.Create(i * cell + 1, 1, cell - 2, cell - 2);
            if (pictures.Length > 0)
                Paint(canvas, Stage.Resources.Picture(pictures[i]), box);
            else if (painter != null)
                painter(canvas, box);
            else
                PaintDot(canvas, box);
        }

        var steps = recorder.EndRecording();
        var size = new SKImageInfo(cell * Count, cell);
        image = Task.Run(() => Make(steps, size));
    }

    public void Dispose()
    {
        // The worker may still be drawing, so the image is disposed of once it is done.
        image?.ContinueWith(static done => done.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        image = null;
    }

    static SKImage Make(SKPicture steps, SKImageInfo size)
    {
        using (steps)
        using (var surface = SKSurface.Create(size))
        {
            surface.Canvas.DrawPicture(steps);
            return surface.Snapshot();
        }
    }

    void MakeRoom(int count, int most)
    {
        if (cells.Length >= count)
            return;

        // Doubling makes resizing rare: 17 particles get room for 34. Emit keeps the count within
        // most, so the cap still leaves enough.
        var room = Math.Min(Math.Max(count * 2, 16), most);
        Array.Resize(ref cells, room);
        Array.Resize(ref places, room);
        Array.Resize(ref colours, room);
    }

    static void Paint(SKCanvas canvas, SKImage picture, SKRect box)
    {
        // The smaller ratio fits the whole picture: 200 by 100 in a box of 40 becomes 40 by 20,
        // centred.
        var scale = Math.Min(box.Width / picture.Width, box.Height / picture.Height);
        var (width, height) = (picture.Width * scale, picture.Height * scale);
        canvas.DrawImage(
            picture, SKRect.Create(box.MidX - width / 2, box.MidY - height / 2, width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    static void PaintDot(SKCanvas canvas, SKRect box)
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawOval(box, paint);
    }

    static float At(float[] values, float progress)
    {
        var (index, part) = Split(values.Length, progress);
        return part == 0 ? values[index] : float.Lerp(values[index], values[index + 1], part);
    }

    static SKColor At(SKColor[] values, float progress)
    {
        var (index, part) = Split(values.Length, progress);
        if (part == 0)
            return values[index];

        var (one, next) = (Property.ToNumbers(values[index]), Property.ToNumbers(values[index + 1]));
        return Property.ToColour(Vector4.Lerp(one, next, part));
    }

    static (int Index, float Part) Split(int length, float progress)
    {
        // Three values at progress 0.75 give 1.5: index 1, part 0.5. At progress 1 the part is 0,
        // so callers don't read past the last value.
        var way = progress * (length - 1);
        return ((int)way, way - (int)way);
    }

    /// <summary>
    /// Channels run to 255, so the product is divided by that once; opacity scales only the alpha.
    /// </summary>
    static SKColor Multiply(SKColor one, SKColor other, float opacity) => Property.ToColour(
        Property.ToNumbers(one) * Property.ToNumbers(other) / 255 * new Vector4(1, 1, 1, opacity));
}
