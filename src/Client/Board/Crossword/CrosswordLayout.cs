using System.Globalization;

namespace Glyphora.Client;

/// <summary>Where each answer of a level stands on the grid. Places count from the top left.</summary>
public sealed record CrosswordLayout(int Width, int Height, IReadOnlyList<PlacedWord> Words)
{
    const int Tries = 100;

    /// <summary>
    /// The layout that the level brings. If that is missing or damaged, the level gets a new one and keeps it.
    /// </summary>
    public static CrosswordLayout Of(GameLevel level)
    {
        if (Read(level) is { } own)
            return own;

        if (!string.IsNullOrEmpty(level.Coords))
            Log.Warning($"not able to parse {level.Coords} on {level.GridSize}: the crossword is laid out anew");

        // The builder has room for one golden word, as the last.
        var answers = WordText.Split(level.Answers).DistinctBy(Plain).ToList();
        var golden = answers.Count > 1 ? answers.FindLast(answer => answer.StartsWith('*')) : null;
        level.Answers = WordText.Join(answers.OrderBy(answer => answer == golden)
            .Select(answer => answer == golden ? answer : answer.TrimStart('*')));
        if (KLVDataParser.GenerateNewGrid(level, Tries) && Read(level) is { } built)
            return built;

        // Words that can't cross stand below each other.
        var words = WordText.Split(level.Answers).Select(Plain).ToList();
        level.Coords = WordText.Join(words.Select((_, i) => $"{2 * i},0,0"));
        level.GridSize = $"{2 * words.Count - 1}|{words.Max(word => word.Length)}";
        return Read(level)!;
    }

    /// <summary>
    /// The layout that the level brings. Null unless every letter lies on the grid and crossing words agree.
    /// </summary>
    public static CrosswordLayout? Read(GameLevel level)
    {
        var answers = WordText.Split(level.Answers).Select(Plain).ToList();
        var entries = WordText.Split(level.Coords);
        if (Numbers(level.GridSize, WordText.Separator) is not [var height, var width] ||
            entries.Length != answers.Count || answers.Distinct().Count() != answers.Count)
            return null;

        var words = new List<PlacedWord>();
        foreach (var (answer, entry) in answers.Zip(entries))
        {
            if (Numbers(entry, ',') is not [var row, var column, var direction])
                return null;

            words.Add(new(answer, column, row, Down: direction != 0));
        }

        var letters = new Dictionary<(int, int), char>();
        return words.TrueForAll(Fits) ? new(width, height, words) : null;

        bool Fits(PlacedWord word)
        {
            foreach (var (i, letter) in word.Word.Index())
            {
                var (x, y) = word.PlaceOf(i);
                if (x < 0 || x >= width || y < 0 || y >= height)
                    return false;
                if (!letters.TryAdd((x, y), letter) && letters[(x, y)] != letter)
                    return false;
            }

            return true;
        }
    }

    static string Plain(string answer) => answer.TrimStart('*').ToUpperInvariant();

    /// <summary>The numbers in a text; none at all when one of them can't be read.</summary>
    static int[] Numbers(string? text, char separator)
    {
        var pieces = (text ?? "").Split(separator, StringSplitOptions.RemoveEmptyEntries);
        var numbers = new int[pieces.Length];
        return pieces.Index().All(piece =>
            int.TryParse(piece.Item, CultureInfo.InvariantCulture, out numbers[piece.Index])) ? numbers : [];
    }
}
