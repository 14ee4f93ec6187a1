using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Invitations;

static class InviteArt
{
    /// <summary>What the letter floats in.</summary>
    public static void Light(SKCanvas canvas, Look look, SKRect box)
    {
        var (light, reach) = (look.Skin.Price.Light, box.Height * 0.72f);
        using var glow = Shapes.Circle(box.Centre, reach);
        canvas.Fill(glow, Gradient.Around(box.Centre, reach, (0, light.Opacity(0.8f)), (1, light.Opacity(0))));
        Rays.Paint(canvas, box.Centre, reach, count: 14, light, light.Opacity(0.8f), time: 0);
        Sparkle.Paint(canvas, box.At(0.12f, 0.26f), 20);
        Sparkle.Paint(canvas, box.At(0.88f, 0.2f), 26);
        Sparkle.Paint(canvas, box.At(0.8f, 0.78f), 14);
    }
}
