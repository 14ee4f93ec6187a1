using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Pets.Spare;

/// <summary>
/// Shows new cards of pets, one after the other, over everything else in a popup. The player has got them before.
/// </summary>
public sealed class PetCardAnimationInstantiator : Component
{
    const int MaxCardsPerRow = 3;
    const float CardFadeDuration = 0.5f, PitchX = 290, PitchY = 360;

    List<PetCardReward> petCards = [];
    SceneObject? panel;

    /// <summary>A reward of cards, with the number of the pet's cards before and after it.</summary>
    public readonly record struct PetCardReward(KLVPet Pet, decimal StartBalance, decimal EndBalance);

    public Action? OnCompleteCallback { get; set; }

    public void AddCard(KLVPet pet, decimal startBalance, decimal endBalance) =>
        petCards.Add(new(pet, startBalance, endBalance));

    /// <param name="cards">The cards to show; null for those that <see cref="AddCard"/> was called with.</param>
    public Routine Play(List<PetCardReward>? cards = null)
    {
        petCards = cards ?? petCards;
        panel?.Destroy();
        panel = new SceneObject("Pet cards", Object).CoverScreen();
        panel.Add(new Sheet(Theme.Skin.Shadow.Opacity(0.8f)) { IsTouchable = true });
        return Stage.Routines.Run(Reveal([.. petCards.Chunk(MaxCardsPerRow)]), panel);
    }

    public void HideAndClear()
    {
        petCards.Clear();
        panel?.Destroy();
    }

    IEnumerator Reveal(PetCardReward[][] rows)
    {
        foreach (var (row, inRow) in rows.Index())
        {
            foreach (var (column, (pet, start, end)) in inRow.Index())
            {
                var cell = new SceneObject($"{pet.Info.Name}", panel)
                {
                    X = (column - (inRow.Length - 1) / 2f) * PitchX, Y = ((rows.Length - 1) / 2f - row) * PitchY,
                };
                var view = PetsCardStatView.Setup(cell, pet, start);
                Sound.Play("UnwrapGift");
                yield return cell.Fade(1, CardFadeDuration, from: 0);
                yield return view.OnPetCardRewardAction(end);
            }
        }

        yield return Wait.Seconds(1);
        HideAndClear();
        OnCompleteCallback?.Invoke();
    }
}
