/*
 * Shows one letter and animates it between free, traced and found. SetSelected and SetUsed choose
 * a tone and a size, and Become passes them to the nested Face, which paints the tile. Found is
 * final: after SetUsed, tracing no longer changes the tile.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.WordFill;

/// <summary>
/// A tile of the board: cream while it is free, golden and larger while it is traced, small and coloured when its word
/// is found.
/// </summary>
public sealed class WFLetter : Component
{
    /// <summary>The size of a cell, before the board is scaled to its tray.</summary>
    public const float Cell = 220;

    /// <summary>
    /// Shares of a cell: about 189, 205 and 150 of its 220 units.
    /// </summary>
    const float Free = 0.86f, Selected = 0.93f, Used = 0.68f;

    readonly Face face;
    Tween? growing;
    bool isSelected, isUsed;

    internal WFLetter(SceneObject place, char letter) =>
        face = new SceneObject("Face", place) { Size = new(Cell), Scale = new(Free) }.Add(new Face(letter));

    public void SetSelected(bool selected)
    {
        if (isUsed || selected == isSelected)
            return;

        isSelected = selected;
        Become(selected ? Theme.Skin.Price : null, selected ? Selected : Free, seconds: 0.12f);
    }

    public void SetUsed(EnamelTone tone, float after)
    {
        // Set before the wait, so that tracing can't change the tile while its new look is still
        // to come.
        isUsed = true;
        Object.Sequence().Wait(after).Call(() => Become(tone, Used, seconds: 0.3f));
    }

    void Become(EnamelTone? tone, float size, float seconds)
    {
        face.Tone = tone;
        // An unfinished tween would otherwise go on changing the same scale as the new one.
        growing?.Stop();
        growing = face.Object.Grow(size, seconds, Ease.OutBack);
    }

    sealed class Face(char letter) : Painting
    {
        const float Lip = 14;

        public EnamelTone? Tone
        {
            get;
            set => Change(ref field, value);
        }

        /// <summary>
        /// Holds what the picture takes from the tile itself, so a new input to Paint belongs here
        /// too.
        /// </summary>
        protected override object State => (letter, Tone);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 4, 4);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var tile = look.Skin.Tile;
            var corner = box.Width * 0.2f;
            var tone = Tone ?? new(tile.Light, tile.Deep, tile.Lip, look.Skin.Ink);
            using var body = Shapes.Rounded(box, corner);
            canvas.Fill(body, tone.Lip);
            // The front ends 14 units early, which leaves the body's darker colour showing below
            // it as an edge.
            var front = box with { Bottom = box.Bottom - Lip };
            using var top = Shapes.Rounded(front, corner);
            canvas.Fill(top, Gradient.Down(front, tone.Light, tone.Deep));
            canvas.Stroke(top, Palette.White.Opacity(0.35f), 3);
            look.Letters.WriteLetter(canvas, $"{letter}", front.Centre, tone.Label(box.Width * 0.66f));
        }
    }
}
