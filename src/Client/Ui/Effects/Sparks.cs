using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A spray of golden stars, for the moment in which something makes progress or pays.</summary>
public static class Sparks
{
    /// <param name="reach">How far the stars fly. 1 is right for a pill's picture.</param>
    public static void Burst(SceneObject from, float reach = 1)
    {
        const float life = 0.8f;
        var place = new SceneObject("Sparks", from);
        place.Add(new LayoutItem { IsIgnored = true });
        place.Add(new Particles(PaintStar)
        {
            Rate = 120 * reach, Duration = 0.1f, Life = (0.4f, life), Speed = (160 * reach, 420 * reach), Drag = 3,
            Size = (22, 40), Sizes = [1, 1, 0], Spin = (-200, 200),
            Tints = [Theme.Skin.Price.Light, Theme.Skin.Price.Deep],
        }).Play();
        place.Sequence().Wait(life + 0.2f).Call(place.Destroy);
    }

    static void PaintStar(SKCanvas canvas, SKRect box)
    {
        using var star = Shapes.Star(box.Centre, box.Width / 2);
        canvas.Fill(star, SKColors.White);
    }
}
