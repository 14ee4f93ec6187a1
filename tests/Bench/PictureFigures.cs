using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Client.Features.Nimbrel;
using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>Nimbrel's largest board, with pictures that the game hasn't shown before.</summary>
static class PictureFigures
{
    const double Frame = 1 / 60.0;

    /// <summary>From the first frame of a level until all its tiles have come.</summary>
    const int FramesOfEntry = 120;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var host = new HeadlessHost(972, 1728) { Canvas = surface.Canvas };
        var stage = new Stage(host, seed: 1);
        Boot.Start(stage, $"{GameNames.Nimbrel}");
        while (stage.Scenes.Active.Name != "LaunchScene")
            stage.Frame(Frame);
        App.Player.Level = 100;

        var levels = NBRData.Current.ImageSets.Select(set => Enter(stage, set)).ToList();
        figures.Add("A level of 7 x 10 appears", levels.Max(level => level.Appears), most: 400, "ms");
        figures.Add("The longest frame while its tiles come", levels.Max(level => level.LongestFrame), most: 50, "ms");
    }

    static (double Appears, double LongestFrame) Enter(Stage stage, NBRImageSet set)
    {
        var level = NBRDataController.Instance!.GetNewLevel(99);
        level.LevelDefinition = new(Height: 10, Width: 7, SelectionWeight: 0, Time: 280);
        level.ImageSetIndex = set.Index;
        level.LevelTiles = [.. Enumerable.Range(0, level.LevelDefinition.Area).Select(i =>
            new NBRTileData { ImageSetIndex = set.Index, SpriteIndex = i / NBRDataController.DEFAULT_TILES_PER_PAIR })];
        level.LevelTiles.Shuffle();
        level.PlaceTiles();
        level.SaveToJSON();

        stage.Scenes.Load("Game", single: true);
        var appears = Time(1) + Time(1); // the scene is built in the first, and all of it drawn by the second
        return (appears, Enumerable.Range(0, FramesOfEntry).Max(_ => Time(1)));

        double Time(int frames)
        {
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < frames; i++)
                stage.Frame(Frame);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
