namespace Glyphora.Client.Features.Milestones;

/// <summary>
/// Manages the chain of milestones. It begins at one certain level, and is checked at the end of each level.
/// </summary>
public sealed class NewUserMilestonesManager : MonoSingleton<NewUserMilestonesManager>
{
    public const int Stars = 5;

    const string Active = "pref_milestone_active";

    /// <summary>Whether the player has seen the introduction since the game was started.</summary>
    public bool SeenIntro { get; set; }

    /// <summary>Whether the chain has begun. It pauses in daily challenges and category packs.</summary>
    public bool IsFeatureActive => CPlayerPrefs.GetBool(Active) &&
        LevelContext.Current is { IsPlayingDailyChallenge: false, PackInPlay: null };

    /// <summary>
    /// The index of the current milestone; -1 before the chain has begun. Setting it begins a milestone.
    /// </summary>
    public int CurrentGoalIndex
    {
        get => CPlayerPrefs.GetInt("pref_milestone_goal", -1);
        set
        {
            CPlayerPrefs.SetInt("pref_milestone_goal", value);
            CurrentProgress = CurrentGoal.ProgressWith(levels: 0);
        }
    }

    public int CurrentProgress
    {
        get => CPlayerPrefs.GetInt("pref_milestone_progress");
        set => CPlayerPrefs.SetInt("pref_milestone_progress", value);
    }

    /// <summary>The number of stars that the player has earned.</summary>
    public int CompletedGoals
    {
        get => CPlayerPrefs.GetInt("pref_milestone_completed_goal");
        set => CPlayerPrefs.SetInt("pref_milestone_completed_goal", value);
    }

    public bool SeenCollect5Popup
    {
        get => CPlayerPrefs.GetBool("pref_milestone_seen_collected");
        set => CPlayerPrefs.SetBool("pref_milestone_seen_collected", value);
    }

    /// <summary>
    /// Whether the player has yet to hear of the last star. They may leave the game before that.
    /// </summary>
    public bool HasNewStar
    {
        get => CPlayerPrefs.GetBool("pref_milestone_new_star");
        set => CPlayerPrefs.SetBool("pref_milestone_new_star", value);
    }

    public MilestoneGoal CurrentGoal => MilestoneGoal.Chain[Math.Clamp(CurrentGoalIndex, 0, Stars - 1)];

    public float ProgressPercent => (float)CurrentProgress / CurrentGoal.Target;

    public string ProgressText => $"{Math.Min(CurrentProgress, CurrentGoal.Target)}/{CurrentGoal.Target}";

    public bool MilestonesCompleted => CompletedGoals >= Stars;

    public bool ShowMilestoneButton => IsFeatureActive && !MilestonesCompleted;

    static int UnlockLevel => App.GetGameEcon().NewUserMilestonesUnlockLevel;

    public static void ShowNewUserMilestonesPopup(NewUserMilestonesUiState state) =>
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<NewUserMilestonesPopup>()?.Setup(state);

    public void CheckNewUserMilestone()
    {
        var hasBegun = CurrentGoalIndex != -1; // then it goes on after it was switched off for a while
        if (UnlockLevel == -1 || App.Player.Level == UnlockLevel || hasBegun)
            CPlayerPrefs.SetBool(Active, UnlockLevel != -1);
        if (IsFeatureActive && CurrentGoalIndex == -1)
            CurrentGoalIndex = 0;
    }

    /// <summary>Counts a level that is being completed.</summary>
    /// <returns>Whether the milestone is reached now.</returns>
    public bool UpdateCurrentGoalProgress() =>
        (CurrentProgress = CurrentGoal.ProgressWith(CurrentProgress + 1)) >= CurrentGoal.Target;

    /// <summary>Shows the introduction, or a star of which the player hasn't heard.</summary>
    public bool ShowIfDue()
    {
        if (!SceneDictator.IsInGameScene)
            return false;
        if (ShowNewStar())
            return true;

        var isDue = ShowMilestoneButton && !SeenIntro && App.Player.Level == UnlockLevel;
        if (isDue)
            ShowNewUserMilestonesPopup(NewUserMilestonesUiState.Intro);
        return isDue;
    }

    public void AppendGlobals(Dictionary<string, object?> globals) =>
        globals["New User Milestones"] = IsFeatureActive ? CompletedGoals : -1;

    protected override void InitMonoSingleton()
    {
        GameFlow.Current.OnAfterLevel.Add(_ => CheckNewUserMilestone());
        GameFlow.Current.OnLevelSolved.Add(_ => OnBeforeLevelComplete());
        GameFlow.Current.OnBoardLeft.Add(_ => ShowNewStar());
    }

    void OnBeforeLevelComplete()
    {
        if (!ShowMilestoneButton || !UpdateCurrentGoalProgress())
            return;

        HasNewStar = true;
        CompletedGoals++;
        if (!MilestonesCompleted)
            CurrentGoalIndex++;
    }

    bool ShowNewStar()
    {
        if (!HasNewStar || !IsFeatureActive)
            return false;

        ShowNewUserMilestonesPopup(
            MilestonesCompleted ? NewUserMilestonesUiState.Congratulations : NewUserMilestonesUiState.Goal_Completed);
        return true;
    }
}
