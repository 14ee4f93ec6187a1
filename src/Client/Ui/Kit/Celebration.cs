using System.Numerics;
using Glyphora.Client.Ui.Painters;
using SkiaSharp;

namespace Glyphora.Client.Ui;

/// <summary>Behind a prize: the orchard in the dusk, rays that turn, and a burst of confetti.</summary>
public sealed class Celebration : Component
{
    const float Blur = 0.25f; // it is out of focus, so a small picture will do
    const float Reach = 1500;

    SceneObject? dusk, rays;

    /// <summary>Where the prize is, in design units from the middle of the screen.</summary>
    public float HeartY { get; init; }

    /// <summary>0.4 for an everyday joy, 0.6 for a great one.</summary>
    public float Strength { get; init; } = 0.5f;

    protected override void OnCreate()
    {
        dusk = new SceneObject("Dusk", Object) { Scale = new(1 / Blur) };
        dusk.Add(new Painting(PaintDusk));
        rays = new SceneObject("Rays", Object) { Y = HeartY, Scale = new(1 / Blur), Size = new(2 * Reach * Blur) };
        rays.Add(new Painting(PaintRays));
        new SceneObject("Confetti", Object) { Y = HeartY }.Add(new Burst());

        Stage.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnUpdate() => rays!.Rotation -= 12 * Stage.Clock.RealDelta;

    protected override void OnDestroy() => Stage.Screen.Resized -= Fit;

    void Fit() => dusk!.Size = Stage.Screen.View * Blur;

    void PaintDusk(SKCanvas canvas, Look look, SKRect box)
    {
        canvas.Scale(Blur);
        var view = SKRect.Create(box.Width / Blur, box.Height / Blur);
        Backdrop.Dusk(canvas, look, new(view, look.Skin.Day), new(view.MidX, view.MidY - HeartY));
    }

    void PaintRays(SKCanvas canvas, Look look, SKRect box)
    {
        canvas.Scale(Blur);
        Rays.Paint(canvas, look, new(Reach, Reach), Strength, time: 0);
    }

    /// <summary>Bursts each time that it is switched on.</summary>
    sealed class Burst : Graphic
    {
        Confetti? confetti;
        double start;

        protected override void OnEnable()
        {
            confetti = new(default, count: 170, reach: 900, Stage.Dice.Next());
            start = Stage.Clock.RealNow;
        }

        protected override void OnUpdate()
        {
            if (confetti == null)
                return;

            Redraw();
            if (Stage.Clock.RealNow > start + Confetti.Seconds)
                confetti = null;
        }

        public override void Draw(SKCanvas canvas, SKRect box, float opacity) =>
            confetti?.Paint(canvas, (float)(Stage.Clock.RealNow - start));
    }
}
