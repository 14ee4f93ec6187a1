using System.Diagnostics;
using Glyphora.Client.Features.Library;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>A library that has every book, in 972 x 1728 without a graphics card.</summary>
static class LibraryFigures
{
    const double Frame = 1000 / 60.0;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Give("level", 21);
        session.Start();
        session.Resize(972, 1728);
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;
        session.Pass(8);

        TheLibraryLogic.PlayerBooks.AddRange(BookList.BookInfosList);
        TheLibraryUI.ShowTheLibrary();
        session.Pass(2);

        var bookcase = session.Stage.Scenes.Find<TheLibraryMainScreen>()!.Bookcase;
        var frames = new List<double>();
        for (bookcase.Offset = 0; bookcase.Progress < 1; bookcase.Offset += 12)
        {
            var start = Stopwatch.GetTimestamp();
            session.Pass(Frame / 1000);
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        figures.Add("Scrolling through a full library, each frame", frames.Average(), most: Frame, "ms");
        figures.Add("Scrolling through a full library, the longest frame", frames.Max(), most: 2 * Frame, "ms");
    }
}
