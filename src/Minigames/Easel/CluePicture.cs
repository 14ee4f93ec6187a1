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
        if (image() is { } picture)
            Pictures.ShowOnce(canvas, picture, Fitted(box, picture.Info.Size));
    }
}
