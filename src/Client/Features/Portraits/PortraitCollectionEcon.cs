using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Portraits;

/// <param name="Ground">The colour behind the figures.</param>
/// <param name="HasBusts">
/// Whether the portraits show heads and shoulders, which reach the lower edge of the frame. Otherwise, they show whole
/// figures.
/// </param>
public sealed record CollectionEcon(string CollectionName, string Ground, bool HasBusts = false)
{
    public const int Size = 12;

    public string CollectionLocKey => $"portraits_{CollectionName}";

    /// <summary>
    /// The names of the portraits in the order in which they are uncovered. Their pictures have the same names.
    /// </summary>
    public string[] ProgressPortraits { get; } =
        [.. Enumerable.Range(0, Size).Select(index => $"portrait_{CollectionName}_{index}")];
}

public static class PortraitCollectionEcon
{
    /// <summary>
    /// All collections. Their order mustn't change, since the server knows collections and portraits by their
    /// positions.
    /// </summary>
    public static readonly CollectionEcon[] MyCollections =
    [
        new("folk", "#E8B070", HasBusts: true), new("woodland", "#7FAE62"), new("birds", "#8CC4EC"),
        new("garden", "#F0B4C4"), new("sea", "#9CE0CC"), new("night", "#4A4490"),
    ];

    public static CollectionEcon? Find(string? name) => Array.Find(MyCollections, one => one.CollectionName == name);
}

/// <summary>
/// Paints the portraits in oval frames: in colour if the player has them, in grey while they are being uncovered, and
/// as a silhouette before that.
/// </summary>
public static class PortraitArt
{
    static readonly float[] Greying =
        [0.3f, 0.5f, 0.2f, 0, 0, 0.3f, 0.5f, 0.2f, 0, 0, 0.3f, 0.5f, 0.2f, 0, 0, 0, 0, 0, 1, 0];

    public static string Grey(string portrait) => $"{portrait}_grey";

    public static string Silhouette(string portrait) => $"{portrait}_silhouette";

    public static void Register()
    {
        foreach (var collection in PortraitCollectionEcon.MyCollections)
        {
            foreach (var (index, id) in collection.ProgressPortraits.Index())
            {
                Pictures.Add(id, canvas => Paint(canvas, collection, index, Palette.Hex(collection.Ground), null));
                Pictures.Add(Grey(id), canvas =>
                    Paint(canvas, collection, index, Palette.Hex("#B8B4B0"), SKColorFilter.CreateColorMatrix(Greying)));
                Pictures.Add(Silhouette(id), canvas => Paint(canvas, collection, index, Palette.Hex("#CFC6B4"),
                    SKColorFilter.CreateBlendMode(Palette.Hex("#6E6458"), SKBlendMode.SrcIn)));
                AvatarConfig.Members.PortraitSprites.Add(id);
                AvatarConfig.Members.PortraitAltSprites.Add(Silhouette(id));
            }
        }
    }

    /// <summary>Adds a banner that shows five portraits of a collection.</summary>
    public static void AddBanner(SceneObject place, CollectionEcon collection) => place.Add(new Painting(
        (canvas, look, box) =>
        {
            var ground = Palette.Hex(collection.Ground);
            using var wall = Shapes.Rounded(box, 28);
            canvas.Fill(wall, Gradient.Down(box, ground.Darker(0.3f), ground.Darker(0.55f)));
            canvas.Stroke(wall, look.Skin.Wood.Light, 8);
            foreach (var (index, side) in new[] { (0, -2), (1, 2), (2, -1), (3, 1), (CollectionEcon.Size - 1, 0) })
            {
                look.Pictures.Show(canvas, collection.ProgressPortraits[index], box.At(0.5f + side * 0.19f, 0.5f),
                    Math.Min(box.Height, box.Width * 0.3f) * (0.92f - 0.16f * Math.Abs(side)), tilt: side * 4);
            }
        }, margin: 8, state: collection.CollectionName));

    /// <summary>Adds a papered wall behind portraits, in the colour of their collection.</summary>
    public static void AddWall(SceneObject grid, CollectionEcon collection) => grid.Add(new Painting(
        (canvas, look, box) =>
        {
            const int stripes = 12;
            var paper = Palette.Hex(collection.Ground).Towards(Palette.White, 0.45f);
            box.Inflate(0, 14);
            using var wall = Shapes.Rounded(box, 28);
            canvas.Fill(wall, paper);
            canvas.Within(wall, () =>
            {
                for (var stripe = 0; stripe < stripes; stripe += 2)
                {
                    using var band = Shapes.Rectangle(SKRect.Create(
                        box.Left + stripe * box.Width / stripes, box.Top, box.Width / stripes, box.Height));
                    canvas.Fill(band, Palette.White.Opacity(0.3f));
                }
            });
            canvas.EdgeInside(wall, look.Skin.Shadow.Opacity(0.4f), y: 8, blur: 16);
            canvas.Stroke(wall, look.Skin.Wood.Light, 8);
        }, margin: 24, state: ("wall", collection.CollectionName)));

    static void Paint(SKCanvas canvas, CollectionEcon collection, int index, SKColor ground, SKColorFilter? filter)
    {
        var look = Theme.Look;
        var box = BoxAround(new(256, 256), 400, 480);
        using var frame = Shapes.Oval(box);
        using var field = Shapes.Oval(box.Shrunk(38));
        using var paint = new SKPaint { ColorFilter = filter };
        if (index == CollectionEcon.Size - 1)
        {
            using var beads = Shapes.Circles(Enumerable.Range(0, 24).Select(bead => bead * MathF.Tau / 24)
                .Select(angle => (box.Centre.Moved(196 * MathF.Cos(angle), 230 * MathF.Sin(angle)), 20f)));
            Surfaces.Brass(canvas, look, beads, shade: 0.15f);
            Surfaces.Brass(canvas, look, frame);
        }
        else
            Surfaces.Timber(canvas, look, frame, shade: 0.3f, upright: true);

        canvas.Fill(field, Gradient.Around(box.Centre, 230, (0, ground.Towards(Palette.White, 0.55f)), (1, ground)));
        var sitter = Stage.Resources.Picture($"bust/{collection.CollectionName}/{index}");
        var seat = collection.HasBusts ? BoxAround(new(256, 306), 340, 340) : BoxAround(box.Centre, 264, 264);
        canvas.Within(field, () => canvas.DrawImage(sitter, seat, new SKSamplingOptions(SKFilterMode.Linear), paint));
        canvas.EdgeInside(field, look.Skin.Shadow.Opacity(0.5f), y: 8, blur: 12);
        canvas.Stroke(field, Palette.Glow.Darker(0.15f), 7);
        filter?.Dispose();
    }
}
