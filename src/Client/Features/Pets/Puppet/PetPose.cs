using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// How a pet holds itself at one moment; all at 0, it sits at rest. Angles are in degrees, with the clock. What has
/// no unit runs from 0 to 1.
/// </summary>
public struct PetPose
{
    /// <summary>The whole pet: how high it is above the ground, and by which part it is taller and thinner.</summary>
    public float Hop, Stretch;

    /// <summary>
    /// Angles. Ears turn outwards and down; what bends, turns the more the further it is from its root.
    /// </summary>
    public float Rump, Tilt, Ears, EarSway, EarBend, Tail, TailBend;

    /// <summary>How far the head is lowered, and by which part it is wider.</summary>
    public float Nod, Cheeks;

    /// <summary>How far the face has moved on the head, and the nose upwards on the face.</summary>
    public SKPoint Gaze;

    public float Sniff;

    /// <summary>The eyes: shut, shut in arches, and large under raised brows.</summary>
    public float Blink, Bliss, Wistful;

    /// <summary>The mouth.</summary>
    public float Laugh, Howl, Tongue;

    /// <summary>One paw to the mouth, both paws with their toy, and a hind foot off the ground.</summary>
    public float Lift, Reach, Thump;

    /// <summary>A toy that moves with the head: how much there is of it, where, and at which angle.</summary>
    public float Toy, ToyTilt;

    public SKPoint ToyPlace;

    /// <summary>Lets the head hang.</summary>
    public void Hunger(Breed breed, float amount)
    {
        Wistful = amount;
        Nod += 25 * amount;
        Ears += breed.EarDroop * amount;
        EarBend += breed.EarDroop * 0.4f * amount;
        Tail += 10 * amount;
        TailBend += 14 * amount;
    }

    public void Rejoice(float amount)
    {
        (Bliss, Laugh) = (Math.Max(Bliss, amount), Math.Max(Laugh, amount));
        Ears -= 6 * amount;
        Gaze.Y -= 6 * amount;
    }
}
