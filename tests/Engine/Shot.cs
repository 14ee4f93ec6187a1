using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine.Tests;

/// <summary>What the screen shows now. Points are design units around its middle, and y points up.</summary>
sealed class Shot : IDisposable
{
    readonly SKBitmap picture;

    public Shot(Stage stage)
    {
        using var image = stage.Screen.Shot(new(1080, 1920));
        picture = SKBitmap.FromImage(image);
    }

    public SKColor this[float x, float y] => picture.GetPixel((int)(540 + x), (int)(960 - y));

    /// <summary>The smallest rectangle around everything that isn't black.</summary>
    public SKRect Bounds
    {
        get
        {
            var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (var y = 0; y < picture.Height; y++)
            {
                for (var x = 0; x < picture.Width; x++)
                {
                    if (picture.GetPixel(x, y) == SKColors.Black)
                        continue;

                    low = Vector2.Min(low, new(x - 540, 960 - y));
                    high = Vector2.Max(high, new(x - 540, 960 - y));
                }
            }

            return new(low.X, low.Y, high.X, high.Y);
        }
    }

    public ReadOnlySpan<byte> Pixels => picture.GetPixelSpan();

    public void Dispose() => picture.Dispose();
}
