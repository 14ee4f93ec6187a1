/*
 * Fills a scene with a green ground and twelve pictures that answer a press with a sound and a
 * short hop. The meadow is a graphic of the ground itself and the foxes are its children, so they
 * are drawn over it. OnPress only starts a hop, which OnUpdate then plays frame by frame.
 */
using System.Numerics;
using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Desktop;

/// <summary>A meadow of foxes that hop and sing when they are touched.</summary>
static class FirstScene
{
    public static void Build(Scene scene)
    {
        scene.Ground.Add(new Meadow());
        for (var i = 0; i < 12; i++)
        {
            // Three columns and four rows around the centre: i = 0 stands at (-300, -480), i = 11
            // at (300, 480).
            var fox = new SceneObject($"fox {i + 1}", scene.Ground)
            {
                Position = new((i % 3 - 1) * 300, (i / 3 - 1.5f) * 320),
                Size = new(220, 220),
            };
            fox.Add(new Fox(note: i + 1));
        }

        Sound.Music.Play("Menu", loops: true).Fade(1, seconds: 1);
    }

    sealed class Meadow : Graphic
    {
        readonly SKPaint green = new() { Color = new SKColor(0x3E, 0x7D, 0x4B) };

        public override void Draw(SKCanvas canvas, SKRect box, float opacity) => canvas.DrawPaint(green);
    }

    sealed class Fox(int note) : Graphic, IPress
    {
        readonly SKImage picture = Stage.Resources.Picture("fox");
        float hop;

        public void OnPress(Pointer pointer)
        {
            hop = 1;
            Sound.Play("LetterSelect", take: note);
        }

        public override void Draw(SKCanvas canvas, SKRect box, float opacity) =>
            canvas.DrawImage(picture, box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

        protected override void OnUpdate()
        {
            if (hop <= 0)
                return;

            // Max ends the hop at exactly 0, where the sine is 0 too, so the fox comes to rest at
            // scale 1 and rotation 0. Halfway, at 0.5, it reaches 1.2 and 20.
            hop = Math.Max(0, hop - Stage.Clock.Delta * 2);
            var height = MathF.Sin(hop * MathF.PI);
            Object.Scale = new Vector2(1 + height * 0.2f);
            Object.Rotation = height * 20;
        }
    }
}
