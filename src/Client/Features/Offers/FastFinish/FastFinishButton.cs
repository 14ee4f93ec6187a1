/*
 * Draws the offer's button and animates its coming and going. Show writes the price and, if the
 * button is off, switches it on and lets it grow amid a puff of leaves; Leave blocks clicks and
 * shrinks it. The nested Pill paints the face from the button's own Text and Depth.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Offers;

/// <summary>The button of the fast finish: a pill with a chequered flag and the price.</summary>
public sealed class FastFinishButton : PressedButton, IText
{
    readonly Painting face;

    public FastFinishButton() => face = new Pill(this);

    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override Painting Face => face;

    protected override string AskedPrice => Text;

    public void Show(string price)
    {
        // Comes before the check, so a button that is already there takes the new price without
        // growing again.
        Text = price;
        if (Object.IsOn)
            return;

        Object.IsOn = true;
        Sound.Play("OfferPuff");
        Object.Grow(1, 0.4f, Ease.OutBack, from: 0);
        // The leaves hang on the parent, because the button itself is just growing from 0.
        Puff(Object.Parent!);
    }

    /// <summary>Hides the button. It keeps its place, so that the board doesn't move.</summary>
    public void Leave()
    {
        IsInteractable = false;
        if (Object.IsOn)
            Object.Grow(0, 0.25f, Ease.InBack);
    }

    static void Puff(SceneObject place)
    {
        var leaves = default(Scenery).Flora.Leaves;
        var puff = new SceneObject("Leaves", place);
        puff.Add(new Particles(PaintLeaf)
        {
            Area = new(200, 30), Life = (0.6f, 1.1f), Speed = (140, 420), Drag = 3, Gravity = new(0, -240),
            Size = (30, 50), Sizes = [0.6f, 1, 1, 0], Rotation = (0, 360), Spin = (-260, 260),
            Tints = [leaves.Middle, leaves.Light],
        }).Emit(34);
        // No leaf lives longer than 1.1 seconds, so all are gone when their object is destroyed.
        puff.Sequence().Wait(1.2f).Call(puff.Destroy);
    }

    static void PaintLeaf(SKCanvas canvas, SKRect box)
    {
        using var leaf = Shapes.Drawn(GreatTree.Leaf, box.Centre, box.Width / 2);
        // White, so that the colour comes from the particles' tints.
        canvas.Fill(leaf, SKColors.White);
    }

    sealed class Pill(FastFinishButton button) : Painting
    {
        protected override object State => (button.Text, button.Depth);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 30, 34);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var tone = look.Skin.Price;
            // The flag, coin and price sink with the pill: 3 above the middle at depth 0, 1 below
            // it at depth 1.
            var y = box.MidY - 3 + 4 * button.Depth;
            Painters.Button.Paint(canvas, look, box, "", tone, 40, button.Depth);
            look.Pictures.Show(canvas, "chequered-flag", new(box.Left + 44, y - 4), 72);
            look.Pictures.Show(canvas, "coin", new(box.Left + 112, y), 42);
            look.Letters.Write(
                canvas, button.Text, new(box.Left + 140, y), tone.Label(40) with { Anchor = Side.Left }, room: 104);
        }
    }
}
