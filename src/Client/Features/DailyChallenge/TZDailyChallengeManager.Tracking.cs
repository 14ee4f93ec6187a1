/*
 * Measures the time spent on the board and reports challenges to the analytics. OnUpdate runs the
 * timer only while the board is in clear sight, and GetTimeSpent moves what it has counted into
 * CurrentLevel.TimeSpent, which outlasts a single visit. Pausing, closing, saving and reporting
 * all go through GetTimeSpent. Track builds one report for both unfinished and finished challenges
 * and then drops the entries that don't fit.
 */
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

// Reports challenges to the analytics.
public sealed partial class TZDailyChallengeManager
{
    PlayTimer timer = new();

    public static string GetStageForTracking() => Code(MorningChallengeAvailableNow);

    /// <summary>
    /// Without the separators, the length of this text is the number of letters: "AB|CD" gives 4.
    /// </summary>
    public string GetLevelForTracking() => CurrentLevel.GameLevel.Word.Replace("|", "");

    /// <summary>How many seconds the player has spent on this board, over all visits.</summary>
    public int GetTimeSpent() => CurrentLevel.TimeSpent += isOnBoard ? timer.Take() : 0;

    /// <summary>Called when a pet has saved a star for the player.</summary>
    public void OnStarsSaved() => CurrentLevel.StarsSaved++;

    protected override void OnPause(bool paused)
    {
        if (!paused || !isOnBoard)
            return;

        // The timer stops before its time is stored. OnUpdate starts it again once the game runs
        // and the board is in sight.
        timer.PauseTimer();
        GetTimeSpent();
    }

    protected override void OnUpdate()
    {
        if (!isOnBoard)
            return;

        if (Sight.IsClear)
            timer.ResumeTimer();
        else
            timer.PauseTimer();
    }

    protected override void OnDisable()
    {
        GetTimeSpent(); // the game is being closed
    }

    /// <summary>
    /// Begins a visit. It must run before new stars are won, since the report sets the stars at the
    /// start against those at the end. TimeSpent stays, as it covers all visits.
    /// </summary>
    void ResetSessionTracking()
    {
        timer = new();
        CurrentLevel.SessionStarsStarting = CurrentLevel.Stars;
    }

    void OnAppleAwarded(int appleAwarded)
    {
        // Apples are announced from other places too, and only those won on the board count for
        // the challenge.
        if (!isOnBoard)
            return;

        CurrentLevel.LeaguePointsEarned += appleAwarded;
    }

    void TrackChallengeProgress() => Track(isComplete: false);

    void TrackChallengeComplete()
    {
        const string golden = "Golden Currency";
        Track(isComplete: true);
        var level = CurrentLevel.GameLevel;
        // Sent only above zero. With 4 apples and a best streak of 5, this reports "streak_5" and
        // "4".
        if (level.GoldenApplesStreaks is > 0 and var streaks)
            App.Player.TrackNonCoinReward("Gameplay", $"streak_{level.HighestWordStreak}", golden, $"{streaks}");
        if (level.GoldenApplesExtraWords is > 0 and var extras)
            App.Player.TrackNonCoinReward("extra_word", "", golden, $"{extras}");
    }

    void Track(bool isComplete)
    {
        var level = CurrentLevel;
        var report = new Dictionary<string, object?>
        {
            ["date"] = VLMDateTime.SerializeInvariant(DateTimeCheat.Now),
            ["word"] = GetLevelForTracking(),
            ["# of Letters"] = GetLevelForTracking().Length,
            ["Hints Used"] = level.RegularHintsUsed,
            ["Hints Used Picker"] = level.PickerHintsUsed,
            ["Stars Earned"] = level.Stars,
            ["Retry"] = level.IsRetryLevel,
            ["Hint Tokens Spent "] = level.HintTokensUsed,
            ["Picker Hint Tokens Spent "] = level.PickerTokensUsed,
            ["Mega Hint Tokens Spent "] = level.MegaTokensUsed,
            ["Challenge Complete"] = isComplete,
            ["Challenge Resumed"] = level.ChallengeResumed,
            ["Remaining Words"] = level.GameLevel.ActualWordCount - level.Found.Count,
            ["Time Spent"] = GetTimeSpent(),
            ["Stars Starting"] = level.SessionStarsStarting,
            ["Stars Ending"] = level.Stars,
            ["League Points Earned"] = level.LeaguePointsEarned,
            ["Stars Saved"] = level.StarsSaved,
        };
        // Both names hold the same number of stars. With 2 stars, a finished challenge reports
        // "Stars Earned" as 2, an unfinished one "Stars Ending" as 2.
        foreach (var name in isComplete ? ["Stars Ending"] : new[] { "Stars Earned", "League Points Earned" })
            report.Remove(name);
        if (!Status.PlayingPersistentLevel)
            report.Remove("Challenge Resumed");

        // Comes after the removals, so they can't touch what is added here.
        TavroEventsController.Instance?.AppendDailyChallengeCompleteData(report);
        // Unfinished challenges use this event as well, and "Challenge Complete" tells the two
        // apart.
        TrackerManager.Instance.Track(Events.TZ_DAILY_CHALLENGE_STAGE_COMPLETE, report);
    }
}
