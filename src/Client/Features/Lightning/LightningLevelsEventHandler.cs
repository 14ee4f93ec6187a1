using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// The live event of the lightning levels. It decides which levels are played against the clock, counts those that are
/// won, and pays the reward.
/// </summary>
public partial class LightningLevelsEventHandler : TZEventHandler, IPrizeEvent
{
    public const string LIGHTNING_LEVELS_EVENT_ID = "LightningLevels";

    const string RewardSource = "Lightning Levels Event Reward";

    /// <summary>Whether the last level was won in time, and the window after it hasn't shown that yet.</summary>
    bool isLevelClearSuccessful;

    public static LightningLevelsEventHandler? Instance => TavroEventsController.Running<LightningLevelsEventHandler>();

    public LightningLevelsEcon Econ { get; private set; } = new();

    public LightningLevelsEventPrgress EventProgress { get; private set; } = new();

    public LightningLevelsLevelProgress LevelProgress { get; private set; } = new();

    /// <summary>The number of won levels that the player has last seen. All texts show this number.</summary>
    public int CacheOverallEventProgress { get; private set; }

    public override int PointsCollected
    {
        get => EventProgress.CompletedCount;
        set => EventProgress.CompletedCount = value;
    }

    public override int PointsRequired => Econ.RequiredLevels;

    public bool InExpireInterval => DateTimeCheat.ServerNow >= MyEvent.TimeEnd;

    public bool RewardReady => PointsCollected >= PointsRequired;

    public bool IsLightningStrikenLevel => LevelProgress.IsLightningStriken;

    public bool IsLightningPeriod => IsLightningValidAndSuccess();

    protected static LightningLevelsUIController? Controller => LightningLevelsUIController.Instance;

    bool IsEventNewCycle => EventProgress.Timestamp != MyEvent.ServerTimestamp;

    /// <summary>Whether the present level is played against the clock, or will be as soon as it begins.</summary>
    public bool IsLightningLevel => !IsExcluded && (IsReady() || IsPlayingLightningLevel());

    bool IsExcluded => InDailyChallenge || InCategoryPack || EventCompleted() || RewardReady;

    /// <summary>
    /// Whether the next lightning level is due. Levels of a category pack count too but never become lightning levels,
    /// so the interval may be exceeded.
    /// </summary>
    bool IsIntervalOver => EventProgress.CurrentInterval >= EventProgress.DefinedInterval;

    /// <summary>Whether the next suitable level will be a lightning level.</summary>
    public bool IsReady() => EventProgress.CurrentInterval == -1 || IsIntervalOver && !IsLightningStrikenLevel;

    public float GetEventProgressValue() => (float)PointsCollected / PointsRequired;

    public override bool EventCompleted() => EventProgress.Rewarded || InExpireInterval;
    public override bool IsChallengeCompleted() => EventCompleted();
    public override bool IsRewardReadyToCollect() => RewardReady && !EventProgress.Rewarded;
    public override int LastProgressTimestamp() => EventProgress.LastProgressTimeStamp;

    public override void Init(GameEventV2 record)
    {
        MyEvent = record;
        RefreshEventData(record);
        CacheOverallEventProgress = PointsCollected;
    }

    public override void OnDataUpdated(GameEventV2 record) => RefreshEventData(record);

    public override void ForgetRun()
    {
        LevelProgress.Delete();
        EventProgress.Delete();
    }

    public override void UpdateProgress(IDictionary? data = null)
    {
        EventProgress.LastProgressTimeStamp = ServerHandler.UnixServerTime;
        base.UpdateProgress();
    }

    public override void OnGameSceneInit()
    {
        // An event may also come while the window after a level is open.
        if (IsExcluded || WordRegion.Instance is not { } board || MainController.Instance?.IsGameComplete == true)
            return;

        if (LevelProgress.CountdownInSeconds >= 1 && IsPlayingLightningLevel())
            ResumeTimer();
        else if (IsReady() && board.GetFirstIncompleteWord() != null)
            Strike(board);
        else
            return;

        ShowLightningUI();
    }

    /// <summary>
    /// Lets the lightning level begin again with all its time, because the words change with the language.
    /// </summary>
    public override void OnLanguageChanged()
    {
        if (!IsLightningValidAndSuccess())
            return;

        LevelProgress.IsLightningStriken = false;
        EventProgress.CurrentInterval = -1;
    }

    public override void OnBeforeLevelComplete(int levelsProgressed) => OnLastWord();

