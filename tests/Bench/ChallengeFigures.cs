/*
 * Builds 1,460 challenges for each case, English from both sources and the other languages from
 * the data files, and reports how many break the rules and how long the slowest took. Measure
 * reads the rules once and calls Build twice for each case. Build replaces the static
 * LevelContext.Current, so its runs must follow one another.
 */
using System.Diagnostics;
using Glyphora.Client;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>Two years of daily challenges in each language, for a player who earns two stars with each.</summary>
static class ChallengeFigures
{
    const int Boards = 2 * 730;

    public static void Measure(Figures figures)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "daily-challenge.json");
        // Cuts each line at its first //, since the file has comments. No value in it may
        // therefore contain two slashes.
        var text = string.Join('\n', File.ReadLines(file).Select(line => line.Split("//")[0]));
        var econ = DailyChallengeEconomy.Read(new JsonDictionary(Json.ReadObject(text))
            .GetJsonDictionary("daily_challenge")!)!;
        foreach (var (language, isGenerated) in
            new[] { ("en", true), ("en", false), ("es", false), ("fr", false), ("de", false) })
        {
            // The same boards twice: what was slow in one round only was the machine.
            var (first, second) = (Build(econ, language, isGenerated), Build(econ, language, isGenerated));
            var name = $"Challenges in {language}, by the {(isGenerated ? "generator" : "data files")}";
            figures.Add($"{name}: out of range", first.Count(board => !board.Fits), most: 0);
            // Zip pairs the two times of the same board, and the smaller counts: 80 and 12 ms give
            // 12, but 60 and 60 give 60 and exceed the limit.
            figures.Add($"{name}: the slowest",
                first.Zip(second, (one, other) => Math.Min(one.Time, other.Time)).Max(), most: 50, "ms");
        }
    }

    static List<(double Time, bool Fits)> Build(DailyChallengeEconomy econ, string language, bool isGenerated)
    {
        // The fixed seed lets both runs build the same boards, on which the pairing of their times
        // rests.
        _ = new Stage(seed: 1);
        LevelContext.Current = new Player(language, isGenerated);
        _ = App.GetGameEcon();
        _ = App.Player;
        KLVDataParser.Instance.Initialize();

        var rules = econ.ChallengeDefinition;
        return
        [
            .. Enumerable.Range(0, Boards).Select(played =>
            {
                var start = Stopwatch.GetTimestamp();
                // The stars grow with the boards before: the first is made for 0 stars, the
                // hundredth for 198.
                var level = ChallengeBoards.Generate(rules, econ.StarTiers.For(2 * played));
                var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                // A missing or unsolvable level counts as 0 words. A missing one never fits, since
                // 0 doesn't equal a null count.
                var words = level is { IsSolvable: true } ? WordText.Split(level.Answers).Length : 0;
                return (time, words == level?.ActualWordCount &&
                    words >= rules.MinRequiredWordsAmount && words <= rules.MaxRequiredWordsAmount);
            }),
        ];
    }

    sealed class Player(string language, bool isGenerated) : LevelContext
    {
        public override int PlayerLevel => 30;
        public override string PlayerBucket => "A";
        public override string Language => language;
        public override bool UseNewLevelGen => isGenerated;
    }
}
