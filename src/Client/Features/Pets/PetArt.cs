/*
 * Registers a paint callback for each pet's face and card, two packs of food and an arrow, and
 * lets callers paint a heart or a thought straight onto their canvas. AddPictures has to run
 * before its names can be shown. Face and Card each draw a new Puppet of the breed, while Thought
 * shows the smallest pack by name.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Pets;

/// <summary>The pictures of the pets and of their things.</summary>
public static class PetArt
{
    /// <summary>The picture that stands for all pets.</summary>
    public const string Emblem = "pets/face/ZAVE";

    public const string Arrow = "pets/arrow";

    /// <summary>The pictures of the packs of food, from the smallest to the largest.</summary>
    public static readonly string[] Packs = ["pet-food", "pets/bag", "pets/sack"];

    public static void AddPictures()
    {
        // Breed.Of uses the enum value as an index, so the values must follow its list of breeds.
        // The member's name becomes part of the picture's name, which the constant Emblem has to
        // match.
        foreach (var name in Enum.GetValues<KLVPetName>())
        {
            Pictures.Add($"pets/face/{name}", canvas => Face(canvas, Breed.Of(name), new(10, 10, 502, 502)));
            Pictures.Add($"pets/card/{name}", canvas => Card(canvas, Breed.Of(name)));
        }

        Pictures.Add(Packs[1], PetFood.Bag);
        Pictures.Add(Packs[2], PetFood.Sack);
        Pictures.Add(Arrow, canvas => canvas.Plush(
            "M256 36 Q272 36 284 50 L452 244 Q470 276 434 280 H346 V446 Q346 476 316 476 H196 Q166 476 166 446 V280 " +
            "H78 Q42 276 60 244 L228 50 Q240 36 256 36 Z", new("#C2F27E", "#69BF4B", "#25803A", "#17592F")));
    }

    public static void Heart(SKCanvas canvas, SKRect box)
    {
        // The move and the scale stay on the canvas after the call. Only the box's width sets the
        // size: 260 doubles the drawing.
        canvas.Translate(box.Centre);
        canvas.Scale(box.Width / 130);
        canvas.Plush(
            Fur.Whole("M0 -26 C14 -58 56 -48 56 -14 C56 16 20 36 0 52"),
                new("#FFB0B8", "#FA5A76", "#C42850", "#FFFFFF"));
    }

    /// <summary>Paints a thought: a cloud with a bowl in it. Smaller clouds lead to the lower right.</summary>
    public static void Thought(SKCanvas canvas, Look look, SKRect box)
    {
        var heart = box.At(0.5f, 0.38f);
        // Nine circles stand 40 degrees apart on an oval, and the one of radius 70 fills the gap
        // in their middle.
        using var puffs = Shapes.Circles(Enumerable.Range(0, 9)
            .Select(i => (heart.Moved(84 * MathF.Cos(i * MathF.Tau / 9), 58 * MathF.Sin(i * MathF.Tau / 9)), 40f))
            .Concat([(heart, 70), (box.At(0.76f, 0.85f), 19), (box.At(0.9f, 0.96f), 11)]));
        // Merged, so that the outline doesn't run through the overlapping circles.
        using var cloud = Shapes.Union([puffs]);
        canvas.DropShadow(cloud, look.Skin.Shadow.Opacity(0.3f), drop: 6, blur: 12);
        canvas.Stroke(cloud, look.Skin.Paper.Shade, 7);
        canvas.Fill(cloud, Gradient.Down(box, White, look.Skin.Paper.Bottom));
        look.Pictures.Show(canvas, Packs[0], heart.Moved(0, -8), 156);
    }

    /// <summary>Paints a pet's head, as large as it fits into the room.</summary>
    static void Face(SKCanvas canvas, Breed breed, SKRect room)
    {
        var head = breed.Portrait;
        canvas.Translate(room.Centre);
        // The smaller ratio keeps the whole head inside: a portrait of 560 by 490 in a room of 492
        // by 492 is scaled by 492 / 560, about 0.88.
        canvas.Scale(Math.Min(room.Width / head.Width, room.Height / head.Height));
        canvas.Translate(-head.MidX, -head.MidY);
        new Puppet(breed).DrawHead(canvas, default);
    }

    static void Card(SKCanvas canvas, Breed breed)
    {
        var box = BoxAround(new(256, 256), 388, 480);
        using var rim = Shapes.Rounded(box, 50);
        canvas.Fill(rim, Gradient.Down(box, Hex("#FFFBEA"), Hex("#F2D9A4")));
        using var plate = Shapes.Rounded(box.Shrunk(20), 34);
        Surfaces.Enamel(canvas, breed.Enamel, plate);
        canvas.Within(plate, () =>
        {
            Rays.Paint(canvas, box.Centre, 340, count: 12, White.Opacity(0.55f), White.Opacity(0.15f), time: 0);
            PetFood.Paw(canvas, box.At(0.17f, 0.13f), 28, White.Opacity(0.75f));
            // The pet sits at 632, below the plate, so its lower body is cut off. At this scale
            // the eyes, 392 units up, come to about 334.
            canvas.Translate(256, 632);
            canvas.Scale(0.76f);
            new Puppet(breed).Draw(canvas, new() { Tilt = -4 });
        });
        canvas.Stroke(plate, breed.Enamel.Lip, 5);
    }
}
