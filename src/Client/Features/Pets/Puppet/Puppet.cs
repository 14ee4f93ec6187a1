/*
 * Paints a pet from back to front, so that later parts cover earlier ones. Draw places the whole
 * pet and then paints hindquarters, forelegs, chest and head, while DrawHead can also be called
 * alone, for a head without hop or stretch. The helpers move, turn or mirror the canvas and end in
 * Put, which paints one part. Save and Restore around these steps keep one part's changes from
 * reaching the next. Subclasses can replace Put and Bend.
 */
using SkiaSharp;
using static Glyphora.Client.Features.Pets.PetPart;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// Draws a pet from its parts, in a pose. This class paints each part anew, which is enough for a still picture.
/// </summary>
public class Puppet(Breed breed)
{
    /// <summary>
    /// Points to turn around, with the ground at y = 0 and negative values above it. Shoulder and
    /// Heel are on the side with positive x; Scale(side, 1) mirrors them for the other.
    /// </summary>
    static readonly SKPoint Neck = new(0, -290), Shoulder = new(62, -200), Heel = new(112, -6);

    public void Draw(SKCanvas canvas, in PetPose pose)
    {
        canvas.Save();
        canvas.Translate(0, -pose.Hop);
        // This scales from the ground point between the feet, so stretching leaves them in place.
        // A Stretch of 0.1 makes the pet 10% taller and 6% narrower.
        canvas.Scale(1 - pose.Stretch * 0.6f, 1 + pose.Stretch);
        DrawHindquarters(canvas, pose);

        // Lifted paws lie in front of the face.
        var isLifted = pose.Lift > 0.4f || pose.Reach > 0;
        // A pet with a toy gets both forelegs from DrawHeldToy instead.
        if (!breed.HoldsToy)
            DrawPaw(canvas, side: -1, lift: 0);
        if (!isLifted)
            DrawBusyPaws(canvas, pose);
        Put(canvas, Chest);
        DrawHead(canvas, pose);
        if (isLifted)
            DrawBusyPaws(canvas, pose);
        canvas.Restore();
    }

    public void DrawHead(SKCanvas canvas, in PetPose pose)
    {
        canvas.Save();
        canvas.Translate(0, pose.Nod);
        Turn(canvas, pose.Tilt, Neck);
        if (!breed.HasDropEars)
            DrawEars(canvas, pose);

        canvas.Save();
        canvas.Scale(1 + pose.Cheeks, 1);
        Put(canvas, Head);
        canvas.Restore();

        DrawFace(canvas, pose);
        if (breed.HasDropEars)
            DrawEars(canvas, pose);
        if (pose.Toy > 0)
        {
            // These moves need no Save of their own, since the toy comes last and the head's
            // Restore undoes them.
            canvas.Translate(pose.ToyPlace);
            canvas.RotateDegrees(pose.ToyTilt);
            Put(canvas, Toy, Math.Min(pose.Toy * 2, 1));
        }

        canvas.Restore();
    }

    protected virtual void Put(SKCanvas canvas, PetPart part, float opacity = 1)
    {
        // Nothing is blended here: a part is painted in full from 0.5 on, and left out below that.
        if (opacity < 0.5f)
            return;

        canvas.Save();
        breed.Paint(canvas, part);
        canvas.Restore();
    }

    /// <param name="bend">How far the tip of the part turns around its root, in degrees.</param>
    protected virtual void Bend(SKCanvas canvas, PetPart part, SKPoint root, float bend)
    {
        // The picture stays stiff, so the whole part turns by half the bend. The turn remains on
        // the canvas, so callers must save and restore around this.
        Turn(canvas, bend / 2, root);
        Put(canvas, part);
    }

    static void Turn(SKCanvas canvas, float degrees, SKPoint around) =>
        canvas.RotateDegrees(degrees, around.X, around.Y);

    void DrawHindquarters(SKCanvas canvas, in PetPose pose)
    {
        canvas.Save();
        Turn(canvas, pose.Rump, Neck);
        canvas.Save();
        Turn(canvas, pose.Tail, breed.TailRoot);
        Bend(canvas, Tail, breed.TailRoot, pose.TailBend);
        canvas.Restore();
        Put(canvas, Body);
        canvas.Restore();

        for (var side = -1; side <= 1; side += 2)
        {
            canvas.Save();
            // This comes before the mirroring, so that both feet shift the same way, along with
            // the turned body.
            canvas.Translate(-pose.Rump * 2.5f, 0);
            canvas.Scale(side, 1);
            Turn(canvas, side > 0 ? -24 * pose.Thump : 0, Heel);
            Put(canvas, Foot);
            canvas.Restore();
        }
    }

