using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Invitations;
using static Glyphora.Client.Features.Goals.ChallengeType;

namespace Glyphora.Client.Features.Goals;

/// <param name="IsCompleted">
/// Whether the progress is exactly at the target. Any progress beyond that doesn't complete the goal again.
/// </param>
public readonly record struct ChallengeProgress(bool IsCompleted, ChallengeType Type);

/// <summary>
/// Counts the progress of the goals, pays them, and reminds the player of them. The goals are stored in the player's
/// record.
/// </summary>
public sealed class TZChallengeController : MonoSingleton<TZChallengeController>, IBoardGuest
{
    public const string LastChallengeReminder = "lastChallengeReminder";

    List<ChallengeTask> taskList = [];
    GoalTuning? tuning;
    (string Text, GoalTuning Tuning)? readFrom;

    public Happening<ChallengeProgress> OnAnyChallengeProgress { get; } = new("a goal's progress");

    public int UnlockLevel => Tuning.UnlockLevel;

    public bool FeatureEnabled => UnlockLevel >= 0 && Meta.GetCurrentLanguage() == "en";

    public bool IsUnlocked => FeatureEnabled && GameEcon.IsEnabledAndLevelMet(
        App.Player.Level, UnlockLevel, hasBegun: TaskList.Any(task => task.Progress > 0));

    /// <summary>All goals. They are read again when the player's record or the tuning has changed.</summary>
    public IReadOnlyList<ChallengeTask> TaskList =>
        readFrom == (App.Player.ChallengeData, Tuning) ? taskList : taskList = CreateOrUpdatePlayer();

    /// <summary>The goals that the player sees.</summary>
    public IEnumerable<ChallengeTask> OpenTasks =>
        TaskList.Where(task => task.IsComplete || CheckChallengeAvailable(task.Subject));

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool CanShowFlyout => SceneDictator.IsInGameScene && !LevelContext.Current.IsPlayingDailyChallenge &&
        TZWindowManager.Instance?.ShowingWindow<TZChallengeWindow>() == false &&
        DifficultySettingManagerGameplay.Instance?.IsFtuxLevel != true;

    GoalTuning Tuning =>
        tuning != null && tuning.Source == App.GetGameEcon().GoalsHashes ? tuning : tuning = new(App.GetGameEcon());

    public ChallengeTask GetChallenge(ChallengeType type) => TaskList.First(task => task.Subject == type);

    /// <summary>What a goal pays. One that is reached keeps the reward of that day.</summary>
    public int RewardOf(ChallengeType type) => GetChallenge(type).Reward ?? Tuning.ChallengeReward;

    public bool CheckChallengeAvailable(ChallengeType type) => type switch
    {
        FriendInvite or TwitterPost => ComesAndGoes(type) && IsInWindow(type),
        ChallengeType.DailyChallenge => Meta.DailyChallengeSupported,
        _ => true,
    };

    /// <summary>
    /// Whether the goal is open at some times and closed at others. The goal of inviting friends stays closed until the
    /// player can invite somebody.
    /// </summary>
    public bool ComesAndGoes(ChallengeType type) => Tuning.GoalKnobData[type].Window != null &&
        (type == TwitterPost || type == FriendInvite && TZInviteManager.IsOpen);

    public void OnExtraWordFound() => GainProgress(ExtraWords, 1);
    public void OnAnyHintUsed() => GainProgress(UseAnyHint, 1);
    public void OnDailyChallengeComplete(DailyChallengeGameLevel _) => GainProgress(ChallengeType.DailyChallenge, 1);
    public void OnSecondaryCurrencyGained(int amount) => GainProgress(CollectSecondaryCurrency, amount);
    public void OnInviteSent(int _) => GainInWindow(FriendInvite);
    public void OnTweetSent() => GainInWindow(TwitterPost);

    public void GainProgress(ChallengeType type, decimal amount)
    {
        if (!IsUnlocked || amount <= 0)
            return;

        var task = GetChallenge(type);
        task.Progress += amount;
        StoreData();
        OnAnyChallengeProgress.Raise(new(task.Progress == task.Target, type));
    }

