using Glyphora.Minigames.Bubbles;
using Glyphora.Minigames.WordBalloon;
using Glyphora.Minigames.WordFill;

namespace Glyphora.Player;

/// <summary>The minigames that make their boards while they are played, each with somebody who solves them.</summary>
public static class MadeBoards
{
    /// <summary>Making a level's board gives what solves it, and says whether that went.</summary>
    public static IEnumerable<(string Game, Func<int, Func<bool>> Make)> All()
    {
        var (fill, bubbles, balloons) = (new WordFillData(), new WordBubblesData(), WordBalloonDataManager.Instance);
        yield return ("fill", level => Solver(fill.CreateLevel(level).Board));
        yield return ("bubbles", level => Solver(bubbles.Generate(bubbles.Row(level))));
        yield return ("balloons",
            level => Solver(balloons.CreateLevel(WordBalloonDataManager.GetAmountOfWords(level))));
    }

    /// <summary>The answers can be traced, and together cover the board.</summary>
    static Func<bool> Solver(WordFillLevel board) => () =>
    {
        var paths = board.Answers.Select(board.PathOf).ToList();
        return paths.SelectMany(path => path).Order().SequenceEqual(Enumerable.Range(0, board.Grid.Length)) &&
            paths.TrueForAll(path => path.Zip(path[1..]).All(step => board.AreAdjacent(step.First, step.Second)));
    };

    /// <summary>It takes the last way that it finds, which needn't be the one that the word was cut in.</summary>
    static Func<bool> Solver(WordBubblesLevel level) => () =>
    {
        var free = (1 << level.Elements.Count) - 1;
        while (level.RequiredWords.SelectMany(word => level.WaysToSpell(word, free)).LastOrDefault() is { } way &&
            level.IsQulify(string.Concat(way.Select(index => level.Elements[index]))))
            free = way.Aggregate(free, (left, used) => left & ~(1 << used));
        return level.IsComplete && free == 0 && level.Elements.Count <= WordBubblesLevel.Places;
    };

    /// <summary>From the last word that was placed to the first.</summary>
    static Func<bool> Solver(WordBalloonLevelData level) => () =>
    {
        var (grid, words) = (new WordBalloonGrid(level), level.RequiredWords);
        return !words.Any(word => words.Count(other => other.Contains(word)) > 1) &&
            words.Reverse().All(word =>
                grid.Between(new(word, 0), new(word, word.Length - 1)) is { } line && grid.Pop(line)) &&
            grid.Columns.Count == 0;
    };
}
