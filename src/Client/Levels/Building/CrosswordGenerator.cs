namespace Glyphora.Client;

/// <summary>Lays words out as a crossword by trying them in random order. The asset build uses it too.</summary>
public static class CrosswordGenerator
{
    /// <summary>The most rows and columns of a level.</summary>
    public const int GridSize = 12;

    /// <summary>
    /// Tries once to lay the words out. Returns a grid that is never taller than wide, or null when a word didn't fit.
    /// </summary>
    public static CrosswordGrid? Generate(IEnumerable<string> words, int maxWidth, int maxHeight, Random dice)
    {
        var shuffled = words.ToArray();
        dice.Shuffle(shuffled);
        var order = new Queue<string>(shuffled);
        var crossword = new Crossword(maxWidth, maxHeight, dice);
        var failures = 0;
        while (order.TryDequeue(out var word))
        {
            if (!crossword.HasAvailableCrosspoints)
                return null;

            if (crossword.AddWord(word))
            {
                failures = 0;
            }
            else
            {
                if (order.Count < failures++)
                    return null;
                order.Enqueue(word);
            }
        }

        return crossword.Width < crossword.Height
            ? new CrosswordGrid(crossword.Height, crossword.Width,
                [.. crossword.Words.Select(word => word.Transpose())])
            : new CrosswordGrid(crossword.Width, crossword.Height, [.. crossword.Words]);
    }
}

/// <summary>A finished crossword.</summary>
public sealed record CrosswordGrid(int Width, int Height, IReadOnlyList<PlacedWord> Words);
