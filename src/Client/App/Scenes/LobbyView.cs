using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// The game's name over its landscape. Both the splash and the lobby show it, so that the change isn't noticed. In a
/// word game, this is the orchard with the great tree.
/// </summary>
static class LobbyView
{
    const float SunX = 968; // beside the tree

    public static void Add(SceneObject screen, out SceneObject name)
    {
        Theme.WearStyle();
        Product.Current.View(new("Landscape", screen));
        name = new SceneObject($"{App.Game}", screen) { Anchor = new(0.5f, 1), Size = new(940, 320), Y = -262 };
        var letters = new SceneObject("Letters", name) { Size = name.Size };
        letters.Add(new Painting(
            (canvas, look, box) => Wordmark.Paint(canvas, look, $"{App.Game}", box.Centre, 214),
            margin: 40, state: "name"));
        letters.Add(new Shaped(shape =>
        {
            // On a low screen, the tree comes close to the name.
            letters.Scale = new(shape.Pick(0.8f, 1, 1));
            letters.Y = shape.Pick(36, 0, 0);
        }));
    }

    public static void AddOrchard(SceneObject place)
    {
        var scenery = Landscape.SceneryOf(LevelContext.Current.PlayerLevel);
        place.Add(Of(scenery, next: new Landscape { Scenery = scenery }));
    }

    public static Landscape Of(Scenery scenery, params Landscape[] next) =>
        new() { Scenery = scenery, SunX = SunX, Front = PaintTree, Next = next };

    /// <summary>The view as a square picture, for players who show the game to others.</summary>
    public static SKImage Postcard()
    {
        const int size = 1080;
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        var scenery = Landscape.SceneryOf(LevelContext.Current.PlayerLevel);
        var vista = new Vista(new(0, 0, size, size), scenery, SunX) { HasTree = true };
        Orchard.Paint(surface.Canvas, vista);
        PaintTree(surface.Canvas, vista);
        Wordmark.Paint(surface.Canvas, Theme.Look, $"{App.Game}", new(size / 2, 170), 190);
        return surface.Snapshot();
    }

    static void PaintTree(SKCanvas canvas, Vista vista)
    {
        var scale = vista.View.Height / 1920;
        var foot = new SKPoint(540, vista.Horizon + 200 * scale);
        Knoll.Paint(canvas, vista, foot.Moved(0, -40 * scale));

        // On a tall screen, the tree is no larger, or its crown would reach behind the columns.
        GreatTree.Paint(canvas, Theme.Look, vista.Scenery, foot.Moved(0, -24 * scale), 662 * Math.Min(scale, 1));

        // Each season has its own figure beside the tree, such as a squirrel. The harvest is always there.
        var (neighbour, height) = vista.Season switch
        {
            Season.Autumn => ("orchard-squirrel", 150),
            Season.Winter => ("orchard-snowman", 190),
            Season.Spring => ("orchard-rabbit", 150),
            _ => ("hedgehog", 148),
        };
        Put(neighbour, -223, 38 - height / 2f, height);
        Put("apple", -121, -8, 54, tilt: -10);
        Put("apple", 165, -8, 50, tilt: 14);
        Put("basket", 261, -58, 160);

        void Put(string picture, float x, float y, float size, float tilt = 0) => Theme.Look.Pictures.Show(
            canvas, picture, foot.Moved(x * scale, y * scale), size * scale, tilt, shadow: 0.5f);
    }
}
