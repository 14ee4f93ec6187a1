/*
 * Shows a verdict over a parent object. Add creates the mark switched off; Show sets the verdict,
 * switches the mark on and animates it, and Hide switches it off until the next Show.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>A stamp that judges an answer: a green tick or a red cross.</summary>
public sealed class Mark : Painting
{
    bool isRight;

    protected override object State => isRight;

    public static Mark Add(SceneObject parent, float size = 170) =>
        new SceneObject("Mark", parent, active: false) { Size = new(size) }.Add(new Mark { Margin = 30 });

    public void Show(bool right)
    {
        Change(ref isRight, right);
        Object.Name = right ? "Right" : "Wrong";
        Object.IsOn = true;
        // Both animations name their start, so a mark that is shown again fades in from 0 and
        // shrinks from 1.7 times its size.
        Object.Fade(1, 0.1f, from: 0);
        Object.Grow(1, 0.25f, Ease.OutBack, from: 1.7f);
        if (right)
            Sparks.Burst(Object, reach: 2);
    }

    public void Hide()
    {
        Object.DestroyChildren();
        Object.IsOn = false;
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var (tone, icon) = isRight ? (look.Skin.Primary, LineIcon.Check) : (look.Skin.Alert, LineIcon.Close);
        using var rim = Shapes.Oval(box);
        canvas.DropShadow(rim, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 18);
        canvas.Fill(rim, look.Skin.Paper.Top);
        using var plate = Shapes.Oval(box.Shrunk(box.Width * 0.06f));
        Surfaces.Enamel(canvas, tone, plate);
        // The icon in the lip's tone lies 5 units lower and goes first, so the white one covers
        // all but its edge and looks raised.
        icon.Paint(canvas, box.Centre.Moved(0, 5), box.Width * 0.72f, tone.Lip);
        icon.Paint(canvas, box.Centre, box.Width * 0.72f, Palette.White);
    }
}
