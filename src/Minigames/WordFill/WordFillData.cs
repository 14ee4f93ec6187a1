namespace Glyphora.Minigames.WordFill;

/// <param name="Words">The words, by their length.</param>
public sealed record WFCategory(string Name, Dictionary<int, string[]> Words);

/// <summary>The lengths of a board's words, and ways to lay them so that they fill the board.</summary>
public sealed class WFLComb
{
    readonly int[] lengths;

    /// <param name="text">
    /// Such as "3+3|3a,3ahv|3b,3b": the lengths, and then each way as a list of shapes, with what is done to them.
    /// </param>
    public WFLComb(string text)
    {
        var pieces = text.Split('|');
        lengths = [.. pieces[0].Split('+').Select(int.Parse)];
        BuildDirectives = pieces[1..];
    }

    public IReadOnlyList<string> BuildDirectives { get; }

    public bool CanSupport(WFCategory category) => lengths.CountBy(length => length)
        .All(need => category.Words.GetValueOrDefault(need.Key, []).Length >= need.Value);

    public WordFillLevel CreateLevel(WFCategory category, IReadOnlyDictionary<string, WFLShapeDef> shapes)
    {
        var level = new WordFillLevel(lengths.Sum());
        foreach (var placement in BuildDirectives.Draw().Split(','))
        {
            var word = category.Words[placement[0] - '0'].Except(level.Answers).ToList().Draw();
            var shape = shapes[placement[..2]].GenerateShape(word);
            foreach (var transform in placement[2..])
                shape.Transform(transform);
            level.AddShape(shape, word);
        }

        var dice = Stage.Current.Dice;
        var mirror = new[] { "", "h", "v" }[dice.Next(3)];
        var turn = level.Width == level.Height ? new('r', dice.Next(4)) : dice.Next(2) == 1 ? "hv" : "";
        foreach (var transform in mirror + turn)
            level.Transform(transform);
        return level;
    }
}

/// <summary>The cells that a word covers, and the ways in which it can run through them.</summary>
public sealed class WFLShapeDef
{
    readonly string[][] variants;

    /// <param name="text">
    /// Such as "4a|12.43|14.23": the name, and then each way as its rows. A digit is that letter of the word, and "-"
    /// is a cell that isn't covered.
    /// </param>
    public WFLShapeDef(string text)
    {
        var pieces = text.Split('|');
        Id = pieces[0];
        variants = [.. pieces[1..].Select(variant => variant.Split('.'))];
    }

    public string Id { get; }

    public WFLShape GenerateShape(string word)
    {
        var isReversed = Stage.Current.Dice.Next(2) == 1;
        var rows = variants.Draw();
        var shape = new WFLShape(rows[0].Length, rows.Length);
        for (var cell = 0; cell < shape.Width * shape.Height; cell++)
        {
            if (rows[cell / shape.Width][cell % shape.Width] is var digit and not '-')
                shape.Grid[cell] = new(word, isReversed ? word.Length - (digit - '0') : digit - '1');
        }

        return shape;
    }
}

/// <summary>Reads all that boards are made from.</summary>
public sealed class WordFillData
{
    const string Folder = "WordFill";

    readonly float[] levels = Json.Read<float[]>(MinigameFiles.ReadShared(Folder, "word_fill_levels"))!;
    readonly HashSet<string> commonAndUncommonWords = [.. Read<string[]>("word_fill_words")];

    readonly Dictionary<string, WFCategory> categories = Read<string[][]>("word_fill_categories")
        .ToDictionary(row => row[0], row => new WFCategory(row[0], MinigameFiles.ByLength(row[1..])));

    readonly Dictionary<string, WFLShapeDef> shapeDefs =
        Read<string[]>("shape_def").Select(text => new WFLShapeDef(text)).ToDictionary(shape => shape.Id);

    readonly Dictionary<int, WFLComb[]> levelConfigs = Read<Dictionary<int, string[]>>("word_fill_configurations")
        .ToDictionary(size => size.Key, size => size.Value.Select(text => new WFLComb(text)).ToArray());

    /// <summary>The themes that were played in this visit.</summary>
    public ThemeHistory CategoryHist { get; } = new([]);

    public bool IsValidWord(string word) => commonAndUncommonWords.Contains(word.ToLowerInvariant());

    /// <summary>Makes the board of a level. After the last level, its size and time are used again.</summary>
    public (WordFillLevel Board, string Category, float Seconds) CreateLevel(int level)
    {
        var row = 2 * Math.Clamp(level, 0, levels.Length / 2 - 1);
        var config = levelConfigs[(int)levels[row + 1]].Draw();
        var name = CategoryHist.Draw([.. categories.Values.Where(config.CanSupport).Select(fit => fit.Name)]);
        return (config.CreateLevel(categories[name], shapeDefs), name, levels[row]);
    }

    static T Read<T>(string file) where T : class => Json.Read<T>(MinigameFiles.Read(Folder, file))!;
}
