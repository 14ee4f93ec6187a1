using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Painters;

/// <summary>Ushermoor's chest: a tall cup, in which a small light waits until it overflows.</summary>
public sealed class Chalice(ChestTone tone) : Chest(tone)
{
    public static readonly Chalice Copper = new(Tone("#6E2E14", "#B85C2C", "#FFC9A0", "#DC8450"));
    public static new readonly Chalice Silver = new(Tone("#46526E", "#8E9EBC", "#FFFFFF", "#BCC8E0"));
    public static new readonly Chalice Gold = new(Tone("#8E5206", "#E89A14", "#FFF6BE", "#FFC93A"));

    // Drawn standing on (0, 0). With the light that waits in it, it is twice as high as wide.
    const float Lip = -560, HalfWidth = 168;

    const string Bowl = "M-168 -560 H168 C172 -400 110 -312 30 -290 H-30 C-110 -312 -172 -400 -168 -560 Z";

    const string Stem =
        "M-34 -300 H34 C18 -250 16 -150 34 -96 C50 -56 128 -48 140 -26 H-140 C-128 -48 -50 -56 -34 -96 " +
        "C-16 -150 -18 -250 -34 -300 Z";

    const string Spill =
        "M-176 -574 H176 C190 -540 184 -470 170 -440 C158 -420 146 -440 146 -470 C146 -520 110 -524 104 -496 " +
        "C98 -468 74 -470 72 -498 C68 -534 -60 -540 -70 -506 C-76 -484 -96 -486 -100 -508 C-106 -532 -138 -520 " +
        "-138 -470 C-138 -420 -140 -380 -156 -384 C-180 -392 -194 -520 -176 -574 Z";

    public override float Height => 900;

    public override float Rim => Lip;

    public override float LockY(bool isOpen) => -420;

    /// <summary>Paints the content. There is less room than in a chest, and it is higher up.</summary>
    public override void PaintContent(SKCanvas canvas, Look look, SKPoint foot, float width, string[] pictures) =>
        At(canvas, foot, width, () =>
            OnTheLip(canvas, () => base.PaintContent(canvas, look, default, Width, pictures)));

    protected override void Ground(SKCanvas canvas)
    {
        using var ground = Shapes.Oval(BoxAround(new(0, 2), 380, 52));
        canvas.Fill(ground, Hex("#0A0A24", 0.4f), blur: 32);
    }

    protected override void Paint(SKCanvas canvas, Look look, ChestPart part)
    {
        switch (part)
        {
            case ChestPart.OpenLid:
                Fountain(canvas);
                break;
            case ChestPart.Treasure:
                OnTheLip(canvas, () => base.Paint(canvas, look, part));
                break;
            case ChestPart.Body:
                Cup(canvas);
                break;
            case ChestPart.Lid:
                using (var light = Shapes.Oval(BoxAround(new(0, Lip - 34), HalfWidth * 1.6f, 64)))
                    canvas.Fill(light, Hex("#FFEE9C", 0.95f), blur: 36);
                Sparkle.Paint(canvas, new(52, Lip - 78), 44);
                break;
            case ChestPart.Overflow:
                using (var spill = Shapes.Drawn(Spill))
                {
                    canvas.Fill(spill, Glow.Opacity(0.9f), blur: 40);
                    canvas.Fill(spill, Gradient.Down(spill.Bounds, White, Glow.Opacity(0.5f)), blur: 16);
                }

                break;
            case ChestPart.Lock:
                using (var seat = Shapes.Circle(default, 62))
                {
                    Brass(canvas, seat);
                    using var night = Shapes.Circle(default, 50);
                    canvas.Fill(night, Gradient.Down(night.Bounds, Hex("#1A2468"), Hex("#4658B4")));
                }

                Emblem.Star.Paint(canvas, default, 36);
                break;
        }
    }

    static ChestTone Tone(string edge, string deep, string gleam, string middle) => new(
        Skins.Orchard.Wood, Hex(edge), Hex(gleam), Hex(deep), Hex(middle), Hex(deep).Towards(Hex(middle), 0.6f),
        Hex(gleam), Hex(middle));

    static void OnTheLip(SKCanvas canvas, Action paint)
    {
        canvas.Save();
        canvas.Translate(0, Lip - Hinge);
        canvas.Scaled(new(0, Hinge), 0.66f, paint);
        canvas.Restore();
    }

    static void Fountain(SKCanvas canvas)
    {
        using var beam = Shapes.Polygon(new(-HalfWidth, Lip), new(-270, -900), new(270, -900), new(HalfWidth, Lip));
        canvas.Fill(beam, Gradient.Down(beam.Bounds, Glow.Opacity(0), Hex("#FFFBE0")), blur: 30);
        foreach (var (x, y, radius) in new[] { (-150, -720, 34), (110, -790, 44), (196, -660, 26), (-40, -830, 24) })
            Sparkle.Paint(canvas, new(x, y), radius);
    }

    void Cup(SKCanvas canvas)
    {
        SKPath[] pieces =
        [
            Shapes.Drawn(Stem), Shapes.Rounded(Box(-152, -34, 304, 34), 16), Shapes.Drawn(Bowl),
            Shapes.Oval(BoxAround(new(0, -208), 104, 64)), Shapes.Rounded(Box(-56, -304, 112, 30), 15),
            Shapes.Rounded(BoxAround(new(0, Lip + 10), 2 * HalfWidth + 24, 42), 20),
        ];
        foreach (var piece in pieces)
        {
            using (piece)
                Brass(canvas, piece);
        }

        foreach (var x in (float[])[-140, -70, 0, 70, 140])
            Rivet(canvas, new(x, Lip + 10));
    }
}