    void DrawBusyPaws(SKCanvas canvas, in PetPose pose)
    {
        if (breed.HoldsToy)
            DrawHeldToy(canvas, pose.Reach);
        else
            DrawPaw(canvas, side: 1, pose.Lift);
    }

    /// <summary>Draws a foreleg. On its way up, it points at the player and so looks shorter.</summary>
    void DrawPaw(SKCanvas canvas, int side, float lift)
    {
        canvas.Save();
        canvas.Scale(side, 1);
        canvas.Translate(22 * lift, 62 * lift);
        Turn(canvas, 158 * lift, Shoulder);
        // The foreleg is shortest on the way: 0.55 of its length at a lift of 0.5, but 0.8 at 1.
        canvas.Scale(1, 1 - 0.2f * lift - 0.35f * MathF.Sin(lift * MathF.PI), Shoulder.X, Shoulder.Y);
        Put(canvas, Paw);
        canvas.Restore();
    }

    void DrawHeldToy(SKCanvas canvas, float reach)
    {
        canvas.Save();
        canvas.Translate(0, -160 - 92 * reach);
        canvas.RotateDegrees(-7 - 12 * reach);
        Put(canvas, Toy);
        canvas.Restore();
        for (var side = -1; side <= 1; side += 2)
        {
            canvas.Save();
            canvas.Scale(side, 1);
            canvas.Translate(0, -16 * reach);
            Turn(canvas, 34 * reach, new(146, -222));
            Put(canvas, Paw);
            canvas.Restore();
        }
    }

    void DrawEars(SKCanvas canvas, in PetPose pose)
    {
        for (var side = -1; side <= 1; side += 2)
        {
            canvas.Save();
            canvas.Translate(0, -pose.Gaze.Y * 0.4f); // the ears sink as the nose rises
            canvas.Scale(side, 1);
            // Mirroring also reverses turns, so Ears spreads both ears, while the sign of side
            // makes EarSway lean them the same way. With Ears 10 and EarSway 4, one turns 14
            // degrees outwards and the other 6.
            Turn(canvas, pose.Ears + side * pose.EarSway, breed.EarRoot);
            Bend(canvas, side > 0 ? Ear : LeftEar, breed.EarRoot, pose.EarBend + side * pose.EarSway);
            canvas.Restore();
        }
    }

    void DrawFace(SKCanvas canvas, in PetPose pose)
    {
        canvas.Save();
        canvas.Translate(pose.Gaze);
        DrawEyes(canvas, pose);
        Put(canvas, Brows, pose.Wistful);

        // The muzzle is nearer, and so moves further.
        canvas.Translate(pose.Gaze.X * 0.3f, pose.Gaze.Y * 0.3f - pose.Sniff / 2);
        var shut = 1 - Math.Max(pose.Laugh, pose.Howl);
        Open(canvas, Tongue, pose.Tongue);
        Put(canvas, Smile, shut * (1 - pose.Wistful));
        Put(canvas, Pout, shut * pose.Wistful);
        Open(canvas, Laugh, pose.Laugh);
        Open(canvas, Howl, pose.Howl);
        // Together with the move above, the nose rises by the full Sniff, and the mouth by half of
        // it.
        canvas.Translate(0, -pose.Sniff / 2);
        Put(canvas, Nose);
        canvas.Restore();
    }

    void DrawEyes(SKCanvas canvas, in PetPose pose)
    {
        // Bliss counts double, so eyes close from a Bliss just above 0.35. Returning early also
        // keeps a negative value, such as -1 at full Bliss, out of the scale below.
        var open = 1 - Math.Max(pose.Blink, 2 * pose.Bliss);
        if (open < 0.3f)
        {
            Put(canvas, pose.Bliss > 0 ? Arches : Lids);
            return;
        }

        canvas.Save();
        canvas.Scale(1, open, 0, Breed.EyeY + 12);
        Put(canvas, Eyes, pose.Wistful < 1 ? 1 : 0);
        Put(canvas, WistfulEyes, pose.Wistful);
        canvas.Restore();
    }

    /// <summary>Draws an open mouth, which opens downwards from the lip.</summary>
    void Open(SKCanvas canvas, PetPart mouth, float amount)
    {
        canvas.Save();
        // Put starts to paint the mouth at an amount of 0.25, when it has 0.625 of its height.
        canvas.Scale(1, 0.5f + amount / 2, 0, breed.NoseY + 24);
        Put(canvas, mouth, Math.Min(amount * 2, 1));
        canvas.Restore();
    }
}