    /// <summary>Stops the clock after the last word. Now it is certain whether the level is won.</summary>
    public void OnLastWord()
    {
        if (Controller is not { IsStriking: true } controller)
            return;

        PauseTimer();
        if (!IsLightningValidAndSuccess())
        {
            controller.ResetAll();
            return;
        }

        controller.DestroyLightningEffects();
        if (controller.EventProgressUI is { } pill)
            ShowWin(pill);
        else if (FlightTarget is { } round)
            Sparks.Burst(round, reach: 1.5f);
    }

    public override void AppendLevelCompleteData(Dictionary<string, object?> report) =>
        report["Lightning Level"] = IsLightningValidAndSuccess();

    public override void OnLevelComplete(int levelsProgressed)
    {
        EventProgress.CurrentInterval++;
        LevelProgress.IsLevelTooltipShown = false;
        isLevelClearSuccessful = IsLightningValidAndSuccess();
        if (isLevelClearSuccessful)
            PointsCollected++;
        if (isLevelClearSuccessful || IsIntervalOver)
        {
            LevelProgress.IsLightningStriken = false;
            ResetTimer();
        }
    }

    /// <summary>Pays the reward and marks it as paid, in one save.</summary>
    /// <returns>The coins that were paid; 0 if no reward is due.</returns>
    public int Collect()
    {
        if (!IsRewardReadyToCollect())
            return 0;

        CurrencyController.CreditBeforeShow(Econ.Reward, RewardSource);
        MarkEventRewarded();
        return Econ.Reward;
    }

    public void PayWaitingPrize() => Collect();

    public bool Remembers(GameEventV2 run)
    {
        var stored = new LightningLevelsEventPrgress();
        stored.LoadFromJSON();
        return stored.Timestamp == run.ServerTimestamp;
    }

    public override void MarkEventRewarded()
    {
        EventProgress.Rewarded = true;
        UpdateRewardStatus();
        UpdateProgress();
    }

    /// <summary>For testers, who have set <see cref="PointsCollected"/>.</summary>
    public void SaveEventProgress()
    {
        CacheOverallEventProgress = PointsCollected;
        base.UpdateProgress();
    }

    /// <summary>For testers.</summary>
    public void SetNextLevelAsLightiningLevel()
    {
        EventProgress.CurrentInterval = EventProgress.DefinedInterval = 0;
        SaveEventProgress();
    }

    public override string GetHackPanelEventData() =>
        $"{GetLightningEventProgress()} for {Econ.Reward} coins, " +
        $"level {EventProgress.CurrentInterval} of {EventProgress.DefinedInterval} until the next";

    void Strike(WordRegion board)
    {
        LevelProgress.GameplayMode = GameplayMode.NormalProgression;
        LevelProgress.CategoryPackId = 0;
        LevelProgress.IsLightningStriken = true;
        StartTimer(board.NumWords);
        UpdateProgress();
        ResetInterval();
    }

    void ResetInterval()
    {
        var between = Stage.Current.Dice.Next(Econ.IntervalMin, Math.Max(Econ.IntervalMin, Econ.IntervalMax) + 1);
        EventProgress.CurrentInterval = 0;
        EventProgress.DefinedInterval = between + 1;
    }

    void RefreshEventData(GameEventV2 record)
    {
        if (record.Type != LIGHTNING_LEVELS_EVENT_ID)
        {
            Log.Error($"Attempting to update Handler with non-matching event type: {record.Name}");
            return;
        }

        if (IsOtherRun(record))
            return;

        MyEvent = record;
        EventProgress.LoadFromJSON();
        if (IsEventNewCycle)
            ResetEventProgress();
        else
            LevelProgress.LoadFromJSON();

        // The reward counts as paid if either the server or this device says so.
        var isRewarded = Json.As<bool>(record.EventData?.GetValueOrDefault("rewarded"));
        if (isRewarded == true)
            EventProgress.Rewarded = true;
        else if (isRewarded == false && EventProgress.Rewarded)
            UpdateRewardStatus();

        Econ = LightningLevelsEcon.ParseEventEcon(record.EventData);
        EventProgress.Keep();
        LevelProgress.Keep();
    }

    void ResetEventProgress()
    {
        EventProgress = new() { Timestamp = MyEvent.ServerTimestamp };
        LevelProgress = new();
        CacheOverallEventProgress = 0;
    }

    void UpdateRewardStatus() => UpdateToServer(new() { ["rewarded"] = EventProgress.Rewarded });

    void UpdateToServer(Dictionary<string, object?> data) => GameEventsManager.Instance?.PutUpdate(MyEvent.Id, data);
}
