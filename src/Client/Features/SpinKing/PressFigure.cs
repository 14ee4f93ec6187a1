/*
 * Builds the cider press from nested scene objects and moves it in step with its drums. Spin
 * starts the drums, darkens the lamps and lowers the screw; the reels' stop event then calls Thud
 * for each drum, and the last one sends the screw back up. Squeeze sets the pose for both
 * movements. The slot machine must have drawn its result before Spin, and Cheer belongs after the
 * last stop, when the pay line is at rest.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>The moving cider press. The screw comes down on the apples while the drums roll.</summary>
public sealed class PressFigure
{
    const float Stroke = 28, ScrewY = 106;

    readonly SceneObject place, screw, handle, apples;
    readonly SceneObject[] lamps;
    readonly Particles juice;

    public PressFigure(SceneObject place)
    {
        this.place = place;
        Part("Posts", place, Press.Posts, default, new(Press.Width, Press.Height));
        apples = Part("Apples", place, Press.Apples, At(292), new(560, 96));
        // With the vertical pivot at 0, that edge of the pile stays in place while Squeeze
        // flattens it.
        apples.Pivot = new(0.5f, 0);
        screw = Part("Screw", place, Press.Screw, At(ScrewY), new(520, 204));
        handle = Part("Handle", screw, Press.Handle, new(0, 84), new(400, 48));
        Part("Hub", screw, Press.Hub, new(0, 84), new(76, 52));
        Part("Body", place, Press.Body, default, new(Press.Width, Press.Height));

        var opening = new Vector2(Press.WindowWidth, Press.WindowHeight);
        var drums = new SceneObject("Drums", place) { Position = At(Press.WindowY), Size = opening };
        drums.Add(new Mask());
        // Offsets -1, 0 and 1 become indices 0 to 2, so a lamp has the index and the X of its
        // drum.
        lamps = [.. Enumerable.Range(-1, RiroRuzoSlotMachine.NumberOfReel).Select(reel =>
            Part("Lamp", drums, Press.Lamp, new(reel * Press.DrumStep, 0), opening with { X = Press.DrumStep - 12 }))];
        foreach (var lamp in lamps)
            lamp.Add(new Group { Alpha = 0 });
        Reels = drums.Add(new RiroRuzoReelsController(drums));
        // Handlers run in the order they were added, so one added later through Reels finds the
        // last lamp already dark and can call Cheer.
        Reels.OnSpinReelStop += Thud;
        Part("Bezel", place, Press.Bezel, drums.Position, opening);

        Spout = new SceneObject("Spout", place) { Position = At(750) };
        juice = new SceneObject("Juice", place) { Position = At(250) }.Add(new Particles(PaintDrop)
        {
            Area = new(480, 10), Direction = (40, 140), Speed = (180, 440), Gravity = new(0, -1500),
            Life = (0.35f, 0.55f), Size = (14, 26), Sizes = [1, 1, 0.3f],
        });
    }

    public RiroRuzoReelsController Reels { get; }

    public SceneObject Place => place;

    public SceneObject Spout { get; }

    public void Spin()
    {
        Reels.StartSpin();
        foreach (var lamp in lamps)
            Light(lamp, isLit: false);

        TZAudioController.Play("PressTurn");
        screw.StopTweens(finish: true);
        screw.Animate(0, 1, 0.9f, Squeeze, Ease.InOutSine);
        // Half of the 0.9 s descent: the easing is symmetric, so the screw is 14 of its 28 units
        // down.
        screw.Sequence().Wait(0.45f).Call(() => juice.Emit(26));
    }

    /// <summary>Lights up the symbols that have won.</summary>
    public void Cheer(RiroRuzoOutCome outcome)
    {
        // A result without a reward has the symbol NON, which no drum shows, so nothing lights up.
        // Two small coins light exactly two lamps, as the third drum gets a non-coin symbol.
        foreach (var (item, lamp) in Reels.PayLine.Zip(lamps).Where(drum => drum.First.SymbolType == outcome.Symbol))
        {
            Light(lamp, isLit: true);
            item.Cheer();
        }
    }

    /// <param name="depth">The distance from the upper edge of the press.</param>
    static Vector2 At(float depth) => new(0, Press.Height / 2 - depth);

    static SceneObject Part(
        string name, SceneObject parent, Action<SKCanvas, Look, SKRect> painter, Vector2 position, Vector2 size)
    {
        var part = new SceneObject(name, parent) { Position = position, Size = size };
        part.Add(new Painting(painter, margin: painter == Press.Lamp ? 0 : 44, state: ("press", name)));
        return part;
    }

    static void Light(SceneObject lamp, bool isLit)
    {
        lamp.StopTweens();
        lamp.Fade(isLit ? 1 : 0, 0.15f);
    }

    static void PaintDrop(SKCanvas canvas, SKRect box)
    {
        var cider = Theme.Skin.Price;
        using var drop = Shapes.Oval(box);
        canvas.Fill(drop, Gradient.Around(box.At(0.65f, 0.3f), box.Width * 0.7f,
            (0, SKColors.White), (0.3f, cider.Light), (1, cider.Deep.Towards(cider.Lip, 0.4f))));
    }

    /// <param name="amount">How far the screw is down, from 0 to 1.</param>
    void Squeeze(float amount)
    {
        // The pose depends only on amount, so repeated calls don't add up. The handle makes one
        // turn: its width factor is 0 at 0.25, -1 at 0.5 and 1 again at 1.
        screw.Y = At(ScrewY).Y - Stroke * amount;
        handle.Scale = new(MathF.Cos(amount * MathF.Tau), 1); // seen from the side
        apples.Scale = new(1 + 0.06f * amount, 1 - 0.3f * amount);
    }

    void Thud(int reel)
    {
        place.StopTweens(finish: true);
        place.Punch(new Vector2(0.008f, -0.012f), 0.12f);
        if (reel != RiroRuzoReelsController.LastReel)
        {
            // The third drum still rolls here, but Lingers compares the drawn symbols, not the
            // visible ones.
            if (reel == 1 && Reels.Lingers)
                Linger();
            return;
        }

        Light(lamps[reel], isLit: false);
        screw.StopTweens(finish: true);
        screw.Animate(1, 0, 0.5f, Squeeze, Ease.InOutSine);
    }

    void Linger()
    {
        TZAudioController.Play("PressLinger");
        Light(lamps[^1], isLit: true);
    }
}
