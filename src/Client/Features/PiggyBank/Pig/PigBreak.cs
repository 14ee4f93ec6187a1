/*
 * Breaks a PigFigure in steps that run in order. The constructor adds the hidden parts; Prepare
 * paints the shards for the pig's current look and bakes the pictures; Crack returns a sequence
 * that shakes the body and reveals cracks and beams; Burst swaps the body for a flash, shards,
 * coins and glints. The cracks hang on the pig and move with it, while the other parts belong to
 * its parent and so don't fade with it. PaintHeap stands apart and paints a still picture.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// Shows how a pig breaks: it shakes, light comes through its cracks, and it bursts in a flood of coins.
/// </summary>
sealed class PigBreak
{
    const float BeamReach = 640;

    /// <summary>The directions of the beams, in the order in which they appear: top, bottom, right, left.</summary>
    static readonly float[] BeamAngles = [-1.75f, 1.35f, -0.25f, 3.0f];

    readonly PigFigure pig;
    readonly SceneObject crack, flash;
    readonly SceneObject[] beams, shards;
    readonly Particles flood, glints;

    public PigBreak(PigFigure pig)
    {
        this.pig = pig;
        // The figure must already have a parent. Beams and shards are placed around the parent's
        // origin, not the pig's.
        var stage = pig.Object.Parent!;
        crack = pig.Paint(Hidden("Cracks", pig.Middle), new(-250, -196, 250, 196), "cracks",
            (canvas, _) => Pig.PaintCracks(canvas));
        beams = [.. BeamAngles.Select(AddBeam)];
        shards = [.. Enumerable.Range(0, Pig.Shards).Select(_ => Hidden("Shard", stage))];
        flash = Hidden("Flash", stage);
        flash.Size = new(920);
        flash.Add(new Painting(PaintFlash, state: "break's flash"));
        flood = new SceneObject("Flood", stage).Add(new Particles("coin")
        {
            Area = new(220, 140), Direction = (48, 132), Speed = (900, 1800), Gravity = new(0, -3600),
            Life = 1.5f, Size = (70, 112), Spin = (-320, 320), Rate = 64, Duration = 0.5f,
            Colours = [Palette.White, Palette.White], // the coins don't fade, but fall out of the picture
        });
        glints = new SceneObject("Glints", stage).Add(
            new Particles((canvas, box) => Sparkle.Paint(canvas, box.Centre, box.Width / 2))
            {
                Area = new(160), Speed = (500, 1500), Drag = 3, Life = (0.5f, 1), Size = (40, 90), Sizes = [1, 1, 0],
            });

        SceneObject AddBeam(float angle)
        {
            // The fan only serves to find the beam's box and is disposed before the beam is
            // painted, so the painter captures the angle alone. The angle in the state tells the
            // beams apart.
            using var fan = Shapes.Polygon(
                default, Geometry.OnCircle(default, BeamReach, angle - 0.32f),
                Geometry.OnCircle(default, BeamReach, angle), Geometry.OnCircle(default, BeamReach, angle + 0.24f));
            return pig.Paint(Hidden("Beam", stage), SKRect.Inflate(fan.Bounds, 30, 30), ("beam", angle),
                (canvas, _) => Pig.PaintBeam(canvas, angle, BeamReach));
        }
    }

    /// <summary>Paints the heap of coins that is left of the pig.</summary>
    public static void PaintHeap(SKCanvas canvas, Look look, SKRect box)
    {
        // The measures are not scaled to the box: the heap takes up to about 770 in width, for
        // eight coins, and 460 in height.
        const float coin = 138;
        int[] rows = [1, 3, 4, 6, 7, 8];
        foreach (var (row, coins) in rows.Index())
        {
            // For four coins, i from 0 to 3 gives the places -1.5, 1.5, -0.5 and 0.5, so the
            // middle coins are painted last and lie on top.
            for (var i = 0; i < coins; i++)
            {
                // The coins are laid from the sides to the middle, so that the heap bulges.
                var place = (i % 2 == 0 ? i / 2 : coins - 1 - i / 2) - (coins - 1) / 2f;
                var wobble = MathF.Sin(row * 5 + place * 9);
                var at = box.At(0.5f, 0).Moved(place * 88 + wobble * 8, coin / 2 + row * 62 + wobble * 10);
                look.Pictures.Show(canvas, "coin", at, coin, tilt: wobble * 35, shadow: 0.6f);
            }
        }
    }

    /// <summary>Paints all parts now, so that the break itself runs smoothly.</summary>
    public void Prepare()
    {
        var body = pig.Pig;
        // Needs the pig's final look, and also gives the shards the positions from which Burst
        // takes their directions.
        foreach (var (index, shard) in shards.Index())
            pig.Paint(shard, Pig.ShardBox(index), (body, index), (c, look) => body.PaintShard(c, look, index));
        foreach (var painting in pig.Object.Parent!.FindAll<Painted>(evenInactive: true))
            painting.Bake();
        flood.Bake();
        glints.Bake();
    }

    /// <summary>Lets the pig shake harder and harder, crouch and jump.</summary>
    public Sequence Crack()
    {
        const float beat = 0.06f;
        var body = pig.Body;
        // A bounce may have left the body squeezed, so the shaking starts from full size, with the
        // feet on the ground.
        body.Scale = Vector2.One;
        body.Y = -Pig.FeetY * pig.Unit;
        var shaking = body.Sequence();
        for (var i = 0; i < 12; i++)
        {
            // The swings alternate in sign and grow from 0.4 to about 1.32, so the turn goes from
            // 1.6 to 5.3 degrees. Twelve beats take 0.72 seconds, and crouch and jump 0.2 more.
            var swing = (i % 2 == 0 ? 1 : -1) * (0.4f + i / 12f);
            shaking.Append(body.Turn(4 * swing, beat, Ease.InOutSine))
                .Join(body.MoveX(7 * swing, beat))
                .Join(body.Grow(new Vector2(1 + 0.025f * swing, 1 - 0.025f * swing), beat));
        }

        shaking.Append(body.Turn(0, 0.1f)).Join(body.Grow(new Vector2(1.14f, 0.84f), 0.1f))
            .Append(body.Grow(new Vector2(0.96f, 1.1f), 0.1f)).Join(body.Rise(24, 0.1f));
        Reveal(crack, at: 0.04f, seconds: 0.2f);
        foreach (var (index, beam) in beams.Index())
        {
            // These times count from the start of the sequence, alongside the shaking. The beams
            // start at 0.1, 0.27, 0.44 and 0.61, so the last is fully lit at 0.75, before the jump
            // ends at 0.92.
            shaking.Call(() => TZAudioController.Play("Break", step: index), at: 0.1f + index * 0.17f);
            Reveal(beam, at: 0.1f + index * 0.17f, seconds: 0.14f);
        }

        return shaking;

        void Reveal(SceneObject thing, float at, float seconds) =>
            shaking.Call(() => thing.IsOn = true, at).Insert(at, thing.Fade(1, seconds, from: 0));
    }

    public void Burst()
    {
        TZAudioController.Play("PiggyBankBreak");
        pig.Body.IsOn = false;
        pig.Sparkles = 0;
        flash.IsOn = true;
        pig.Object.Fade(0, 0.2f);
        Vanish(flash, after: 0.03f, seconds: 0.25f);
        foreach (var beam in beams)
            beam.IsOn = false; // the flash outshines them

        foreach (var shard in shards)
        {
            // Normalising a zero vector gives NaN, so a shard's box must not be centred on the
            // origin.
            var away = Vector2.Normalize(shard.Position);
            shard.IsOn = true;
            shard.MoveX(shard.X + away.X * 760, 0.8f, Ease.OutQuad);
            // Height needs two steps, up and then down, together 0.8 seconds like the other
            // motions. The first is 420 for a shard straight above the middle, but -60 for one
            // straight below, which falls from the start.
            shard.Sequence()
                .Append(shard.Rise(180 + away.Y * 240, 0.28f, Ease.OutQuad))
                .Append(shard.Rise(-760, 0.52f, Ease.InQuad));
            shard.Spin(-away.X * 200, 0.8f, Ease.Linear);
            shard.Grow(0.5f, 0.8f, Ease.OutCubic, from: 0.92f);
            Vanish(shard, after: 0.6f, seconds: 0.2f);
        }

        // 22 coins come at once, and a rate of 64 for 0.5 seconds adds about 32 more.
        flood.Emit(22).Play();
        glints.Emit(24);
    }

    static SceneObject Hidden(string name, SceneObject parent) => new(name, parent, active: false);

    static void Vanish(SceneObject thing, float after, float seconds) =>
        thing.Fade(0, seconds).After(after).Then(() => thing.IsOn = false);

    static void PaintFlash(SKCanvas canvas, Look look, SKRect box)
    {
        using var light = Shapes.Oval(box);
        canvas.Fill(light, Gradient.Around(box.Centre, box.Width / 2,
            (0, Palette.White), (0.4f, Palette.White.Opacity(0.9f)), (1, Palette.Glow.Opacity(0))));
    }
}
