using System.Globalization;

namespace Glyphora.Client;

// This part has the values that are stored for the player. A default value is what a new player starts with.
public sealed partial class Player
{
    const string EditionKey = "player_edition", IsBackKey = "player_is_back";

    // Who they are
    [SoftSaved("player_client_created", true)]
    public int ClientCreated => 1;

    /// <summary>
    /// The player's id on the server, a positive whole number. Anything else is replaced by <see cref="NoId"/>.
    /// </summary>
    [SoftSaved("player_id")]
    public string Id
    {
        get;
        set => field = long.TryParse(value, NumberStyles.None, null, out var number) && number > 0 ? value : NoId;
    } = NoId;

    [SoftSaved("player_uuid")]
    public string Uuid { get; set; } = DeviceIdPlugin.GetDeviceId();

    /// <summary>
    /// Counts the records that were sent. If the server has a later one, this game is behind: somebody has restored
    /// another progress here, or the settings were lost.
    /// </summary>
    [SoftSaved(EditionKey), HardSaved("edition")]
    public int Edition { get; set; }

    /// <summary>Whether the server has brought the player back, and they haven't been greeted yet.</summary>
    [SoftSaved(IsBackKey)]
    public bool IsBack { get; set; }

    /// <summary>The number that the player tells the support.</summary>
    [SoftSaved("player_support")]
    public string Support { get; set; } = "00-00-00";

    /// <summary>The group to which the player belongs. There are words and levels only for these four.</summary>
    [SoftSaved("player_bucket"), HardSaved("bucket")]
    public string PlayerBucket
    {
        get;
        set => field = value is "A" or "B" or "C" or "D" ? value : field;
    } = AssignNewBucket();

    /// <summary>When the player first came, in UTC.</summary>
    [SoftSaved("player_created_at")]
    public DateTime CreatedAt { get; set; } = DateTimeCheat.UtcNow;

    [SoftSaved("player_email"), HardSaved("email", Trusted.Yes)]
    public string Email { get; set; } = "";

    public string Country => DeviceIdPlugin.GetCountry();

    // What they own. Change it with the methods for balances, which track and save
    [SoftSaved("player_credits", true, Missing = 0), HardSaved("credits", Trusted.Yes)]
    public decimal Credits
    {
        get;
        private set => field = Math.Max(0, value);
    } = App.GetBehavior().MetaGameBehavior.PlayerInitialCoins;

    [SoftSaved("player_gems", true), HardSaved("gems", Trusted.Yes)]
    public int Gems
    {
        get;
        private set => field = Math.Max(0, value);
    } = App.GetBehavior().MetaGameBehavior.PlayerInitialGems;

    /// <summary>The golden currency.</summary>
    [SoftSaved("player_stars", true), HardSaved("stars", Trusted.IfGreater)]
    public int Stars
    {
        get;
        set
        {
            field = Math.Max(0, value);
            SoftSave();
            OnStarsChanged.Raise(field);
        }
    }

    [SoftSaved("monthly_stars", true), HardSaved("monthly_stars")]
    public int MonthlyStars
    {
        get;
        set
        {
            field = Math.Max(0, value);
            SoftSave();
        }
    }

    [SoftSaved("player_pet_food", true, Missing = 10), HardSaved("pet_food", Trusted.Yes)]
    public int Food
    {
        get;
        private set => field = Math.Max(0, value);
    } = 3;

    /// <summary>Tokens for regular hints.</summary>
    [SoftSaved("player_hints_a", true), HardSaved("hint_a", Trusted.Yes)]
    public int Hints
    {
        get;
        private set => field = Math.Max(0, value);
    }

    /// <summary>Tokens for mega hints.</summary>
    [SoftSaved("player_hints_b", true), HardSaved("hint_b", Trusted.Yes)]
    public int MegaHints
    {
        get;
        private set => field = Math.Max(0, value);
    }

    /// <summary>Tokens for hints whose place the player picks.</summary>
    [SoftSaved("player_hints_c", true), HardSaved("hint_c", Trusted.Yes)]
    public int HintPicker
    {
        get;
        private set => field = Math.Max(0, value);
    }

    [SoftSaved("bonusRewardPoints", true), HardSaved("bonus_reward_points", Trusted.IfGreater)]
    public int BonusRewardPoints { get; set; }

    /// <summary>The names of the server's awards and notices that are already part of this record.</summary>
    [SoftSaved("player_gifts_had", true), HardSaved("gifts_had", Trusted.Yes)]
    public IReadOnlyList<string> GiftsHad { get; set; } = [];

