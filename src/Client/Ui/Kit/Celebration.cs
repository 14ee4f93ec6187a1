using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>The background of a prize: the orchard in the dusk, rays that turn, and a burst of confetti.</summary>
public sealed class Celebration : Component
{
    SceneObject rays = null!;
    SceneObject? confetti;
    SKImage? light;

    /// <summary>Where the prize is, in design units from the middle of the screen.</summary>
    public float HeartY { get; init; }

    /// <summary>The brightness of the rays: 0.4 for a usual prize, 0.6 for a great one.</summary>
    public float Strength { get; init; } = 0.5f;

    /// <summary>
    /// Whether there is confetti. Set this to false before the prize appears if the player only looks at it again.
    /// Setting it to true later lets the confetti burst.
    /// </summary>
    public bool HasConfetti
    {
        get;
        set
        {
            field = value;
            confetti?.IsOn = value;
        }
    } = true;

    protected override void OnCreate()
    {
        var dusk = new SceneObject("Dusk", Object).CoverScreen();
        dusk.Add(new Painting(PaintDusk, state: ("Dusk", HeartY)) { Sharpness = 0.25f });
        dusk.Add(new Opaque());
        rays = new SceneObject("Rays", Object) { Y = HeartY, IsCalm = true };
        rays.Add(new Haze(DrawRays));
        confetti = new("Confetti", Object, active: HasConfetti) { Y = HeartY };
        confetti.Add(new Burst());
    }

    protected override void OnUpdate() => rays.Rotation -= 12 * Stage.Clock.RealDelta;

    protected override void OnDestroy() => light?.Dispose();

    /// <summary>Draws the rays as a picture. Turning it takes a fraction of the time that painting them does.</summary>
    void DrawRays(SKCanvas canvas, SKRect _) => canvas.DrawImage(
        light ??= PaintRays(), Geometry.BoxAround(default, 2 * Rays.Reach, 2 * Rays.Reach),
        new SKSamplingOptions(SKFilterMode.Linear));

    SKImage PaintRays()
    {
        const int pixels = 900;
        using var surface = SKSurface.Create(new SKImageInfo(pixels, pixels));
        using var softness = SKImageFilter.CreateBlur(1, 1); // or their edges have steps when they are shown larger
        using var pen = new SKPaint { ImageFilter = softness };
        surface.Canvas.SaveLayer(pen);
        surface.Canvas.Scale(pixels / (2 * Rays.Reach));
        Rays.Paint(surface.Canvas, Theme.Look, new(Rays.Reach, Rays.Reach), Strength, time: 0);
        surface.Canvas.Restore();
        return surface.Snapshot();
    }

    void PaintDusk(SKCanvas canvas, Look look, SKRect box) =>
        Backdrop.Dusk(canvas, look, new(box, look.Skin.Scenery ?? default), new(box.MidX, box.MidY - HeartY));

    /// <summary>A burst of confetti each time that it is switched on.</summary>
    sealed class Burst : Graphic
    {
        readonly List<SKRect> words = [];
        Confetti? confetti;
        double start;

        public override void Draw(SKCanvas canvas, SKRect box, float opacity) =>
            confetti?.Paint(canvas, (float)(Stage.Clock.RealNow - start), words);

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
            FindWords();
            if (Stage.Clock.RealNow > start + Confetti.Seconds)
                confetti = null;
        }

        /// <summary>
        /// Finds the words of the whole window, so that no paper falls over them. A card hides the paper behind its own
        /// words.
        /// </summary>
        void FindWords()
        {
            var window = Object;
            while (window.Parent != null && window.Get<VLMWindow>() == null)
                window = window.Parent;

            words.Clear();
            foreach (var label in window.FindAll<Label>())
            {
                if (label.Text == "")
                    continue;

                var place = Object.FromWorld(label.Object.ToWorld.Translation);
                var size = label.Object.Size;
                words.Add(Geometry.BoxAround(new(place.X, -place.Y), size.X, size.Y));
            }
        }
    }
}
