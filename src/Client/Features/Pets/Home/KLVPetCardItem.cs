/*
 * Paints the card's background itself and lays the pet's figure, level star and progress bar over
 * it as child objects. Add creates the card, fills it once and, if given a callback, makes it a
 * button through Choice. The card doesn't follow its pet by itself here: after the pet has
 * changed, the owner calls UpdateCard, which refreshes the children and the pair of flags that
 * Paint reads.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>A card that shows a pet's mood, its level and its progress.</summary>
public sealed class KLVPetCardItem : Painting
{
    const float Rim = 8, BarRoom = 58, BetweenCheers = 0.16f;

    readonly KLVPet thisPet;
    readonly PetFigure figure;
    readonly LevelStar level;
    readonly PetProgress progress;
    (bool IsHighlighted, bool IsLocked) shown;

    KLVPetCardItem(SceneObject card, KLVPet pet, Vector2 size)
    {
        thisPet = pet;
        Margin = 30;
        // The feet stand 16 above the room for the bar. On a card of 240 by 290 that is 58 + 16 -
        // 145 = -71 from the centre, with a figure 159.5 high.
        figure = PetFigure.Add(card, size.Y * 0.55f, feet: new(-size.X * 0.02f, BarRoom + 16 - size.Y / 2));
        figure.Thought = (new(270, 500), 1.15f);
        level = new SceneObject("Level", card)
        {
            Anchor = new(0, 1), Position = new(20, -18), Size = new(LevelStar.Size),
        }.Add(new LevelStar());
        progress = new SceneObject("Progress", card)
        {
            Anchor = new(0.5f, 0), Y = BarRoom / 2 + 3, Size = new(size.X - 3 * Rim, PetProgress.Height),
        }.Add(new PetProgress());
    }

    /// <summary>
    /// Covers what Paint reads from the card: the name selects the colour, and the flags select the
    /// highlight and the locked look.
    /// </summary>
    protected override object State => (thisPet.Info.Name, shown);

    /// <param name="choose">
    /// Called when the player taps the card, unless it is chosen already. If null, the card is no button.
    /// </param>
    public static KLVPetCardItem Add(SceneObject parent, KLVPet pet, Vector2 size, Action<KLVPet>? choose = null)
    {
        var place = new SceneObject($"{pet.Info.Name}", parent) { Size = size };
        var card = place.Add(new KLVPetCardItem(place, pet, size));
        card.UpdateCard(highlightedPet: null);
        if (choose == null)
            return card;

        place.Add(new Engine.Button());
        place.Add(new Choice(card, choose));
        return card;
    }

    public static void CheerInTurn(IEnumerable<KLVPetCardItem> cards, float after)
    {
        // Locked pets are dropped before counting, so they leave no pause: the third unlocked pet
        // cheers 0.32 seconds after the first.
        foreach (var (turn, card) in cards.Where(card => card.thisPet.IsUnlocked).Index())
        {
            var at = after + turn * BetweenCheers;
            card.figure.Cheer(at);
            card.Object.Sequence().Call(() => Sound.Play($"PetVoice{card.thisPet.Info.Name}"), at);
        }
    }

    public void UpdateCard(KLVPet? highlightedPet)
    {
        // With null no card is highlighted, since a card always has a pet.
        Change(ref shown, (highlightedPet == thisPet, !thisPet.IsUnlocked));
        figure.Show(thisPet);
        level.Show(thisPet);
        progress.Show(thisPet, thisPet.Cards);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var skin = look.Skin;
        var tone = shown.IsLocked ? look.Skin.Disabled : Breed.Of(thisPet.Info.Name).Enamel;
        using var card = Shapes.Rounded(box, skin.Corners.Row);
        canvas.DropShadow(card, skin.Shadow.Opacity(0.45f), drop: 6, blur: 12);
        if (shown.IsHighlighted)
        {
            // Both strokes run along the card's edge and come before its face, which covers their
            // inner halves. Of the 12 wide stroke, 6 remain visible as a frame.
            canvas.Stroke(card, Palette.Glow, 22, blur: 16);
            canvas.Stroke(card, skin.Price.Light, 12);
        }

        var paper = shown.IsHighlighted ? skin.Price : skin.Quiet;
        canvas.Stroke(card, paper.Lip, 4);
        Surfaces.Enamel(canvas, paper, card);

        // The lower edge is set from the full box, not the shrunk one: in a box 290 high the
        // window ends 60 above the bottom and is 222 high.
        var window = box.Shrunk(Rim) with { Bottom = box.Bottom - BarRoom - 2 };
        // A radius smaller by the rim keeps the rim equally wide around the corners.
        using var plate = Shapes.Rounded(window, skin.Corners.Row - Rim);
        Surfaces.Enamel(canvas, tone, plate);
        canvas.Within(plate, () => Rays.Paint(
            canvas, window.Centre, window.Height, count: 12, SKColors.White.Opacity(0.45f),
            SKColors.White.Opacity(0.1f), time: 0));
        canvas.Stroke(plate, tone.Lip.Opacity(0.7f), 2.5f);
    }

    sealed class Choice(KLVPetCardItem card, Action<KLVPet> choose) : MyButton
    {
        protected override void OnButtonClick()
        {
            base.OnButtonClick();
            if (!card.shown.IsHighlighted)
                choose(card.thisPet);
        }
    }
}
