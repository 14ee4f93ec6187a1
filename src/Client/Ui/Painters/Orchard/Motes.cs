using SkiaSharp;

namespace Glyphora.Client.Painters;

/// <summary>
/// Pollen or fireflies, each on its own small round. They are painted for as long as the orchard is seen, so nothing
/// is made anew for that.
/// </summary>
public sealed class Motes
{
    const int Count = 46;

    readonly (float X, float Y, float Size, SKPaint Paint)[] motes = new (float, float, float, SKPaint)[Count];

    public Motes(Scenery light)
    {
        var dice = new Random(21);
        for (var i = 0; i < Count; i++)
        {
            var (x, y, size) = (dice.NextSingle(), (dice.NextSingle() - 0.35f) * 800, 2 + dice.NextSingle() * 5);
            motes[i] = (x, y, size, new SKPaint
            {
                IsAntialias = true,
                Color = light.Motes.Opacity(0.25f + 0.35f * dice.NextSingle()),
                MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, size * 0.45f),
            });
        }
    }

    public void Paint(SKCanvas canvas, Vista vista, float time)
    {
        for (var i = 0; i < Count; i++)
        {
            var (x, y, size, paint) = motes[i];
            canvas.DrawCircle(
                float.Lerp(vista.Left, vista.Right, x) + MathF.Sin(time * 0.4f + i) * 14,
                vista.Horizon + y + MathF.Cos(time * 0.3f + i * 2) * 10,
                size, paint);
        }
    }
}
