using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Client;

/// <summary>
/// One playable level: the letters of the wheel, the words of the board, the words that count as extras, and what the
/// player has earned on it so far. Lists of words are kept as <see cref="WordText"/>; an answer that begins with "*"
/// is a starred answer.
/// </summary>
public sealed partial class GameLevel
{
    const int CompactFields = 6;

    string levelName = "";

    /// <summary>The level word. Its letters are on the wheel.</summary>
    public string Word { get; set; } = "";

    /// <summary>The letters of the wheel when they differ from <see cref="Word"/>.</summary>
    public string? PanLetters { get; set; }

    public string Answers { get; set; } = "";
    public string ExtraWords { get; set; } = "";
    public string ChallengeWord { get; set; } = "";
    public string? Language { get; set; }

    /// <summary>The level's name. A name that is a number also sets <see cref="LevelIndex"/>.</summary>
    public string LevelName
    {
        get => levelName;
        set
        {
            levelName = value;
            if (!string.IsNullOrEmpty(value))
                LevelIndex = int.TryParse(value, CultureInfo.InvariantCulture, out var index) ? index : 0;
        }
    }

    public int LevelIndex { get; private set; }

    /// <summary>The player level for which the level was built, or the progress of its category pack.</summary>
    public int PlayerLevel { get; set; }

    public int ActualWordCount { get; set; }

    /// <summary>Seconds that players need on average; -1 when the level data doesn't say.</summary>
    public float AvgCompletionTime { get; set; }

    /// <summary>Whether the level was built for the challenging mode of the difficulty setting.</summary>
    public bool IsChallengingLevel { get; set; }

    /// <summary>Whether the level is one of the challenge levels, which come at a fixed interval.</summary>
    public bool IsChallengeLevel { get; set; }

    /// <summary>Row, column and direction (0 across, 1 down) of each answer, where the board is a crossword.</summary>
    public string? Coords { get; set; }

    /// <summary>The number of rows and columns of the crossword.</summary>
    public string? GridSize { get; set; }

    /// <summary>The words from which the <see cref="ExtraRequiredWords"/> are chosen.</summary>
    public string? AvailExtraReq { get; set; }

    public int ExtraWordsNeeded { get; set; }

    /// <summary>Rare words that were added to the board, each followed by a separator.</summary>
    public string ExtraRequiredWords { get; set; } = "";

    /// <summary>
    /// First the answers at the time of the last save, then a text for each line, which says which cells are revealed.
    /// </summary>
    public List<string> LevelProgress { get; set; } = [];

    public bool Completed { get; set; }

    public int GoldenApplesExtraDifficulty { get; set; }
    public int GoldenApplesStreaks { get; set; }

    /// <summary>The part of the streaks' apples that was paid with the words, not left for the level's end.</summary>
    public int GoldenApplesPaid { get; set; }

    public int GoldenApplesStreaksSubBonus { get; set; }
    public int GoldenApplesExtraWords { get; set; }
    public int GoldenApplesExtraWordsSubBonus { get; set; }
    public int GoldenApplesPetsBonus { get; set; }
    public int HighestWordStreak { get; set; }

    /// <summary>The words that the level was made from, by list; for the debug menu of test devices only.</summary>
    public IReadOnlyDictionary<string, IReadOnlyList<string>>? Sources { get; set; }

    public int TotalApplesEarned =>
        GoldenApplesExtraDifficulty + GoldenApplesStreaks + GoldenApplesStreaksSubBonus +
        GoldenApplesExtraWords + GoldenApplesExtraWordsSubBonus + GoldenApplesPetsBonus;

    /// <summary>Whether the level has answers, and the wheel's letters can spell them all.</summary>
    public bool IsSolvable
    {
        get
        {
            var letters = WordText.Plain(GetPanLetters()).ToUpperInvariant();
            var answers = WordText.Split(Answers.ToUpperInvariant());
            return answers.Length > 0 && answers.All(answer => LetterBag.CanSpell(letters, answer.TrimStart('*')));
        }
    }

    /// <summary>A text for each line of the board, which says which cells are revealed.</summary>
    public List<string> GetLevelProgress() => LevelProgress.Skip(1).ToList();

    public string GetPanLetters() => string.IsNullOrWhiteSpace(PanLetters) ? Word : PanLetters;

    public static string[] GetShuffledWords(string inputStr)
    {
        var pieces = inputStr.Split(WordText.Separator);
        if (pieces[^1].Length == 0)
            Array.Resize(ref pieces, pieces.Length - 1);

        Stage.Current.Dice.Shuffle(pieces);
        return pieces;
    }

    public void SetupActualWords()
    {
        Answers = Answers.TrimEnd(WordText.Separator);
        ExtraWords = ExtraWords.TrimEnd(WordText.Separator);
    }

    public void MoveExtraWordsToAllWords()
    {
        Answers = Answers + WordText.Separator + ExtraWords;
        ExtraWords = "";
    }

