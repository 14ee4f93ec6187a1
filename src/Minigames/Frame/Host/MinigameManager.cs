using Glyphora.Client.Features.Reminders;

namespace Glyphora.Minigames;

/// <summary>
/// The host of a visit to one minigame. It has what all of them share: the player's level, rank and checkpoint, the
/// tuning and its prices, and the way on after a level that is won or lost.
/// </summary>
public sealed partial class MinigameManager : MonoSingleton<MinigameManager>, IRunningMinigame
{
    decimal continueCost = 25, continueIncrement = 25;
    Action? celebration;
    bool isCounted;

    /// <summary>Raised when the player goes on after a loss, because they have paid or watched a video.</summary>
    public event Action? OnContinueMinigame;

    /// <summary>Raised when the player is back at the last checkpoint.</summary>
    public event Action? OnRestartMinigame;

    public event Action? OnCheckpointRankUpContinue;

    public event Action? OnPauseClicked;

    /// <summary>
    /// Raised with true when a window takes the whole screen, and with false when any window has closed.
    /// </summary>
    public event Action<bool>? TogglePopupWindow;

    /// <summary>Raised when the level, the rank or a price has changed.</summary>
    public event Action? Changed;

    public required MiniGame CurrentMinigame { get; init; }

    public required Minigame Game { get; init; }

    public string CurrentMinigameId => CurrentMinigame.Id;

    public string CurrentMinigameName => CurrentMinigame.Name;

    public MinigamePlayerData CurrentPlayerData { get; private set; } = new();

    public MinigameRankData CurrentRankData { get; private set; } = MinigameRankData.Usual;

    /// <summary>The game's whole section of the tuning, for keys of its own.</summary>
    public JsonDictionary CurrentKnobsData { get; private set; } = new();

    /// <summary>How many levels are finished. The one in play is the next.</summary>
    public int CurrentPlayerLevel { get; private set; }

    public decimal GetCurrentCheckpointReward { get; private set; } = 2;

    public decimal GetCurrentHintCost { get; private set; } = 120;

    public decimal GetCurrentContinueCost => continueCost + continueIncrement * NumCoinContinuesUsed;

    /// <summary>The reward for the checkpoints that aren't paid yet.</summary>
    public decimal RewardDue => GetCurrentCheckpointReward * CurrentPlayerData.CheckpointsReached;

    public MinigameLevelRank GetCurrentRank => RankAt(CurrentPlayerData.RankIndex);

    public MinigameLevelRank GetNextRank => RankAt(CurrentPlayerData.RankIndex + 1);

    public int GetPlayerLevelInCurrentRank => CurrentPlayerLevel - GetCurrentRank.RankLevel;

    /// <summary>The next checkpoint of the rank; 0 if there is none.</summary>
    public int GetNextCheckpointLevel =>
        GetCurrentRank.RankCheckpoints.FirstOrDefault(at => at > CurrentPlayerData.CheckpointLevel);

    public int GetLevelsToNextCheckpoint => GetNextCheckpointLevel - CurrentPlayerData.CheckpointLevel;

    /// <summary>How many checkpoints of the rank are reached, by the present table.</summary>
    public int CheckpointsInRank => GetCurrentRank.RankCheckpoints.Count(at => at <= CurrentPlayerData.CheckpointLevel);

    public int GetMaximumPlayerLevel => Ranks[^1].RankLevel + Ranks[^1].RankCheckpoints[^1];

    /// <summary>Whether a window is open or about to open, so that the game stands still.</summary>
    public bool IsWaiting => MinigamesWindowManager.Instance?.HasQueuedWindows() == true;

    string? IRunningMinigame.RankForTracking =>
        GetCurrentRank is { RankName: not "" } rank ? $"{rank.RankName}-{rank.RankLevel}" : null;

    IReadOnlyList<MinigameLevelRank> Ranks => CurrentRankData.Ranks;

    bool HasNextRank => CurrentPlayerData.RankIndex < Ranks.Count - 1;

    /// <summary>
    /// Whether the last level of the rank is done. The checkpoints can't tell this, because a changed table may have
    /// left all of them behind.
    /// </summary>
    bool IsRankOver => CurrentPlayerLevel >= (HasNextRank ? GetNextRank.RankLevel : GetMaximumPlayerLevel);

    /// <summary>
    /// The rank with this number. A stored number may be too high for a table that has become shorter, and then means
    /// the last rank.
    /// </summary>
    public MinigameLevelRank RankAt(int index) => Ranks[Math.Clamp(index, 0, Ranks.Count - 1)];

    /// <summary>
    /// Counts a won level, and stores a checkpoint that it has reached. A game that takes a moment to show its verdict
    /// calls this before, so that a kill can't lose a checkpoint.
    /// </summary>
    public void CountLevel()
    {
        isCounted = true;
        CurrentPlayerLevel++;
        var reached = GetCurrentRank.RankCheckpoints.LastOrDefault(at => at <= GetPlayerLevelInCurrentRank);
        var isNew = reached > CurrentPlayerData.CheckpointLevel || IsRankOver;
        celebration = isNew ? Reach(reached) : null;
    }

    /// <returns>Whether a window has opened, for a checkpoint or a new rank.</returns>
    public bool HandleLevelComplete()
    {
        if (!isCounted)
            CountLevel();
        isCounted = false;
        celebration?.Invoke();
        Changed?.Invoke();
        return celebration != null;
    }

