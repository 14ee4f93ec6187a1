using System.Diagnostics;
using System.Globalization;
using Glyphora.Client;
using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>From the start to the first picture. A process starts only once, so this needs others.</summary>
static class StartFigures
{
    public const string Argument = "start";

    public static void Measure(Figures figures)
    {
        var runs = Enumerable.Range(0, 5).Select(_ => Run()).ToList();
        figures.Add("From the start to the first picture", runs.Min(run => run.Milliseconds), most: 1000, "ms");
        figures.Add("Memory at the first picture", runs.Min(run => run.Megabytes), most: 200, "MB");
    }

    /// <summary>What the other process does: starts the game, and tells when something can be seen.</summary>
    public static int Play()
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        var host = new HeadlessHost(972, 1728) { Canvas = surface.Canvas };
        var stage = new Stage(host);
        Boot.Start(stage);
        do
            stage.Frame(1 / 60.0);
        while (IsBlack(surface));

        using var process = Process.GetCurrentProcess();
        var milliseconds = (DateTime.Now - process.StartTime).TotalMilliseconds;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{milliseconds} {process.WorkingSet64 >> 20}"));
        return 0;
    }

    static (double Milliseconds, double Megabytes) Run()
    {
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, Argument)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        game.ErrorDataReceived += (_, _) => { };
        game.BeginErrorReadLine();
        var told = game.StandardOutput.ReadToEnd().Split(' ', StringSplitOptions.TrimEntries);
        return told is [var time, var memory]
            ? (double.Parse(time, CultureInfo.InvariantCulture), double.Parse(memory, CultureInfo.InvariantCulture))
            : (double.NaN, double.NaN); // it never came to a picture, which is over every limit
    }

    static bool IsBlack(SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        var all = pixels.GetPixelSpan<uint>();
        return all.IndexOfAnyExcept(all[0]) < 0;
    }
}
