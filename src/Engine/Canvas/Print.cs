using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// A painting that a worker turns into a picture, while the game goes on. Several graphics may show the same one.
/// </summary>
sealed class Print
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    readonly Task<(SKImage Image, SKPointI Corner)> work;

    /// <param name="steps">What the painter did, on a canvas as large as the area.</param>
    /// <param name="area">Where that lies in pixels, from the painted box's upper left corner.</param>
    public Print(SKPicture steps, SKRectI area, float sharpness, Matrix3x2 shape, PrintKey? key)
    {
        Shape = shape;
        Key = key;
        work = Task.Run(() => Make(steps, area, sharpness));
    }

    /// <summary>Waits for the worker, if need be.</summary>
    public SKImage Image => work.Result.Image;

    /// <summary>The pixel of the picture where the painted box has its upper left corner.</summary>
    public SKPointI Corner => work.Result.Corner;

    public bool IsReady => work.IsCompleted;

    /// <returns>Whether the picture is ready when so much time has passed.</returns>
    public bool Wait(TimeSpan patience) => work.Wait(patience);

    /// <summary>Whether the picture has been disposed, for example to make room for others.</summary>
    public bool IsGone { get; private set; }

    /// <summary>The scale and angle that the picture is painted for, as a way from design units to pixels.</summary>
    public Matrix3x2 Shape { get; }

    /// <summary>Null when only one graphic shows it.</summary>
    public PrintKey? Key { get; }

    public long Bytes => work.IsCompletedSuccessfully ? 4L * Image.Width * Image.Height : 0;

    /// <summary>The drawn frame that showed it last.</summary>
    public int LastSeen { get; set; }

    public void Dispose()
    {
        IsGone = true;
        work.ContinueWith(
            static done => done.Result.Image.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
    }

    static (SKImage Image, SKPointI Corner) Make(SKPicture steps, SKRectI area, float sharpness)
    {
        using (steps)
        using (var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height)))
        {
            if (sharpness < 1)
            {
                using var small = SKSurface.Create(
                    new SKImageInfo((int)(area.Width * sharpness) + 2, (int)(area.Height * sharpness) + 2));
                small.Canvas.Scale(sharpness);
                small.Canvas.DrawPicture(steps);
                surface.Canvas.Scale(1 / sharpness);
                surface.Canvas.DrawSurface(small, 0, 0, Smooth, null);
            }
            else
            {
                surface.Canvas.DrawPicture(steps);
            }

            var used = surface.Used();
            return (surface.Snapshot(used), new(-area.Left - used.Left, -area.Top - used.Top));
        }
    }
}

public static class SurfaceExtensions
{
    /// <summary>The part that isn't clear, with an edge that keeps it smooth when it is turned.</summary>
    public static SKRectI Used(this SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        var all = pixels.GetPixelSpan<uint>();
        var (left, top, right, bottom) = (pixels.Width, pixels.Height, 0, 0);
        for (var y = 0; y < pixels.Height; y++)
        {
            var row = all.Slice(y * pixels.Width, pixels.Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;

            (top, bottom) = (Math.Min(top, y), y + 1);
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
        }

        return right == 0
            ? new(0, 0, 1, 1)
            : new(Math.Max(0, left - 1), Math.Max(0, top - 1),
                Math.Min(pixels.Width, right + 1), Math.Min(pixels.Height, bottom + 1));
    }
}

/// <summary>What makes two paintings equal.</summary>
readonly record struct PrintKey(object Painting, Vector2 Size, Matrix3x2 Shape);
