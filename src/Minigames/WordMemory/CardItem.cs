/*
 * Builds one memory card inside its place on the table and animates it. The place takes the
 * touches and paints an empty well, while the content above it holds back and face, of which one
 * is switched on at a time. Turning and hiding scale only the content, so the well remains when
 * the card is gone. The card reports a press and decides nothing: its owner calls Turn, Cheer,
 * Refuse and Hide and sets IsPaired.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.WordMemory;

/// <summary>A card with an apple on its back and a word on its face.</summary>
public sealed class CardItem : Component
{
    const float TurnSeconds = 0.12f, Corner = 24, Lip = 7;

    readonly SceneObject content, back, face, gold;
    Tween? turning;

    internal CardItem(SceneObject place, string word, Action<CardItem> pressed)
    {
        Word = word;
        place.Add(new Painting(PaintPlace, state: "card's place") { IsTouchable = true });
        place.Add<Engine.Button>().Clicked += () => pressed(this);

        content = new SceneObject("Content", place).Fill();
        back = new SceneObject("Back", content).Fill();
        back.Add(new Painting(PaintBack, margin: 20, state: "card's back"));
        face = new SceneObject("Face", content, active: false).Fill();
        face.Add(new Painting((canvas, look, box) => Plate(canvas, look, box, look.Skin.Quiet), 20, "card's face"));
        // Gold is a child of the face, so it can be seen only while the card lies face up.
        gold = new SceneObject("Gold", face, active: false).Fill();
        gold.Add(new Painting((canvas, look, box) => Plate(canvas, look, box, look.Skin.Price), 20, "paired card"));
        new SceneObject("Word", face).Fill(left: 14, right: 14, bottom: Lip)
            .Add(new Label(word, Theme.Skin.Heading with { Size = 54 }) { Wraps = false, SmallestFit = 0.55f });
    }

    public string Word { get; }

    public bool IsFaceUp { get; private set; }

    /// <summary>Whether the card's pair was found, so that it leaves the table.</summary>
    public bool IsPaired { get; set; }

    public Tween Turn(bool faceUp)
    {
        // Changes at once, ahead of the motion, so a second tap during the turn already finds the
        // card face up.
        IsFaceUp = faceUp;
        // A turn that is still running is stopped, or two motions would pull at the same scale and
        // swap the sides at different times.
        turning?.Stop();
        return turning = content.Sequence()
            .Append(content.Grow(new Vector2(0, 1.08f), TurnSeconds, Ease.InQuad))
            .Call(() => (face.IsOn, back.IsOn) = (faceUp, !faceUp))
            .Append(content.Grow(1, TurnSeconds, Ease.OutQuad));
    }

    public void Cheer()
    {
        gold.IsOn = true;
        gold.Fade(1, 0.15f, from: 0);
        Object.Punch(by: 0.1f, seconds: 0.35f);
        Sparks.Burst(Object, reach: 1.5f);
    }

    public void Refuse() => content.PunchRotation(5, seconds: 0.4f, vibrato: 4);

    /// <summary>Removes the card, whose place stays empty.</summary>
    public void Hide() => content.Grow(0, 0.25f, Ease.InBack).Then(() => content.IsOn = false);

    static void PaintPlace(SKCanvas canvas, Look look, SKRect box)
    {
        using var well = Shapes.Rounded(box.Shrunk(6), Corner);
        canvas.Fill(well, look.Skin.Tile.Empty);
        canvas.Stroke(well, look.Skin.Tile.EmptyEdge, 2);
    }

    static void PaintBack(SKCanvas canvas, Look look, SKRect box)
    {
        var front = Plate(canvas, look, box, look.Skin.Alert);
        using var panel = Shapes.Rounded(front.Shrunk(14), Corner - 10);
        canvas.Within(panel, () =>
        {
            const float mesh = 34;
            using var lattice = Shapes.Build(path =>
            {
                // Each step adds two slanted lines, one the mirror image of the other, which
                // together form the mesh. For a front of 200 by 220, x runs from -420 up to 420 in
                // steps of 34. The lines reach far past the panel, and Within cuts them off at its
                // edge.
                for (var x = -front.Height - front.Width; x < front.Height + front.Width; x += mesh)
                {
                    path.AddPoly([front.Centre.Moved(x - 300, -300), front.Centre.Moved(x + 300, 300)], false);
                    path.AddPoly([front.Centre.Moved(-x + 300, -300), front.Centre.Moved(-x - 300, 300)], false);
                }
            });
            canvas.Stroke(lattice, look.Skin.Alert.Lip.Opacity(0.22f), 3);
        });
        canvas.Stroke(panel, look.Skin.Price.Light, 4);

        // Measured by the shorter side, so the seal stays a circle inside the card: a side of 200
        // gives a radius of 60 and an apple of 87.
        var radius = Math.Min(front.Width, front.Height) * 0.3f;
        using var seal = Shapes.Circle(front.Centre, radius);
        canvas.Fill(seal, look.Skin.Alert.Lip);
        canvas.Stroke(seal, look.Skin.Price.Light, 4);
        look.Pictures.Show(canvas, "apple", front.Centre, radius * 1.45f);
    }

    /// <returns>The upper side of the card.</returns>
    static SKRect Plate(SKCanvas canvas, Look look, SKRect box, EnamelTone tone)
    {
        using var foot = Shapes.Rounded(box, Corner);
        canvas.DropShadow(foot, look.Skin.Shadow.Opacity(0.45f), drop: 5, blur: 12);
        canvas.Fill(foot, tone.Lip);
        // The foot fills the whole box and the top ends 7 higher, which leaves a strip of the lip
        // colour as the card's thickness. Painters centre their pictures on the returned front,
        // not on the box.
        var front = box with { Bottom = box.Bottom - Lip };
        using var top = Shapes.Rounded(front, Corner);
        Surfaces.Enamel(canvas, tone, top);
        return front;
    }
}
