/*
 * Shows an explosion in two ways: as moving particles on the board, and as one still picture. The
 * constructor builds the three particle systems once, and Show makes them emit at a point for each
 * explosion. PaintMoment uses none of them and draws its own spiked bursts and smoke.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The explosion of a bomb: a flash, embers, and a cloud of soot.</summary>
sealed class Blast
{
    readonly Particles soot, embers, flash;

    public Blast(SceneObject board)
    {
        soot = Add(new(PaintPuff)
        {
            Speed = (80, 900), Drag = 5, Gravity = new(0, 160), Life = (0.7f, 1.5f), Size = (70, 190),
            Sizes = [0.35f, 1, 1.1f, 0.8f], Colours = [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)],
            Tints = [new(0x5a, 0x4a, 0x45), new(0x7d, 0x6a, 0x60), new(0x42, 0x36, 0x35), new(0x9c, 0x87, 0x78)],
        });
        embers = Add(new()
        {
            Speed = (200, 900), Drag = 3, Gravity = new(0, -500), Life = (0.4f, 0.9f), Size = (8, 20),
            Sizes = [1, 0.2f], Tints = [Palette.Glow, Theme.Skin.Alert.Light, SKColors.White],
        });
        // Its life of 0.25 seconds is shorter than that of any ember or puff, so the flash is gone
        // first.
        flash = Add(new(PaintFlash) { Speed = 0, Life = 0.25f, Size = 560, Sizes = [0.5f, 1], Tints = [Palette.Glow] });

        Particles Add(Particles particles) => new SceneObject("Blast", board).Add(particles);
    }

    public void Show(Vector2 at)
    {
        flash.Emit(2, at);
        soot.Emit(34, at);
        embers.Emit(24, at);
    }

    /// <summary>Paints the explosion as a still picture, for the popup that follows it.</summary>
    public static void PaintMoment(SKCanvas canvas, Look look, SKRect box)
    {
        var middle = box.Centre;
        // The fixed seed gives the same picture at each repaint. An added or moved call to the
        // dice changes the shapes drawn after it.
        var dice = new Random(6);
        // The largest burst comes first, so that the smaller, brighter ones lie on top of it.
        foreach (var (reach, light, deep) in ((float, string, string)[])[
            (0.5f, "#FF8A3A", "#D6341E"), (0.4f, "#FFC84A", "#FF8A2A"), (0.28f, "#FFFBE0", "#FFE07A")])
        {
            const int spikes = 13;
            var radius = box.Height * reach;
            // Even corners are tips at 0.86 to 1.16 of the radius, odd ones notches at 0.62. With
            // a box 300 high, the outer burst has a radius of 150 and tips at 129 to 174, so some
            // can reach beyond the box.
            using var burst = Shapes.Polygon([.. Enumerable.Range(0, 2 * spikes).Select(corner => Geometry.OnCircle(
                default, radius * (corner % 2 == 0 ? 0.86f + 0.3f * dice.NextSingle() : 0.62f),
                corner * MathF.PI / spikes)).Select(at => middle.Moved(at.X * 1.35f, at.Y))]);
            canvas.Fill(burst, Gradient.Around(middle, radius, (0, Palette.Hex(light)), (1, Palette.Hex(deep))));
        }

        for (var puff = 0; puff < 9; puff++)
        {
            // Nine puffs, 40 degrees apart, form a flattened ring over the rim of the burst. Their
            // radius of 26 to 43 doesn't grow with the box, unlike the ring.
            var at = Geometry.OnCircle(default, box.Height * 0.43f, puff * MathF.Tau / 9 + 0.3f);
            var (centre, radius) = (middle.Moved(at.X * 1.5f, at.Y * 0.95f), 26f + dice.Next(18));
            using var smoke = Shapes.Circles([
                (centre, radius), (centre.Moved(radius * 0.9f, radius * 0.2f), radius * 0.7f),
                (centre.Moved(-radius * 0.8f, radius * 0.3f), radius * 0.6f)]);
            canvas.Fill(smoke, Gradient.Down(smoke.Bounds, Palette.Hex("#A8938A"), Palette.Hex("#5E4C4A")));
        }
    }

    static void PaintFlash(SKCanvas canvas, SKRect box)
    {
        using var flash = Shapes.Circle(box.Centre, box.Width / 2);
        canvas.Fill(flash, Gradient.Around(box.Centre, box.Width / 2,
            (0, SKColors.White), (0.35f, SKColors.White.WithAlpha(130)), (1, SKColors.White.WithAlpha(0))));
    }

    static void PaintPuff(SKCanvas canvas, SKRect box)
    {
        using var puff = Shapes.Circle(box.Centre, box.Width / 2);
        // The middle is solid out to 0.3 of the radius, and the rim fades to nothing, so that
        // overlapping puffs show no hard edges.
        canvas.Fill(puff, Gradient.Around(box.Centre, box.Width / 2,
            (0.3f, SKColors.White), (0.75f, SKColors.White.WithAlpha(215)), (1, SKColors.White.WithAlpha(0))));
    }
}
