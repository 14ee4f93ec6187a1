/*
 * Draws a letter and hangs a price tag from it, as one tile that can be pressed. The letter is
 * fixed in the constructor, while the price comes later through Setup and is kept in the tag, from
 * which Cost reads it back. Setup derives from that one number whether the tile reacts, how pale
 * it is and whether the tag shows.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.LetterShelf;

/// <summary>A letter tile on the shelf, with its price on a tag. A letter that isn't for sale is pale.</summary>
sealed class ShelfTile : PressedButton
{
    public const float Size = 162;

    readonly Painting face;
    readonly PriceTag tag = new();
    readonly SceneObject hook;

    public ShelfTile(SceneObject place, char letter)
    {
        place.Size = new(Size);
        face = new((canvas, look, box) => Tile.Letter(canvas, look, box, $"{letter}"), margin: 24, ("sold", letter));
        // The pivot is the top middle of the tag, where its twine ends, so the turn in Setup
        // swings the tag round that point and not round its centre.
        hook = new SceneObject("Tag", place)
        {
            Anchor = new(0.5f, 0), Pivot = new(0.5f, 1), Y = -16, Size = new(158, 132),
        };
        hook.Add(tag);
    }

    protected override Painting Face => face;

    /// <summary>The price on the tag.</summary>
    public decimal Cost => tag.Cost;

    /// <param name="cost">The price. Below 0 the letter is free; at 0 it isn't for sale.</param>
    public void Setup(decimal cost)
    {
        // The test is for exactly 0, so a cost of -1 leaves the tile active, with a tag that reads
        // FREE.
        IsInteractable = hook.IsOn = cost != 0;
        Object.GetOrAdd<Group>().Alpha = cost != 0 ? 1 : 0.3f;
        tag.Cost = cost;
        // An earlier swing is stopped first, so that two calls in quick succession don't turn the
        // same hook twice at once.
        hook.StopTweens();
        hook.Turn(0, 1.2f, Ease.OutElastic, from: 10);
    }

    sealed class PriceTag : Painting, IText
    {
        public PriceTag()
        {
            Margin = 16;
            IsTouchable = true;
        }

        public decimal Cost
        {
            get;
            set => Change(ref field, value);
        }

        public string Text => Cost > 0 ? HintPrice.Write(Cost) : Texts.Say("free_upper", "FREE");

        /// <summary>
        /// The text is enough to tell the pictures apart: costs of 0 and -1 both read FREE and take
        /// the same branch in Paint.
        /// </summary>
        protected override object State => Text;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var skin = look.Skin;
            var top = box.Top + 34;
            var eye = box.At(0.5f, 0).Moved(0, 50);
            using var paper = Shapes.Polygon(
                new(box.MidX - 44, top), new(box.MidX + 44, top), new(box.Right, top + 28), box.At(1, 1),
                box.At(0, 1), new(box.Left, top + 28));
            using var hole = Shapes.Circle(eye, 6);
            using var twine = Shapes.Drawn("M0 0 L0 -50", eye);
            canvas.DropShadow(paper, skin.Shadow.Opacity(0.5f), drop: 6, blur: 10);
            canvas.Fill(paper, Gradient.Down(box, skin.Paper.Top, skin.Paper.Bottom));
            canvas.Fill(hole, skin.Wood.Lip);
            canvas.Stroke(twine, skin.Alert.Deep, 4);

            var line = new SKPoint(box.MidX, box.Bottom - 38);
            if (Cost <= 0)
            {
                look.Letters.Write(canvas, Text, line, skin.Heading with { Color = skin.Primary.Deep }, box.Width - 16);
                return;
            }

            look.Pictures.Show(canvas, "coin", line.Moved(-50, 0), 44);
            look.Letters.Write(canvas, Text, line.Moved(22, 0), skin.Heading, room: 98);
        }
    }
}
