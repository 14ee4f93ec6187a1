/*
 * Builds a paper scroll that starts closed and unseen below its place in the layout, and animates
 * it in. The owner sets Text, waits for Rise, which brings the closed scroll up, and then for
 * Unroll, which runs Open from 0 to 1. Open widens a mask over the full-size sheet and keeps both
 * rolls at the mask's edges, so the paper is uncovered rather than stretched.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>A paper scroll that comes from below and opens to both sides.</summary>
sealed class FactScroll
{
    const float Width = 930, Height = 220, RollWidth = 50, Below = -682;

    readonly SceneObject scroll, opening, leftRoll, rightRoll;
    readonly Label text;

    public FactScroll(Flow flow)
    {
        scroll = new("Scroll", flow.Put("Fact", Width, Height + 40)) { Y = Below };
        scroll.Add(new Group { Alpha = 0 });
        // The mask is 40 higher than the sheet, which leaves room above and below for the sheet's
        // shadow.
        opening = new("Opening", scroll) { Size = new(0, Height + 40) };
        opening.Add(new Mask());
        new SceneObject("Sheet", opening) { Size = new(Width, Height) }.Add(new Painting(PaintSheet, 20, "scroll"));
        text = new SceneObject("Text", scroll) { Size = new(Width - 70, Height - 36) }
            .Add(new Label("", Theme.Skin.Body) { HasTags = false, SmallestFit = 0.6f });
        text.Object.Add(new Group { Alpha = 0 });
        leftRoll = Roll();
        rightRoll = Roll();
        Open(0);

        SceneObject Roll() => new SceneObject("Roll", scroll) { Size = new(RollWidth, Height + 16) }
            .Add(new Painting(PaintRoll, 44, "scroll's roll")).Object;
    }

    public string Text
    {
        set => text.Text = value;
    }

    public Tween Rise()
    {
        scroll.Fade(1, 0.15f);
        return scroll.MoveY(0, 0.4f, Ease.InOutSine);
    }

    /// <summary>
    /// The text lies outside the mask and would stick out of half-open paper, so its fade waits the
    /// 0.5 seconds that the opening takes.
    /// </summary>
    public Tween Unroll()
    {
        TZAudioController.Play("JigsawScroll");
        text.Object.Fade(1, 0.3f).After(0.5f);
        return scroll.Animate(0, 1, 0.5f, Open);
    }

    /// <summary>
    /// Part runs from 0, closed, to 1, open. The rolls stand at 23 and -23 when closed and at 488
    /// and -488 when open, so each overlaps the paper's edge by 2 and no gap shows.
    /// </summary>
    void Open(float part)
    {
        opening.Width = Width * part;
        rightRoll.X = (opening.Width + RollWidth) / 2 - 2;
        leftRoll.X = -rightRoll.X;
    }

    static void PaintSheet(SKCanvas canvas, Look look, SKRect box)
    {
        var paper = look.Skin.Paper;
        using var sheet = Shapes.Rectangle(box);
        canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.4f), drop: 8, blur: 12);
        canvas.Fill(sheet, Gradient.Down(box, paper.Top, paper.Bottom));
        canvas.Fill(sheet, Gradient.Across(box.At(0, 0), box.At(1, 0), (0, paper.Shade.Opacity(0.6f)),
            (0.05f, paper.Shade.Opacity(0)), (0.95f, paper.Shade.Opacity(0)), (1, paper.Shade.Opacity(0.6f))));
        // The rule is 20 wider than the sheet on each side, so the mask cuts off its upright sides
        // and leaves two lines across.
        using var rule = Shapes.Rectangle(SKRect.Inflate(box, 20, -12));
        canvas.Stroke(rule, look.Skin.Price.Deep.Opacity(0.7f), 2.5f);
    }

    static void PaintRoll(SKCanvas canvas, Look look, SKRect box)
    {
        var paper = look.Skin.Paper;
        using var rod = Shapes.Rounded(SKRect.Inflate(box, -12, 30), 13);
        Surfaces.WoodBoard(canvas, look, rod);
        using var roll = Shapes.Rounded(box, 10);
        canvas.DropShadow(roll, look.Skin.Shadow.Opacity(0.4f), drop: 5, blur: 8);
        canvas.Fill(roll, Gradient.Across(box.At(0, 0), box.At(1, 0), (0, paper.Bottom.Darker(0.25f)),
            (0.6f, paper.Top), (1, paper.Bottom.Darker(0.12f))));
    }
}
