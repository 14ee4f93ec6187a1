/*
 * Builds a challenge's board by drawing a word length from the player's star tier and a word count
 * from the range for that length. Generate then asks one of two generators, chosen by
 * UseNewLevelGen. The new one gets a single try, while the data files get up to 21, each with a
 * fresh draw.
 */
namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Makes the board of a challenge. The more stars a player has, the longer its word tends to be.</summary>
public static class ChallengeBoards
{
    const string LevelName = "dc_retry";
    const int MostBuilds = 21;

    /// <summary>Makes a board; null if the words don't allow one.</summary>
    public static GameLevel? Generate(DailyChallengeDefinition rules, StarTier tier)
    {
        GameLevel? level = null;
        for (var builds = 0; builds < MostBuilds; builds++)
        {
            RunLevelGenerationPrep(rules, tier);
            var words = RandomSet.SingleInRange(rules.MinRequiredWordsAmount, rules.MaxRequiredWordsAmount);
            if (LevelContext.Current.UseNewLevelGen)
            {
                level = WordLevelGen.Instance.GetDynamicDailyChallengeLevel(rules.LettersLength, words, words);
                break;
            }

            // Keeps the latest board when a try yields none. If no try meets the range, that board
            // is returned although its count is outside, so null means that none was built at all.
            level = FromDataFiles(rules, words) ?? level;
            if (level?.ActualWordCount is { } count &&
                count >= rules.MinRequiredWordsAmount && count <= rules.MaxRequiredWordsAmount)
                break;
        }

        level?.LevelName = LevelName;
        return level;
    }

    /// <summary>
    /// Writes the draw into the caller's rules, which both generators then read. A length without a
    /// word count throws here.
    /// </summary>
    static void RunLevelGenerationPrep(DailyChallengeDefinition rules, StarTier tier)
    {
        rules.LettersLength = tier.LengthFor(Stage.Current.Dice.NextDouble());
        (rules.MinRequiredWordsAmount, rules.MaxRequiredWordsAmount) = rules.WordCountFor(rules.LettersLength)!.Value;
    }

    static GameLevel? FromDataFiles(DailyChallengeDefinition rules, int words)
    {
        KLVDataParser.Instance.Initialize();
        return KLVDataParser.Instance.GetDynamicDailyChallengeLevel(new()
        {
            AmountRequired = words,
            LevelWordLength = rules.LettersLength,
            CommonMinRequiredWordLength = rules.MinRequiredLength,
            UncommonMinRequiredWordLength = rules.MinRequiredLength,
            RareMinRequiredWordLength = rules.MinRequiredLength,
            RunWordRemoval = true,
            CalculateAvailableExtraRequired = false,
        });
    }
}
