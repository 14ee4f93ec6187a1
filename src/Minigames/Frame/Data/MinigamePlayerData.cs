namespace Glyphora.Minigames;

/// <summary>How far the player has come in one minigame. It is stored under the game's id.</summary>
public sealed class MinigamePlayerData : EncodableModel
{
    [EncodeToSource("rank")] public int RankIndex;

    /// <summary>The last checkpoint, in levels from the rank's start.</summary>
    [EncodeToSource("checkpoint")] public int CheckpointLevel;

    /// <summary>How many reached checkpoints haven't been paid for yet.</summary>
    [EncodeToSource("cps_reached")] public int CheckpointsReached;

    /// <summary>
    /// How many checkpoints of the rank are done. The usual ones are counted, because the list of games knows no
    /// tuning.
    /// </summary>
    public int GetCheckpointsCompletedInRank => MinigameRankData.UsualCheckpoints.Count(at => at <= CheckpointLevel);

    /// <summary>How much of the rank is done, from 0 to 1.</summary>
    public float LevelsForNextRank => (float)GetCheckpointsCompletedInRank / MinigameRankData.UsualCheckpoints.Count;

    public static MinigamePlayerData Load(string minigameId)
    {
        var data = new MinigamePlayerData();
        data.Decode(Json.ReadObject(Stage.Settings.GetString(minigameId, "{}")) ?? []);
        data.RankIndex = Math.Max(data.RankIndex, 0);
        data.CheckpointLevel = Math.Max(data.CheckpointLevel, 0);
        data.CheckpointsReached = Math.Max(data.CheckpointsReached, 0);
        return data;
    }

    public void Save(string minigameId) => Stage.Settings.SetString(minigameId, Json.Write(Encode()));
}
