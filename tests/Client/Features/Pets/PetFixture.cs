using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Tests;

/// <summary>Pets for any test. Their manager comes when it is first needed.</summary>
static class PetFixture
{
    public static KLVPetsManager Manager
    {
        get
        {
            if (!Feature.Plugged.OfType<PetsFeature>().Any())
                Feature.PlugIn(new PetsFeature());
            return KLVPetsManager.Instance ??
                new SceneObject("Pets", Stage.Current.Scenes.Lasting.Ground).Add<KLVPetsManager>();
        }
    }

    public static KLVPet Pet(KLVPetName name)
    {
        _ = Manager;
        return KLVPetsManager.GetPet((int)name)!;
    }

    /// <param name="level">0 leaves it locked.</param>
    public static KLVPet Give(KLVPetName name, int level = 1, int cards = 0)
    {
        var pet = Pet(name);
        if (level > 0)
            pet.Upgrade(level);
        pet.Cards = cards;
        pet.SaveToJSON();
        return pet;
    }

    public static KLVPet GiveFed(KLVPetName name, int level = 1, int cards = 0)
    {
        App.Player.SetPetsFood(App.Player.Food + 1);
        Manager.FeedAllPets();
        return Give(name, level, cards);
    }
}
