using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Lightning;

/// <summary>A frame of lightning bolts along the four edges of an object.</summary>
public sealed class BoltFrame : Component
{
    public const int BoltsPerSide = 5;

    /// <summary>The distance from a corner at which the bolts end, because the corners are round.</summary>
    const float Corner = 14;

    readonly List<LightningEffects> bolts = [];

    public static BoltFrame Around(SceneObject thing) => new SceneObject("Bolts", thing).Fill().Add(new BoltFrame());

    protected override void OnCreate()
    {
        Object.Add(new Painting(PaintGlow, margin: 90, state: "bolts' glow") { Sharpness = 0.5f });
        for (var i = 0; i < 4 * BoltsPerSide; i++)
            bolts.Add(new SceneObject("Bolt", Object).Add<LightningEffects>());
        OnSizeChanged();
    }

    protected override void OnSizeChanged()
    {
        var (x, y) = (Object.Width / 2, Object.Height / 2);
        var (across, up) = (x - Corner, y - Corner);
        (Vector2 Start, Vector2 End)[] sides =
        [
            (new(-x, -up), new(-x, up)), (new(-across, y), new(across, y)),
            (new(x, -up), new(x, up)), (new(-across, -y), new(across, -y)),
        ];
        foreach (var (number, bolt) in bolts.Index())
            bolt.Setup(sides[number / BoltsPerSide].Start, sides[number / BoltsPerSide].End);
    }

    /// <summary>Paints a glow around the object, but not on it, so that its colours stay the same.</summary>
    static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        using var rim = Shapes.Rounded(box, look.Skin.Corners.Tray);
        canvas.Save();
        canvas.ClipPath(rim, SKClipOperation.Difference, antialias: true);
        canvas.Stroke(rim, look.Skin.Price.Deep.Opacity(0.6f), 44, blur: 56);
        canvas.Stroke(rim, Palette.Glow.Opacity(0.7f), 12, blur: 16);
        canvas.Restore();
    }
}
