using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// One attempt at a challenge: the board, the marker's place, and what the player has used and won so far.
/// </summary>
public sealed class DailyChallengeGameLevel : Progression
{
    const string OwnerKey = "dc_play_owner";

    /// <summary>
    /// Whether the attempt is stored. Only an attempt at the current challenge is, until it is finished.
    /// </summary>
    public bool Persistent { get; set; } = true;

    /// <summary>
    /// The date, the time of day and the language for which the attempt began. For others it can't be resumed.
    /// </summary>
    public string Owner { get; set; } = "";

    /// <summary>The board, which <see cref="PlayingLevel"/> stores.</summary>
    [JsonIgnore] public GameLevel GameLevel { get; set; } = new();

    /// <summary>The words that were found while they were marked, since the board was opened.</summary>
    public List<string> Found { get; } = [];

    public int Stars { get; set; }

    /// <summary>How many words were found while they were marked.</summary>
    public int Points { get; set; }

    public string CurrentSunMoonWord { get; set; } = "";

    /// <summary>The number of the threshold that brings the next star.</summary>
    public int ProgressDefinitionsIndex { get; set; }

    public bool IsRetryLevel { get; set; }
    public bool HasStartedPreviously { get; set; }

    /// <summary>Whether the marker has left the last word. It doesn't come back then.</summary>
    public bool PointerGone { get; set; }

    public int PointerWordIndex { get; set; } = -1;
    public int PointerLetterIndex { get; set; } = -1;

    /// <summary>The tier by which the length of the level's word was drawn.</summary>
    [JsonIgnore] public StarTier? Tier { get; set; }

    // These are for the analytics.
    public int LargestWordStreak { get; set; }
    public int LeaguePointsEarned { get; set; }
    public int RegularHintsUsed { get; set; }
    public int PickerHintsUsed { get; set; }
    public int HintTokensUsed { get; set; }
    public int PickerTokensUsed { get; set; }
    public int MegaTokensUsed { get; set; }
    public int TimeSpent { get; set; }
    public int SessionStarsStarting { get; set; }
    public int StarsSaved { get; set; }
    public bool ChallengeResumed { get; set; }

    public void ResetPointer()
    {
        PointerGone = false;
        PointerWordIndex = -1;
        PointerLetterIndex = -1;
    }

    public override void Load()
    {
        if (!Persistent)
            return;

        Owner = Stage.Settings.GetString(OwnerKey);
        VisitPlay(Read);
        VisitTokens(Read);

        static int Read(string key, int usual) => Stage.Settings.GetInt(key, usual);
    }

    public override void Save()
    {
        if (!Persistent)
            return;

        Stage.Settings.SetString(OwnerKey, Owner);
        VisitPlay(Write);
        VisitTokens(Write);
        if (GameLevel.Word != "")
            PlayingLevel.SetLevel(GameplayMode.DailyChallenges, GameLevel);

        static int Write(string key, int value)
        {
            Stage.Settings.SetInt(key, value);
            return value;
        }
    }

    /// <summary>
    /// Deletes the stored attempt. The numbers of used tokens stay until the next attempt overwrites them.
    /// </summary>
    public override void Delete()
    {
        if (!Persistent)
            return;

        DeleteKey(OwnerKey);
        VisitPlay((key, value) =>
        {
            DeleteKey(key);
            return value;
        });
    }

    /// <param name="keep">Called with each key and its present value. Its result becomes the new value.</param>
    void VisitPlay(Func<string, int, int> keep)
    {
        Stars = keep("DailyChallengeCurrentStars", Stars);
        Points = keep("DailyChallengeCurrentPoints", Points);
        ProgressDefinitionsIndex = keep("DailyChallengeProgressDefinitionsIndex", ProgressDefinitionsIndex);
        LargestWordStreak = keep("dc_max_wd_strk", LargestWordStreak);
        LeaguePointsEarned = keep("dc_lg_pts_erd", LeaguePointsEarned);
        RegularHintsUsed = keep("DailyChallengeHintsUsed", RegularHintsUsed);
        PickerHintsUsed = keep("DailyChallengePickerHintsUsed", PickerHintsUsed);
        TimeSpent = keep("DailyChallengeTimeSpent", TimeSpent);
        SessionStarsStarting = keep("DailyChallengeSessionStarsStarting", SessionStarsStarting);
        StarsSaved = keep("DailyChallengeStarsSavedByPet", StarsSaved);
        IsRetryLevel = keep("DailyChallengeRetried", IsRetryLevel ? 1 : 0) == 1;
        HasStartedPreviously = keep("DailyChallengeInProgress", HasStartedPreviously ? 1 : 0) == 1;
        PointerGone = keep("DailyChallenge_PointerGG", PointerGone ? 1 : 0) == 1;
        PointerWordIndex = keep("DailyChallenge_PointerWordIndex", PointerWordIndex);
        PointerLetterIndex = keep("DailyChallenge_PointerLetterIndex", PointerLetterIndex);
    }

    void VisitTokens(Func<string, int, int> keep)
    {
        HintTokensUsed = keep("dc_track_hint_tokens", HintTokensUsed);
        PickerTokensUsed = keep("dc_track_picker_tokens", PickerTokensUsed);
        MegaTokensUsed = keep("dc_track_mega_tokens", MegaTokensUsed);
    }
}
