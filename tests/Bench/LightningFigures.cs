/*
 * Plays a new game up to a lightning level by script, then times 600 frames that are each redrawn
 * in full.
 */
namespace Glyphora.Bench;

/// <summary>A lightning level, in 972 x 1728 without a graphics card.</summary>
static class LightningFigures
{
    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        string[] toTheBolts =
        [
            "given level 18", "clock +6d", "window 972 1728", "until \"EVENTS (1)\"", "tap Play",
            "until \"CONTINUE\"", "wait 1", "tap \"CONTINUE\"", "until \"LET'S GO!\"", "wait 1", "tap \"LET'S GO!\"",
        ];
        game.Do(toTheBolts);
        game.Draw();
        game.Session.Pass(3);

        // ToList draws all the frames here, before the script's check that the level's seconds
        // haven't run out.
        var frames = Enumerable.Range(0, 600).Select(_ => TimeWhole()).Order().ToList();
        game.Do("expect lightning-seconds > 0");
        figures.Add("Under the bolts, each frame drawn whole", frames.Average(), most: PlayedGame.Frame, "ms");
        // Of 600 sorted times this takes the sixth from the end, index 594, so only five frames
        // may be slower.
        figures.Add("Under the bolts, 99 frames of 100", frames[^(frames.Count / 100)], most: PlayedGame.Frame, "ms");

        double TimeWhole()
        {
            game.Session.Stage.Screen.Redraw(); // as during a sweep
            return game.TimeFrame();
        }
    }
}
