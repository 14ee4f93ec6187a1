using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.Fur;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>The parts of a pet. For parts that come in pairs, the right one is painted.</summary>
public enum PetPart
{
    Tail, Body, Foot, Paw, Chest, Ear, LeftEar, Head, Toy,
    Eyes, WistfulEyes, Arches, Lids, Brows, Nose, Smile, Pout, Laugh, Howl, Tongue,
}

/// <summary>
/// Paints one kind of pet. It sits on (0, 0), faces the player and is about 600 units high; y points down. This class
/// has what all breeds have in common, and each breed overrides what is different.
/// </summary>
public abstract class Breed
{
    public const float Height = 600, EyeX = 88, EyeY = -392;

    protected static readonly Coat Snow = new("#FFFFFF", "#FFF9EE", "#D9C3B0", "#8F7462");

    static readonly Breed[] All = [new Goldie(), new Persia(), new Zave(), new Husky(), new Hammer(), new Simon()];

    public static Breed Of(KLVPetName name) => All[(int)name];

    /// <summary>The colour of the pet's card.</summary>
    public abstract EnamelTone Enamel { get; }

    public abstract SKPoint EarRoot { get; }

    /// <summary>How far the ears hang down when the pet is hungry, in degrees.</summary>
    public virtual float EarDroop => 40;

    /// <summary>Whether the ears hang down over the head instead of standing behind it.</summary>
    public virtual bool HasDropEars => false;

    /// <summary>Whether the pet always holds its toy between its paws.</summary>
    public virtual bool HoldsToy => false;

    public virtual SKPoint TailRoot => new(110, -60);

    public virtual float NoseY => -352;

    /// <summary>The area that the head and the ears cover, for a picture of the head alone.</summary>
    public virtual SKRect Portrait => new(-280, -730, 280, -240);

    /// <summary>How long the pet's habit takes.</summary>
    public virtual float HabitSeconds => 2.6f;

    protected abstract Coat Coat { get; }

    protected virtual SKColor Pale => Hex("#FFF6E2");

    protected virtual SKColor Iris => Hex("#96501C");

    protected virtual SKColor NoseColor => Hex("#3A2018");

    /// <summary>Poses the pet for its habit, something that it likes to do now and then.</summary>
    /// <param name="time">The seconds since the habit began.</param>
    /// <param name="strength">How strong the habit is. It rises from 0 to 1, stays there, and falls again.</param>
    public abstract void Habit(ref PetPose pose, float time, float strength);

    public void Paint(SKCanvas canvas, PetPart part)
    {
        Action<SKCanvas> paint = part switch
        {
            PetPart.Tail => Tail,
            PetPart.Body => Body,
            PetPart.Foot => Foot,
            PetPart.Paw => Paw,
            PetPart.Chest => Chest,
            PetPart.Ear => Ear,
            PetPart.LeftEar => LeftEar,
            PetPart.Head => Head,
            PetPart.Toy => Toy,
            PetPart.Eyes => canvas => Eyes(canvas, shine: 1),
            PetPart.WistfulEyes => canvas => Eyes(canvas, shine: 1.35f),
            PetPart.Arches => canvas => Pair(canvas, "M56 -380 C64 -420 112 -420 120 -380", Dark, 13),
            PetPart.Lids => canvas => Pair(canvas, "M55 -388 C68 -366 108 -366 121 -388", Dark, 11),
            PetPart.Brows => canvas => Pair(canvas, "M58 -470 Q78 -450 114 -448", Coat.Edge, 9),
            PetPart.Nose => Nose,
            _ => canvas => Mouth(canvas, part),
        };
        paint(canvas);
    }

    protected abstract void Head(SKCanvas canvas);

    protected abstract void Ear(SKCanvas canvas);

    /// <summary>Paints the left ear. It is painted like a right one and then mirrored.</summary>
    protected virtual void LeftEar(SKCanvas canvas) => Ear(canvas);

    protected virtual void Tail(SKCanvas canvas)
    {
    }

    /// <summary>Paints what lies over the upper ends of the forelegs, such as a collar.</summary>
    protected virtual void Chest(SKCanvas canvas)
    {
    }

