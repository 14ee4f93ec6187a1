namespace Glyphora.Minigames;

// A session lasts from the start, or a restart, until the game is over. The price of a continue rises during the whole
// visit.
public partial class MinigameManager
{
    int sessionStartLevel, sessionAdsWatched;
    double sessionStartTime;
    decimal sessionContinuePurchased;

    /// <summary>Raised just before a session is reported, so that the game adds what it knows about it.</summary>
    public event Action<Dictionary<string, object?>>? OnInjectTracking;

    public int NumCoinContinuesUsed { get; private set; }

    public int NumVideosRequired { get; private set; } = 1;

    /// <summary>
    /// How many videos were watched for the next continue. They still count after a message has interrupted the window.
    /// </summary>
    public int NumVideosWatched { get; set; }

    public bool QAHACK_FreeContinues { get; set; }

    public bool IsVideoContinueEarned => NumVideosWatched >= NumVideosRequired || QAHACK_FreeContinues;

    /// <summary>
    /// The level within the rank from which the player has paid to go on; 0 if they haven't. It is stored until the run
    /// ends, so that a player doesn't lose what they paid for when the game is killed.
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
        }
    }

    string ContinueKey => $"{CurrentMinigameId}_continue";

    /// <summary>Called at the moment when a continue is paid or earned.</summary>
    public void KeepContinue() => KeptContinue = GetPlayerLevelInCurrentRank;

    public void AdWatched() => sessionAdsWatched++;

    /// <summary>Goes on after the player has paid for it.</summary>
    public void Cointinue(decimal cost)
    {
        sessionContinuePurchased += cost;
        NumCoinContinuesUsed++;
        HandleGameContinue();
    }

    public void ContinueForVideos()
    {
        NumVideosRequired++;
        NumVideosWatched = 0;
        HandleGameContinue();
    }

    /// <summary>
    /// Pays the coins for the reached checkpoints. They are saved together with the mark that they are paid.
    /// </summary>
    /// <returns>How many coins were paid.</returns>
    public decimal CollectReward()
    {
        var reward = RewardDue;
        CurrentPlayerData.CheckpointsReached = 0;
        CurrencyController.CreditBeforeShow(reward, $"MG {CurrentMinigameName} REWARD");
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
        HandleGameRestart();
    }

    void StartMinigameSession()
    {
        sessionStartLevel = CurrentPlayerLevel;
        sessionAdsWatched = 0;
        sessionStartTime = Stage.Clock.RealNow;
        sessionContinuePurchased = 0;
    }
}
