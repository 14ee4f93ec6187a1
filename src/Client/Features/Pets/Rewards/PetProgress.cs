/*
 * Paints two small displays of a pet's state: a bar for its cards and a star for its level. Their
 * Show methods turn a KLVPet into text and other values, which Paint then reads. For a won card,
 * Rise moves the bar from its present fill to the new one.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// A bar that shows how many of the cards for its next step a pet has. A full bar is green and has an arrow.
/// </summary>
public sealed class PetProgress : Painting, IText
{
    public const float Height = 44, FillSeconds = 0.5f;

    public PetProgress() => Margin = 30;

    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    public float Fill
    {
        get;
        set => Change(ref field, value);
    }

    public bool HasArrow
    {
        get;
        set => Change(ref field, value);
    }

    static string Max => Texts.Say("max_upper", "MAX");

    public void Show(KLVPet pet, decimal cards)
    {
        // With 3 of 5 cards this gives "3/5" and 0.6. With 7 it gives "7/5", but Progress stops at
        // exactly 1, so comparing with 1 works. At the highest level NextStep isn't read, and the
        // bar is empty without an arrow.
        var isMax = KLVPetsManager.IsPetMaxLevel(pet);
        (Text, Fill) = isMax ? (Max, 0) : ($"{cards}/{pet.NextStep.Cards}", pet.NextStep.Progress(cards));
        HasArrow = Fill == 1;
    }

    /// <summary>Shows the pet's cards as prize chests do: a complete step reads "MAX".</summary>
    public void ShowCredited(KLVPet pet)
    {
        Show(pet, pet.Cards);
        if (HasArrow)
        {
            Text = Max;
            Fill = 0;
        }
    }

    public Tween Rise(KLVPet pet, decimal cards)
    {
        // Show works out the new text and fill, and then the fill goes back to its start for the
        // animation. The text therefore changes at once, while the arrow of a newly full bar waits
        // until the fill reaches 1.
        var from = Fill;
        Show(pet, cards);
        var to = Fill;
        Fill = from;
        HasArrow = from == 1;
        return Object.Animate(from, to, FillSeconds, fill =>
        {
            Fill = fill;
            HasArrow = fill == 1;
        });
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var tone = Fill == 1 ? look.Skin.Primary : look.Skin.Price;
        Painters.ProgressBar.Paint(canvas, look, box, Fill, tone);
        // The text moves 8 to the left to make room for the arrow.
        look.Letters.Write(canvas, Text, box.Centre.Moved(HasArrow ? -8 : 0, 1), tone.Label(30), box.Width - 36);
        if (HasArrow)
            look.Pictures.Show(canvas, PetArt.Arrow, new(box.Right - 12, box.MidY - 6), 54);
    }
}

/// <summary>Shows a pet's level on a star.</summary>
public sealed class LevelStar : TextPainting
{
    public const float Size = 64;

    public LevelStar() => Margin = 12;

    public void Show(KLVPet pet)
    {
        Text = $"{pet.LevelIndex}";
        // A locked pet has no star.
        Object.IsOn = pet.IsUnlocked;
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var star = Shapes.Star(box.Centre, box.Width / 2);
        canvas.DropShadow(star, look.Skin.Shadow.Opacity(0.4f), drop: 3, blur: 6);
        canvas.Stroke(star, look.Skin.Price.Lip, 6);
        // The filling goes over the outline, so it must come after the stroke.
        Surfaces.Enamel(canvas, look.Skin.Price, star);
        look.Letters.Write(canvas, Text, box.Centre.Moved(0, 2), look.Skin.Price.Label(30));
    }
}
