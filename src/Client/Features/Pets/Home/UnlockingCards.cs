/*
 * Rebuilds a fan of cards each time a pet is shown: one place for each card needed, filled from
 * the left with those the player has.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// Shows the cards that unlock a pet, in front of it. Cards that the player doesn't have yet are outlines.
/// </summary>
sealed class UnlockingCards(SceneObject stage)
{
    const float Size = 178, Widest = 590, Y = 4;

    readonly SceneObject place = new("Cards", stage) { Y = Y };

    public void Show(KLVPet pet)
    {
        // Clearing comes before the check, so that the cards vanish once the pet is unlocked.
        place.DestroyChildren();
        if (pet.IsUnlocked)
            return;

        var count = pet.NextStep.Cards;
        for (var i = 0; i < count; i++)
        {
            // Runs from -1 at the left to 1 at the right. Three cards stand at -295, 0 and 295,
            // turned by 9, 0 and -9; a single card stays in the middle, which also avoids dividing
            // by zero.
            var aside = count > 1 ? 2f * i / (count - 1) - 1 : 0;
            var card = new SceneObject("Card", place)
            {
                X = aside * Widest / 2, Size = new(Size), Rotation = -9 * aside,
            };
            if (i < pet.Cards)
                card.Draw(pet.Info.CardIcon);
            else
                card.Add(new Painting(PaintMissing, margin: 10, state: "missing card"));
        }
    }

    /// <summary>
    /// The outline and the paw scale with the box, but the corner radius, pen width and dashes are
    /// fixed.
    /// </summary>
    static void PaintMissing(SKCanvas canvas, Look look, SKRect box)
    {
        using var card = Shapes.Rounded(Geometry.BoxAround(box.Centre, box.Width * 0.76f, box.Height * 0.94f), 18);
        canvas.Fill(card, look.Skin.Shadow.Opacity(0.42f));
        canvas.EdgeInside(card, look.Skin.Shadow.Opacity(0.6f), y: 5, blur: 8);
        using var dashes = SKPathEffect.CreateDash([16, 13], 0);
        using var pen = Brush.Pen(5, Palette.Hex("#FFE9B8"));
        pen.PathEffect = dashes;
        canvas.DrawPath(card, pen);
        PetFood.Paw(canvas, box.Centre, box.Width * 0.2f, Palette.Hex("#FFE9B8", 0.85f));
    }
}
