using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Spare;

/// <param name="Angle">The angle in degrees, counterclockwise; at 0 the second colour is below the first.</param>
/// <param name="IgnoreRatio">Whether a long rectangle has a long gradient; else that is as long as it is high.</param>
public readonly record struct GradientInfo(SKColor Color1, SKColor Color2, float Angle = 0, bool IgnoreRatio = true)
{
    public GradientInfo Towards(GradientInfo other, float part) => part >= 1 ? other : other with
    {
        Color1 = Color1.Towards(other.Color1, part),
        Color2 = Color2.Towards(other.Color2, part),
        Angle = Angle + (other.Angle - Angle) * part,
    };
}

/// <summary>A rectangle with a gradient of two colours, in any direction.</summary>
public sealed class GradientSheet(GradientInfo colors) : Graphic
{
    readonly SKPaint paint = new() { IsAntialias = true, IsDither = true };
    SKRect painted;

    public GradientInfo Colors
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            painted = default;
            Redraw();
        }
    } = colors;

    /// <summary>The radius of the corners.</summary>
    public float Radius { get; init; }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        if (painted != box)
            Prepare(box);

        paint.Color = Veil(opacity);
        canvas.DrawRoundRect(box, Radius, Radius, paint);
    }

    protected override void OnDestroy()
    {
        paint.Shader?.Dispose();
        paint.Dispose();
    }

    void Prepare(SKRect box)
    {
        painted = box;
        var (sin, cos) = MathF.SinCos(Colors.Angle * MathF.PI / 180);
        var (x, y) = (sin * (Colors.IgnoreRatio ? box.Width : box.Height) / 2, cos * box.Height / 2);
        paint.Shader?.Dispose();
        paint.Shader = SKShader.CreateLinearGradient(
            new(box.MidX - x, box.MidY - y), new(box.MidX + x, box.MidY + y),
            [Colors.Color1, Colors.Color2], SKShaderTileMode.Clamp);
    }
}
