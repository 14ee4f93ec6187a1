using Glyphora.Client.Features.LiveEvents;
using SkiaSharp;

namespace Glyphora.Client.Features.WordHunt;

/// <summary>The words that one run asks for, and what it pays.</summary>
/// <param name="Picture">The picture under the magnifying glass; "" for none.</param>
/// <param name="LevelsBeforeGenerate">
/// After this many levels without a wanted word, a level is made that has one.
/// </param>
public sealed record Hunt(
    IReadOnlyList<string> Words, string Theme, string Picture, SKColor Colour, int LevelsBeforeGenerate,
    GameEventRewardType Reward, int RewardCoins)
{
    const int DefaultCoins = 250;

    /// <summary>Below this level, the shortest missing word comes first. From here on, any of them may come.</summary>
    const int RandomFromLevel = 100;

    const int MostAnswers = 18;

    static readonly string[] BuiltIn =
        ["RAT", "OXEN", "TIGER", "RABBIT", "DRAGON", "SNAKE", "HORSE", "GOAT", "MONKEY", "ROOSTER", "DOG", "PIG"];

    static readonly Dictionary<string, SKColor> TileColorLookup = new()
    {
        ["RED"] = new(255, 79, 67, 225),
        ["PINK"] = new(255, 136, 192, 225),
        ["GREEN"] = new(107, 249, 100, 225),
        ["YELLOW"] = new(247, 220, 42, 225),
        ["SPRING GREEN"] = new(125, 234, 8, 225),
        ["BLUE"] = new(106, 191, 255, 225),
        ["ORANGE"] = new(255, 147, 21, 225),
    };

    /// <summary>The colour for tiles, which nothing shines through.</summary>
    public SKColor Tint => Colour.WithAlpha(255);

    /// <summary>The words as the popup lists them: by length, then by the alphabet.</summary>
    public IEnumerable<string> InOrder =>
        Words.OrderBy(word => word.Length).ThenBy(word => word, StringComparer.Ordinal);

    public static Hunt Of(JsonDictionary economy)
    {
        var coins = economy.GetJsonDictionary("reward")?.Amount("coins", 0);
        var words = economy.GetList("word_list")?.OfType<string>().Where(word => word.Length is > 0 and <= 255);
        return new(
            [.. words?.Distinct() ?? BuiltIn], economy.GetString("theme", "null"), economy.GetSafeString("picture"),
            TileColorLookup.GetValueOrDefault(economy.GetString("color").ToUpperInvariant(), TileColorLookup["RED"]),
            economy.Setting("ml_no_col", 5),
            coins == null ? GameEventRewardType.None : GameEventRewardType.Coins,
            coins == null ? 0 : coins >= 1 ? coins.Value : DefaultCoins);
    }

    /// <summary>Makes a level with one of the missing words. It is as large as the level that it replaces.</summary>
    public static GameLevel? BuildLevel(IReadOnlyList<string> missing, GameLevel refLevel)
    {
        var word = LevelContext.Current.PlayerLevel < RandomFromLevel
            ? missing.MinBy(each => each.Length)!
            : missing[Stage.Current.Dice.Next(missing.Count)];
        var length = WordText.Plain(refLevel.Word).Length;
        var answers = WordText.Count(refLevel.Answers);

        var level = word.Length >= length ? BuildAround(word, answers) : null;
        if (level?.ActualWordCount >= answers)
            return level;

        // The letters of a short word spell few others, so the wheel gets some more.
        var larger = KLVDataParser.Instance.BuildLevelContainingWordOfLength(
            word, Math.Max(length, word.Length + 1), Math.Min(answers, MostAnswers), runWordRemoval: true,
            lengthFlexibility: Math.Max(1, length - word.Length - 1));
        if (larger == null || larger.ActualWordCount <= level?.ActualWordCount || !IsOnBoard(larger, word))
            return level ?? BuildAround(word, answers);

        // with a board that is easier, but all that such a level pays
        larger.IsChallengingLevel = DifficultySettingManager.Instance.IsPlayingChallengingLevels;
        return larger;
    }

    static GameLevel? BuildAround(string word, int answers)
    {
        var isChallenging = DifficultySettingManager.Instance.IsPlayingChallengingLevels;
        var level = KLVDataParser.Instance.BuildLevelBasedOnWord(new()
        {
            LevelWord = word,
            AmountRequired = answers,
            RunWordRemoval = true,
            IncludeUncommonAsRequiredWords = isChallenging,
            IsChallengingLevel = isChallenging,
        });
        if (level == null || IsOnBoard(level, word))
            return level;

        Log.Warning("Word Hunt failing to generate a level that contains its level word");
        return null;
    }

    /// <summary>
    /// Whether a word is on the board of a level. A word that isn't common is only an extra word, and so is moved to
    /// the board. On a crossword, there is no room for it.
    /// </summary>
    static bool IsOnBoard(GameLevel level, string word)
    {
        var answers = WordText.Split(level.Answers);
        var extra = WordText.Split(level.ExtraWords);
        if (answers.Contains(word) || answers.Contains($"*{word}"))
            return true;
        if (!string.IsNullOrEmpty(level.Coords) || !extra.Contains(word))
            return false;

        level.Answers = WordText.Join(answers.Prepend(word));
        level.ExtraWords = WordText.Join(extra.Except([word]));
        level.ActualWordCount++;
        return true;
    }
}
