/*
 * Builds a royal chest with a light behind it at the right end of a bar, and moves both in an
 * endless loop. The constructor sets up the scene objects; AnimTreasureChestLoop then drives body,
 * lid and light from one sequence on the chest. The tables hold start times in seconds within that
 * sequence, so they have to be changed together with the body's steps.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>The chest at the end of the progress bar. It fidgets, as if it couldn't wait to be opened.</summary>
public sealed class JigsawProgressBarTreasureChest
{
    const float Width = 146, LidHeight = 99.5f;
    const Ease Soft = Ease.InOutSine;

    /// <summary>
    /// Heights are divided by LidHeight: 91.5 squashes the lid to about 0.92, 104.5 stretches it to
    /// about 1.05. The last entry returns to 99.5, scale 1, so that each round begins at rest.
    /// </summary>
    static readonly (float At, float Height, float Seconds)[] LidHeights =
    [
        (0, 91.5f, 0.12f), (0.19f, 99.5f, 0.07f), (0.49f, 104.5f, 0.14f), (0.63f, 99.5f, 0.07f),
        (0.8f, 104.5f, 0.1f), (0.9f, 99.5f, 0.14f),
    ];

    static readonly (float At, float Degrees, float Seconds)[] LidTilts =
        [(0.49f, -4, 0.14f), (0.63f, -1, 0.07f), (0.7f, 4, 0.1f), (0.8f, 1.4f, 0.1f), (0.9f, 0, 0.14f)];

    static readonly (float At, float Alpha, float Seconds)[] Glows =
        [(0.49f, 1, 0.14f), (0.63f, 0.6f, 0.07f), (0.7f, 1, 0.1f), (0.8f, 0.6f, 0.1f), (0.95f, 0, 0.14f)];

    readonly SceneObject chest, chestTop, treasureLight;

    public JigsawProgressBarTreasureChest(SceneObject bar)
    {
        var place = new SceneObject("Treasure", bar) { Anchor = new(1, 0.5f), Position = new(-Width / 2, -58) };
        treasureLight = new("Light", place) { Y = 66, Size = new(Width * 1.7f) };
        treasureLight.Add(new Painting(PaintLight, state: "treasure's light"));
        // Keeps the light unseen until the first entry of Glows fades it in.
        treasureLight.Add(new Group { Alpha = 0 });
        chest = new("Fidget", place);
        chestTop = ChestFigure.Add(chest, Chest.Royal, Width).Top;
    }

    public void AnimTreasureChestLoop()
    {
        chest.StopTweens();
        chest.Scale = Vector2.One;
        // These steps last 0.12 + 0.07 + 0.08 + 0.22 = 0.49 seconds, the moment at which LidTilts
        // and Glows begin.
        var loop = chest.Sequence()
            .Append(chest.Grow(new Vector2(1.07f, 0.9f), 0.12f, Soft)).Wait(0.07f)
            .Append(chest.Grow(1, 0.08f, Soft)).Wait(0.22f);
        // The body reaches -3 degrees at 0.63, is upright at 0.70, reaches 3 degrees at 0.80 and
        // rests at 0.88.
        foreach (var (degrees, there, back) in new[] { (-3, 0.14f, 0.07f), (3, 0.1f, 0.08f) })
        {
            loop.Append(chest.Grow(1.06f, there, Soft)).Join(chest.Turn(degrees, there, Soft))
                .Append(chest.Grow(1, back, Soft)).Join(chest.Turn(0, back, Soft));
        }

        foreach (var (at, height, seconds) in LidHeights)
            loop.Insert(at, chestTop.Grow(new Vector2(1, height / LidHeight), seconds, Soft));
        foreach (var (at, degrees, seconds) in LidTilts)
            loop.Insert(at, chestTop.Turn(degrees, seconds, Soft));
        foreach (var (at, alpha, seconds) in Glows)
            loop.Insert(at, treasureLight.Fade(alpha, seconds, Soft));
        loop.Wait(2).Loop();
    }

    static void PaintLight(SKCanvas canvas, Look look, SKRect box)
    {
        var light = look.Skin.Price.Light;
        using var disc = Shapes.Oval(box);
        canvas.Fill(disc, Gradient.Around(box.Centre, box.Width / 2, (0.3f, light), (1, light.Opacity(0))));
    }
}
