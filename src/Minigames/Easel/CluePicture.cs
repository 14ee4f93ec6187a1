using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>
/// The picture of a puzzle, as large as its place allows. There are hundreds of them, so they aren't kept in memory
/// like those of an <see cref="Artwork"/>.
/// </summary>
public sealed class CluePicture : Painting
{
    string name = "";
    Func<SKImage?> image = () => null;

    public CluePicture() => Margin = 30;

    protected override object State => name;

    /// <summary>Adds a pool of warm light to the paper, behind the pictures.</summary>
    public static void Spotlight(SceneObject paper) => paper.Add(new Painting((canvas, look, box) =>
    {
        using var pool = Shapes.Oval(Geometry.BoxAround(box.Centre, box.Width * 0.7f, box.Height * 0.7f));
        canvas.Fill(pool, look.Skin.Price.Light.Opacity(0.45f), blur: box.Height * 0.16f);
    }, margin: 40, state: "spotlight")
    { Sharpness = 0.25f });

    /// <summary>The largest part of the box that has the picture's proportions.</summary>
    public static SKRect Fitted(SKRect box, SKSizeI picture) => box.AspectFit(new(picture.Width, picture.Height));

    /// <param name="known">A name that tells the picture from all others.</param>
    /// <param name="open">Called whenever the picture has to be painted.</param>
    public void Show(string known, Func<SKImage?> open)
    {
        image = open;
        Change(ref name, known);
    }

    /// <summary>Paints a picture ahead that this place will show soon.</summary>
    public void Prepare(string known, Func<SKImage?> open) => Prepare(known, open, Object.Size);

    /// <summary>Paints a picture ahead for a place of this size that doesn't exist yet.</summary>
    public static void Prepare(string known, Func<SKImage?> open, Vector2 size)
    {
        var ahead = new SceneObject("Ahead", active: false) { Size = size }.Add<CluePicture>();
        ahead.Show(known, open);
        ahead.Bake();
        ahead.Object.Destroy();
    }

    public void Cheer() => Object.Punch(0.14f, 0.45f, vibrato: 3);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (image() is not { } picture)
            return;

        var place = Fitted(box, picture.Info.Size);
        var middle = MiddleOf(picture);
        place.Offset((0.5f - middle.X) * place.Width, (0.5f - middle.Y) * place.Height);
        Pictures.ShowOnce(canvas, picture, place);
    }

    /// <summary>
    /// The middle of what can be seen of a picture, as parts of its size. Cars and boats stand at the lower edge of
    /// theirs, and would lie too low on a card.
    /// </summary>
    static Vector2 MiddleOf(SKImage picture)
    {
        const int size = 48;
        using var small = new SKBitmap(size, size);
        using (var canvas = new SKCanvas(small))
        {
            canvas.Clear();
            canvas.DrawImage(picture, SKRect.Create(size, size), new SKSamplingOptions(SKFilterMode.Linear));
        }

        var seen = new SKRectI(size, size, 0, 0);
        for (var y = 0; y < size; y++)
        {
            for (var x = 0; x < size; x++)
            {
                if (small.GetPixel(x, y).Alpha > 40)
                    seen = new(Math.Min(seen.Left, x), Math.Min(seen.Top, y), Math.Max(seen.Right, x + 1), y + 1);
            }
        }

        return new Vector2(seen.Left + seen.Right, seen.Top + seen.Bottom) / 2 / size;
    }
}
