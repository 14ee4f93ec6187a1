using System.Diagnostics;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>The real game with a new player, to be measured while it is played.</summary>
sealed class PlayedGame : IDisposable
{
    /// <summary>How long a frame may take, in milliseconds.</summary>
    public const double Frame = 1000 / 60.0;

    const int Width = 972, Height = 1728;

    readonly Profile profile = new(null);
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(Width, Height));
    readonly Script script;

    public PlayedGame(DateTime? now = null)
    {
        Session = new(new RealGame(), new("", null, Now: now), profile.Folder);
        Session.Offer("shipped"); // with all live events
        script = new(Session, TextWriter.Null);
    }

    public Session Session { get; }

    public void Do(params string[] commands) => script.Do(commands);

    /// <summary>Draws the game's frames from now on, in 972 x 1728 and without a graphics card.</summary>
    public void Draw()
    {
        Session.Resize(Width, Height);
        ((HeadlessHost)Session.Stage.Host).Canvas = surface.Canvas;
    }

    /// <returns>What the next frame takes, in milliseconds.</returns>
    public double TimeFrame()
    {
        var start = Stopwatch.GetTimestamp();
        Session.Pass(Frame / 1000);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <returns>What a frame takes of the processor's time, which a busy machine changes little.</returns>
    public double WorkPerFrame(double seconds)
    {
        var before = Environment.CpuUsage.TotalTime;
        Session.Pass(seconds);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / (seconds * 60);
    }

    public void Dispose()
    {
        Session.Dispose();
        profile.Dispose();
        surface.Dispose();
    }
}
