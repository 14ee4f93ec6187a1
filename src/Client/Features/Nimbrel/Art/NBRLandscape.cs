using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The painted landscapes, each with its landmark. They fill any shape: what has no room is cut off.</summary>
static class NBRLandscape
{
    /// <summary>
    /// How far down in a picture its most important part lies. When much is cut off, this part stays.
    /// </summary>
    const float EyeLevel = 0.42f;

    /// <summary>The width of a picture card's rim, as a part of the card's width.</summary>
    public const float Rim = 0.045f;

    // The season and the hour of each landscape, in the order in which the build paints them.
    static readonly Scenery[] Airs =
    [
        new(Season.Summer, Hour.Mist), new(Season.Winter, Hour.Dawn), new(Season.Autumn, Hour.Golden),
        new(Season.Summer, Hour.Sunset), new(Season.Summer, Hour.Noon), new(Season.Summer, Hour.Noon),
        new(Season.Spring, Hour.Mist), new(Season.Summer, Hour.Golden), new(Season.Summer, Hour.Dawn),
        new(Season.Summer, Hour.Moonlit), new(Season.Autumn, Hour.Noon), new(Season.Summer, Hour.Dusk),
        new(Season.Spring, Hour.Dusk),
    ];

    /// <param name="collectionIndex">-1 for the landscape that everybody has.</param>
    public static string TitleOf(int collectionIndex) =>
        NBRCollectionsManager.Instance?.GetCollection(collectionIndex)?.Name ?? NBRCollectionsManager.DEFAULT_BG_NAME;

    public static Scenery AirOf(int collectionIndex) => Airs[collectionIndex + 1];

    public static void Paint(SKCanvas canvas, SKRect box, int collectionIndex)
    {
        if (NBRCollectionsManager.Instance?.GetBackground(collectionIndex) is not { } picture)
            return;

        var scale = Math.Max(box.Width / picture.Width, box.Height / picture.Height);
        var (width, height) = (box.Width / scale, box.Height / scale);
        var top = Math.Clamp(picture.Height * EyeLevel - height / 2, 0, picture.Height - height);
        Pictures.ShowPainting(canvas, picture, Box((picture.Width - width) / 2, top, width, height), box);
    }

    /// <summary>Darkens the upper and the lower end of the picture, where the balances and the tools lie.</summary>
    public static void PaintShade(SKCanvas canvas, SKRect box)
    {
        const float reach = 330, strength = 0.5f;
        using var all = Shapes.Rectangle(box);
        var (sky, ground) = (Hex("#0A2438", strength), Hex("#0A2438", strength * 0.6f));
        canvas.Fill(all, Gradient.Down(box, (0, sky), (reach / box.Height, sky.Opacity(0)),
            (1 - reach / box.Height, ground.Opacity(0)), (1, ground)));
    }

    /// <summary>A picture card: the landscape in a paper rim.</summary>
    /// <param name="isPale">Whether the landscape is still to be won.</param>
    public static void PaintCard(SKCanvas canvas, Look look, SKRect box, int collectionIndex, bool isPale)
    {
        var rim = box.Width * Rim;
        using var card = Shapes.Rounded(box, rim * 0.7f);
        using var view = Shapes.Rounded(box.Shrunk(rim), rim * 0.3f);
        canvas.DropShadow(card, look.Skin.Shadow.Opacity(0.5f), drop: rim * 0.5f, blur: rim * 1.4f);
        canvas.Fill(card, Gradient.Down(box, White, Hex("#F6EBD6")));
        canvas.Within(view, () =>
        {
            Paint(canvas, box.Shrunk(rim), collectionIndex);
            if (isPale)
                canvas.Fill(view, Hex("#FFF3DC", 0.5f));
        });
        canvas.EdgeInside(view, Hex("#3A2A1A", 0.35f), y: 2, blur: 4);
    }
}
