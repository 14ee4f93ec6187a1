using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>Where the pets live: the knoll, close under the great tree.</summary>
static class HomeArt
{
    /// <summary>Where the chosen pet sits, from the lower edge.</summary>
    public static float BlanketY(Shape shape) => shape.Pick(720, 870, 1000);

    /// <summary>Whatever light the player's book has, here it is the one that suits all coats.</summary>
    public static void Backdrop(SKCanvas canvas, Look look, SKRect box)
    {
        var beside = (box.Width - Screen.CanvasWidth) / 2;
        var blanket = box.Bottom - BlanketY(new(box.Height));
        canvas.Translate(beside, 0);
        var vista = new Vista(box.Moved(-beside, 0), look.Skin.Scenery ?? default, SunX: 968);
        Orchard.Paint(canvas, vista);
        Knoll.Paint(canvas, vista, new(200, blanket - 230), reach: 1100); // the tree's shadow lies on it, too

        // An apple beside the balances would read as one of them.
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

/// <summary>The bowl, as it is emptied.</summary>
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
