namespace Glyphora.Client;

// This part builds a level around a given word.
public sealed partial class KLVDataParser
{
    const int LongestRareWord = 6;

    /// <summary>A word that is better known than this isn't chosen as the challenge word.</summary>
    const double HighestPopularity = 999;

    /// <summary>
    /// Builds a level around the word: the common words that its letters can spell make the board, the others are
    /// extras. Returns null when the words don't fit the product's grid and no other level may take its place.
    /// </summary>
    public GameLevel? BuildLevelBasedOnWord(BuildLevelBasedOnWordParams param)
    {
        var word = WordText.Plain(param.LevelWord);
        var common = GetAvailableWordsFromList(word, CommonWords, CommonStart(word, param), word.Length);
        var uncommon = GetAvailableWordsFromList(word, UncommonWords,
            OrElse(param.UncommonMinRequiredWordLength, 3), word.Length);
        var rare = GetAvailableWordsFromList(word, RareWords, OrElse(param.RareMinRequiredWordLength, 3),
            Math.Min(word.Length, OrElse(param.RareMaxRequiredWordLength, LongestRareWord)));

        var level = new GameLevel
        {
            Word = WordText.Letters(word),
            LevelName = word,
            Language = Context.Language,
            IsChallengingLevel = param.IsChallengingLevel,
            Answers = WordText.Join(
                param.IncludeUncommonAsRequiredWords ? common.Concat(uncommon.Except(common)) : common),
            ExtraWords = WordText.Join(uncommon),
        };

        RemoveWords(level, param, rare, uncommon);
        if (param.CompulsoryRequiredWords is { } compulsory)
            KeepOnly(level, compulsory);

        var isOnGrid = Context.Product is GameNames.Pellicot or GameNames.Ushermoor;
        AddExtraRequiredWords(level, param, isOnGrid ? common : uncommon, isOnGrid);
        if (isOnGrid && !FitToGrid(level, keepsAnswers: param.CompulsoryRequiredWords != null))
            return param.IgnoreRetries ? null : BuildLevelOfWordLength(word.Length);

        level.ExtraWords = WordText.Join(WordText.Split(level.ExtraWords).Union(rare));
        level.ActualWordCount = WordText.Count(level.Answers);
        level.ChallengeWord = ChooseChallengeWord(level);
        if (CompanyDevices.Instance.CompanyDevice)
        {
            level.Sources = new Dictionary<string, IReadOnlyList<string>>
            {
                ["common"] = common, ["uncommon"] = uncommon, ["rare"] = rare,
            };
        }

        return level;
    }

    /// <summary>The words of these lengths that can be spelled from the word's letters, short ones first.</summary>
    public static List<string> GetAvailableWordsFromList(
        string word, WordClass listToUse, int startingLength, int endingLength)
    {
        var letters = WordText.Plain(word);
        var found = new List<string>();
        for (var length = startingLength; length <= endingLength; length++)
            found.AddRange(listToUse[length]?.FindSpellable(letters).Distinct() ?? []);
        return found;
    }

    static int CommonStart(string word, LevelBuildParams param) =>
        OrElse(param.CommonMinRequiredWordLength, word.Length > 4 ? 3 : 2);

    static int OrElse(int length, int otherwise) => length < 0 ? otherwise : length;

    static int MaxAnswers(LevelBuildParams param) => OrElse(param.AmountRequired, Context.Econ.RemLevelWordMax);

    static void RemoveWords(
        GameLevel level, BuildLevelBasedOnWordParams param, List<string> rare, List<string> uncommon)
    {
        var limit = param.RunWordRemovalOnlyIfMoreThanWordAmt;
        var isTooFull = limit >= 1 ? WordText.Count(level.Answers) > limit : param.RunWordRemoval;
        if (!isTooFull)
            return;

        var removePercent = Context.Econ.RemWordRemovalPercentage;
        if (param.IncludeUncommonAsRequiredWords)
            level.WordRemovalWithUncommonWords(MaxAnswers(param), removePercent, rare, uncommon);
        else
            level.WordRemoval(MaxAnswers(param), removePercent, rare, param.KeptWord);
    }

    static void KeepOnly(GameLevel level, string compulsory)
    {
        var others = WordText.Split(level.ExtraWords).Concat(WordText.Split(level.Answers));
        level.ExtraWords = WordText.Join(others.Except(WordText.Split(compulsory)));
        level.Answers = compulsory;
    }

    void AddExtraRequiredWords(
        GameLevel level, BuildLevelBasedOnWordParams param, List<string> candidates, bool isOnGrid)
    {
        var answers = WordText.Split(level.Answers);
        level.AvailExtraReq = WordText.Join(candidates.Except(answers));

        // The first levels of the third curve are made by hand, including their extra words.
        var isCurated = LevelCurveHelper.IsLCS(LevelCurveSwitch.v3) &&
            LevelCurveHelper.IsWithinCuratedLevels(Context.PlayerLevel);
        if (!isCurated && param.CalculateAvailableExtraRequired)
            CalculateExtraRequiredWords(level, answers, isOnGrid, param.RequiredExtraWords);
    }

    /// <summary>
    /// The least known answer of four letters or more. Answers of unknown popularity are left out, because they may be
    /// easy.
    /// </summary>
    string ChooseChallengeWord(GameLevel level)
    {
        var answers = WordText.Split(level.Answers).Select(answer => answer.TrimStart('*')).ToArray();
        var hardest = "";
        var lowest = HighestPopularity;
        foreach (var answer in answers.Where(answer => answer.Length >= 4))
        {
            var popularity = GetPopularityIndexForWord(answer);
            if (popularity != WordClass.NoPopularity && popularity <= lowest)
            {
                hardest = answer;
                lowest = popularity;
            }
        }

        if (hardest.Length > 0)
            return hardest;

        var longest = answers.GroupBy(answer => answer.Length).MaxBy(group => group.Key)?.ToArray() ?? [];
        return longest.Length > 0 && longest[0].Length > 3 ? Stage.Current.Dice.GetItems(longest, 1)[0] : "";
    }
}
