namespace Glyphora.Minigames;

/// <summary>How far the player has come in one minigame. It is stored under the game's id.</summary>
public sealed class MinigamePlayerData : EncodableModel
{
    [EncodeToSource("rank")] public int RankIndex;

    /// <summary>The last checkpoint, in levels from the rank's start.</summary>
    [EncodeToSource("checkpoint")] public int CheckpointLevel;

    /// <summary>Those that have not been paid for yet.</summary>
    [EncodeToSource("cps_reached")] public int CheckpointsReached;

    /// <summary>By the usual checkpoints: the list of games knows no tuning.</summary>
    public int GetCheckpointsCompletedInRank => MinigameRankData.UsualCheckpoints.Count(at => at <= CheckpointLevel);

    /// <summary>From 0 to 1.</summary>
    public float LevelsForNextRank => (float)GetCheckpointsCompletedInRank / MinigameRankData.UsualCheckpoints.Count;

    public static MinigamePlayerData Load(string minigameId)
    {
        var data = new MinigamePlayerData();
        data.Decode(Json.ReadObject(Stage.Settings.GetString(minigameId, "{}")) ?? []);
        (data.RankIndex, data.CheckpointLevel, data.CheckpointsReached) =
            (Math.Max(data.RankIndex, 0), Math.Max(data.CheckpointLevel, 0), Math.Max(data.CheckpointsReached, 0));
        return data;
    }

    public void Save(string minigameId)
    {
        Stage.Settings.SetString(minigameId, Json.Write(Encode()));
        PrefsSerializationManager.SavePlayerPrefs();
    }
}
