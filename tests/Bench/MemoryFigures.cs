/*
 * Shows all pictures page by page on a stage that draws into memory, and reports how much the
 * process has grown once the pages are gone.
 */
using Glyphora.Client.Painters;
using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>What a long session leaves behind, in which the player has seen every picture.</summary>
static class MemoryFigures
{
    const int PicturesAtOnce = 12;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(540, 960));
        using var host = new HeadlessHost(540, 960) { Canvas = surface.Canvas };
        var stage = new Stage(host);
        Stage.One<Pictures>();

        // The working set also counts what lies outside the managed heap, such as the pixels of
        // decoded images.
        var before = Environment.WorkingSet;
        foreach (var names in Assets.In("pictures").Chunk(PicturesAtOnce))
        {
            var page = new SceneObject("page");
            foreach (var name in names)
                new SceneObject(name, page) { Size = new(600) }.Add(new Picture(name["pictures/".Length..]));
            stage.Frame(1); // the player looks at it
            page.Destroy();
        }

        // Shifting by 20 bits turns bytes into whole mebibytes, rounded down.
        figures.Add("What stays in memory of all pictures", (Environment.WorkingSet - before) >> 20, most: 380, "MB");
    }
}
