/*
 * Paints the remaining time as a clock, a bar and a number, and adds the alarm of the last
 * seconds. The scene calls Run every frame while the player may answer; Run stores rounded values
 * in a tuple, from which Paint draws. Halt ends the alarm and must come before TimerWrongShake,
 * because the pulse and the shake both change the scale.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.SpellingBee;

/// <summary>The clock of a quiz. During the last seconds, it is red, pulses and ticks.</summary>
sealed class QuizTimer : Painting
{
    const float LastSeconds = 5;
    const int Steps = 300; // smaller steps of the bar can't be seen

    (int Seconds, int Step, bool IsRed) shown;
    Tween? pulse;
    Playing? ticking;

    public QuizTimer() => Margin = 24;

    /// <summary>Shows how much of the time is left.</summary>
    public void Run(float left, float whole)
    {
        // The number is rounded up, so 0 appears only when the time is over. With 4.5 of 20
        // seconds left, the tuple is (5, 67, true). The whole must be above 0, as it is a divisor.
        var isLate = left < LastSeconds;
        Change(ref shown, ((int)MathF.Ceiling(left), (int)(Steps * left / whole), isLate));
        if (!isLate)
            return;

        // Run comes again every frame, so the pulse and the looping sound start only if Halt has
        // cleared them.
        pulse ??= Object.Grow(1.1f, 0.5f, Ease.InOutSine, from: 1).Yoyo();
        ticking ??= Sound.Effects.Play("SpellBeeTimerCountdown", loops: true);
    }

    public void Halt()
    {
        pulse?.Stop();
        ticking?.Stop();
        pulse = null;
        ticking = null;
        // The pulse may stop at any size up to 1.1.
        Object.Scale = new(1);
    }

    public void TimerWrongShake()
    {
        // A wrong answer can come early, so red is set here without regard to the time; the next
        // Run decides the colour anew.
        Change(ref shown, shown with { IsRed = true });
        Sound.Play("SpellBeeWrongAnswer");
        Object.Sequence()
            .Append(Object.Grow(1.16f, 0.07f, Ease.InOutSine))
            .Append(Object.Grow(0.94f, 0.133f, Ease.InOutSine))
            .Append(Object.Grow(1, 0.1667f, Ease.InOutSine))
            .Insert(0, Object.Turn(1, 0.17f))
            .Insert(0.17f, Object.Turn(-13, 0.17f))
            .Insert(0.34f, Object.Turn(0, 0.08f))
            .Insert(0, Object.Shake(0.37f, strength: 8, vibrato: 8))
            .Then(() => Sound.Play("SpellBeeBeeFlyOut"));
    }

    /// <summary>
    /// This halts on pausing and on resuming alike. If time is still short, the next Run starts the
    /// alarm again.
    /// </summary>
    protected override void OnPause(bool paused) => Halt();

    protected override void OnDisable()
    {
        base.OnDisable();
        Halt();
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var pill = Shapes.Pill(box);
        canvas.Fill(pill, Gradient.Down(box, look.Skin.Paper.Top, look.Skin.Paper.Bottom));
        canvas.Stroke(pill, look.Skin.Wood.Deep, 6);

        var tone = shown.IsRed ? look.Skin.Alert : look.Skin.Primary;
        LineIcon.Clock.Paint(canvas, new(box.Left + 50, box.MidY), 60, tone.Deep);
        var bar = new SKRect(box.Left + 94, box.Top + 22, box.Right - 124, box.Bottom - 22);
        // Without the cast, the division of two integers would give 0 for every bar that isn't
        // full.
        Painters.ProgressBar.Paint(canvas, look, bar, (float)shown.Step / Steps, tone);
        var ink = shown.IsRed ? tone.Deep : look.Skin.Ink;
        look.Letters.Write(canvas, $"{shown.Seconds}", new(box.Right - 66, box.MidY + 2), new(56, ink), room: 90);
    }
}
