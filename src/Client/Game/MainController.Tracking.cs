/*
 * Builds the analytics reports for the start and the end of a level and for the golden apples
 * earned in it. Both level reports begin with the dictionary from LevelInReport, gain the entries
 * they share from AddExtraWords, and are open to additions by other code just before they are
 * sent. TrackLevelStart restarts the clock whose seconds TrackLevelComplete takes, so the start
 * must be reported first. TrackLevelComplete ends with TrackGoldenApples, which sends a separate
 * reward report.
 */
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.ChallengeWords;
using Glyphora.Client.Features.GoldenMultiplier;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

// Reports levels to the analytics.
public partial class MainController
{
    /// <summary>A level that took more than the longest time is reported as too long: the player was away.</summary>
    const double LongestSeconds = 600, TooLong = 1000;

    protected virtual void TrackLevelStart(string levelWord)
    {
        var report = LevelInReport();
        report["Current Lvl Name"] = levelWord;
        report["Coin Balance"] = App.Player.Credits;
        // Without a board the count is 0, so the entry is present in each start report.
        report["Total Words"] = WordRegion.Instance?.TotalAcceptableWords ?? 0;
        report["Daily Challenge"] = IsPlayingDailyChallenge;
        report["Quick Play"] = IsQuickPlay;
        AddExtraWords(report);
        report["Tap To Skip Used"] = TZLevelClearPopup.UsedTapToSkip;
        TZLevelClearPopup.UsedTapToSkip = false; // reported once
        report["Level Generation"] = (int)LevelCurveHelper.GetLCS() - 1;
        TZChallengeWordsManager.Instance?.AppendLevelData(report);
        if (Alphabet2Manager.Instance is { } alphabet)
            report["Alphabet Tile Available"] = alphabet.IsCurrentLevelWithTile;
        clock.Restart();
        // Comes last before sending, because the product writes into this same dictionary and can
        // add to the entries above or replace them.
        Meta.InjectAdditionalLevelStartTrackings(report);
        TrackerManager.Instance.Track("Level Start", report);
    }

    protected virtual void TrackLevelComplete(string levelWord)
    {
        var report = LevelInReport();
        // The comparison is one ahead of the progress: in a pack of 10, progress 9 gives 9 + 1 >=
        // 10 and reports true, while progress 8 reports false.
        if (CategoryPack is { CurrentPackId: { } pack } packs)
            report["Category Level Pack Complete"] = packs.GetPackProgress(pack) + 1 >= packs.GetPackSize(pack);
        report["Current Lvl Name"] = levelWord;
        report["Hints Used"] = HintsUsed;
        report["Hints Used Picker"] = HintsUsedPicker;
        report["Hints Used Mega"] = HintsUsedMega;
        report["Free Hints Used"] = FreeHintsUsed;
        report["Extra Words Found"] = ExtraWordsFound;
        report["Words Completed"] = WordsCompleted;
        report["Shuffles Used"] = ShufflesUsed;
        report["Daily Challenge"] = IsPlayingDailyChallenge;
        report["Mode"] = CategoryPack != null ? "Categories" : "Progression";
        report["Quick Play"] = IsQuickPlay;
        report["Hint Tokens Spent"] = HintTokensUsed;
        report["Picker Hint Tokens Spent"] = PickerTokensUsed;
        report["Mega Hint Tokens Spent"] = MegaTokensUsed;
        AddExtraWords(report);

        report["League Points Earned"] = GameLevel is null ? 0
            : GameLevel.GoldenApplesStreaks + GameLevel.GoldenApplesExtraWords + GameLevel.GoldenApplesExtraDifficulty;
        report["Largest Word Streak"] = GameLevel?.HighestWordStreak ?? 0;
        report["Trial Hints Used"] = TrialHintsUsed;
        report["Hints Used Struggle"] = StruggleHintsUsed;
        report["Struggle Hint Provided"] = StruggleHintProvided;
        if (Meta.SupportsExtraWordsList)
        {
            report["League Points Extra Words Earned"] = GameLevel?.GoldenApplesExtraWords ?? 0;
            report["Extra Words List Viewed"] = ExtraWord.Instance?.HasViewedWordList == true;
        }

        // Rounding comes before the comparison with the limit: 600.004 becomes 600 and is sent as
        // it is, while 600.01 is over the limit and is sent as 1000.
        var seconds = Math.Round(clock.Take(), 2);
        report["Completion Time"] = seconds > LongestSeconds ? TooLong : seconds;
        report["Level Generation"] = (int)LevelCurveHelper.GetLCS() - 1;
        // This entry and the two after it are left out, not sent as false, when their condition
        // fails. A missing key therefore means that the question didn't apply.
        if (!IsPlayingDailyChallenge)
            report["Hard"] = CheckIfLevelIsHard(App.Player.Level);
        if (WordStreak.Instance is { StreakSaverOffered: true } streak)
            report["Streak Saver Used"] = streak.StreakSaved;
        if (WordLevelGen.CLFIsFeatureEnabled)
            report["Challenge Lvl"] = GameLevel?.IsChallengeLevel == true;

        // Listeners receive the dictionary itself, so whatever they add is sent only if this stays
        // before Track.
        GameFlow.Current.OnReportingLevel.Raise(report);
        TrackerManager.Instance.Track("Level Complete", report);
        TrackGoldenApples();
    }

