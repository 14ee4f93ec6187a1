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

    /// <summary>After a loss, the player has paid or watched to go on.</summary>
    public event Action? OnContinueMinigame;

    /// <summary>The player is back at the last checkpoint.</summary>
    public event Action? OnRestartMinigame;

    public event Action? OnCheckpointRankUpContinue;

    public event Action? OnPauseClicked;

    /// <summary>True when a window takes the whole screen, false when any has closed.</summary>
    public event Action<bool>? TogglePopupWindow;

    /// <summary>The level, the rank or a price is another: what shows one of them follows.</summary>
    public event Action? Changed;

    public required MiniGame CurrentMinigame { get; init; }

    public required Minigame Game { get; init; }

    public string CurrentMinigameId => CurrentMinigame.Id;

    public string CurrentMinigameName => CurrentMinigame.Name;

    public MinigamePlayerData CurrentPlayerData { get; private set; } = new();

    public MinigameRankData CurrentRankData { get; private set; } = MinigameRankData.Usual;

    /// <summary>The game's whole section of the tuning, for keys of its own.</summary>
    public JsonDictionary CurrentKnobsData { get; private set; } = new();

    /// <summary>So many levels are finished; the one in play is the next.</summary>
    public int CurrentPlayerLevel { get; private set; }

    public decimal GetCurrentCheckpointReward { get; private set; } = 2;

    public decimal GetCurrentHintCost { get; private set; } = 120;

    public decimal GetCurrentContinueCost => continueCost + continueIncrement * NumCoinContinuesUsed;

    /// <summary>For the checkpoints that are not paid yet.</summary>
    public decimal RewardDue => GetCurrentCheckpointReward * CurrentPlayerData.CheckpointsReached;

    public MinigameLevelRank GetCurrentRank => RankAt(CurrentPlayerData.RankIndex);

    public MinigameLevelRank GetNextRank => RankAt(CurrentPlayerData.RankIndex + 1);

    public int GetPlayerLevelInCurrentRank => CurrentPlayerLevel - GetCurrentRank.RankLevel;

    /// <summary>0 when the rank has no further one.</summary>
    public int GetNextCheckpointLevel =>
        GetCurrentRank.RankCheckpoints.FirstOrDefault(at => at > CurrentPlayerData.CheckpointLevel);

    public int GetLevelsToNextCheckpoint => GetNextCheckpointLevel - CurrentPlayerData.CheckpointLevel;

    /// <summary>By the table in force.</summary>
    public int CheckpointsInRank => GetCurrentRank.RankCheckpoints.Count(at => at <= CurrentPlayerData.CheckpointLevel);

    public int GetMaximumPlayerLevel => Ranks[^1].RankLevel + Ranks[^1].RankCheckpoints[^1];

    /// <summary>A window is open or on its way, and the game stands still.</summary>
    public bool IsWaiting => MinigamesWindowManager.Instance?.HasQueuedWindows() == true;

    string? IRunningMinigame.RankForTracking =>
        GetCurrentRank is { RankName: not "" } rank ? $"{rank.RankName}-{rank.RankLevel}" : null;

    IReadOnlyList<MinigameLevelRank> Ranks => CurrentRankData.Ranks;

    bool HasNextRank => CurrentPlayerData.RankIndex < Ranks.Count - 1;

    /// <summary>Asked apart from the checkpoints, which a changed table may have left all behind.</summary>
    bool IsRankOver => CurrentPlayerLevel >= (HasNextRank ? GetNextRank.RankLevel : GetMaximumPlayerLevel);

    /// <summary>A stored rank may lie beyond a table that has become shorter.</summary>
    public MinigameLevelRank RankAt(int index) => Ranks[Math.Clamp(index, 0, Ranks.Count - 1)];

    /// <summary>
    /// Stores what a won level has reached. A game whose verdict takes a moment calls it before that, so that no kill
    /// loses a checkpoint.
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

    /// <summary>The levels since the last checkpoint are lost.</summary>
    public void HandleGameRestart()
    {
        KeptContinue = 0;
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
        KeptContinue = 0;
        if (!Bootstrapper.IsLoadingScene)
            Bootstrapper.Instance?.HandleLeaveMinigame();
    }

    public void ToggleExclusivePopup(bool isShowing) => TogglePopupWindow?.Invoke(isShowing);

    public void SaveCurrentPlayerData() => CurrentPlayerData.Save(CurrentMinigameId);

    /// <param name="knobs">A section for each bundle. What it leaves out stays as it is.</param>
    public void UpdateGameplayDataFromKnobs(JsonDictionary knobs)
    {
        var pack = CurrentMinigame.DlcPack;
        if (!knobs.Contains(pack) || knobs.GetJsonDictionary(pack) is not { } section)
        {
            Log.Note($"MinigameManager could not find econ data for minigame {pack}. Using Default Level data.");
            return;
        }

        CurrentKnobsData = section;
        var econ = section.Part("econ");
        if (econ.Contains("ranks") && MinigameRankData.Read(econ.GetList("ranks")) is { } table)
        {
            // The rank may now begin elsewhere; the player stays as far into it.
            var inRank = GetPlayerLevelInCurrentRank;
            CurrentRankData = table;
            CurrentPlayerLevel = GetCurrentRank.RankLevel + inRank;
        }

        GetCurrentCheckpointReward = Price("cn_rwd", GetCurrentCheckpointReward);
        GetCurrentHintCost = Price("h_p", GetCurrentHintCost);
        continueCost = Price("c_p", continueCost);
        continueIncrement = Price("c_i", continueIncrement);
        Log.Note($"MinigameManager loaded {pack} level data from knobs.");
        Changed?.Invoke();

        decimal Price(string key, decimal known) => econ.GetDecimal(key, known) is var price and >= 0 ? price : known;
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

        TZGenericNotificationsManager.CancelPostAdNotification(); // whoever is back needs no call
        if (Game.IsTimed && TrackingComponent.LastIntent == AppPauseIntent.None)
            HandlePauseClicked();
    }

    protected override void OnDestroy() => MinigamesKnobsManager.Instance.OnKnobsRecieved = null;

    void LoadCurrentPlayerData()
    {
        isCounted = false;
        CurrentPlayerData = MinigamePlayerData.Load(CurrentMinigameId);
        CurrentPlayerLevel = GetCurrentRank.RankLevel + Math.Max(CurrentPlayerData.CheckpointLevel, KeptContinue);
        Changed?.Invoke();
    }

    /// <summary>After the last level of all, the last rank begins again.</summary>
    /// <returns>What opens its window.</returns>
    Action Reach(int checkpoint)
    {
        var (data, ranksUp) = (CurrentPlayerData, IsRankOver);
        KeptContinue = 0;
        data.CheckpointsReached++;
        data.CheckpointLevel = ranksUp ? 0 : checkpoint;
        if (ranksUp)
        {
            data.RankIndex += HasNextRank ? 1 : 0;
            CurrentPlayerLevel = GetCurrentRank.RankLevel;
        }

        SaveCurrentPlayerData();
        return ranksUp ? MinigamesUIController.ShowRankup : MinigamesUIController.ShowCheckpoint;
    }
}
