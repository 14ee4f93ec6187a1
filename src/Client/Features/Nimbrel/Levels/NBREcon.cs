namespace Glyphora.Client.Features.Nimbrel;

/// <summary>How tiles slide together after a match.</summary>
public enum NBRMovementMechanic { NO_MOVEMENT, ONE_DIRECTION, FOUR_DIRECTIONS }

/// <summary>How many bombs a level begins with.</summary>
public enum NBRBombMechanic { NO_BOMB, ONE_BOMB, TWO_BOMBS }

public sealed record NBRMovementChance(NBRMovementMechanic MovementMechanic, float Chance);

public sealed record NBRBombChance(NBRBombMechanic BombMechanic, float Chance);

/// <summary>One of the first levels, which are given and not drawn.</summary>
public sealed record NBRDefinedLevelInfo(
    int Width, int Height, int Time, NBRMovementMechanic MovementMechanic, NBRBombMechanic BombMechanic);

public enum NBRChestRewardType { Coins, Collection }

/// <summary>What a full star chest may hold: coins, or pictures of a collection.</summary>
public sealed record NBRChestRewards(NBRChestRewardType Type, int Amount);

/// <summary>
/// The numbers that tune Nimbrel. Its data replaces the values given here, and the server can replace both. Prices are
/// in coins, times in seconds.
/// </summary>
public sealed class NBREcon
{
    public int DefaultCoins { get; set; } = 500;

    [Knob("p_ups.h_c", Strict = true, Least = 0)]
    public int HintCost { get; set; } = 40;

    [Knob("p_ups.sh_c", Strict = true, Least = 0)]
    public int ShuffleCost { get; set; } = 40;

    [Knob("p_ups.ci_c", Strict = true, Least = 0)]
    public int ChangeImagesCost { get; set; } = 80;

    [Knob("p_ups.et_c", Strict = true, Least = 0)]
    public int ExtraTimeCost { get; set; } = 120;

    [Knob("p_ups.bs_c", Strict = true, Least = 0)]
    public int BombSaveCost { get; set; } = 120;

    [Knob("p_ups.bt_s", Strict = true, Least = 1)]
    public int BombTime { get; set; } = 60;

    public int IncentizedVideoReward { get; set; } = 15;

    [Knob("p_ups.p_b_t", Strict = true)]
    public int PUpBonusTime { get; set; } = 30;

    [Knob("p_ups.p_r_t", Strict = true)]
    public int PUpReminderTime { get; set; } = 60;

    public int PowerUpDefuseBombCost { get; set; } = 40;

    public int PowerUpStopTimerCost { get; set; } = 40;

    public IReadOnlyList<NBRMovementChance> MovementMechanicChances { get; set; } = [];

    public IReadOnlyList<NBRBombChance> BombChances { get; set; } = [];

    public IReadOnlyList<NBRDefinedLevelInfo> DefinedLevels { get; set; } = [];

    public int ChestRewardTime { get; set; } = 60;

    /// <summary>The number of levels from one with chest tiles to the next.</summary>
    [Knob("c_r.lpcr", Strict = true, Least = 1)]
    public int LevelPerChestReward { get; set; } = 1;

    [Knob("c_r.cpl", Strict = true, Least = 0)]
    public int ChestPerLevel { get; set; } = 1;

    [Knob("c_r.spv", Strict = true, Least = 0)]
    public int StarsPerVideo { get; set; } = 100;

    /// <summary>How many stars fill the chest.</summary>
    [Knob("c_r.c_sr", Strict = true, Least = 1)]
    public int ChestStarReq { get; set; } = 1000;

    public IReadOnlyList<NBRChestRewards> ChestRewards { get; set; } = [];

    /// <summary>The number of levels from one with collection tiles to the next.</summary>
    [Knob("nbr_col.lp_ci", Strict = true, Least = 1)]
    public int LevelPerCollection { get; set; } = 1;

    [Knob("nbr_col.ci_pl", Strict = true, Least = 0, Most = NBRCollection.CollectionSize)]
    public int CollectionItemPerLevel { get; set; } = 1;

    [Knob("nbr_col.rt", Strict = true, Least = 1)]
    public int CollectionItemTime { get; set; } = 60;

    public int UnlockLevelCollections { get; set; } = 5;

    [Knob("nbr_col.c_dp", Strict = true, Least = 0)]
    public int CollectionDefaultPrize { get; set; } = 40;

    /// <summary>How many chest tiles a level begins with. Levels count from 0 here.</summary>
    public int ChestsOn(int levelIndex) => levelIndex % LevelPerChestReward == 0 ? ChestPerLevel : 0;

    /// <summary>How many collection tiles a level begins with. Levels count from 0 here.</summary>
    public int CollectionItemsOn(int levelIndex) =>
        levelIndex >= UnlockLevelCollections - 1 && levelIndex % LevelPerCollection == 0 ? CollectionItemPerLevel : 0;
}

/// <summary>Reads Nimbrel's part of the server's knobs, whichever scene is open.</summary>
public static class NBRGameEcon
{
    public static void ReadFromKnobs(JsonDictionary gameplay) =>
        new KnobReader(NBRData.Current.Econ).Read(gameplay.Data);
}