    /// <summary>Paints the pet's toy, around (0, 0).</summary>
    protected virtual void Toy(SKCanvas canvas)
    {
    }

    protected virtual void Body(SKCanvas canvas)
    {
        canvas.BothSides(() => canvas.Plush(
            "M70 -150 C116 -194 184 -164 194 -96 C202 -40 170 -12 110 -12 L70 -12 Z", Coat));
        canvas.Plush(Whole("M0 -320 C60 -320 104 -296 120 -240 C134 -196 150 -150 146 -96 C140 -36 90 -12 0 -12"), Coat,
            () =>
            {
                canvas.Mask("M0 -310 L80 -300 C92 -230 70 -160 50 -110 C40 -70 40 -30 0 -24", Pale, blur: 6);
                canvas.Spot(0, -30, 90, 170, Coat.Shade.Opacity(0.5f), blur: 36); // between the legs
                ChinShadow(canvas);
            });
    }

    protected virtual void Foot(SKCanvas canvas) => canvas.Plush(
        "M104 -30 C106 -62 150 -70 182 -58 C214 -46 222 -4 192 -1 L126 -1 C110 -2 103 -14 104 -30 Z", Coat, () =>
        {
            Sock(canvas, 176);
            canvas.Line("M166 -2 Q170 -14 164 -26 M192 -4 Q196 -16 188 -28", Coat.Edge.Opacity(0.75f), 4.5f);
        });

    protected virtual void Paw(SKCanvas canvas) => canvas.Emerging(new(0, -240, 124, 16), -190, -120, () =>
        canvas.Plush(
            "M20 -230 L108 -230 C108 -160 94 -110 94 -66 C114 -46 112 2 82 4 L40 4 C10 2 8 -44 22 -64 " +
            "C22 -110 18 -160 20 -230 Z", Coat, () =>
            {
                Sock(canvas, 60);
                canvas.Line("M46 3 Q42 -10 47 -22 M76 3 Q80 -10 75 -22", Coat.Edge.Opacity(0.75f), 4.5f);
            }));

    /// <summary>Paints the other colour at the end of a leg.</summary>
    protected virtual void Sock(SKCanvas canvas, float x) => canvas.Spot(x, -6, 150, 116, Pale, blur: 18);

    protected virtual void Nose(SKCanvas canvas)
    {
        canvas.Translate(0, NoseY);
        using var nose = Whole("M0 -14 C14 -14 24 -11 24 -3 C24 7 10 16 0 16");
        canvas.Fill(nose, Gradient.Down(nose.Bounds, NoseColor.Towards(White, 0.16f), NoseColor));
        canvas.Spot(6, -7, 17, 7, White.Opacity(0.7f), blur: 2, tilt: 8);
    }

    /// <summary>
    /// Paints what can be seen below the lip while the mouth is shut, such as teeth. (0, 0) is the nose.
    /// </summary>
    protected virtual void Peeping(SKCanvas canvas)
    {
    }

    /// <summary>Paints the lashes of an eye around (0, 0). Outwards is to the right.</summary>
    protected virtual void Lashes(SKCanvas canvas)
    {
    }

    protected void ChinShadow(SKCanvas canvas) => canvas.Spot(0, -268, 270, 84, Coat.Shade.Opacity(0.6f), blur: 22);

    protected static void Blush(SKCanvas canvas, float x = 134, float y = -336) =>
        canvas.BothSides(() => canvas.Spot(x, y, 70, 42, Hex("#FF6F6F", 0.48f), blur: 16));

    protected static void Pair(SKCanvas canvas, string way, SKColor color, float width) =>
        canvas.BothSides(() => canvas.Line(way, color, width));

    /// <summary>Paints the small pink nose of pets that aren't dogs.</summary>
    protected void PinkNose(SKCanvas canvas, string whiskers)
    {
        canvas.Translate(0, NoseY);
        Pair(canvas, whiskers, Coat.Edge.Opacity(0.6f), 3.2f);
        using var nose = Whole("M0 -8 C9 -8 17 -8 17 -2 C17 5 6 14 0 14");
        canvas.Stroke(nose, Hex("#B4565E"), 5);
        canvas.Fill(nose, Gradient.Down(nose.Bounds, Hex("#FFB9BC"), Hex("#EE7F8A")));
        canvas.Spot(4, -3, 11, 5, White.Opacity(0.8f), blur: 1.5f);
    }

