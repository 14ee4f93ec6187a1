/*
 * Lays properties over stored settings, so that the event's state outlasts a restart and missing
 * values get defaults. When Init sees a new run, it calls ClearEventProgress first and
 * InitPuzzleCollectionInfo afterwards, which overwrites settings with the server's values.
 * KeysOfRun separates what ends with a run from what outlasts it, so a new setting has to be
 * placed on one side or the other.
 */
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.PuzzleTime.Stored;

namespace Glyphora.Client.Features.PuzzleTime;

// What the event stores, and what it takes from the server's data.
public sealed partial class PuzzleCollectionHandler
{
    const int DefaultReward = 25;
    const string DefaultBaseURL = $"/files/pippenvale_pngs/{NamePlaceholder}.png";

    /// <summary>
    /// The settings that are deleted at the end of a run. The economy, the lifetime count and the coins for duplicates
    /// stay.
    /// </summary>
    static readonly string[] KeysOfRun =
    [
        "pzl_pc_last_ct", "pzl_pc_ct", "pzl_pc_rvld", "pzl_rwdtype", "pzl_rwd", "pzl_base_url", "pzl_evt_svr_tmstmp",
        "pzl_evt_nw_ccl", "pzl_pzls", "pzl_cmpltd_pzls", "pzl_crt_nm", "pzl_nxt_nm", "pzl_ftux", "pzl_earned_pc",
        "pzl_lvl_rst", "pzl_lst_prog_ts", "pzl_last_nm", "pzl_is_ready_rw", "pzl_pcs_new", "pzl_pc_rolled",
    ];

    /// <summary>
    /// Static, so that user reports can read it while no event is running.
    /// </summary>
    public static int LifetimePuzzlesCompleted
    {
        get => Number("lftm_pzl_cmpltd");
        private set => Set("lftm_pzl_cmpltd", value);
    }

    /// <summary>One number for each piece: 1 if the picture has it, 0 if it is missing.</summary>
    public int[] CurrentPuzzleProgress
    {
        // A stored list of any other length counts as an empty picture, so callers can index every
        // piece. The array made here isn't stored until it is assigned back.
        get => PlainLists.GetInts("pzl_pc_rvld") is { Length: Pieces } stored ? stored : new int[Pieces];
        set => Set("pzl_pc_rvld", value);
    }

    /// <summary>The pieces that the player hasn't seen in the picture yet.</summary>
    public int[] NewPuzzlePieces { get => PlainLists.GetInts("pzl_pcs_new"); set => Set("pzl_pcs_new", value); }

    /// <summary>The piece that the player may now keep or replace; null if there is none.</summary>
    public int? RolledPiece
    {
        // Piece 0 is valid, so -1 stands for none. Numbers out of range also read as null: with
        // nine pieces, 8 is a piece and 9 is not.
        get => Number("pzl_pc_rolled", -1) is >= 0 and < Pieces and var piece ? piece : null;
        private set => Set("pzl_pc_rolled", value ?? -1);
    }

    /// <summary>
    /// An empty list makes the event invalid, see IsEventValid.
    /// </summary>
    public string[] Puzzles { get => PlainLists.GetTexts("pzl_pzls"); private set => Set("pzl_pzls", value); }

    public string[] CompletedPuzzles
    {
        get => PlainLists.GetTexts("pzl_cmpltd_pzls");
        private set => Set("pzl_cmpltd_pzls", value);
    }

    public string BaseURL { get => Text("pzl_base_url", DefaultBaseURL); private set => Set("pzl_base_url", value); }
    public string CurrentPuzzleName { get => Text("pzl_crt_nm"); private set => Set("pzl_crt_nm", value); }
    public string NextPuzzleName { get => Text("pzl_nxt_nm"); private set => Set("pzl_nxt_nm", value); }
    public string LastPuzzleName { get => Text("pzl_last_nm"); private set => Set("pzl_last_nm", value); }

    /// <summary>Whether no level of this run has had a piece yet.</summary>
    public bool IsNewCycle { get => Flag("pzl_evt_nw_ccl", true); set => Set("pzl_evt_nw_ccl", value); }

