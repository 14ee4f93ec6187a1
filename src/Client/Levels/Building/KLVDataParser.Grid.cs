namespace Glyphora.Client;

// This part lays a level's answers out as a crossword, for the products that have one as their board.
public sealed partial class KLVDataParser
{
    const int GridSize = CrosswordGenerator.GridSize;
    const int TriesBeforeEasier = 100;

    /// <summary>
    /// After the first layout in which all words fit, this many others are tried, to find one with larger cells.
    /// </summary>
    const int TriesForSmaller = 24;

    /// <summary>The shape of the room for a board: its width divided by its height.</summary>
    const float RoomShape = 1.3f;

    /// <summary>
    /// Fills in the level's grid. Words that don't fit become extras; false when some answer is left without a place.
    /// </summary>
    public static bool GenerateNewGrid(GameLevel gameLevel, int triesBeforeEasier)
    {
        var answers = WordText.Split(gameLevel.Answers);
        var starred = answers.Where(word => word.StartsWith('*')).ToArray();
        CrosswordGrid? grid;
        while (true)
        {
            var words = answers.Where(word => !word.StartsWith('*')).ToArray();
            grid = TryToLayOut(words, triesBeforeEasier);
            if (grid != null)
                break;

            gameLevel.WordRemoval(words.Length - 1, removePercent: 0, rareWords: null);
            var fewer = WordText.Split(gameLevel.Answers);
            if (fewer.Length >= answers.Length)
                return false;
            answers = fewer;
        }

        var places = grid.Words.ToDictionary(placed => placed.Word);
        var coords = answers.Where(places.ContainsKey)
            .Select(word => places[word])
            .Select(placed => $"{placed.Y},{placed.X},{(placed.Down ? 1 : 0)}")
            .ToList();
        var rows = grid.Height;
        var columns = grid.Width;
        if (starred.Length > 0)
        {
            // The first starred answer stands in a column of its own.
            coords.Add($"0,{columns + 1},1");
            rows = Math.Max(rows, starred[0].Length - 1);
            columns += 2;
        }

        gameLevel.Coords = WordText.Join(coords);
        gameLevel.GridSize = $"{rows}|{columns}";
        return coords.Count == answers.Length;
    }

    static CrosswordGrid? TryToLayOut(string[] words, int tries)
    {
        CrosswordGrid? smallest = null;
        for (; tries > 0; tries--)
        {
            var grid = CrosswordGenerator.Generate(words, GridSize, GridSize, Stage.Current.Dice);
            if (grid == null)
                continue;

            if (smallest == null)
                tries = Math.Min(tries, TriesForSmaller);
            if (smallest == null || SpanOf(grid) < SpanOf(smallest))
                smallest = grid;
        }

        return smallest;

        // The size that decides how small the cells become. Between two grids of equal size, the one with fewer empty
        // cells wins.
        static float SpanOf(CrosswordGrid grid) =>
            Math.Max(grid.Width, grid.Height * RoomShape) + 0.001f * grid.Width * grid.Height;
    }

    /// <param name="keepsAnswers">
    /// Whether to accept the level even if it lacks the starred word that it should have.
    /// </param>
    static bool FitToGrid(GameLevel level, bool keepsAnswers)
    {
        if (!GenerateNewGrid(level, TriesBeforeEasier))
        {
            Log.Warning($"Levels: the answers of {level.LevelName} don't fit a crossword: {level.Answers}");
            return false;
        }

        return keepsAnswers || level.ExtraWordsNeeded == 0 || level.Answers.Contains("|*");
    }
}