    protected static void Teeth(SKCanvas canvas)
    {
        using var teeth = Shapes.Rounded(new(-15, 28, 15, 58), 7);
        canvas.Within(teeth, () => canvas.Patch("M-20 38 Q-4 38 0 26 Q4 38 20 38 V60 H-20 Z", White));
        canvas.Line("M-15 40 V51 Q-15 58 -8 58 H8 Q15 58 15 51 V40 M0 30 V57", Dark.Opacity(0.6f), 3);
    }

    void Eyes(SKCanvas canvas, float shine)
    {
        foreach (var side in new[] { -1, 1 })
        {
            canvas.Save();
            canvas.Translate(side * EyeX, EyeY);
            using var eye = Shapes.Oval(Geometry.BoxAround(default, 72, 84));
            canvas.Stroke(eye, White.Opacity(0.45f), 7, blur: 3);
            canvas.Fill(eye, Hex("#24110B"));
            using var iris = Shapes.Oval(Geometry.BoxAround(new(0, 2), 61, 71));
            canvas.Fill(iris, Gradient.Down(
                iris.Bounds, (0.1f, Iris.Darker(0.75f)), (0.62f, Iris), (1, Iris.Towards(White, 0.45f))));
            canvas.Spot(-side * 2, -4, 46 * MathF.Sqrt(shine), 55 * MathF.Sqrt(shine), Hex("#1C0D09"), blur: 3);
            canvas.Spot(11, -17, 28 * shine, 30 * shine, White);
            canvas.Spot(-14, 16, 12 * shine, 12 * shine, White.Opacity(0.92f));
            if (shine > 1)
                canvas.Line("M-2 33 Q14 32 23 18", White.Opacity(0.8f), 4.5f, blur: 1.5f);
            canvas.Scale(side, 1);
            Lashes(canvas);
            canvas.Restore();
        }
    }

    void Mouth(SKCanvas canvas, PetPart part)
    {
        const string lip = "M0 14 V24 C4 42 32 44 41 24";
        var inside = Hex("#7A1F2B");
        var tongue = Hex("#FF8591");
        canvas.Translate(0, NoseY);
        switch (part)
        {
            case PetPart.Smile:
                Peeping(canvas);
                Pair(canvas, lip, Dark, 5.5f);
                break;
            case PetPart.Pout:
                Pair(canvas, "M0 14 V31 C8 30 17 34 21 41", Dark, 5.5f);
                break;
            case PetPart.Laugh:
                using (var open = Whole("M0 24 C4 40 26 42 36 31 C36 60 22 78 0 78"))
                {
                    canvas.Fill(open, inside);
                    canvas.Within(open, () => canvas.Spot(0, 74, 54, 44, tongue));
                    canvas.Stroke(open, Dark, 4.5f);
                }

                Pair(canvas, lip, Dark, 5.5f);
                break;
            case PetPart.Howl:
                canvas.Line("M0 14 V26", Dark, 5.5f);
                canvas.Spot(0, 47, 40, 48, Dark);
                canvas.Spot(0, 47, 30, 38, inside);
                canvas.Spot(0, 58, 22, 15, tongue);
                break;
            default:
                Tongue(canvas);
                break;
        }
    }

    protected static void Tongue(SKCanvas canvas)
    {
        using var tongue = Whole("M0 27 C5 36 12 39 19 39 C22 58 14 69 0 69");
        canvas.Fill(tongue, Gradient.Down(tongue.Bounds, Hex("#E85C70"), Hex("#FF9BA3")));
        canvas.Stroke(tongue, Hex("#9C3442"), 4);
        canvas.Line("M0 36 V53", Hex("#C9485C"), 3);
    }

    /// <summary>Swings between -1 and 1 at the given rate, in swings a second.</summary>
    protected static float Swing(float time, float rate) => MathF.Sin(time * rate * MathF.Tau);
}
