using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Client.Features.Jigsaw;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>A bot finishes both grids beside other events. Frames are 972 x 1728, without a graphics card.</summary>
static class JigsawFigures
{
    const double Frame = 1000 / 60.0;

    /// <summary>
    /// So many days pass from the scripts' usual day to the start of a jigsaw with 30 pieces, and of one with 42.
    /// </summary>
    const int DaysTo30 = 6, DaysTo42 = 34;

    static JigsawProgress Progress => JigsawManager.Instance!.CurrentJigsawProgress!;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        Begin(DaysTo42, (session, _) =>
        {
            Poll(figures, session);
            ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;
            Reveal(figures, session);
        });
        foreach (var (days, pieces, most) in new[] { (DaysTo30, 30, 28), (DaysTo42, 42, 36) })
        {
            Begin(days, (session, script) =>
            {
                var levels = 0;
                for (; !Progress.IsAllCollected && levels < 2 * most; levels++)
                    script.Do("play 1");
                script.Do($"expect jigsaw-collected {pieces}");
                script.Do("play 1");
                script.Do("expect jigsaw completed");
                figures.Add($"Levels until {pieces} pieces are found", levels, most);
            });
        }
    }

    static void Begin(int days, Action<Session, Script> play)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        string[] toTheBoard =
        [
            "offer shipped", "given level 120", $"clock +{days}d", "window 972 1728", "until Lobby", "wait 7", "play 0",
        ];
        foreach (var line in toTheBoard)
            script.Do(line);
        play(session, script);
    }

    /// <summary>
    /// Measures the frames in which the game asks the server for news, or hears them. The session waits for the server
    /// between two frames, so that a frame of no length does only this.
    /// </summary>
    static void Poll(Figures figures, Session session)
    {
        const int polls = 6;
        List<double> frames = [];
        while (frames.Count < (polls * 5 + 1) * 60)
        {
            session.Pass(Frame / 1000);
            var start = Stopwatch.GetTimestamp();
            session.Stage.Frame(0);
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        // What every poll costs shows in as many of the slowest frames as there are polls. A single hiccup doesn't.
        figures.Add("What a poll adds to a frame, at most", frames.Order().ToList()[^polls], Frame / 4, "ms");
    }

    static void Reveal(Figures figures, Session session)
    {
        session.Pass(1);

        foreach (var piece in Progress.PiecesProgress.Keys)
            Progress.PieceCollected(piece);
        JigsawManager.Instance!.OnPuzzlePieceCollected();
        session.PassUntil(() => TZWindowManager.Instance!.ShowingWindow<JigsawEventPopup>(), limit: 30);
        session.Pass(0.6);

        List<double> frames = [];
        while (Progress.RevealedPiecesCount < 42 && frames.Count < 1000)
            frames.Add(Pass());
        frames.Sort();
        figures.Add("Pieces left covered", 42 - Progress.RevealedPiecesCount, 0);
        figures.Add("While 42 pieces are revealed, a frame", frames.Average(), Frame, "ms");
        figures.Add("While 42 pieces are revealed, 99 frames of 100", frames[^(frames.Count / 100)], Frame, "ms");

        double Pass()
        {
            var start = Stopwatch.GetTimestamp();
            session.Pass(Frame / 1000);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
