using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>Paints the place where the pets live: a knoll under the great tree.</summary>
static class HomeArt
{
    /// <summary>How far above the lower edge of the screen the chosen pet sits.</summary>
    public static float BlanketY(Shape shape) => shape.Pick(720, 870, 1000);

    /// <summary>
    /// Paints the landscape. Its light doesn't follow the player's book, since it has to suit the coats of all pets.
    /// </summary>
    public static void Backdrop(SKCanvas canvas, Look look, SKRect box)
    {
        var beside = (box.Width - Screen.CanvasWidth) / 2;
        var blanket = box.Bottom - BlanketY(new(box.Height));
        canvas.Translate(beside, 0);
        var vista = new Vista(box.Moved(-beside, 0), look.Skin.Scenery ?? default, SunX: 968);
        Orchard.Paint(canvas, vista);
        Knoll.Paint(canvas, vista, new(200, blanket - 230), reach: 1100); // wide enough for the tree's shadow

        // Apples only hang further down. Beside the balances, one would look like a part of them.
        GreatTree.Paint(
            canvas, look, vista.Scenery, new(50, blanket - 190), blanket * 1.56f, applesBelow: box.Top + 200);
    }

    public static void Blanket(SKCanvas canvas, Look look, SKRect box) =>
        PicnicCloth.Paint(canvas, look, box, look.Skin.Info);

    public static void Sign(SKCanvas canvas, Look look, SKRect box)
    {
        using var board = Shapes.Rounded(box, 26);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.45f), drop: 10, blur: 16);
        canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 7, blur: 0);
        canvas.Stroke(board, look.Skin.Wood.Line, 4);
        Surfaces.WoodBoard(canvas, look, board);
        using var nails = Shapes.Circles([(box.At(0.05f, 0.5f), 6), (box.At(0.95f, 0.5f), 6)]);
        canvas.DropShadow(nails, SKColors.White.Opacity(0.5f), drop: 2, blur: 0);
        canvas.Fill(nails, look.Skin.Wood.Line);
    }
}

/// <summary>A bowl of food, which empties while a pet eats.</summary>
sealed class FoodBowl : Painting
{
    public int Biscuits
    {
        get;
        set => Change(ref field, value);
    } = 8;

    protected override object State => Biscuits;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        canvas.Scale(box.Width / 512);
        canvas.Spot(256, 420, 480, 110, look.Skin.Shadow.Opacity(0.4f), blur: 16);
        PetFood.Bowl(canvas, Biscuits);
    }
}
