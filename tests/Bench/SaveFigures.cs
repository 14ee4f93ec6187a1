/*
 * Measures automatic saving in three ways: how often the settings file is written while levels are
 * played, what a frame's search for changes costs in time and memory, and how long a forced save
 * takes. Writes are counted from outside, by watching the file's time stamp after each frame.
 */
using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>
/// Everything that changes is saved by itself. That must neither write all the time nor cost the frames.
/// </summary>
static class SaveFigures
{
    const int Levels = 10, Frames = 10_000;

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 30", "until Lobby 20", "play 1");

        var file = Path.Combine(Stage.DataFolder, "settings.json");
        var writes = 0;
        var written = File.GetLastWriteTimeUtc(file);
        game.Session.Stage.FrameEnded += Count;
        game.Do($"play {Levels}");
        game.Session.Stage.FrameEnded -= Count;
        figures.Add("Saves for a level, with all that follows it", writes / (double)Levels, most: 14);

        var saver = Stage.One<PrefsSerializationManager>();
        var time = Figures.Time(Look);
        // The timed run has already been through this code, so what a first pass allocates doesn't
        // count here.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Look();
        var memory = GC.GetAllocatedBytesForCurrentThread() - before;
        // Milliseconds for 10,000 looks become microseconds for one: 50 ms in all would be 5 µs a
        // frame.
        figures.Add("Looking for changes, each frame", time * 1000 / Frames, most: 10, "µs");
        figures.Add("Memory for that", memory / (double)Frames, most: 0, "bytes");

        time = Figures.Time(() => PrefsSerializationManager.SaveNow());
        figures.Add("A save, until it is on the disk", time, most: 10, "ms");
        game.Session.Errors.Judge();

        void Count() // the save of the frame before is over
        {
            // A changed time stamp counts as one write, so several writes between two frames would
            // count once.
            var latest = File.GetLastWriteTimeUtc(file);
            writes += latest == written ? 0 : 1;
            written = latest;
        }

        void Look()
        {
            for (var i = 0; i < Frames; i++)
                saver.FindChanges();
        }
    }
}
