/*
 * Measures three side features in one game: how soon the packs' list and the bee show after a tap,
 * what a frame of a bee question costs, and how smoothly the verses' album scrolls. The steps
 * build on each other, since each "back" leaves the screen from which the next button is tapped.
 */
using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyVerse;
using Glyphora.Client.Features.SpellingBee;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>The packs' list, the bee and the verses' album, in 972 x 1728 without a graphics card.</summary>
static class SideRoadFigures
{
    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Session.Offer(Scenarios.File("daily-bonus/none.json"));
        game.Do("given level 151", $"given {CorrectSpellingManager.NextLevelKey} 151", "until SpellingBee", "kill");
        // The clock moves while the game is killed, so the new start finds itself 970 days later.
        game.Do("clock +970d", "start", "window 972 1728", "until SpellingBee");
        game.Draw();

        figures.Add("From the tap to the packs' first picture", Open<CategoryPackButton>("Categories"), 250, "ms");
        game.Do("wait 1", "back");
        figures.Add("From the tap to the bee's first picture", Open<TZCorrectSpellingScene>("SpellingBee"), 250, "ms");
        game.Do("wait 1", "tap play_upper", "wait 1");
        figures.Add("A question of the bee, each frame",
            Enumerable.Range(0, 120).Average(_ => game.TimeFrame()), PlayedGame.Frame, "ms");

        game.Do("back", "until Verse");
        // The time is dropped here: the album just has to be open before it is scrolled.
        Open<DailyBibleVerseCollectionPopup>("Verse");
        game.Do("wait 2");
        var album = game.Session.Stage.Scenes.Find<DailyBibleVerseCollectionPopup>()!.Object.Find<LongList>()!;
        var frames = new List<double>();
        // The list moves by 40 before each further frame, so 900 frames cover offsets from 0 to
        // 35,960.
        for (album.Offset = 0; frames.Count < 900; album.Offset += 40)
            frames.Add(game.TimeFrame());
        figures.Add($"Scrolling an album of {album.Count:N0} verses, each frame",
            frames.Average(), most: PlayedGame.Frame, "ms");

        // Adds up frames until the group above the component is no longer fully transparent, then
        // one more. A frame quicker than PlayedGame.Frame counts as that long, since a player
        // would wait for the display anyway; a slower one counts in full. The wait before the tap
        // is not included.
        double Open<T>(string button) where T : Component
        {
            game.Do("wait 2", $"tap {button}");
            var time = 0.0;
            while (game.Session.Stage.Scenes.Find<T>()?.Object.FindAbove<Group>() is not { Alpha: > 0 })
                time += Math.Max(game.TimeFrame(), PlayedGame.Frame);
            return time + game.TimeFrame();
        }
    }
}