    /// <summary>The text in which a level is stored. This also sets its language to the current one.</summary>
    public string ToJSON()
    {
        Language = LevelContext.Current.Language;
        return new JsonObject
        {
            ["word"] = Word,
            ["panLetters"] = PanLetters,
            ["answers"] = Answers,
            ["extraWords"] = ExtraWords,
            ["levelName"] = LevelName,
            ["playerLevel"] = PlayerLevel,
            ["coords"] = Coords,
            ["gridSize"] = GridSize,
            ["completed"] = Completed,
            ["availExtraReq"] = AvailExtraReq,
            ["avgCompletionTime"] = AvgCompletionTime,
            ["levelProgress"] = new JsonArray([.. LevelProgress.Select(line => (JsonNode)line)]),
            ["wordsCount"] = ActualWordCount,
            ["isChallengingLevel"] = IsChallengingLevel,
            ["goldenApplesExDifficulty"] = GoldenApplesExtraDifficulty,
            ["goldenApplesStreaks"] = GoldenApplesStreaks,
            ["goldenApplesPaid"] = GoldenApplesPaid,
            ["goldenApplesStreaksSub"] = GoldenApplesStreaksSubBonus,
            ["goldenApplesExWords"] = GoldenApplesExtraWords,
            ["goldenApplesExWordsSub"] = GoldenApplesExtraWordsSubBonus,
            ["highestWordStreak"] = HighestWordStreak,
            ["language"] = Language,
            ["isChallengeLevel"] = IsChallengeLevel,
        }.ToJsonString();
    }

    /// <summary>
    /// Reads what the text contains; the other members stay as they are. Throws when the text isn't a level.
    /// </summary>
    public void FromJSON(string jsonString)
    {
        using var document = JsonDocument.Parse(jsonString);
        var json = document.RootElement;
        if (json.ValueKind != JsonValueKind.Object)
            throw new JsonException("A level must be a JSON object.");

        Read("word", text => Word = text);
        Read("answers", text => Answers = text);
        Read("levelName", text => LevelName = text);
        Read("language", text => Language = text);
        ReadUnlessNull("panLetters", text => PanLetters = text);
        ReadUnlessNull("extraWords", text => ExtraWords = text);
        ReadUnlessNull("coords", text => Coords = text);
        ReadUnlessNull("gridSize", text => GridSize = text);
        ReadUnlessNull("availExtraReq", text => AvailExtraReq = text);
        Read("playerLevel", text => PlayerLevel = int.Parse(text, NumberStyles.Any, CultureInfo.InvariantCulture));
        Read("avgCompletionTime", text =>
            AvgCompletionTime = float.Parse(text, NumberStyles.Any, CultureInfo.InvariantCulture));
        Read("completed", text => Completed = bool.Parse(text));
        Read("isChallengingLevel", text => IsChallengingLevel = bool.Parse(text));
        Read("isChallengeLevel", text => IsChallengeLevel = bool.Parse(text));
        Read("goldenApplesExDifficulty", text => GoldenApplesExtraDifficulty = Integer(text));
        Read("goldenApplesStreaks", text => GoldenApplesStreaks = Integer(text));
        Read("goldenApplesPaid", text => GoldenApplesPaid = Integer(text));
        Read("goldenApplesStreaksSub", text => GoldenApplesStreaksSubBonus = Integer(text));
        Read("goldenApplesExWords", text => GoldenApplesExtraWords = Integer(text));
        Read("goldenApplesExWordsSub", text => GoldenApplesExtraWordsSubBonus = Integer(text));
        Read("highestWordStreak", text => HighestWordStreak = Integer(text));

        if (json.TryGetProperty("levelProgress", out var progress))
        {
            LevelProgress = [.. progress.EnumerateArray().Select(Text)];
            Read("wordsCount", text => ActualWordCount = Integer(text));
        }

        void Read(string key, Action<string> take)
        {
            if (json.TryGetProperty(key, out var value))
                take(Text(value));
        }

        void ReadUnlessNull(string key, Action<string> take)
        {
            if (json.TryGetProperty(key, out var value) && value.ValueKind != JsonValueKind.Null)
                take(Text(value));
        }

        static int Integer(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }

    /// <summary>A value as a text, even if it was written as a number or a truth value.</summary>
    internal static string Text(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString()!,
        JsonValueKind.Null => throw new JsonException("A level's value is null."),
        _ => value.GetRawText(),
    };

    /// <summary>The compact form: nine fields joined by "#".</summary>
    public string Serialize()
    {
        Language = LevelContext.Current.Language;
        return string.Join('#', Word, Answers, ExtraWords, LevelName, Coords, GridSize, AvailExtraReq, Language,
            AvgCompletionTime.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Reads the compact form. A text without the six leading fields is no level.</summary>
    public static GameLevel? Deserialize(string? data)
    {
        var fields = data?.Split('#') ?? [];
        if (fields.Length < CompactFields)
            return null;

        return new GameLevel
        {
            Word = fields[0],
            Answers = fields[1],
            ExtraWords = fields[2],
            LevelName = fields[3],
            Coords = fields[4],
            GridSize = fields[5],
            AvailExtraReq = fields.ElementAtOrDefault(6),
            Language = fields.ElementAtOrDefault(7),
            AvgCompletionTime =
                float.TryParse(fields.ElementAtOrDefault(8), CultureInfo.InvariantCulture, out var time) ? time : 0,
        };
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture,
        $"GameLevel: word: {Word},\nanswers: {Answers},\nextraWords: {ExtraWords},\nlevelName: {LevelName},\n" +
        $"coords: {Coords},\ngrid: {GridSize},\nlanguage: {Language},\navg comp time: {AvgCompletionTime},\n" +
        $"level_progress: {JsonSerializer.Serialize(LevelProgress)}, \nwords_count: {ActualWordCount}, \n" +
        $"is_challenging_level: {IsChallengingLevel}, \ngolden_apples: {TotalApplesEarned}\n" +
        $"aer: {AvailExtraReq}, \nextraNeeded:{ExtraWordsNeeded}");
}
