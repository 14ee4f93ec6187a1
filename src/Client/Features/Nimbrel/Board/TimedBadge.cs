/*
 * Shows a countdown on a tile as a ring around an icon. Add hangs a badge, switched off, on the
 * tile's upper right corner; Bake can paint its disc and icon beforehand, and Show picks the look
 * for the type and switches it on. From then on the owner sets Fill as time passes, and Draw turns
 * that share into an arc. The disc is a separate Painting whose state is only the warning flag, so
 * a new Fill leaves that state alone.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The bomb or the prize on a tile, in a ring that shows the time left.</summary>
public sealed class TimedBadge : Graphic
{
    /// <summary>The badge's size, and how far it reaches over the tile's corner, as parts of the tile's side.</summary>
    const float Size = 0.4f, Overhang = 0.03f;

    /// <summary>The width of the ring, as a part of the badge's width.</summary>
    const float RingWidth = 0.09f;

    /// <summary>How much of the ring is left when it turns red.</summary>
    const float LastPart = 0.2f;

    readonly SKPaint ring = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
    readonly Artwork icon;
    readonly Plate plate;
    readonly Particles fuse;

    TimedBadge(SceneObject place)
    {
        plate = place.Add(new Plate());
        // The icon's box starts 0.12 from the edge, inside the ring's 0.09, so the two don't
        // overlap.
        var middle = new SceneObject("Icon", place) { AnchorMin = new(0.12f), AnchorMax = new(0.88f), IsCalm = true };
        middle.SizeDelta = default;
        icon = middle.Add(new Artwork());
        fuse = new SceneObject("Fuse", icon.Object) { Anchor = new(0.82f, 0.86f), IsCalm = true }.Add(new Particles
        {
            Rate = 9, Life = (0.25f, 0.5f), Speed = (40, 110), Direction = (10, 120), Gravity = new(0, -160),
            Size = (4, 8), Sizes = [1, 0.3f], Tints = [Palette.Glow, Theme.Skin.Alert.Light, SKColors.White],
        });
    }

    /// <summary>How much of the time is left, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set
        {
            field = value;
            // The arc is worked out from Fill in Draw, so a new value needs a redraw to be seen.
            Redraw();
        }
    }

    internal static TimedBadge Add(SceneObject tile)
    {
        // With these anchors the badge spans 0.63 to 1.03 of the tile on both axes, so it juts out
        // by 0.03.
        var place = new SceneObject("Badge", tile, active: false)
        {
            AnchorMin = new(1 + Overhang - Size),
            AnchorMax = new(1 + Overhang),
            SizeDelta = default,
        };
        return place.Add(new TimedBadge(place));
    }

    public void Bake(NBRTileType type)
    {
        Name(type);
        plate.Bake();
        icon.Bake();
    }

    public void Show(NBRTileType type)
    {
        var isBomb = type == NBRTileType.Bomb;
        Name(type);
        Object.IsOn = true;
        Object.Grow(1, 0.3f, Ease.OutBack, from: 0);
        if (!isBomb)
            return;

        fuse.Play();
        // Without this, a second Show would start another shaking loop beside the first.
        icon.Object.StopTweens();
        // One round lasts 1.5 seconds: a second of rest, then half a second of shaking.
        icon.Object.Sequence().Wait(1).Append(icon.Object.ShakeRotation(0.5f, strength: 45, vibrato: 10)).Loop();
    }

    public void Hide()
    {
        Object.IsOn = false;
        icon.Object.StopTweens();
        // The loop may be stopped in the middle of a shake, which would leave the icon tilted the
        // next time.
        icon.Object.Rotation = 0;
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        var tone = Fill > LastPart ? Theme.Skin.Price.Deep : Theme.Skin.Alert.Light;
        ring.Color = tone.WithAlpha((byte)(255 * opacity));
        ring.StrokeWidth = box.Width * RingWidth;
        // A stroke lies half on each side of its path, so the box shrinks by half the width to
        // keep the ring inside. The arc starts at the top and runs clockwise: a Fill of 0.25
        // sweeps 90 degrees.
        canvas.DrawArc(box.Shrunk(ring.StrokeWidth / 2), -90, 360 * Fill, useCenter: false, ring);
    }

    protected override void OnDestroy() => ring.Dispose();

    void Name(NBRTileType type)
    {
        plate.IsWarning = type == NBRTileType.Bomb;
        icon.Name = type switch
        {
            NBRTileType.Bomb => "nimbrel-bomb",
            NBRTileType.ChestReward => "chest/closed",
            _ => "nimbrel-picture",
        };
    }

    /// <summary>The disc behind the icon.</summary>
    sealed class Plate : Painting
    {
        public Plate() => Margin = 8;

        public bool IsWarning
        {
            get;
            set => Change(ref field, value);
        }

        protected override object State => IsWarning;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            using var groove = Shapes.Circle(box.Centre, box.Width / 2);
            canvas.DropShadow(groove, look.Skin.Shadow.Opacity(0.5f), drop: 3, blur: 6);
            canvas.Fill(groove, look.Skin.Felt.Shade);
            // The face's radius is 0.41 of the width, which leaves a groove just as wide as the
            // ring.
            using var face = Shapes.Circle(box.Centre, box.Width * (0.5f - RingWidth));
            canvas.Fill(face, IsWarning ? look.Skin.Alert.Light.Towards(SKColors.White, 0.35f) : look.Skin.Chalk);
        }
    }
}
