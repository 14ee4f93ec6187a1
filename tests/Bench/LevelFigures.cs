/*
 * Times the word data's loading and the making of levels, with a small player of its own instead
 * of the game's. Start sets up the stage, the product and that player, ReadAll loads the data, and
 * Player.Play makes one level and moves on to the next. Measure takes the cold figures first;
 * TimeLevels then repeats whole series, which MeasureCrosswords uses for two other products.
 */
using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>
/// How long it takes to read the words, and to make a level of them. It has to run first, while all is cold.
/// </summary>
static class LevelFigures
{
    const int Levels = 12_000, Crosswords = 2_000;

    public static void Measure(Figures figures)
    {
        var player = Start();
        // The game has these long before its words.
        _ = App.GetGameEcon();
        _ = App.Player;
        // This has to come before the other figures, since a second reading would no longer be the
        // first of the process.
        figures.Add("Reading all words and the level curve, once at the start", Time(ReadAll), most: 50, "ms");
        figures.Add("The first level of a start", Time(player.Play), most: 50, "ms");

        var times = TimeLevels(Levels, GameNames.Glyphora);
        Array.Sort(times);
        // The times are sorted by now, so index 6,000 of 12,000 is the middle one and the last is
        // the worst.
        figures.Add("Making a level, the usual one", times[Levels / 2], most: 1, "ms");
        figures.Add("Making a level, the worst of 12,000", times[^1], most: 20, "ms");
    }

    public static void MeasureCrosswords(Figures figures)
    {
        foreach (var product in new[] { GameNames.Pellicot, GameNames.Ushermoor })
        {
            var worst = TimeLevels(Crosswords, product).Max();
            figures.Add($"Making a crossword for {product}, the worst of 2,000", worst, most: 50, "ms");
        }
    }

    /// <summary>The same levels again and again: what was slow in one round only was the machine.</summary>
    static double[] TimeLevels(int levels, GameNames product)
    {
        var times = new double[levels];
        // Starting from the largest number lets the first round's time win every comparison.
        Array.Fill(times, double.MaxValue);
        for (var round = 0; round < 3; round++)
        {
            // A new stage with the same seed and a player back at level 1 make index 0 stand for
            // level 1 in each round.
            var player = Start(product);
            ReadAll();
            // The ref writes straight into the array, so each level keeps its best time: 9, 4 and
            // 5 ms in the three rounds leave 4.
            foreach (ref var time in times.AsSpan())
                time = Math.Min(time, Time(player.Play));
        }

        return times;
    }

    static Player Start(GameNames product = GameNames.Glyphora)
    {
        _ = new Stage(seed: 1);
        App.Game = product;
        var player = new Player();
        LevelContext.Current = player;
        return player;
    }

    static void ReadAll()
    {
        KLVDataParser.Instance.Initialize();
        _ = KLVDataParser.Instance.CurrentLevelCurveGameLevels;
    }

    static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    sealed class Player : LevelContext
    {
        int level = 1;

        public override int PlayerLevel => level;
        public override string PlayerBucket => "A";
        public override string Language => "en";

        /// <summary>
        /// The level goes up only after one has been made, so the first call makes level 1.
        /// </summary>
        public void Play()
        {
            KLVChapterManager.Instance.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip: true);
            level++;
        }
    }
}
