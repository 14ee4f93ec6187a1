using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>What lies on a tile for a while, in a ring that drains.</summary>
public sealed class TimedBadge : Graphic
{
    /// <summary>As parts of the tile's side.</summary>
    const float Size = 0.34f, Inset = -0.02f;

    const float RingWidth = 0.1f, LastPart = 0.2f;

    readonly SKPaint ring = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
    readonly Artwork icon;

    TimedBadge(Artwork icon) => this.icon = icon;

    /// <summary>How much of its time is left, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    }

    internal static TimedBadge Add(SceneObject tile)
    {
        var place = new SceneObject("Badge", tile, active: false)
        {
            AnchorMin = new(1 - Size - Inset),
            AnchorMax = new(1 - Inset),
            SizeDelta = default,
        };
        place.Add(new Painting(PaintPlate, margin: 8, state: "timed badge"));
        var icon = new SceneObject("Icon", place) { AnchorMin = new(0.2f), AnchorMax = new(0.8f), SizeDelta = default };
        return place.Add(new TimedBadge(icon.Add(new Artwork())));
    }

    public void Show(NBRTileType type)
    {
        icon.Name = type switch
        {
            NBRTileType.Bomb => "nimbrel-bomb",
            NBRTileType.ChestReward => "chest/closed",
            _ => "nimbrel-picture",
        };
        Object.IsOn = true;
        Object.Grow(1, 0.3f, Ease.OutBack, from: 0);
    }

    public void Hide() => Object.IsOn = false;

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var tone = Fill > LastPart ? Theme.Skin.Price.Deep : Theme.Skin.Alert.Light;
        ring.Color = tone.WithAlpha((byte)(255 * opacity));
        ring.StrokeWidth = box.Width * RingWidth;
        canvas.DrawArc(box.Shrunk(ring.StrokeWidth / 2), -90, 360 * Fill, useCenter: false, ring);
    }

    protected override void OnDestroy() => ring.Dispose();

    static void PaintPlate(SKCanvas canvas, Look look, SKRect box)
    {
        using var plate = Shapes.Circle(box.Centre, box.Width / 2);
        canvas.DropShadow(plate, look.Skin.Shadow.Opacity(0.5f), drop: 3, blur: 6);
        canvas.Fill(plate, look.Skin.Felt.Shade);
        using var face = Shapes.Circle(box.Centre, box.Width * (0.5f - RingWidth));
        canvas.Fill(face, look.Skin.Chalk);
    }
}
