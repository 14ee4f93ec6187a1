using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>The flags that stand for the game's languages. Each lies in a picture's square.</summary>
static class Flag
{
    static readonly SKRect Cloth = SKRect.Create(26, 96, 460, 320);

    public static void English(SKCanvas canvas) => Sew(canvas, () =>
    {
        canvas.Clear(Hex("#26459C"));
        Cross(White, 64, new(0, 0), new(0, 1));
        Cross(Hex("#CF1B34"), 22, new(0, 0), new(0, 1));
        Cross(White, 108, new(0.5f, 0), new(0, 0.5f));
        Cross(Hex("#CF1B34"), 64, new(0.5f, 0), new(0, 0.5f));

        // Each line goes through the middle of the cloth.
        void Cross(SKColor color, float width, params ReadOnlySpan<SKPoint> ends)
        {
            using var pen = Brush.Pen(width, color);
            foreach (var end in ends)
                canvas.DrawLine(Cloth.At(end.X, end.Y), Cloth.At(1 - end.X, 1 - end.Y), pen);
        }
    });

    public static void French(SKCanvas canvas) => Sew(canvas, () =>
    {
        canvas.Clear(White);
        Stripe(canvas, 0, 0, 1 / 3f, 1, Hex("#26459C"));
        Stripe(canvas, 2 / 3f, 0, 1, 1, Hex("#E1343F"));
    });

    public static void German(SKCanvas canvas) => Sew(canvas, () =>
    {
        canvas.Clear(Hex("#D8232A"));
        Stripe(canvas, 0, 0, 1, 1 / 3f, Hex("#2B2B2E"));
        Stripe(canvas, 0, 2 / 3f, 1, 1, Hex("#FFCE2E"));
    });

    public static void Spanish(SKCanvas canvas) => Sew(canvas, () =>
    {
        canvas.Clear(Hex("#C8202F"));
        Stripe(canvas, 0, 0.25f, 1, 0.75f, Hex("#FFC72C"));
    });

    static void Sew(SKCanvas canvas, Action paint)
    {
        using var cloth = Shapes.Rounded(Cloth, 36);
        canvas.Within(cloth, paint);
    }

    /// <summary>Paints a part of the cloth, from its upper left corner to its lower right one.</summary>
    static void Stripe(SKCanvas canvas, float left, float top, float right, float bottom, SKColor color)
    {
        var (from, to) = (Cloth.At(left, top), Cloth.At(right, bottom));
        using var stripe = Shapes.Rectangle(new(from.X, from.Y, to.X, to.Y));
        canvas.Fill(stripe, color);
    }
}
