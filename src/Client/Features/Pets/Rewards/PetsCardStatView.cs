using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Pets;

/// <summary>Shows a pet's card as a prize, with the pet's name, its level and its progress.</summary>
public sealed class PetsCardStatView : Component
{
    const float CardSize = 216;

    readonly KLVPet pet;
    readonly SceneObject icon;

    PetsCardStatView(SceneObject cell, KLVPet pet, decimal amount)
    {
        this.pet = pet;
        icon = new("Card", cell) { Y = 54, Size = new(CardSize) };
        icon.Add(new Painting((canvas, look, box) =>
        {
            Backdrop.Halo(canvas, look, box.Centre, CardSize * 0.72f);
            look.Pictures.Show(canvas, pet.Info.CardIcon, box.Centre, CardSize);
        }, margin: 70, state: pet.Info.CardIcon));
        new SceneObject("Level", icon) { Position = new(-76, 88), Size = new(LevelStar.Size) }
            .Add(new LevelStar()).Show(pet);
        if (amount > 1)
        {
            new SceneObject("Amount", icon) { Position = new(74, -76), Size = new(120, 70) }
                .Add(new Label($"x{amount}", TextStyles.Prize(60)) { Wraps = false });
        }

        var name = string.Format(Texts.Say("card_cap_first", "{0} Card"), pet.GetPrettyName());
        new SceneObject("Name", cell) { Y = -80, Size = new(250, 56) }
            .Add(new Label(name, TextStyles.Prize(40)) { Wraps = false });
        Progress = new SceneObject("Progress", cell) { Y = -132, Size = new(190, PetProgress.Height) }
            .Add(new PetProgress());
    }

    public PetProgress Progress { get; }

    /// <param name="startBalance">How many cards the pet had before the prize.</param>
    /// <param name="amount">How many cards are won. The number is shown if it is more than one.</param>
    public static PetsCardStatView Setup(SceneObject cell, KLVPet pet, decimal startBalance, decimal amount = 1)
    {
        var view = cell.Add(new PetsCardStatView(cell, pet, amount));
        view.Progress.Show(pet, startBalance);
        return view;
    }

    /// <summary>Lets the bar rise, since the card has arrived.</summary>
    public Tween OnPetCardRewardAction(decimal endBalance)
    {
        icon.Punch(by: 0.12f, seconds: 0.3f);
        return Progress.Rise(pet, endBalance);
    }
}
