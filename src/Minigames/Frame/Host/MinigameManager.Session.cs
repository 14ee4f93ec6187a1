namespace Glyphora.Minigames;

// A session lasts from the start or a restart to the game over. Continues grow dearer all through the visit.
public partial class MinigameManager
{
    int sessionStartLevel, sessionAdsWatched;
    double sessionStartTime;
    decimal sessionContinuePurchased;

    /// <summary>A game adds what it knows of the session, just before that is reported.</summary>
    public event Action<Dictionary<string, object?>>? OnInjectTracking;

    public int NumCoinContinuesUsed { get; private set; }

    public int NumVideosRequired { get; private set; } = 1;

    /// <summary>Towards the next continue. They still count after a message has interrupted the window.</summary>
    public int NumVideosWatched { get; set; }

    public bool QAHACK_FreeContinues { get; set; }

    public bool IsVideoContinueEarned => NumVideosWatched >= NumVideosRequired || QAHACK_FreeContinues;

    /// <summary>
    /// Where in its rank the run was that the player has paid to go on with; 0 without one. It is stored until the run
    /// ends, so that a kill leaves them what they paid for.
    /// </summary>
    int KeptContinue
    {
        get => Stage.Settings.GetInt(ContinueKey);
        set
        {
            if (value > 0)
                Stage.Settings.SetInt(ContinueKey, value);
            else if (Stage.Settings.HasKey(ContinueKey))
                Stage.Settings.DeleteKey(ContinueKey);
            else
                return;

            PrefsSerializationManager.SavePlayerPrefs();
        }
    }

    string ContinueKey => $"{CurrentMinigameId}_continue";

    /// <summary>Called in the moment in which the continue is paid or earned.</summary>
    public void KeepContinue() => KeptContinue = GetPlayerLevelInCurrentRank;

    public void AdWatched() => sessionAdsWatched++;

    /// <summary>The player has paid to go on.</summary>
    public void Cointinue(decimal cost)
    {
        sessionContinuePurchased += cost;
        NumCoinContinuesUsed++;
        HandleGameContinue();
    }

    public void ContinueForVideos()
    {
        (NumVideosRequired, NumVideosWatched) = (NumVideosRequired + 1, 0);
        HandleGameContinue();
    }

    /// <summary>The coins and the mark that they are paid are saved together.</summary>
    /// <returns>How many they were.</returns>
    public decimal CollectReward()
    {
        var reward = RewardDue;
        CurrentPlayerData.CheckpointsReached = 0;
        SaveCurrentPlayerData();
        App.Player.AddCredits(reward, $"MG {CurrentMinigameName} REWARD");
        return reward;
    }

    public void TrackMinigameSessionEnd()
    {
        var lifetime = App.Player.Properties;
        lifetime.MGPlaysCount++;
        lifetime.MGCoinsRewarded += RewardDue;
        lifetime.MGAdsCount += sessionAdsWatched;

        var report = new Dictionary<string, object?>
        {
            ["Mini Game Deeplink"] =
                Bootstrapper.DeeplinkedWhichMinigame == CurrentMinigame.DeeplinkIndex && !Bootstrapper.DeeplinkConsumed,
            ["Mini Game Name"] = CurrentMinigameName,
            ["Current Rank"] = GetCurrentRank.RankName,
            ["Checkpoint on Start"] = sessionStartLevel,
            ["Checkpoint on End"] = GetCurrentRank.RankLevel + CurrentPlayerData.CheckpointLevel,
            ["Ads Watched"] = sessionAdsWatched,
            ["Coin Continues Used"] = sessionContinuePurchased,
            ["Total Time Played"] = (float)(Stage.Clock.RealNow - sessionStartTime),
            ["Reward Coins"] = RewardDue,
        };
        Bootstrapper.DeeplinkConsumed = true;
        OnInjectTracking?.Invoke(report);
        TrackerManager.Instance.Track(Events.TZ_MINIGAME_SESSION, report);
    }

    public void QAHACK_IncrementCheckpoint() => Hack(CurrentPlayerData.RankIndex, GetNextCheckpointLevel);

    public void QAHACK_DecrementCheckpoint() => Hack(CurrentPlayerData.RankIndex,
        GetCurrentRank.RankCheckpoints.LastOrDefault(at => at < CurrentPlayerData.CheckpointLevel));

    public void QAHACK_IncrementRank() => Hack(CurrentPlayerData.RankIndex + 1, checkpoint: 0);

    public void QAHACK_DecrementRank() => Hack(CurrentPlayerData.RankIndex - 1, checkpoint: 0);

    void Hack(int rank, int checkpoint)
    {
        CurrentPlayerData.RankIndex = Math.Clamp(rank, 0, Ranks.Count - 1);
        CurrentPlayerData.CheckpointLevel = checkpoint;
        SaveCurrentPlayerData();
        HandleGameRestart();
    }

    void StartMinigameSession() => (sessionStartLevel, sessionAdsWatched, sessionStartTime, sessionContinuePurchased) =
        (CurrentPlayerLevel, 0, Stage.Clock.RealNow, 0);
}
