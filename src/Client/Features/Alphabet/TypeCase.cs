/*
 * Builds the letter box as a grid of compartments on a wooden board, with all sizes derived from
 * Pitch. Clear destroys the old content and returns new, empty compartments for callers that put
 * in their own tiles. Show uses it for a single row and adds a picture per letter.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>The letter box: a wooden case with five compartments in a row.</summary>
sealed class TypeCase : Component
{
    const int BoxItemsPerRow = TilesPerCollectionBox;

    /// <summary>The thickness of the rim, as a fraction of a compartment's width.</summary>
    const float Rim = 0.1f;

    /// <summary>
    /// Row by row from the top left. Clear returns this same list each time, so an earlier result
    /// changes with the next call.
    /// </summary>
    readonly List<SceneObject> compartments = [];

    /// <summary>The size of a compartment with its walls.</summary>
    public required Vector2 Pitch { get; init; }

    /// <summary>Empties the box and gives it as many rows as the letters need.</summary>
    public IReadOnlyList<SceneObject> Clear(int letters = BoxItemsPerRow)
    {
        // Rounds up to whole rows, with at least one: at five to a row, 0 and 5 letters give 1
        // row, and 6 give 2.
        var rows = Math.Max(1, (letters + BoxItemsPerRow - 1) / BoxItemsPerRow);
        Object.DestroyChildren();
        compartments.Clear();
        // Each compartment is one rim smaller than its pitch, which leaves half a rim on each
        // side. The extra rim here makes the outer walls as thick as the inner ones. A pitch of
        // 157 gives 5 * 157 + 15.7 = 800.7 across, with walls of 15.7.
        Object.Size = Pitch * new Vector2(BoxItemsPerRow, rows) + new Vector2(Pitch.X * Rim);
        // Added first, so that it lies beneath the compartments.
        new SceneObject("Wood", Object).Fill().Add(new Painting(PaintWood, margin: 30, state: "type case"));
        for (var i = 0; i < rows * BoxItemsPerRow; i++)
        {
            // Counts in pitches from the centre, with y upward. For i = 6 in two rows, x is 1 - 2
            // = -1 and y is 0.5 - 1 = -0.5: second column, lower row.
            var at = new Vector2(i % BoxItemsPerRow - (BoxItemsPerRow - 1) / 2f, (rows - 1) / 2f - i / BoxItemsPerRow);
            var compartment = new SceneObject($"Compartment {i + 1}", Object)
            {
                Position = Pitch * at, Size = Pitch - new Vector2(Pitch.X * Rim),
            };
            compartment.Add(new Painting(PaintCompartment, margin: 4, state: "compartment"));
            compartments.Add(compartment);
        }

        return compartments;
    }

    /// <summary>Shows letters in the box, face down.</summary>
    public void Show(IEnumerable<string> letters)
    {
        // Clear makes one row here, so Zip drops letters beyond it and leaves compartments empty
        // if there are fewer.
        foreach (var (compartment, letter) in Clear().Zip(letters))
        {
            var picture = AlphabetTile.PictureOf(Alphabet2Manager.Instance!.GetRarity(letter));
            new SceneObject("Tile", compartment) { Size = new(compartment.Width) }.Add(new Artwork { Name = picture });
        }
    }

    static void PaintWood(SKCanvas canvas, Look look, SKRect box)
    {
        using var board = Shapes.Rounded(box, box.Width * 0.03f);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.35f), drop: 10, blur: 20);
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: box.Width * 0.011f, blur: 0);
        Surfaces.WoodBoard(canvas, look, board);
    }

    static void PaintCompartment(SKCanvas canvas, Look look, SKRect box)
    {
        var wood = look.Skin.Wood;
        using var hollow = Shapes.Rounded(box, box.Width * 0.12f);
        canvas.DropShadow(hollow, Palette.White.Opacity(0.45f), drop: 2.5f, blur: 0);
        canvas.Fill(hollow, Gradient.Down(box, wood.Lip.Darker(0.5f), wood.Lip.Darker(0.2f)));
        canvas.EdgeInside(hollow, wood.Lip.Darker(0.8f), y: box.Width * 0.06f, blur: box.Width * 0.1f);
    }
}
