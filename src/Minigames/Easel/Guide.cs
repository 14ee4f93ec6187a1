using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>A first lesson: a few words on a slip of glass, and a hand that shows what to tap.</summary>
public sealed class Guide
{
    public const float Height = 120;

    /// <summary>The room that the hand needs between its target and the slip. With less, it comes from above.</summary>
    const float HandRoom = 180;

    readonly SceneObject field;
    readonly Label words;
    SceneObject? hand;
    Tween? coming;

    public Guide(SceneObject field)
    {
        this.field = field;
        Slip = new SceneObject("Lesson", field, active: false) { Anchor = new(0.5f, 0), Size = new(940, Height) };
        Slip.Add(new Painting(PaintSlip, margin: 4, state: "lesson's slip"));
        words = new SceneObject("Words", Slip).Fill(left: 36, top: 10, right: 36, bottom: 10)
            .Add(new Label("", Theme.Skin.OnDark(40)));
    }

    public SceneObject Slip { get; }

    /// <param name="text">The words on the slip. Null removes it.</param>
    public void Say(string? text)
    {
        words.Text = text ?? "";
        Slip.IsOn = text != null;
    }

    /// <summary>Removes the hand from where it is, and shows it at the target after some seconds.</summary>
    /// <param name="flashes">Whether the hand fades in and out for as long as it stays.</param>
    public void Point(SceneObject target, float after = 0, bool flashes = false)
    {
        HideHand();
        coming = field.Sequence().Wait(after).Call(() =>
        {
            hand = PointingHand.Add(field, target, comesFromBelow: () =>
                Math.Abs(Slip.PositionOn(target).Y - Slip.Y) - (target.Height + Height) / 2 >= HandRoom);
            hand.IsCalm = flashes;
            hand.Fade(1, flashes ? 1 : 0.2f, from: 0).Yoyo(times: flashes ? 0 : 1);
        });
    }

    public void HideHand()
    {
        coming?.Stop();
        hand?.Destroy();
        hand = null;
    }

    public void End()
    {
        Say(null);
        HideHand();
    }

    static void PaintSlip(SKCanvas canvas, Look look, SKRect box)
    {
        using var slip = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.Fill(slip, look.Skin.Felt.Shade.Opacity(0.6f));
        Surfaces.Glass(canvas, look, slip);
    }
}