    /// <summary>Pays a goal that is reached and raises its target, in one save.</summary>
    public bool TryCompleteChallenge(ChallengeType type)
    {
        if (GetChallenge(type) is not { IsComplete: true } task)
            return false;

        var info = TZChallengeDefinition.GetInfoForType(type);
        var steps = GoalTuning.GoalKnobDataBackup[type];
        info.CountCollect(App.Player.Properties);
        CurrencyController.CreditBeforeShow(RewardOf(type), info.TrackingId);
        task.Complete(steps.Inc, steps.Max);
        StoreData();
        return true;
    }

    /// <summary>
    /// Called when a level begins. Reminds the player of a reward that waits, or else every few levels of the goal that
    /// is nearest.
    /// </summary>
    public bool CheckSceneLoading()
    {
        if (!IsUnlocked || !CanShowFlyout)
            return false;

        if (TaskList.Any(task => task.IsComplete))
            ShowFlyout().PlayCompleteFlyout();
        else if (Meta.SupportsChallengeFLyout &&
            App.Player.Level >= CPlayerPrefs.GetInt(LastChallengeReminder) + Tuning.FlyoutFrequency)
            ShowFlyout().PlayProgressFlyout();
        else
            return false;

        return true;
    }

    /// <summary>For testers.</summary>
    public void CompleteChallenge(ChallengeType type)
    {
        GetChallenge(type).Progress += GetChallenge(type).Target;
        StoreData();
        OnAnyChallengeProgress.Raise(new(IsCompleted: true, type));
    }

    protected override void InitMonoSingleton()
    {
        GameFlow.Current.Guests.Add(this);
        GoldenApplesManager.OnAppleAwarded.Add(OnSecondaryCurrencyGained);
        TZInviteManager.OnInviteSent.Add(OnInviteSent);
        OnAnyChallengeProgress.Add(OnProgress);
    }

    protected override void OnDestroy() => GameFlow.Current.Guests.Remove(this);

    static TZChallengeFlyout ShowFlyout()
    {
        CPlayerPrefs.SetInt(LastChallengeReminder, App.Player.Level);
        return TZWindowManager.Instance!.ShowUGUIMonolith<TZChallengeFlyout>(showNext: true);
    }

    void OnProgress(ChallengeProgress progress)
    {
        if (progress.IsCompleted && FeatureEnabled && CanShowFlyout &&
            MainController.Instance is { IsCounted: false, IsGameComplete: false })
            ShowFlyout().PlayCompleteFlyout();
    }

    /// <summary>
    /// Whether a goal is open now. It is open for some days, then closed for some. After that, it opens as soon as this
    /// is asked.
    /// </summary>
    bool IsInWindow(ChallengeType type)
    {
        var task = GetChallenge(type);
        var (open, closed) = Tuning.GoalKnobData[type].Window!.Value;
        var days = (DateTimeCheat.UtcNow - task.LastCompletedAt).TotalDays;
        // Any other time is long ago, or comes from a clock that was ahead.
        if (days >= -closed && days <= (double)open + closed)
            return days >= 0 && days <= open;

        task.LastCompletedAt = DateTimeCheat.UtcNow;
        StoreData();
        return true;
    }

    /// <summary>Adds to a goal that isn't always open. When the goal is reached, it closes at once.</summary>
    void GainInWindow(ChallengeType type)
    {
        if (!CheckChallengeAvailable(type))
            return;

        GainProgress(type, 1);
        if (GetChallenge(type) is { IsComplete: true } task)
            task.LastCompletedAt = DateTimeCheat.UtcNow.AddDays(Tuning.GoalKnobData[type].Window!.Value.Closed);
        StoreData();
    }

    List<ChallengeTask> CreateOrUpdatePlayer()
    {
        var text = App.Player.ChallengeData;
        readFrom = (text, Tuning);
        var stored = (text == "" ? [] : Json.ReadList(text) ?? [null]).Select(ChallengeTask.Deserialize).ToList();
        if (stored.Contains(null))
            Log.Warning("A stored goal can't be read, and begins anew.");

        var fresh = Tuning.GoalKnobData.Select(goal => new ChallengeTask(goal.Key) { Target = goal.Value.Init });
        return [.. stored.OfType<ChallengeTask>().UnionBy(fresh, task => task.Subject)];
    }

    void StoreData()
    {
        if (!FeatureEnabled)
            return;

        foreach (var reached in taskList.Where(task => task.IsComplete))
            reached.Reward ??= Tuning.ChallengeReward;
        App.Player.ChallengeData = Json.Write(taskList.Select(task => task.Serialize()).ToList());
        readFrom = (App.Player.ChallengeData, Tuning);
    }
}