    public void HandleLevelFailed()
    {
        KeptContinue = 0;
        MinigamesUIController.ShowContinue();
    }

    public void HandleGameContinue() => OnContinueMinigame?.Invoke();

    /// <summary>Starts again from the last checkpoint. The levels since then are lost.</summary>
    public void HandleGameRestart()
    {
        GiveUpContinue();
        LoadCurrentPlayerData();
        StartMinigameSession();
        OnRestartMinigame?.Invoke();
    }

    public void HandleCheckpointRankUpContinue() => OnCheckpointRankUpContinue?.Invoke();

    public void HandlePauseClicked()
    {
        if (IsWaiting || Game.IsPauseIgnored)
            return;

        MinigamesUIController.Show<MinigamesPause_Window>();
        OnPauseClicked?.Invoke();
    }

    public void HandleHomeClicked()
    {
        GiveUpContinue();
        if (!Bootstrapper.IsLoadingScene)
            Bootstrapper.Instance?.HandleLeaveMinigame();
    }

    public void ToggleExclusivePopup(bool isShowing) => TogglePopupWindow?.Invoke(isShowing);

    public void SaveCurrentPlayerData() => CurrentPlayerData.Save(CurrentMinigameId);

    /// <param name="knobs">
    /// The tuning, with a section for each bundle. What a section leaves out stays as it is.
    /// </param>
    public void UpdateGameplayDataFromKnobs(JsonDictionary knobs)
    {
        var packs = MinigamesConfig.Current.Minigames.Select(game => game.DlcPack).ToList();
        foreach (var name in knobs.Keys.Except(packs))
            Unread.Tell("minigames", name, packs);

        var pack = CurrentMinigame.DlcPack;
        if (!knobs.Contains(pack))
        {
            Log.Note($"MinigameManager could not find econ data for minigame {pack}. Using Default Level data.");
            return;
        }

        var section = Unread.Watch($"minigames.{pack}", knobs.GetDictionary(pack) ?? []);
        CurrentKnobsData = new(section);
        var econ = CurrentKnobsData.Part("econ");
        if (econ.Contains("ranks") && MinigameRankData.Read(econ.GetList("ranks")) is { } table)
        {
            // The rank may now begin at another level. The player keeps their place within it.
            var inRank = GetPlayerLevelInCurrentRank;
            CurrentRankData = table;
            CurrentPlayerLevel = GetCurrentRank.RankLevel + inRank;
        }

        GetCurrentCheckpointReward = econ.Amount("cn_rwd", GetCurrentCheckpointReward);
        GetCurrentHintCost = econ.Amount("h_p", GetCurrentHintCost);
        continueCost = econ.Amount("c_p", continueCost);
        continueIncrement = econ.Amount("c_i", continueIncrement);
        Unread.Tell($"minigames.{pack}", section);
        Log.Note($"MinigameManager loaded {pack} level data from knobs.");
        Changed?.Invoke();
    }

    protected override void InitMonoSingleton()
    {
        Log.Note($"Loading minigame index: {CurrentMinigame.DeeplinkIndex}");
        MinigamesKnobsManager.Instance.OnKnobsRecieved = UpdateGameplayDataFromKnobs;
        UpdateGameplayDataFromKnobs(MinigamesKnobsManager.Instance.GetKnobs());
        LoadCurrentPlayerData();
        StartMinigameSession();
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
            return;

        TZGenericNotificationsManager.CancelPostAdNotification(); // it would call back a player who is here
        if (Game.IsTimed && TrackingComponent.LastIntent == AppPauseIntent.None)
            HandlePauseClicked();
    }

    protected override void OnDestroy() => MinigamesKnobsManager.Instance.OnKnobsRecieved = null;

    void GiveUpContinue()
    {
        if (!Game.LacksLevel)
            KeptContinue = 0;
    }

    void LoadCurrentPlayerData()
    {
        isCounted = false;
        var data = CurrentPlayerData = MinigamePlayerData.Load(CurrentMinigameId);
        var id = CurrentMinigameId;
        SavedRecords.Keep(
            id, () => (data.RankIndex, data.CheckpointLevel, data.CheckpointsReached), _ => data.Save(id));
        CurrentPlayerLevel = GetCurrentRank.RankLevel + Math.Max(CurrentPlayerData.CheckpointLevel, KeptContinue);
        Changed?.Invoke();
    }

    /// <summary>
    /// Notes a reached checkpoint, or the next rank after the last level of one. After the very last level, the last
    /// rank begins again.
    /// </summary>
    /// <returns>The call that opens the window for it.</returns>
    Action Reach(int checkpoint)
    {
        var data = CurrentPlayerData;
        var ranksUp = IsRankOver;
        KeptContinue = 0;
        data.CheckpointsReached++;
        data.CheckpointLevel = ranksUp ? 0 : checkpoint;
        if (ranksUp)
        {
            data.RankIndex += HasNextRank ? 1 : 0;
            CurrentPlayerLevel = GetCurrentRank.RankLevel;
        }

        return ranksUp ? MinigamesUIController.ShowRankup : MinigamesUIController.ShowCheckpoint;
    }
}
