using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>
/// Measures the way from the start into the first level. A process starts only once, so this needs others. Only a
/// published bench is as fast as what players get.
/// </summary>
static class StartFigures
{
    public const string Argument = "one-start";

    const double Frame = 1 / 60.0;

    static bool IsPublished => RuntimeEnvironment.GetRuntimeDirectory() == AppContext.BaseDirectory;

    public static void Measure(Figures figures)
    {
        var runs = Enumerable.Range(0, 3).Select(_ => Run()).ToList();
        figures.Add("From the start to the first picture", runs.Min(run => run[0]), most: 1000, "ms");
        figures.Add("Memory at the first picture", runs.Min(run => run[1]), most: 200, "MB");
        figures.Add("The longest frame on the way into a level", runs.Min(run => run[2]), IsPublished ? 33 : 100, "ms");
    }

    /// <summary>What the other process does: starts the game, and tells what a player would notice.</summary>
    public static int Play()
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        var host = new HeadlessHost(972, 1728) { Canvas = surface.Canvas };
        var stage = new Stage(host);
        Boot.Include(Minigames.All.Features);
        Boot.Start(stage);
        do
            stage.Frame(Frame);
        while (IsBlack(surface));

        using var process = Process.GetCurrentProcess();
        var milliseconds = (DateTime.Now - process.StartTime).TotalMilliseconds;
        var megabytes = process.WorkingSet64 >> 20;
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture, $"{milliseconds} {megabytes} {EnterLevel(stage)}"));
        return 0;
    }

    /// <returns>The longest frame from the touch until the level can be played, in milliseconds.</returns>
    static double EnterLevel(Stage stage)
    {
        var eyes = new Eyes(stage);
        SceneObject? button;
        while ((button = eyes.Find("Play", isText: false, out _)) == null)
            Pass();
        for (var i = 0; i < 60; i++)
            Pass(); // nobody is faster

        var place = eyes.Middle(button);
        stage.Input.Add(new(InputKind.Down, place));
        stage.Input.Add(new(InputKind.Up, place));
        var longest = 0.0;
        for (var i = 0; i < 90; i++)
            longest = Math.Max(longest, Pass());
        if (stage.Scenes.Active.Name == "Game")
            return longest;

        Console.Error.WriteLine($"The level didn't come. {eyes.Visible()}");
        return double.NaN;

        // Frames come as fast as for a player, since workers take real time meanwhile.
        double Pass()
        {
            var start = Stopwatch.GetTimestamp();
            stage.Frame(Frame);
            var taken = Stopwatch.GetElapsedTime(start);
            if (taken.TotalSeconds < Frame)
                Thread.Sleep(TimeSpan.FromSeconds(Frame) - taken);
            return taken.TotalMilliseconds;
        }
    }

    static double[] Run()
    {
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, Argument)
        {
            RedirectStandardOutput = true,
        })!;
        var told = game.StandardOutput.ReadToEnd().Split(' ', StringSplitOptions.TrimEntries);
        return told.Length == 3
            ? [.. told.Select(figure => double.Parse(figure, CultureInfo.InvariantCulture))]
            : [double.NaN, double.NaN, double.NaN]; // it never came so far, which is over every limit
    }

    static bool IsBlack(SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        var all = pixels.GetPixelSpan<uint>();
        return all.IndexOfAnyExcept(all[0]) < 0;
    }
}
