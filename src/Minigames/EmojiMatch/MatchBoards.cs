/*
 * Parses the boards from JSON once, then deals them at random, holding back those dealt lately.
 */
namespace Glyphora.Minigames.EmojiMatch;

/// <param name="Emojis">The keys of the card's pictures.</param>
public sealed record MatchPair(string[] Emojis, string Phrase);

/// <summary>Draws the boards of a visit. None comes again within 99 draws.</summary>
public sealed class MatchBoards(string pairData)
{
    const int Remembered = 100;

    readonly List<MatchPair[]> levelData = [.. (Json.ReadList(pairData) ?? []).Select(Read).OfType<MatchPair[]>()];
    readonly Queue<MatchPair[]> usedData = [];

    public MatchPair[] GetLevel()
    {
        var board = levelData.Draw();
        levelData.Remove(board);
        usedData.Enqueue(board);
        // The 100th draw returns the first board, so 99 stay held back. A shorter list returns its
        // oldest board once it runs empty: three boards repeat in the order of their first three
        // draws.
        if (usedData.Count >= Remembered || levelData.Count == 0)
            levelData.Add(usedData.Dequeue());
        return board;
    }

    static MatchPair[]? Read(object? element, int index)
    {
        var board = element as IDictionary<string, object?> ?? new Dictionary<string, object?>();
        // A count that is missing, unreadable or negative becomes 0, which fails the check below.
        // The board is then logged and dropped by OfType, and the others still load.
        var numbers = Enumerable.Range(1, int.TryParse(Text("Pairs"), out var count) ? Math.Max(count, 0) : 0);
        if (numbers.Any() && numbers.All(n => Text($"Emoji{n}") != "" && Text($"Phrase{n}") != ""))
            return [.. numbers.Select(n => new MatchPair(Text($"Emoji{n}").Split(','), Text($"Phrase{n}")))];

        Log.Error($"Board {index} of Match Up doesn't have the pairs that it counts.");
        return null;

        string Text(string key) => board.TryGetValue(key, out var value) ? $"{value}" : "";
    }
}