    /// <summary>
    /// True again in each run, because its key is deleted with the run. While it is true, laying a
    /// piece also shows the tip; the board clears it when a piece is won, or when a word is found
    /// with no piece lying there.
    /// </summary>
    public bool IsFTUX { get => Flag("pzl_ftux", true); set => Set("pzl_ftux", value); }
    public bool EarnedPuzzlePiece { get => Flag("pzl_earned_pc"); set => Set("pzl_earned_pc", value); }
    public bool LevelIsReset { get => Flag("pzl_lvl_rst"); private set => Set("pzl_lvl_rst", value); }
    public bool IsReadyToReward { get => Flag("pzl_is_ready_rw"); private set => Set("pzl_is_ready_rw", value); }

    public int DuplicatePieceTotalCoin
    {
        get => Number("plz_dupe_pc_total_coin");
        private set => Set("plz_dupe_pc_total_coin", value);
    }

    /// <summary>
    /// The enum is stored as its number, so renumbering its members would change what saved
    /// settings mean.
    /// </summary>
    public GameEventRewardType RewardType => (GameEventRewardType)Number("pzl_rwdtype", (int)GameEventRewardType.Coins);
    public int RewardValue => Number("pzl_rwd", DefaultReward);
    public int BaseCoinReward => Number("pzl_b_c_rew", DefaultReward);
    public int CoinPerDuplicate => Number("pzl_c_p_dup", 3);
    public int MaxReward => Number("pzl_max_rew", 100);
    public int RerollCost => Number("pzl_pc_reroll_cst", 10);
    public float RerollDuplicateChance => Stage.Settings.GetFloat("pzl_re_dup_ch", 0.2f);

    int LastProgressTimestampPref { get => Number("pzl_lst_prog_ts"); set => Set("pzl_lst_prog_ts", value); }

    string PuzzleCollectionEventServerTimeStamp
    {
        get => Text("pzl_evt_svr_tmstmp");
        set => Set("pzl_evt_svr_tmstmp", value);
    }

    /// <summary>
    /// Progress lives in three places, and all are deleted together. Being static, this can't reach
    /// the eventProgress object of a handler, so Init loads that afterwards.
    /// </summary>
    static void ClearEventProgress()
    {
        Delete(KeysOfRun);
        PuzzleCollectionV2_EventProgress.Delete();
        PuzzleCollectionUIController.ResetUIProgress();
    }

    /// <summary>Takes over the server's numbers. Those that are missing or can't be read stay as they are.</summary>
    void InitPuzzleCollectionInfo(JsonDictionary economy)
    {
        Log.Note($"{PUZZLE_COLLECTION_EVENT_ID}: {economy}");
        if (economy.Contains("reward_v2"))
        {
            Set("pzl_rwdtype", (int)GameEventRewardType.Coins);
            Set("pzl_rwd", DefaultReward);
        }

        BaseURL = economy.GetSafeString("base_url", BaseURL);
        // A null entry becomes empty text and is dropped, as are names longer than 255 characters.
        // If the server sends a list but no name survives, the stored list becomes empty; without
        // a list, the old names stay.
        if (economy.GetList("puzzles") is { } names)
            Puzzles = [.. names.Select(name => $"{name}").Where(name => name.Length is > 0 and <= byte.MaxValue)];
        // Intervals of the wrong kind end the update here: the address and the names are already
        // taken, but no number below changes. A missing entry doesn't stop it.
        if (economy.Contains("intervals") && economy.GetDictionary("intervals") == null)
            return;

        var intervals = economy.Part("intervals");
        var econ = PuzzleCollectionEcon.Current;
        // The minimum goes first, because the maximum is raised to it. A minimum of 5 with a
        // maximum of 3 gives 5 and 5, so GetLevelInterval never gets a reversed range from here.
        econ.MinLevelInterval = intervals.Amount("min", econ.MinLevelInterval);
        econ.MaxLevelInterval = Math.Max(intervals.Amount("max", econ.MaxLevelInterval), econ.MinLevelInterval);

        var revision = economy.Part("revision");
        // Each current value is passed as the fallback, which is how a missing number stays as it
        // was.
        Set("pzl_b_c_rew", revision.Amount("b_c_rew", BaseCoinReward));
        Set("pzl_c_p_dup", revision.Amount("c_p_dup", CoinPerDuplicate));
        Set("pzl_pc_reroll_cst", revision.Amount("p_re_c", RerollCost));
        Set("pzl_max_rew", revision.Amount("max_rew", MaxReward));
        Set("pzl_re_dup_ch", revision.Setting("re_dup_ch", RerollDuplicateChance, 0, 1));
    }
}
