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

    /// <summary>So many frames pass from the first one of a level until all its tiles have come.</summary>
    const int FramesOfEntry = 120;

    /// <summary>So many frames pass from a match until its pair is gone and the other tiles lie still again.</summary>
    const int FramesOfMatch = 90;

    const int Levels = 5;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var host = new HeadlessHost(972, 1728) { Canvas = surface.Canvas };
        var stage = new Stage(host, seed: 1);
        Boot.Start(stage, $"{GameNames.Nimbrel}");
        while (stage.Scenes.Active.Name != "LaunchScene")
            stage.Frame(Frame);
        App.Player.Level = 100;

        var levels = NBRData.Current.ImageSets.Take(Levels).Select(set => Enter(stage, set)).ToList();
        figures.Add("A level of 7 x 10 appears", levels.Max(level => level.Appears), most: 400, "ms");
        figures.Add("The longest frame while its tiles come", levels.Max(level => level.LongestFrame), most: 50, "ms");
        MeasureMatches(figures, stage);
        MeasureAlbum(figures, stage);
    }

    /// <summary>Plays the last of the levels, whose tiles slide after each match.</summary>
    static void MeasureMatches(Figures figures, Stage stage)
    {
        var matches = new List<double>();
        var slides = new List<double>();
        var board = NBRBoardController.Instance!;
        while (!board.IsLevelCompleted)
        {
            matches.Add(Time(board.Hack_GrantMatch));
            for (var i = 0; i < FramesOfMatch; i++)
            {
                var frame = Time(() => stage.Frame(Frame));
                if (board.Tiles.Any(tile => !tile.TileData.IsRemoved && tile.Object.IsMoving()))
                    slides.Add(frame);
            }
        }

        figures.Add("A match of 7 x 10, with the search for the next pair",
            matches.Order().ElementAt(matches.Count / 2), most: 2, "ms");
        figures.Add("A frame while tiles slide, on average", slides.Average(), most: Frame * 1000, "ms");
        figures.Add("A frame while tiles slide, 95 of 100", slides.Order().ElementAt(slides.Count * 95 / 100),
            most: Frame * 1000, "ms");
    }

    /// <summary>Twelve postcards, each from a picture that fills a window.</summary>
    static void MeasureAlbum(Figures figures, Stage stage)
    {
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<NBRCollectionsPopup>();
        figures.Add("The longest frame as the album opens",
            Enumerable.Range(0, 60).Max(_ => TimeOnScreen(stage)), most: 50, "ms");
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
        level.MovementMechanic = NBRMovementMechanic.FOUR_DIRECTIONS;
        level.SaveToJSON();

        stage.Scenes.Load("Game", single: true);
        var appears = 0.0;
        do
            appears += NextFrame();
        while (stage.Scenes.Active.Name != "Game" || NBRBoardController.Instance is not { Tiles.Count: > 0 });
        appears += NextFrame(); // by then, all of it is drawn
        return (appears, Enumerable.Range(0, FramesOfEntry).Max(_ => TimeOnScreen(stage)));

        double NextFrame() => Time(() => stage.Frame(Frame));
    }

    /// <summary>How long a frame takes on a screen. Workers paint while that waits for its next picture.</summary>
    static double TimeOnScreen(Stage stage)
    {
        var frame = Time(() => stage.Frame(Frame));
        Thread.Sleep((int)Math.Max(0, Frame * 1000 - frame));
        return frame;
    }

    static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
