/*
 * Keeps the player's rank, apples and reward flag for an event in the device's settings, so these
 * properties go to storage on each access, while the other values live only in the object.
 */
using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.Leaderboard.Spare;

/// <summary>The player's line in the leaderboard of an event. It is stored on the device.</summary>
public sealed class LeaderboardEventPlayerInfo_Self : LeaderboardPlayerInfo
{
    const string RankKey = "ldbd_rk", ApplesKey = "ldbd_apple_ct", RewardedKey = "lbd_rw_plyr";

    public override int Rank
    {
        // A rank of -1 means that none is stored.
        get => Stage.Settings.GetInt(RankKey, -1);
        set => Stage.Settings.SetInt(RankKey, value);
    }

    public override int Apples
    {
        get => Stage.Settings.GetInt(ApplesKey);
        set => Stage.Settings.SetInt(ApplesKey, value);
    }

    public override string Name => SocialManager.ProfileName;

    public bool Rewarded
    {
        get => Stage.Settings.GetInt(RewardedKey) == 1;
        set => Stage.Settings.SetInt(RewardedKey, value ? 1 : 0);
    }

    public bool NotifyRankup { get; set; }
    public int RankIndex { get; set; } = 1;
    public int Reward { get; set; }

    public static void DeletePlayerPref(string key) => Stage.Settings.DeleteKey(key);

    public static void ClearData() => Array.ForEach([RankKey, ApplesKey, RewardedKey], DeletePlayerPref);

    public void UpdateRank(int rank)
    {
        // Compares before the new rank overwrites the old one. Going from 8 to 5 raises the flag,
        // and a later drop to 9 doesn't lower it. A first rank never raises it, because 5 isn't
        // below -1.
        NotifyRankup = NotifyRankup || rank < Rank;
        Rank = rank;
    }
}
