/*
 * Builds the picture and the text of the word game once, in its constructor, and afterwards only
 * swaps the text. The constructor gives the paper a layout callback that sizes the owl, the
 * definition and its type for the shape at hand, so Show needn't touch the layout. PaintOwl is the
 * painting's callback, and measures from the box that it is given.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.WordQuiz;

/// <summary>Fills the easel's paper with an owl, and the definition below it.</summary>
public sealed class WordQuizUIController
{
    readonly Label description;

    public WordQuizUIController(SceneObject paper)
    {
        var owl = new SceneObject("Owl", paper) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
        owl.Add(new Painting(PaintOwl, margin: 20, state: "quiz's owl"));
        var words = new SceneObject("Definition", paper);
        description = words.Add(new Label());
        paper.Add(new Shaped(shape =>
        {
            // The owl is sized first, because the definition below it starts at the owl's height.
            owl.Size = new(700, shape.Pick(96, 190, 250));
            words.Fill(left: 10, top: owl.Height, right: 10);
            description.Style = Theme.Skin.Body with { Size = shape.Pick(50, 60, 66) };
        }));
    }

    public void Show(WordQuizLevel level) => description.Text = level.Definition;

    /// <summary>Paints the owl between two lines.</summary>
    static void PaintOwl(SKCanvas canvas, Look look, SKRect box)
    {
        foreach (var side in (int[])[-1, 1])
        {
            // With side -1 and a box 100 high, the line runs from 62 left of the middle to the
            // box's left edge. It is a triangle, 6 high at the bead and pointed at the edge.
            var (from, to) = (box.At(0.5f, 0.6f).Moved(side * box.Height * 0.62f, 0), box.At(0.5f + side * 0.5f, 0.6f));
            using var rule = Shapes.Polygon(from.Moved(0, -3), to, from.Moved(0, 3));
            using var bead = Shapes.Circle(from, 8);
            canvas.Fill(rule, look.Skin.Wood.Deep);
            canvas.Fill(bead, look.Skin.Wood.Deep);
        }

        look.Pictures.Show(canvas, "quiz-owl", box.Centre, box.Height);
    }
}