    [SoftSaved("player_limited_time_hint_discount"), HardSaved("player_limited_time_hint_discount", Trusted.Yes)]
    public IReadOnlyDictionary<string, string> LimitedTimeHintDiscount { get; set; } =
        new Dictionary<string, string>();

    // How far they are
    [SoftSaved("player_level", true), HardSaved("level", Trusted.Yes)]
    public int Level
    {
        get;
        set => field = value > LastLevel ? field : Math.Max(1, value);
    } = 1;

    [SoftSaved("player_experience", true)]
    public decimal Experience { get; set; }

    [SoftSaved("dc_stars"), HardSaved("dc_stars", Trusted.Yes)]
    public int DcStars { get; set; }

    /// <summary>How often the game was started.</summary>
    [SoftSaved("player_lifetime_plays"), HardSaved("lifetime_plays")]
    public int LifetimePlays { get; set; }

    [HardSaved("avg_hrs_played")]
    public float AvgHoursBetweenPlayed { get; private set; }

    [SoftSaved("ChallengeData"), HardSaved("challenge_data", Trusted.Yes)]
    public string ChallengeData { get; set; } = "";

    [SoftSaved("player_ex_n")]
    public string ExN { get; set; } = "None";

    [SoftSaved("player_stats")]
    public IReadOnlyDictionary<string, decimal> PlayerStats { get; set; } = new Dictionary<string, decimal>();

    /// <summary>The seconds spent in the current level, for each kind of game.</summary>
    [SoftSaved("lvl_start_ts")]
    public IReadOnlyDictionary<string, double> LevelStartElapsed { get; set; } = new Dictionary<string, double>();

    /// <summary>The words that the player has found in a level.</summary>
    [SoftSaved("dictionary_formed_words_json")]
    public IReadOnlyDictionary<string, IReadOnlyList<string>> DictionaryFormedWords { get; set; } =
        new Dictionary<string, IReadOnlyList<string>>();

    // What they bought
    [SoftSaved("player_total_purchased"), HardSaved("total_purchase", Trusted.IfGreater)]
    public float TotalPurchased { get; set; }

    [SoftSaved("player_num_purchase")]
    public int NumPurchase { get; set; }

    /// <summary>By the server's time, like all that is paid for.</summary>
    [SoftSaved("player_last_purchase")]
    public DateTime LastPurchase { get; set; }

    [SoftSaved("last_iap_at"), HardSaved("last_iap_at", Trusted.Yes)]
    public DateTime LastRegularIAP { get; set; }

    [SoftSaved("player_max_item_purchased")]
    public string MaxItemPurchased { get; set; } = " ";

    [SoftSaved("player_last_item_purchased")]
    public string LastItemPurchased { get; set; } = " ";

    [SoftSaved("player_last_item_price")]
    public float LastItemPrice { get; set; }

    [SoftSaved("player_last_purchase_price")]
    public float LastPurchasePrice { get; set; }

    [SoftSaved("player_transactions_average_amount")]
    public float TransactionsAverageAmount { get; set; }

    [SoftSaved("player_same_purchases")]
    public bool SamePurchases { get; set; } = true;

    [SoftSaved("player_restored_transactions")]
    public int RestoredTransactionsNumber { get; private set; }

    [SoftSaved("player_levels_removed")]
    public int LevelsRemoved { get; set; }

    [SoftSaved("network_purchaser")]
    public string NetworkPurchaser { get; set; } = "false";

    [SoftSaved("player_is_lapsing_purchaser")]
    public bool IsLapsingPurchaser { get; set; }

    [SoftSaved("player_is_lapsing_non_purchaser")]
    public bool IsLapsingNonPurchaser { get; set; }

    [SoftSaved("player_tokenized_starter_pack_purchased"),
     HardSaved("tokenized_starter_pack_purchased", Trusted.Yes)]
    public bool TokenizedStarterPackPurchased { get; set; }

    [SoftSaved("trifo_ofqty1", true)]
    public int TrifoldOffer1PurchaseQty { get; set; }

    [SoftSaved("trifo_ofqty2", true)]
    public int TrifoldOffer2PurchaseQty { get; set; }

    [SoftSaved("trifo_ofqty3", true)]
    public int TrifoldOffer3PurchaseQty { get; set; }

    [SoftSaved("trifo_id", true)]
    public string TrifoldOfferInstanceId { get; set; } = "";

