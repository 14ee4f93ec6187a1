/*
 * Fills the player's library with the whole book list, opens it in a played game and times each
 * frame while the bookcase scrolls from its start to its end.
 */
using Glyphora.Client.Features.Library;

namespace Glyphora.Bench;

/// <summary>A library that has every book, in 972 x 1728 without a graphics card.</summary>
static class LibraryFigures
{
    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 21", "start");
        game.Draw();
        game.Session.Pass(8);

        TheLibraryLogic.PlayerBooks.AddRange(BookList.BookInfosList);
        TheLibraryUI.ShowTheLibrary();
        game.Session.Pass(2);

        var bookcase = game.Session.Stage.Scenes.Find<TheLibraryMainScreen>()!.Bookcase;
        var frames = new List<double>();
        // The offset grows by 12 before each next frame, so the number of frames follows from the
        // bookcase's length. The loop relies on Progress reaching 1.
        for (bookcase.Offset = 0; bookcase.Progress < 1; bookcase.Offset += 12)
            frames.Add(game.TimeFrame());

        figures.Add("Scrolling through a full library, each frame", frames.Average(), most: PlayedGame.Frame, "ms");
        figures.Add("Scrolling through a full library, the longest frame",
            frames.Max(), most: 2 * PlayedGame.Frame, "ms");
    }
}
