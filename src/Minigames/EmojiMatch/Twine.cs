using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.EmojiMatch;

/// <summary>A cord of two strands, one of them pale, that sags a little between its ends.</summary>
public sealed class Twine : Graphic
{
    const float Width = 19, Slack = 0.14f;

    /// <summary>One turn of the pale strand, as it lies across a cord that runs to the right.</summary>
    const string Turn = "M-11 -8 C-4 -11 1 -8 4 -2 C6 3 8 7 12 8 C5 11 0 8 -3 2 C-5 -3 -7 -7 -11 -8 Z";

    const float TurnLength = 15;

    static readonly SKColor Hemp = Palette.Hex("#FFE2AE");

    SKPoint from, to;
    float swing;

    public required SKColor Colour { get; init; }

    /// <summary>Sets the two ends. Their positions count from the object's pivot, and y points up.</summary>
    public void Tie(Vector2 one, Vector2 other)
    {
        (from, to) = (new(one.X, -one.Y), new(other.X, -other.Y));
        Redraw();
    }

    /// <summary>Lets the cord swing, as if it had been pulled tight.</summary>
    public void Pluck() => Object.Animate(0, 1, 0.5f, time =>
    {
        swing = MathF.Sin(time * 6 * MathF.PI) * (1 - time) * 60;
        Redraw();
    }, Ease.Linear);

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var middle = new SKPoint((from.X + to.X) / 2 + swing, (from.Y + to.Y) / 2 + Math.Abs(to.X - from.X) * Slack);
        using var cord = Shapes.Build(path =>
        {
            path.MoveTo(from);
            path.QuadTo(middle, to);
        });
        Paint(canvas, cord, Colour, opacity);
    }

    /// <summary>Paints any piece of such a cord.</summary>
    public static void Paint(SKCanvas canvas, SKPath cord, SKColor colour, float opacity = 1)
    {
        using var shadow = cord.Moved(0, 9);
        using var turn = Shapes.Drawn(Turn);
        using var turns = SKPathEffect.Create1DPath(turn, TurnLength, 0, SKPath1DPathEffectStyle.Morph);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeCap = SKStrokeCap.Round };
        Strand(shadow, Theme.Skin.Shadow.Opacity(0.3f), Width + 2);
        Strand(cord, colour.Darker(0.45f), Width + 4);
        Strand(cord, colour, Width);
        paint.PathEffect = turns;
        Strand(cord, colour.Towards(Hemp, 0.82f), Width); // below a pixel's width, the processor paints the turns faint

        void Strand(SKPath path, SKColor tone, float width)
        {
            paint.Color = tone.Opacity(opacity * tone.Alpha / 255f);
            paint.StrokeWidth = width;
            canvas.DrawPath(path, paint);
        }
    }
}
