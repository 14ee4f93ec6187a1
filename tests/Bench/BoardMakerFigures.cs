/*
 * Makes 10,000 boards for each game and language, and times the making alone: the solving comes
 * after the time is taken. The results of all four languages are pooled by game, so one unsolvable
 * or slow board in any language spoils that game's figure.
 */
using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>Fill, bubbles and balloons make a board between two frames.</summary>
static class BoardMakerFigures
{
    const int Boards = 10_000, Levels = 600;

    public static void Measure(Figures figures)
    {
        var results = new List<(string Game, double Milliseconds, bool IsSolved)>();
        foreach (var language in new[] { "en", "es", "fr", "de" })
        {
            using var host = new HeadlessHost();
            _ = new Stage(host);
            Localization.Instance.CurrentLanguage = language;
            foreach (var (game, make) in MadeBoards.All())
            {
                make(Levels); // its data is read, and its code compiled
                for (var board = 0; board < Boards; board++)
                {
                    var start = Stopwatch.GetTimestamp();
                    var paused = GC.GetTotalPauseDuration();
                    // Levels 0 to 599 come round again and again, so board 600 is made for level
                    // 0.
                    var solve = make(board % Levels);
                    // A garbage collection may fall into any board, so its pauses are taken off: 9
                    // ms with a pause of 7 count as 2.
                    var time = Stopwatch.GetElapsedTime(start) - (GC.GetTotalPauseDuration() - paused);
                    results.Add((game, time.TotalMilliseconds, solve()));
                }
            }
        }

        foreach (var game in results.GroupBy(result => result.Game))
        {
            figures.Add($"Boards of {game.Key} that can't be solved", game.Count(board => !board.IsSolved), most: 0);
            figures.Add($"The slowest board of {game.Key}", game.Max(board => board.Milliseconds), most: 16, "ms");
        }
    }
}
