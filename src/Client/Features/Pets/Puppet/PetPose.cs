using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// The pose of a pet at one moment. With all values at 0 it sits at rest. Angles are in degrees, clockwise. Values
/// without a unit go from 0 to 1.
/// </summary>
public struct PetPose
{
    /// <summary>
    /// How high the whole pet is above the ground, and by which part it is taller and thinner than usual.
    /// </summary>
    public float Hop, Stretch;

    /// <summary>
    /// The angles of the parts. Ears turn outwards and down. A part that bends turns more at its tip than at its root.
    /// </summary>
    public float Rump, Tilt, Ears, EarSway, EarBend, Tail, TailBend;

    /// <summary>How far the head is lowered, and by which part it is wider than usual.</summary>
    public float Nod, Cheeks;

    /// <summary>How far the face has moved on the head, and the nose upwards on the face.</summary>
    public SKPoint Gaze;

    public float Sniff;

    /// <summary>
    /// How far the eyes are shut, how far they are shut with joy, and how far they are large under raised brows.
    /// </summary>
    public float Blink, Bliss, Wistful;

    /// <summary>How far the mouth is open for a laugh or a howl, and how far the tongue is out.</summary>
    public float Laugh, Howl, Tongue;

    /// <summary>
    /// How far one paw is at the mouth, how far both paws are raised with the toy, and how far a hind foot is off the
    /// ground.
    /// </summary>
    public float Lift, Reach, Thump;

    /// <summary>A toy on the head, which moves with it: how visible it is, its angle, and its place.</summary>
    public float Toy, ToyTilt;

    public SKPoint ToyPlace;

    /// <summary>Makes the pet look hungry, with a hanging head and ears.</summary>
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
        Bliss = Math.Max(Bliss, amount);
        Laugh = Math.Max(Laugh, amount);
        Ears -= 6 * amount;
        Gaze.Y -= 6 * amount;
    }
}