    // Ads, and the other games that were advertised to them
    /// <summary>1 for a player who sees ads, 2 for one who doesn't.</summary>
    [SoftSaved("player_no_ads"), HardSaved("no_ads", Trusted.IfGreater)]
    public int NoAds
    {
        get;
        private set => field = Math.Clamp(value, 1, 2);
    } = 1;

    [SoftSaved("no_ads_p"), HardSaved("no_ads_p", Trusted.Yes)]
    public bool AdsRemovedPermanently { get; set; }

    [SoftSaved("player_num_ad_clicks")]
    public int NumAdClicks { get; set; }

    public bool AdExcludedNetworkPurchaser { get; set; }
    public double BannerAdRevenue { get; set; }
    public int BannerAdQuantity { get; set; }
    public int TotalRevenue { get; set; }

    [SoftSaved("reward_video_ftux")]
    public bool RewardVideoFtux { get; set; }

    [SoftSaved("last_rewarded_video_button")]
    public DateTime LastRewardVideoButton { get; set; }

    [SoftSaved("last_reward_video_prompt")]
    public DateTime LastRewardVideoPrompt { get; set; }

    [SoftSaved("player_promoted_games")]
    public IReadOnlyDictionary<string, string> PromotedGames { get; set; } = new Dictionary<string, string>();

    /// <summary>The reminders that are scheduled by their calendar.</summary>
    [SoftSaved("queue_up_lpns")]
    public IReadOnlyList<string> QueueUpLPNs { get; set; } = [];

    // The piggy bank
    [SoftSaved("piggy_bank_v4_ftux")]
    public bool PiggyBankV4FTUX { get; set; }

    [SoftSaved("piggy_bank_v4_locked", Missing = false)]
    public bool PiggyBankV4Locked { get; set; } = true;

    [SoftSaved("piggy_bank_v4_tier")]
    public string PiggyBankV4Tier { get; set; } = "";

    [SoftSaved("piggy_bank_v4_coins")]
    public int PiggyBankV4Coins { get; set; }

    [SoftSaved("piggy_bank_v4_levels_to_unlock")]
    public int PiggyBankV4LevelsToUnlock { get; set; }

    [SoftSaved("piggy_bank_v4_last_full_prompt_view")]
    public DateTime PiggyBankV4LastFullPromptView { get; set; }

    [SoftSaved("piggy_bank_v4_full_prompt_view")]
    public int PiggyBankV4FullPromptView { get; set; }

    [SoftSaved("piggy_bank_v4_full_prompt_level_interval")]
    public int PiggyBankV4FullPromptLevelInterval { get; set; }

    [SoftSaved("piggy_bank_v4_overflow_animation_view")]
    public int PiggyBankV4OverflowAnimationView { get; set; }

    // The daily bonus
    [SoftSaved("player_last_daily_credits"), HardSaved("last_daily_credits")]
    public DateTime LastDailyCredits { get; set; }

    [SoftSaved("player_last_daily_amount")]
    public int LastDailyAmount { get; set; }

    [SoftSaved("last_daily_reward_collect"), HardSaved("last_daily_reward_collect", Trusted.Yes)]
    public DateTime LastDailyRewardCollect { get; set; }

    [SoftSaved("first_daily_bonus_calender_login"), HardSaved("first_daily_bonus_calender_login", Trusted.Yes)]
    public DateTime FirstDailyBonusCalendarLogin { get; set; }

    [SoftSaved("last_daily_bonus_calender_login"), HardSaved("last_daily_bonus_calender_login", Trusted.Yes)]
    public DateTime LastDailyBonusCalendarLogin { get; set; }

    [SoftSaved("daily_bonus_calender_watched_ads"), HardSaved("daily_bonus_calender_watched_ads", Trusted.Yes)]
    public int DailyBonusCalenderWatchedAds { get; set; }

    [SoftSaved("daily_bonus_calender_mis_login_days"), HardSaved("daily_bonus_calender_mis_login_days", Trusted.Yes)]
    public int DailyBonusCalenderMisLoginDays { get; set; }

    /// <summary>The rewards that the calendar has given, by the day of the streak.</summary>
    [SoftSaved("daily_bonus_calender_collected_rewards"),
     HardSaved("daily_bonus_calender_collected_rewards", Trusted.Yes)]
    public IReadOnlyDictionary<int, IReadOnlyList<DBCGiftReward>> DailyBonusCalendarCollectedRewards { get; set; } =
        new Dictionary<int, IReadOnlyList<DBCGiftReward>>();

    public bool RestoredTransactions
    {
        get => RestoredTransactionsNumber == 1;
        set => RestoredTransactionsNumber = value ? 1 : 0;
    }
}
