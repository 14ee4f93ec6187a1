/*
 * Measures how soon the store shows after a tap, on a first and on a later visit, and then how
 * smoothly it scrolls. The order matters: the first Open has to be the game's first visit, and the
 * second leaves the store open for scrolling.
 */
using Glyphora.Client.Features.Store;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>The store, in 972 x 1728 without a graphics card.</summary>
static class StoreFigures
{
    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 12", "start");
        game.Draw();

        figures.Add("From the tap to the store's first picture, first visit", Open(), most: 250, "ms");
        Tap("Back");
        figures.Add("From the tap to the store's first picture, later", Open(), most: 250, "ms");

        Tap("show_more_upper");
        game.Session.Pass(1);
        var shelves = GameStoreManager.Instance.Screen!.Shelves;
        var frames = new List<double>();
        // Moves the shelves by 12 a frame until they report their end, so the number of frames
        // follows from the store's length.
        for (shelves.Offset = 0; shelves.Progress < 1; shelves.Offset += 12)
            frames.Add(game.TimeFrame());
        figures.Add("Scrolling through the whole store, each frame", frames.Average(), most: PlayedGame.Frame, "ms");
        figures.Add("Scrolling through the whole store, the longest frame",
            frames.Max(), most: 2 * PlayedGame.Frame, "ms");

        double Open()
        {
            Tap("Credits");
            var time = 0.0;
            // No screen yet, no group or a fully transparent one all mean that nothing is seen.
            // Quick frames count as PlayedGame.Frame, slower ones in full.
            while (GameStoreManager.Instance.Screen?.Get<Group>() is not { Alpha: > 0 })
                time += Math.Max(game.TimeFrame(), PlayedGame.Frame);
            return time;
        }

        void Tap(string name) => game.Do("wait 2", $"until {name}", $"tap {name}");
    }
}
