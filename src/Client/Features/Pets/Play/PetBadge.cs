using System.Numerics;

namespace Glyphora.Client.Features.Pets;

/// <summary>Shows the face of the pet that makes videos worth more, beside the number that it increases.</summary>
public static class PetBadge
{
    public static void Show(SceneObject beside, bool isShown, Vector2 position, float size)
    {
        const string name = "Pet badge";
        beside.FindChild(name)?.DestroyNow();
        if (isShown && KLVPetsManager.GetPetByAbility(KLVPetAbility.INCREASE_VIDEO_REWARD_COINS) is { } pet)
        {
            new SceneObject(name, beside) { Position = position, Size = new(size) }
                .Add(new Artwork { Name = pet.Info.FaceIcon });
        }
    }
}
