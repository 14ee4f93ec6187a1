/*
 * Lays out a chain of two given words with the answer's link between them, joined by two rings.
 * The constructor creates the objects without places or text styles, which Arrange then sets from
 * the shape of the paper. For each level Show fills in the outer words and resets the answer to a
 * question mark, and Join later puts the answer in.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.WordChain;

/// <summary>
/// Shows three wooden links, which step down the paper from left to right. The middle one has no word yet.
/// </summary>
public sealed class WordChainUIController
{
    /// <summary>
    /// Height of the question's line, and the strip kept free for it below the chain.
    /// </summary>
    const float Note = 50;

    readonly SceneObject[] links = new SceneObject[3], rings = new SceneObject[2];
    readonly Label word1, answer, word2, levelText;

    public WordChainUIController(SceneObject paper)
    {
        var chain = new SceneObject("Chain", paper).Fill(bottom: Note);
        word1 = Link(0);
        answer = Link(1);
        word2 = Link(2);
        for (var i = 0; i < rings.Length; i++)
            (rings[i] = new SceneObject("Ring", chain)).Add(new Painting(PaintRing, margin: 14, state: "chain's ring"));

        levelText = new SceneObject("Level", paper) { Anchor = new(1, 1), X = -100, Y = -22, Size = new(200, 44) }
            .Add(new Label("", Theme.Skin.Note with { Anchor = Side.Right }) { Wraps = false });
        new SceneObject("Question", paper) { Anchor = new(0.5f, 0), Y = 12, Size = new(810, Note) }
            .Add(new Label(Texts.Say("word_chain_question", "Which word links them?"), Theme.Skin.Note)
            {
                Wraps = false,
            });
        // Comes last because Arrange uses the links, rings and labels made above.
        paper.Add(new Shaped(Arrange));

        // Leaves the label without a style, since its size depends on the shape and is set in
        // Arrange.
        Label Link(int index)
        {
            links[index] = new("Link", chain);
            links[index].Add(new Painting(PaintLink, margin: 24, state: "link"));
            return new SceneObject("Word", links[index]).Fill(left: 62, right: 62)
                .Add(new Label { Wraps = false, SmallestFit = 0.5f });
        }
    }

    public void Show(WordChainLevel level, int played)
    {
        word1.Text = level.Word1;
        answer.Text = "?";
        word2.Text = level.Word2;
        // The count starts at zero, so a player with none behind them sees level 1.
        levelText.Text = string.Format(Texts.Say("word_chain_level_#", "Level {0}"), played + 1);
    }

    /// <summary>Shows the answer in its link, and lets a tug run along the chain.</summary>
    public void Join(string word)
    {
        answer.Text = word;
        // The links start 0.08 seconds apart, so the tug ends after 0.16 + 0.25 = 0.41 seconds.
        foreach (var (index, link) in links.Index())
            link.Punch(by: 0.08f, seconds: 0.25f).After(index * 0.08f);
    }

    void Arrange(Shape shape)
    {
        var height = shape.Pick(78, 124, 156);
        // One step leads from the centre of a link to the next. Its y is negative, as y grows
        // upwards; the second Pick is the gap between links.
        var step = new Vector2(shape.Pick(176, 160, 140), -height - shape.Pick(6, 22, 38));
        foreach (var (index, link) in links.Index())
        {
            // The middle link stays at the centre, and the others lie one step before and after
            // it.
            link.Position = step * (index - 1);
            // Two steps and one link always add up to 810: with a step of 176, each link is 458
            // wide.
            link.Size = new(810 - 2 * step.X, height);
        }

        foreach (var (index, ring) in rings.Index())
        {
            ring.Position = step * (index - 0.5f);
            // A ring spans the gap and reaches 0.22 of a link's height into both neighbours. For a
            // height of 78 and a gap of 6 it is 84 - 43.68 = 40.32 high, 17.16 of it over each
            // link.
            ring.Size = new(height * 0.24f, -step.Y - height * 0.56f);
        }

        word1.Style = word2.Style = Theme.Skin.Heading with { Size = shape.Pick(46, 64, 74) };
        // Copied after word1 has its new style, so the answer differs only in colour.
        answer.Style = word1.Style with { Color = Theme.Skin.Alert.Deep };
    }

    static void PaintLink(SKCanvas canvas, Look look, SKRect box)
    {
        // Taken from the height, so the wooden rim is equally thick however wide the link is.
        var rim = box.Height * 0.17f;
        using var outline = Shapes.Pill(box);
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.3f), drop: 8, blur: 12);
        canvas.DropShadow(outline, look.Skin.Wood.Lip, drop: 5, blur: 0);
        Surfaces.WoodBoard(canvas, look, outline);
        using var hole = Shapes.Pill(box.Shrunk(rim));
        Surfaces.Paper(canvas, look, hole);
    }

    /// <summary>Paints a ring that joins two links, as it is seen from its edge.</summary>
    static void PaintRing(SKCanvas canvas, Look look, SKRect box)
    {
        using var ring = Shapes.Pill(box);
        canvas.DropShadow(ring, look.Skin.Shadow.Opacity(0.4f), drop: 3, blur: 6);
        Surfaces.Enamel(canvas, look.Skin.Price, ring);
        canvas.Stroke(ring, look.Skin.Price.Lip, 2);
    }
}
