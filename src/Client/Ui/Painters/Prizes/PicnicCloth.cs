using SkiaSharp;

namespace Glyphora.Client.Painters;

/// <summary>A checked cloth on the grass, narrower where it is further away.</summary>
public static class PicnicCloth
{
    const int Across = 11, Deep = 5;

    public static void Paint(SKCanvas canvas, Look look, SKRect box, EnamelTone tone)
    {
        using var cloth = Patch(0, 1, 0, 1);
        using var hem = cloth.Thickened(8);
        canvas.DropShadow(hem, look.Skin.Shadow.Opacity(0.45f), drop: 12, blur: 18);
        canvas.DropShadow(hem, tone.Lip, drop: 6, blur: 0);
        canvas.Fill(hem, tone.Deep);
        canvas.Fill(cloth, look.Skin.Paper.Top);
        for (var i = 0f; i < Across; i += 2)
            Stripe(Patch(i / Across, (i + 1) / Across, 0, 1));
        for (var i = 0f; i < Deep; i += 2)
            Stripe(Patch(0, 1, i / Deep, (i + 1) / Deep));
        canvas.Fill(cloth, Gradient.Across(box.At(0.1f, 1), box.At(0.8f, 0),
            (0, look.Skin.Shadow.Opacity(0.16f)), (0.5f, Palette.Glow.Opacity(0)), (1, Palette.Glow.Opacity(0.22f))));

        void Stripe(SKPath stripe)
        {
            using (stripe)
                canvas.Fill(stripe, tone.Light.Towards(tone.Deep, 0.4f).Opacity(0.5f));
        }

        SKPath Patch(float left, float right, float back, float front)
        {
            var steps = Enumerable.Range(0, 25).Select(i => float.Lerp(left, right, i / 24f)).ToList();
            return Shapes.Polygon(
                [.. steps.Select(x => At(x, back)), .. Enumerable.Reverse(steps).Select(x => At(x, front))]);
        }

        // It lies in soft folds.
        SKPoint At(float x, float depth) => box.At(
            0.5f + (x - 0.5f) * (0.74f + 0.26f * depth),
            depth * (0.8f + 0.2f * depth) + 0.022f * MathF.Sin(x * 17 + depth * 2) * (0.4f + depth));
    }
}