    /// <summary>
    /// Names the level in one of two ways. In a category pack the progress counts from zero, so
    /// progress 0 is reported as level 1 together with the pack; otherwise the product supplies the
    /// level by GetLevelForTracking.
    /// </summary>
    static Dictionary<string, object?> LevelInReport() => CategoryPack is { CurrentPackId: { } pack } packs
        ? new() { ["Category Level"] = packs.GetPackProgress(pack) + 1, ["Category Level Pack"] = pack }
        : new() { ["Current Lvl"] = Meta.GetLevelForTracking() };

    void AddExtraWords(Dictionary<string, object?> report)
    {
        // Sent as the text "True" or "False", unlike the plain booleans elsewhere in the reports.
        // The purchase entry below follows the same form and is "True" only if extra words were
        // used as well.
        report["Extra Words"] = $"{ExtraRequiredWordsUsed > 0}";
        report["Extra Words #"] = ExtraRequiredWordsUsed;
        report["Extra Words Post Purchase"] = $"{ExtraRequiredWordsPostPurchase && ExtraRequiredWordsUsed > 0}";
        report["Extra Words Levels"] = GetExtraWordLevels().Count;
    }

    /// <summary>Reports the golden apples for words found in a row, and the bonuses among them.</summary>
    void TrackGoldenApples()
    {
        // The pattern also takes the streak apples into earned. No level, or no apples from
        // streaks, means no report.
        if (GoldenMultiplierManager.IsAvailable || GameLevel is not { GoldenApplesStreaks: > 0 and var earned } level)
            return;

        var total = earned;
        var parameters = new Dictionary<string, object?> { ["Base Reward"] = earned };
        // The challenge bonus equals the base reward, so it doubles the total. The ticket bonus is
        // added afterwards and is not doubled: 10 earned on a challenging level with a ticket
        // bonus of 5 gives 10 * 2 + 5 = 25.
        if (level.IsChallengingLevel)
        {
            parameters["Challenge Bonus"] = earned;
            total *= 2;
        }

        if (level.GoldenApplesStreaksSubBonus > 0)
        {
            parameters["Golden Ticket Bonus"] = level.GoldenApplesStreaksSubBonus;
            total += level.GoldenApplesStreaksSubBonus;
        }

        // The pets' entries go into the parameters only; total is not changed by them.
        parameters.And(KLVPetsManager.GetBonusGoldenApplesRewardTrackingParameters(level));
        if (App.Game != GameNames.Thistlewane)
            App.Player.TrackNonCoinReward(
                "Gameplay", $"streak_{level.HighestWordStreak}", "Golden Currency", $"{total}", parameters);
    }
}
