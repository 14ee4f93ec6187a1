/*
 * Holds the tunable numbers of the game's economy, which other classes read from the object that
 * App.GetGameEcon() returns, as the golden apple praise and the counting labels do. A Knob
 * attribute only describes the key and the bounds of a property; a plain assignment in code goes
 * straight to the setter and is checked against neither. Nearly everything here is simple storage,
 * so a value counts from the moment it is set, and readers who copied it earlier keep the old one.
 * A few members do more: some setters turn down useless lists or pass their number on to
 * ChapterBookLogic, the level curve lives in the stored settings, and the return gift is asked
 * from a delegate.
 */
using Glyphora.Client.Features.ReturnGift;

namespace Glyphora.Client;

// This part has one number on each line: the server's key, the name, and the value until the product or the server sets
// another. A level of -1 means that the feature is off. The numbers without a key are set by their features.
public sealed partial class GameEcon
{
    // How numbers are written
    public string NumberFormatInt { get; set; } = "#,##0";
    /// <summary>
    /// TweenCoinsText takes this format when UsingDecimal is set and NumberFormatInt otherwise,
    /// unless it shortens the number. With English separators, 1234.5 becomes "1,234.50" here and
    /// "1,235" there, and 0 becomes "0.00" and "0". The separators themselves come from
    /// Localization.Numbers, so the comma and the point here are placeholders and must not be
    /// swapped for another language.
    /// </summary>
    public string NumberFormatDecimal { get; set; } = "#,##0.00";

    // What a new player has. The product can set its own number of coins
    [Knob("initial_coins", Least = 0)] public decimal InitialPlayerCoins { get; set; } = 500;
    [Knob("initial_gems", Least = 0)] public int InitialPlayerGems { get; set; } = 14;
    public int InitialPlayerGoldenCurrency { get; set; }

    // What hints cost
    public decimal HintCost { get; set; } = 120;
    public decimal HintMEGACost { get; set; } = 300;
    /// <summary>
    /// Prices and rewards declare a least value of 0, because a negative price would add coins when
    /// it is subtracted. HintCost and HintMEGACost above have no key and therefore no such bound;
    /// whoever assigns them has to keep them from falling below 0.
    /// </summary>
    [Knob("hp_c", Least = 0)] public decimal HintPickerCost { get; set; } = 180;
    [Knob("hd_s", Least = 0)] public int HintDiscountSizePercent { get; set; } = 50;
    [Knob("cc_r")] public int HintDiscountChapterMinutes { get; set; } = 30;
    [Knob("dr_d4")] public int HintDiscountDailyBonusMinutes { get; set; } = 60;
    [Knob("cc_rf")] public int HintDiscountChapterFreq { get; set; } = 5;
    [Knob("d_s.cd_hd", Least = 0)] public int DifficultySettingHintDiscount { get; set; } = 10;
    [Knob("d_s.pl")] public int DifficultySettingPromptLevel { get; set; } = 105;

    // When hints come and are explained
    [Knob("hint_tutorial_level")] public int HintTutorialLevel { get; set; } = 20;
    /// <summary>
    /// Has the same key as HintTutorialLevel, so one number from the server is meant for both. They
    /// differ only in their defaults, 20 there and 3 here. Changing the key of one alone would let
    /// the two drift apart.
    /// </summary>
    [Knob("hint_tutorial_level")] public int HintTutorialLevelV2 { get; set; } = 3;
    [Knob("hp_t_l")] public int HintPickerTutorialLevel { get; set; } = 34;
    /// <summary>
    /// Shares its key with HintPickerTutorialLevel in the same way; the defaults are 34 there and
    /// 20 here.
    /// </summary>
    [Knob("hp_t_l")] public int HintPickerTutorialLevelV2 { get; set; } = 20;
    [Knob("mh_t_l")] public int HintMEGATutorialLevel { get; set; } = 42;
    public bool HintPickerEnabled { get; set; }
    [Knob("hp_u_l")] public int HintPickerUnlockLevel { get; set; } = 34;
    /// <summary>
    /// Shares its key with HintPickerUnlockLevel. Both defaults match those of the tutorial levels,
    /// 34 and 20, but the unlock and tutorial keys are separate, so changing one pair doesn't move
    /// the other.
    /// </summary>
    [Knob("hp_u_l")] public int HintPickerUnlockLevelV2 { get; set; } = 20;
    public int ShuffleHintFtuxLevel { get; set; } = 3;
    public int HintPickerLogicVer { get; set; } = 1;
    public int StandardHintLogicVer { get; set; } = 1;
    public int MegaHintLogicVer { get; set; } = 1;

    // Free hints
    [Knob("hm_ft")] public int HintMeterFreeHints { get; set; } = 1;
    [Knob("fh_l", Segmented = true)] public int FreeHintPopupLevel { get; set; } = 22;
    [Knob("fh_db_l", Segmented = true)] public int FreeHintPostDailyBonus { get; set; } = 13;
    [Knob("fht.fl")] public int FreeHintFinalLevel { get; set; } = -1;
    [Knob("fht.st")] public int FreeHintInitialTooltip { get; set; } = 3;
    [Knob("fht.et")] public int FreeHintEndingTooltip { get; set; } = 45;
    public float SpHintsPerLevel { get; set; } = 1;
    public float SpHintConstant { get; set; } = 2.2f;
    public int SpHintStartLevel { get; set; } = 3;
    public int SpHintEndLevel { get; set; } = 120;

    // What words mean
    public bool DictionaryEnabled { get; set; }
    public bool DictionaryAmpTracking { get; set; }
    public int DictionaryUnlockLevel { get; set; } = 2;
    [Knob("wd_fl")] public int DefinitionFtuxLevel { get; set; } = 3;
    [Knob("hnt_def.lvl")] public int RevealDefinitionUnlockLevel { get; set; } = -1;
    [Knob("hnt_def.c_lvl")] public int RevealDefinitionCostLevel { get; set; } = -1;
    [Knob("hnt_def.cost", Least = 0)] public int RevealDefinitionCost { get; set; } = 120;
    [Knob("hnt_def.ftux")] public int RevealDefinitionFtuxLevel { get; set; } = 35;

    // Chapters
    public float ChapterClearedRewardMulitplier { get; set; } = 1;
    [Knob("ccr_v2", Least = 0)] public decimal InitialChapterClearedReward { get; set; } = 16;
    [Knob("ecrem")] public float ExtraChapterEventMultiplier { get; set; } = 2;
    /// <summary>
    /// Can only be set, and only from inside this class, so whatever applies the knobs has to reach
    /// private members too. Nothing is kept here: the number goes to a static member of
    /// ChapterBookLogic, where it holds for every GameEcon object and the last assignment wins. The
    /// bounds of 1 and 1000 stand only in the attribute; the setter passes on what it gets.
    /// </summary>
    [Knob("tl.lvl_p_ch", Strict = true, Least = 1, Most = 1000)]
    int LevelsPerChapter { set => ChapterBookLogic.LevelsPerChapter = value; }
    /// <summary>
    /// Works like LevelsPerChapter. Neither has a default here, so until a value is set, the one in
    /// ChapterBookLogic counts.
    /// </summary>
    [Knob("tl.ch_p_bk", Strict = true, Least = 1, Most = 1000)]
    int ChaptersPerBook { set => ChapterBookLogic.ChaptersPerBook = value; }
    public int ChapterHintThresholdNonBuyer { get; set; } = 2;
    public int ChapterHintThresholdFirstTimeBuyer { get; set; } = 5;
    public int ChapterHintThresholdRepeatBuyer { get; set; } = 10;

    // Extra words: how many fill the basket, how many more the next one takes, and what a full one pays
    [Knob("initial_extra_words_required", Least = 1)] public int InitialExtraWordsReq { get; set; } = 10;
    [Knob("extra_words_increment", Least = 0)] public int ExtraWordsIncrement { get; set; } = 2;
    /// <summary>
    /// With the defaults, requirements of 10, 12, 14 and so on need 45 increments to come to 100.
    /// Changing one of the three numbers therefore also changes how long the growth lasts.
    /// </summary>
    [Knob("extra_words_max_required", Least = 1)] public int ExtraWordsMaxReq { get; set; } = 100;
    [Knob("extra_words_reward", Least = 0)] public decimal ExtraWordsReward { get; set; } = 30;
    [Knob("starred_word_reward", Least = 0)] public decimal WordCoinBonus { get; set; } = 5;

    // Levels that ask for rare words
    [Knob("erw_v2.bc")] public int ExtraReqBeginningChapter { get; set; } = 10;
    [Knob("erw_v2.def")] public int ExtraReqDefaultLevelsPerChapter { get; set; } = 1;
    [Knob("erw_v2.inc")] public int ExtraReqIncrement { get; set; } = 1;
    [Knob("erw_v2.max")] public int ExtraReqMaxLevelsPerChapter { get; set; } = 10;
    [Knob("erw_v2.hpc.nb")] public int ExtraReqHintsPerChBuyNone { get; set; } = 1;
    [Knob("erw_v2.hpc.1tb")] public int ExtraReqHintsPerChBuyFirst { get; set; } = 5;
    /// <summary>
    /// The same three kinds of buyer appear in ChapterHintThreshold and PlvHintsPerCh, with 2, 5
    /// and 10 there and 1, 5 and 10 here. The groups are independent, so a change meant for all of
    /// them has to be made in each.
    /// </summary>
    [Knob("erw_v2.hpc.rb")] public int ExtraReqHintsPerChBuyRepeat { get; set; } = 10;
    [Knob("erw_v2.qpl")] public int ExtraReqQuantityPerLevel { get; set; } = 2;
    [Knob("erw_v2.pp_lvl")] public int ExtraReqPostPurchaseLvl { get; set; } = 121;
    public int ExtraReqPostPurchaseMin { get; set; } = 2;
    public int ExtraReqPostPurchaseMax { get; set; } = 6;

    // How levels are made
    [Knob("dl_str")] public int LevelGenStartLevel { get; set; } = 2000;

    /// <summary>The curve that the server has chosen. It is stored, since it may not choose another later on.</summary>
    public int LevelCurveSwitch
    {
        // A stored number below 1 is read as 1, so callers can rely on a curve of at least 1.
        get => Math.Max(1, Stage.Settings.GetInt("level_curve_switch"));
        // Stores the number as it is, without the lower limit of the getter: after setting 0, the
        // settings hold 0 while the property gives 1. Since the value isn't kept in this object, a
        // new GameEcon reads the same curve.
        set => Stage.Settings.SetInt("level_curve_switch", value);
    }

    [Knob("lws")] public bool LevelSkipEnabled { get; set; }
    /// <summary>
    /// The knob names two keys for this one switch, a short and a long one. Look for both when you
    /// search for what sets it.
    /// </summary>
    [Knob("r_w_j.en", "r_w_j.enabled")] public bool JumbledWords { get; set; }
    [Knob("fflll")] public int FinalForcedLetterLayoutLevel { get; set; } = 12;
    [Knob("el_ll")] public int MaxLevelEasyLetters { get; set; } = 15;
    [Knob("r_lwm", Least = 3)] public int RemLevelWordMax { get; set; } = 24;
    [Knob("r_wrp", Least = 0)] public int RemWordRemovalPercentage { get; set; } = 20;
    /// <summary>
    /// Empty by default, so a loop over it finds no level. CanBeEmpty stands only here and at
    /// DailyBonusVideoRewards, the two knob arrays whose default is empty as well.
    /// </summary>
    [Knob("h_d_l", CanBeEmpty = true)] public int[] KLVHardLevels { get; set; } = [];
    [Knob("str_unlck")] public int StarUnlockLevel { get; set; } = 6;
    public int StarRowDif { get; set; } = 2;
    public int StarStreakDif { get; set; }
    [Knob("t2s")] public int TapToSkipUnlockLevel { get; set; } = 51;

    [Knob("level_generation.plv_dnrwb")] public float PlvDesiredNumReqWordsBase { get; set; } = 6.75f;
    [Knob("level_generation.plv_dnrwi")] public float PlvDesiredNumReqWordsIncrement { get; set; } = 0.25f;
    /// <summary>
    /// From the base of 6.75 in steps of 0.25, it takes 29 steps to reach 14. Base, increment and
    /// maximum belong together: doubling the increment alone would reach the limit in half as many
    /// steps.
    /// </summary>
    [Knob("level_generation.plv_dnrwm")] public float PlvDesiredNumReqWordsMax { get; set; } = 14;
    [Knob("level_generation.plv_mxew")] public int PlvMaxExtraWords { get; set; } = 6;
    [Knob("level_generation.plv_dwlb")] public float PlvDesiredWordLengthBase { get; set; } = 5;
    [Knob("level_generation.plv_dwli")] public float PlvDesiredWordLengthIncrement { get; set; } = 0.1f;
    [Knob("level_generation.plv_lai")] public int PlvLettersArrayIncrement { get; set; } = 2;
    /// <summary>
    /// From 5 in steps of 0.1, this limit is 20 steps away. As 0.1 has no exact binary form,
    /// repeated adding can miss 7 by a little, so a sum should be limited with a minimum and not be
    /// tested for being equal.
    /// </summary>
    [Knob("level_generation.plv_wlm")] public float PlvWordLengthMax { get; set; } = 7;
    /// <summary>
    /// Lies 3 above the first and largest entry of PlvLettersArray. One increment of 2 would lift
    /// that entry from 15 to 17, but a second one to 19, which is past this limit.
    /// </summary>
    [Knob("level_generation.plv_nlm")] public int PlvNumLettersMax { get; set; } = 18;
    [Knob("level_generation.plv_glb")] public float PlvGivenLettersBase { get; set; } = 7;
    [Knob("level_generation.plv_gld")] public float PlvGivenLettersDecrement { get; set; } = 0.4f;
    /// <summary>
    /// The counterpart of the maximums above, since given letters decrease: from 7 in steps of 0.4,
    /// it takes 15 steps to come down to 1.
    /// </summary>
    [Knob("level_generation.plv_glm")] public float PlvGivenLettersMin { get; set; } = 1;
    [Knob("level_generation.plv_ch_nb")] public int PlvHintsPerChBuyNone { get; set; } = 2;
    [Knob("level_generation.plv_ch_ftb")] public int PlvHintsPerChBuyFirst { get; set; } = 5;
    [Knob("level_generation.plv_ch_rb")] public int PlvHintsPerChBuyRepeat { get; set; } = 10;
    /// <summary>
    /// The bound is lowered to -100 because negative entries are normal here; with a least value of
    /// 0, the default itself would break it. This table and the four after it have 20 entries each.
    /// Nothing here compares their lengths, and each has its own key, so whoever changes the length
    /// of one should look at the others and at the code that indexes them.
    /// </summary>
    [Knob("level_generation.plv_rwd", Least = -100)]
    public float[] PlvReqWordDeviations { get; set; } =
    [
        -2, -1.25f, -0.75f, -0.25f, -0.5f, -0.75f, -0.5f, -0.25f, 0.25f, 1.25f,
        0.75f, 1.25f, 0.5f, 2.5f, 1.75f, 1.5f, 0.75f, 1.5f, 2.25f, 3.5f,
    ];
    /// <summary>
    /// Needs the negative bound for the same reason: the entries run from -1 to 2.
    /// </summary>
    [Knob("level_generation.plv_wld", Least = -100)]
    public float[] PlvWordLengthDeviations { get; set; } =
    [
        -1, -0.4f, -0.1f, 0.3f, 0.7f, 0.2f, -0.3f, -0.8f, -0.5f, 0,
        0.4f, 0.6f, 1, 0.5f, -0.2f, -0.6f, 0.1f, 0.9f, 1.5f, 2,
    ];
    /// <summary>
    /// The entries never rise, from 6 down to 0. The largest equals PlvMaxExtraWords, which is a
    /// number of its own and doesn't follow when this table changes.
    /// </summary>
    [Knob("level_generation.plv_ewc")]
    public int[] PlvExtraWordCounts { get; set; } =
        [6, 5, 4, 4, 4, 4, 3, 3, 3, 3, 2, 2, 2, 2, 1, 1, 1, 1, 0, 0];
    [Knob("level_generation.plv_nwl")]
    public int[] PlvNumWordLengths { get; set; } =
        [3, 3, 3, 2, 2, 2, 2, 2, 2, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1];
    /// <summary>
    /// The entries fall from 15 to 10 and never rise in between. Keep that order when you change
    /// single entries, or a later position would get more letters than an earlier one.
    /// </summary>
    [Knob("level_generation.plv_la")]
    public int[] PlvLettersArray { get; set; } =
        [15, 14, 14, 13, 13, 13, 13, 12, 12, 12, 12, 12, 12, 11, 11, 11, 11, 10, 10, 10];

    // The player's word IQ
    [Knob("wiq.b_iq", Strict = true)] public float WIQBaseIQ { get; set; } = 100;
    /// <summary>
    /// This number and the two after it have no key, unlike the others in this group, so they
    /// change only when code assigns them.
    /// </summary>
    public float WIQMaxNEWWORDIQCompensation { get; set; } = 33.12f;
    public float WIQLevelClearIQCompensationA { get; set; } = 0.034f;
    public float WIQLevelClearIQCompensationB { get; set; } = -1.37f;
    [Knob("wiq.nw.bp", Strict = true)] public float WIQBaseNewWordPoint { get; set; } = 1;
    [Knob("wiq.nw.lp", Strict = true)] public float WIQLetterPoint { get; set; } = 0.05f;
    [Knob("wiq.nw.mult", Strict = true)] public float WIQNEWWORDMultiplier { get; set; } = 0.005f;
    [Knob("wiq.lc.min_bcp", Strict = true)] public float WIQBaseClearPointsMin { get; set; } = 0.02f;
    [Knob("wiq.lc.max_bcp", Strict = true)] public float WIQBaseClearPointsMax { get; set; } = 0.04f;
    [Knob("wiq.lc.h_c", Strict = true)] public float WIQHighestComplexity { get; set; } = 0.87f;
    [Knob("wiq.lc.max_acp", Strict = true)] public float WIQMaxAdditionalClearPoints { get; set; } = 0.025f;
    /// <summary>
    /// The setter keeps only entries above -1 and refuses a list in which none is left, so the
    /// property never becomes empty through it. The default goes to the backing field directly,
    /// without passing the setter. The order is kept but not checked; the default rises from 0 to
    /// 500.
    /// </summary>
    [Knob("wiq.m_t")]
    public float[] WIQMilestones
    {
        get;
        // [-1, 101, 105] is stored as [101, 105], while [-1] and [] leave the present milestones
        // as they were. The accepted entries go into a new array, so later changes to the given
        // one have no effect. A null list throws before anything is stored.
        set => field = value.Any(step => step > -1) ? [.. value.Where(step => step > -1)] : field;
    } = [0, 101, 105, 110, 130, 160, 200, 250, 350, 500];

    // Videos that pay
    public decimal NonPurchaserVidReward { get; set; } = 25;
    public decimal OneTimePurchaserVidReward { get; set; } = 25;
    public decimal RepeatPurchaserVidReward { get; set; } = 25;
    public int VideoAdRewardCoins { get; set; } = 25;
    [Knob("v_ad_rw_b", Least = 0)] public decimal VideoAdRewardBonusCollect { get; set; } = 50;
    public int RewardedVideoPromptUnlockLevel { get; set; } = 11;
    public int WatchAdForSpinUnlockSpins { get; set; } = 18;
    public int WatchAdForCoinUnlockLevel { get; set; } = 2;
    public int NonPurchaserCap { get; set; } = 65;
    public int LowPurchaserCap { get; set; } = 20;
    public int HighPurchaserCap { get; set; } = 20;
    public int RepeatPurchaserCap { get; set; } = 20;
    [Knob("caf.lvl")] public int CafUnlockLevel { get; set; } = 5;
    [Knob("caf.f_s")] public int CafFrequencyShown { get; set; } = 5;
    [Knob("caf.rew.c", Least = 0)] public decimal CafRewardCoins { get; set; } = 50;

    // Ads, and how players get rid of them
    public int AdsControlUnlockLevel { get; set; } = 26;
    [Knob("ac_l", Segmented = true)] public int AdsControlPopupLevel { get; set; } = 27;
    [Knob("acsp_mv", Segmented = true)] public int AdsControlMaxViews { get; set; } = 5;
    [Knob("acb_min")] public int AdsControlButtonLevelMin { get; set; } = 3;
    [Knob("acb_mx")] public int AdsControlButtonLevelMax { get; set; } = 70;
    [Knob("ac_b")] public int AdsControlButtonDisplayStyle { get; set; } = 1;
    [Knob("ba_c.t", Strict = true)] public int BannerAdSpace { get; set; } = 92;
    [Knob("ba_c.art", Strict = true)] public int BannerFlushThreshold { get; set; } = 14;
    [Knob("ios_na_am", "android_na_am", Least = 0)] public int NoAdsStarterPackCoinAmount { get; set; } = 400;
    /// <summary>
    /// As a float, 5.99 isn't exact, so comparing it with the double 5.99 gives false. Converting
    /// it to decimal rounds to about seven digits and gives 5.99 again.
    /// </summary>
    [Knob("raf_p", Strict = true, Least = 0)] public float NoAdsPackagePriceToUse { get; set; } = 5.99f;
    /// <summary>
    /// Has no key, so it stays at 5.99 when the server changes NoAdsPackagePriceToUse. The two are
    /// equal only at the start.
    /// </summary>
    public float FallbackNoAdsPackagePriceToUse { get; set; } = 5.99f;

    // What may follow a level
    [Knob("pl_l", Segmented = true)] public int PostLevelRewardedVideoLevel { get; set; } = 13;
    [Knob("pl_mn", Segmented = true)] public int PostLevelRewardedVideoMinLevels { get; set; } = 2;
    [Knob("pl_mx", Segmented = true)] public int PostLevelRewardedVideoMaxLevels { get; set; } = 4;
    /// <summary>
    /// The defaults of the three frequencies, 0.5, 0.4 and 0.1, add up to 1. Each has its own key
    /// and nothing here adjusts the others, so after a change of one, the sum has to be restored by
    /// hand.
    /// </summary>
    [Knob("plop.ow.rv", Segmented = true)] public float PostLevelRewardedVideoFreq { get; set; } = 0.5f;
    [Knob("plop.ow.ct", Segmented = true)] public float PostLevelCollectionTileFreq { get; set; } = 0.4f;
    [Knob("plop.ow.ac", Segmented = true)] public float PostLevelAdsControlFreq { get; set; } = 0.1f;
    [Knob("plop.ac.dur", Segmented = true)] public int PostLevelAdsControlDuration { get; set; } = 3;
    [Knob("plop.ac.lvl", Segmented = true)] public int PostLevelAdsControlMinLvl { get; set; } = 15;

    // Thanks for a favour
    [Knob("facebook_connect_bonus", Least = 0)] public decimal FbConnectBonus { get; set; } = 500;
    [Knob("rating_reward", Least = 0)] public decimal RatingReward { get; set; } = 250;
    public int ReviewPromptUnlockLevel { get; set; } = 33;
    [Knob("5_star_review_delay", Strict = true)] public int ReviewFiveStarDelay { get; set; } = 16;
    [Knob("email_collect_reward", Least = 0)] public decimal EmailCollectReward { get; set; } = 150;
    [Knob("email_collect_days")] public int EmailCollectTimeoutDays { get; set; } = 14;
    [Knob("ec_l")] public int EmailCollectPopupLevel { get; set; } = 51;
    [Knob("mo_ga.lvl")] public int MoreGamesUnlockLevel { get; set; } = 20;
    [Knob("mo_ga.rew", Least = 0)] public int MoreGamesReward { get; set; } = 5; // a day, for each game
    [Knob("mo_ga.c_days")] public int MoreGamesDaysWithoutInstall { get; set; } = 7;
    [Knob("mo_ga.np_del")] public int MoreGamesRestDays { get; set; } = 14;
    [Knob("mo_ga.p_del")] public int MoreGamesRestDaysOfPurchaser { get; set; } = 21;
    public int EmailWelcome { get; set; } = 240;
    public int EmailThankYou { get; set; } = 450;
    public int RPNMonthly { get; set; } = 150;
    public int RPNHoliday { get; set; } = 120;
    [Knob("nf_un_lvl")] public int NotificationPromptUnlockLevel { get; set; } = 30;
    [Knob("nf_un_intvl")] public int NotificationUnlockInterval { get; set; } = 7;
    [Knob("nf_un_aprn")] public int NotificationUnlockAppearances { get; set; } = 4;
    [Knob("spl")] public int StoryPopupLevel { get; set; } = -1;
    public bool OffersEnabled { get; set; } = true;
    public bool SurveysEnabled { get; set; } = true;

    // Inviting friends
    [Knob("fr_in.enable")] public bool FInviterEnabled { get; set; } = true;
    /// <summary>
    /// The spaces in this key and in those after it belong to the key. Without them, it would no
    /// longer be the same text as the server's.
    /// </summary>
    [Knob("fr_in.FI L C")] public int FInviterLevelComplete { get; set; } = 10;
    [Knob("fr_in.FI C R", Least = 0)] public int FInviterCoinsReward { get; set; } = 240;
    [Knob("fr_in.FI FTUX")] public int FInviterFTUX { get; set; } = 42;
    /// <summary>
    /// Here begin three pairs of a count and its reward: 5 and 250, 20 and 600, 50 and 1300. Both
    /// rise from pair to pair. Only the rewards declare a least value of 0.
    /// </summary>
    [Knob("fr_in.FI BR I")] public int FInviterBRI { get; set; } = 5;
    [Knob("fr_in.FI BR R", Least = 0)] public int FInviterBRR { get; set; } = 250;
    [Knob("fr_in.FI SI I")] public int FInviterSII { get; set; } = 20;
    [Knob("fr_in.FI SI R", Least = 0)] public int FInviterSIR { get; set; } = 600;
    [Knob("fr_in.FI GO I")] public int FInviterGOI { get; set; } = 50;
    [Knob("fr_in.FI GO R", Least = 0)] public int FInviterGOR { get; set; } = 1300;
    [Knob("fr_in.Rcmd Lvl")] public int RecLevel { get; set; } = 120;
    [Knob("fr_in.RF Itv")] public int RecInterval { get; set; } = 7;
    [Knob("fr_in.RF Lmt")] public int RecLimit { get; set; } = 3;
    [Knob("fr_in.RF Dl")] public int RecDelay { get; set; } = 3;

    // When features open
    [Knob("ft_e")] public bool FtuxTutorialEnabled { get; set; } = true;
    public bool AdvancedPlayerEnabled { get; set; }
    public int AdvancedPlayerPopupDisplay { get; set; } = 3;
    public int AdvancedPlayerLevelToSkip { get; set; } = 56;
    [Knob("l_u_l")] public int LeaguesUnlockLevel { get; set; } = 6;
    [Knob("eul")] public int EventsUnlockLevel { get; set; } = 6;
    /// <summary>
    /// GoldenApplesFeedbackWord praises streaks from this level on, even if the introduction was
    /// never shown. A player at level 5 who hasn't seen it gets no praise, only an update of the
    /// balance. Raising the number therefore also delays the praise for those who haven't seen the
    /// introduction.
    /// </summary>
    [Knob("gcp_ftux")] public int GoldenAppleFtuxLevel { get; set; } = 6;
    [Knob("m_g_v2.u_l")] public int MysteryGiftUnlockLevel { get; set; } = 50;
    [Knob("m_g_v2.f_l_i")] public int MysteryGiftFlyoutLevelInterval { get; set; } = 10;
    [Knob("m_g_v2.r", Least = 0)] public int MysteryGiftReward { get; set; } = 200;
    public int PortriatCollectionUnlockLevel { get; set; } = 1;
    public int PortraitCollectionDurationHours { get; set; } = 48;
    /// <summary>
    /// Twelve amounts, each larger than the one before: in steps of 1000 up to 7000, then 15000 and
    /// on to 100000. Keep them rising when you add one.
    /// </summary>
    public int[] StarsPerPortrait { get; set; } =
        [1000, 2000, 3000, 4000, 5000, 6000, 7000, 15000, 25000, 35000, 50000, 100000];
    /// <summary>
    /// Null until a dictionary with entries arrives, so readers have to handle null.
    /// </summary>
    [Knob("mg_ulk_lvls")]
    public Dictionary<string, object?>? MinigameUnlockLevels
    {
        get;
        // Null and an empty dictionary are ignored, and what was set before stays. It can thus be
        // replaced but not cleared. A new dictionary takes the place of the old one as a whole, so
        // keys that it lacks are gone; it is kept by reference and not copied.
        set => field = value is { Count: > 0 } ? value : field;
    }

    // Goals
    [Knob("ags")] public Dictionary<string, object?>? GoalsHashes { get; set; }
    [Knob("nutul")] public int NewUserTaskUnlock { get; set; } = 3;
    [Knob("num_ul")] public int NewUserMilestonesUnlockLevel { get; set; } = 3;

    // When the lobby's buttons appear
    [Knob("h_s.store")] public int StoreButtonDisplayLevel { get; set; }
    /// <summary>
    /// Like several of its neighbours, it has no default of its own and starts at 0. That isn't the
    /// mark for a feature that is off, which is -1.
    /// </summary>
    [Knob("h_s.fr_in")] public int FriendInvButtonDisplayLevel { get; set; }
    [Knob("h_s.alph")] public int AlphButtonDisplayLevel { get; set; }
    [Knob("h_s.iq")] public int IqButtonDisplayLevel { get; set; }
    [Knob("h_s.d_c")] public int DcButtonDisplayLevel { get; set; }
    [Knob("h_s.leag")] public int LeaguesButtonDisplayLevel { get; set; }
    [Knob("h_s.event")] public int EventButtonDisplayLevel { get; set; }
    [Knob("h_s.lib")] public int LibraryButtonDisplayLevel { get; set; } = 6;
    [Knob("h_s.cat")] public int CategoriesButtonDisplayLevel { get; set; } = 110;

    // Levels about one subject
    [Knob("cat.en")] public bool CategoryPacksEnabled { get; set; } = true;
    [Knob("cat.lvl")] public int CategoryUnlockLevel { get; set; } = 150;
    /// <summary>
    /// A text and not a number, unlike the level above. It has to be parsed before it can be
    /// compared with a level.
    /// </summary>
    [Knob("cat.sld")] public string CategoryShowLevelsDisplay { get; set; } = "100";
    /// <summary>
    /// Its key belongs to the h_s group of the lobby's buttons, although the switch stands here
    /// with its subject.
    /// </summary>
    [Knob("h_s.cat_sbl")] public bool CategoryShowButtonLocked { get; set; }
    [Knob("cat.g")] public int CategoryCompletionGoal { get; set; } = 2;
    [Knob("cat.gi")] public int CategoryCompletionCountIncrease { get; set; } = 1;
    /// <summary>
    /// With a first goal of 2 and an increase of 1, the goal reaches this limit after 8 increases.
    /// </summary>
    [Knob("cat.gm")] public int CategoryCompletionGoalMax { get; set; } = 10;
    [Knob("cat.lmw")] public int CategoryMaxRequiredWords { get; set; } = 15;
    [Knob("cat.cr", Least = 0)] public decimal CategoryChapterReward { get; set; } = 30;

    // Collecting the alphabet
    [Knob("ac_om", Least = 0)] public int AlphabetOneMoreCost { get; set; } = 100;
    /// <summary>
    /// Starts as an empty list but may also be set to null, so readers have to handle both. The
    /// entries are untyped and have to be checked before they are used.
    /// </summary>
    [Knob("ac_rwt")] public List<object?>? AlphabetRewards { get; set; } = [];
    [Knob("ack.cc_rew", Least = 0)] public decimal AbCompleteCollectionReward { get; set; } = 1000;
    [Knob("ack.lpt_min")] public int AbMinLevelsPerTile { get; set; } = 3;
    [Knob("ack.lpt_max")] public int AbMaxLevelsPerTile { get; set; } = 6;
    [Knob("ack.t_r_frq")] public int AbPostLevelTileFreqModulo { get; set; } = 4;
    [Knob("ack.lvl")] public int AbUnlockLevel { get; set; } = 100;
    [Knob("ack.rd_cst", Least = 0)] public decimal AbRedrawCoinCost { get; set; } = 60;

    // The bonus wheel
    [Knob("bgw.c", Least = 0)] public int[] BonusGameWheelAwardCoins { get; set; } = [25, 50, 75, 100];
    /// <summary>
    /// Has four prizes, like BonusGameWheelAwardCoins. The lists have separate keys, so the server
    /// can change the length of one alone; don't use the length of one to index the other.
    /// </summary>
    [Knob("bgw.gc", Least = 0)] public int[] BonusGameWheelAwardGoldenCurrency { get; set; } = [100, 250, 500, 1000];

    // The daily bonus
    public int DailyBonusHours { get; set; } = 24;
    public bool DailyBonusCalenderEnabled { get; set; }
    [Knob("dly_bn_v2.rv", Least = 0, CanBeEmpty = true)] public int[] DailyBonusVideoRewards { get; set; } = [];
    [Knob("dly_bn_v2.dr_is")] public bool IsDailyRewardInStore { get; set; }
    [Knob("db_ftux.lvl")] public int DbFtuxLevel { get; set; } = 6;
    [Knob("db_ftux.cr", Least = 0)] public int DbFtuxCr { get; set; } = 50;
    [Knob("gt_pu")] public int SubscriptionPromoPostDailyBonusLevel { get; set; } = -1;

    // Starter packs
    [Knob("s_p.en")] public bool StarterPackEnabled { get; set; } = true;
    [Knob("s_p.lvl")] public int StarterPackLevel { get; set; } = 24;
    [Knob("s_p.t", Strict = true)] public TimeSpan StarterPackTimeSpan { get; set; } = TimeSpan.FromHours(24);
    /// <summary>
    /// Of the knobs that hold a TimeSpan here, only this one sets Hours. Don't copy the attribute
    /// between it and StarterPackTimeSpan, even though both defaults are 24 hours.
    /// </summary>
    [Knob("s_p.wd", Strict = true, Hours = 24)]
    public TimeSpan StarterPackWaterfalDelay { get; set; } = TimeSpan.FromHours(24);
    [Knob("tsp.ul", GoesWithEntry = true)] public int TokenizedStarterPackUnlockLevel { get; set; } = -1;
    [Knob("tsp.d", Least = 0, Most = Knob.MostDays)]
    public int TokenizedStarterPackDuration { get; set; } = 3;
    [Knob("tsp.p", Least = 0)] public decimal TokenizedStarterPackPrice { get; set; } = 2.99m;
    [Knob("w_g.ul")] public int WelcomeGiftUnlockLevel { get; set; } = 14;

    // Sales
    [Knob("f_p.lvl")] public int FOMOPackUnlockedLevel { get; set; } = 75;
    [Knob("f_p.max_bal")] public decimal FOMOMaxBalance { get; set; } = 500;
    [Knob("f_p.lvl_intvl")] public int FOMOLevelInterval { get; set; } = 2;
    [Knob("f_p.t", Strict = true)] public TimeSpan FOMOPackTimeSpan { get; set; } = TimeSpan.FromHours(1);
    [Knob("tri.ul", Strict = true, GoesWithEntry = true)] public int TrifoldSalesOfferUnlockLevel { get; set; } = -1;
    /// <summary>
    /// Without a value, this is the first day of the year 1, and not null. A period of 3 days from
    /// there is long over, but subtracting days from it would throw. The unlock level of -1 keeps
    /// the offer off meanwhile.
    /// </summary>
    [Knob("tri.sd")] public DateTime TrifoldSalesOfferStartDate { get; set; }
    [Knob("tri.d", Strict = true, Most = Knob.MostDays)]
    public int TrifoldSalesOfferDurationDays { get; set; } = 3;
    /// <summary>
    /// Starts at 0, so a calculation that divides by the interval has to treat 0 separately.
    /// </summary>
    [Knob("tri.ri", Strict = true, Most = Knob.MostDays)]
    public int TrifoldSalesOfferRepeatIntervalDays { get; set; }
    public int ProgressiveIAPUnlockLevel { get; set; } = -1;
    public int[] ProgressiveIAPRequiredLevels { get; set; } = [5, 15, 30];
    public int ProgressiveIAPTimerDays { get; set; } = 3;
    public int ProgressiveIAPDelayDays { get; set; } = 14;
    public bool TZWaterfall { get; set; } = true;
    public int TZWaterfallIntervalDays { get; set; } = 7;
    public int WaterfallDisplayMinutes { get; set; } = 10;
    public int WaterfallLevel { get; set; } = 21;
    [Knob("f_f.ul")] public int FastFinishUnlockLevel { get; set; } = 25;
    [Knob("f_f.mli")] public int FastFinishMinLevelInterval { get; set; } = 5;
    [Knob("f_f.lct")] public float FastFinishLevelCompletionTime { get; set; } = 10;
    [Knob("s_u.ul")] public int SalesUpstreamUnlock { get; set; } = 100;
    [Knob("s_u.mli")] public int SalesUpstreamMinLevelInterval { get; set; } = 25;
    /// <summary>
    /// The upper bound turns MostDays into minutes, by 24 hours and 60 minutes, so this timer
    /// counts minutes: the default of 60 is one hour. The durations above use MostDays directly
    /// because they count days.
    /// </summary>
    [Knob("s_u.t", Least = 0, Most = Knob.MostDays * 24 * 60)]
    public float SalesUpstreamTimer { get; set; } = 60;
    [Knob("s_u.pli")] public int SalesUpstreamPopupLevelInterval { get; set; } = 2;
    [Knob("s_u.max_c")] public decimal SalesUpstreamMaxCoins { get; set; } = 140;
    [Knob("top_up.ul")] public int TopUpUnlockLevel { get; set; } = 100;
    [Knob("top_up.mc")] public int TopUpMaxCoins { get; set; } = 120;
    [Knob("top_up.il")] public int TopUpIntervalLevels { get; set; } = -1;

    // Bundles for a limited time. Their sections are read by the feature
    public int LtbUnlockLevel { get; set; } = 6;
    /// <summary>
    /// Has no setter, so neither the server nor other code can change it. It needs a setter before
    /// a key can be of any use.
    /// </summary>
    public int LtbInterval => 8;
    public int BundlePopupUnlockLevel { get; set; } = 35;
    public int BundlePopupInterval { get; set; } = 10;
    public int StarterBundlePurchaseCap { get; set; } = 5;
    public int BundlePopupMaxCapToShow { get; set; } = 8;

    // The store
    [Knob("cso_p1")] public bool CoinStorePack1Override { get; set; }
    [Knob("cs.99_lsl", Strict = true)] public float Lifetime099SpendLimit { get; set; } = 19.99f;
    [Knob("cs.fo.min_p")] public int FeaturedOfferMinimumPurchases { get; set; } = 2;
    [Knob("cs.fo.p_pct", Least = 0)] public int FeaturedOfferPurchasePercent { get; set; } = 20;
    [Knob("cs.fo.bc_pct", Least = 0)] public int FeaturedOfferBonusCoinsPercent { get; set; } = 10;
    [Knob("cs.fo.pp_del")] public int FeaturedOfferPostPurchaseDelayDays { get; set; } = 3;
    public int BonusRewardPointsPerDollarSpent => 50;

    // Helpers on the board
    [Knob("s_s.en")] public bool SsEnabled { get; set; }
    [Knob("s_s.mo")] public int SsMinOffer { get; set; } = 3;
    [Knob("s_s.cm", Least = 0)] public int SsCostMultiplier { get; set; } = 10;
    public int BAVLevelUnlock { get; set; } = 80;
    public int BAVReminderLevelLimit { get; set; } = 25;
    public int BAVCost { get; set; } = 350;
    public int BAVStartDayOfWeek { get; set; } = 3;
    public int BAVWeeklyIntervalModulo { get; set; }
    [Knob("fl_rv.ul")] public int FreeLetterUnlockLevel { get; set; } = 25;
    [Knob("fl_rv.il")] public int FreeLetterLevelInterval { get; set; } = 5;

    // The prize balloon
    [Knob("p_b.en")] public bool PrizeBalloonEnabled { get; set; }
    [Knob("p_b.lvl")] public int PrizeBalloonUnlockLevel { get; set; } = 42;
    [Knob("p_b.dl")] public int PrizeBalloonDailyLimit { get; set; } = 3;
    /// <summary>
    /// Equal to the default of HintCost, 120, but not tied to it: when the cost of a hint changes,
    /// this balance stays. The same goes for TopUpMaxCoins.
    /// </summary>
    [Knob("p_b.mcb")] public int PrizeBalloonTriggerCoinBalance { get; set; } = 120;
    [Knob("p_b.lpd")] public int PrizeBalloonLapsedPayerDays { get; set; } = 5;
    [Knob("p_b.mlc")] public int PrizeBalloonMinLevelsToCompletePerSession { get; set; } = 3;
    [Knob("p_b.ost")] public int PrizeBalloonOnScreenInSec { get; set; } = 10;
    public int PrizeBalloonCooldownInSeconds { get; set; } = 300;

    // The library of books
    [Knob("tl.ccb", Least = 0)] public int CategoryCompleteLibraryBonus { get; set; } = 500;
    [Knob("tl.rf_hrs", Least = 0)] public int PurchasableBookRefreshTimeHours { get; set; } = 24;
    [Knob("tl.bpk.5bp_gc", Least = 0)] public int BookPackGemCost { get; set; } = 5;
    [Knob("tl.bp.c", Strict = true, Least = 0)] public int CommonBookCost { get; set; } = 100;
    [Knob("tl.bp.u", Strict = true, Least = 0)] public int UncommonBookCost { get; set; } = 350;
    [Knob("tl.bp.r", Strict = true, Least = 0)] public int RareBookCost { get; set; } = 1500;
    /// <summary>
    /// The four costs rise from 100 over 350 and 1500 to 5500, the rarer the book. Each has a key
    /// of its own and nothing here keeps that order, so check it when you change one.
    /// </summary>
    [Knob("tl.bp.s", Strict = true, Least = 0)] public int SuperRareBookCost { get; set; } = 5500;

    // Love stories
    [Knob("l_s_e.rc", Least = 0)] public int LsRedrawCost { get; set; } = 10;
    [Knob("l_s_e.bcr", Least = 0)] public int LsBaseCoinReward { get; set; } = 25;
    [Knob("l_s_e.dri", Least = 0)] public int LsDuplicateRewardIncrement { get; set; } = 3;
    /// <summary>
    /// The default is worked out once, when the object is created, and doesn't move on with the
    /// days. It keeps the event from running before a real date is set: if today is the 20th, it
    /// starts on the 10th, and a duration of 5 days ends it on the 15th. A default duration of more
    /// than 10 days would break this.
    /// </summary>
    [Knob("l_s_e.sch.d", Strict = true)]
    public DateTime LsTimeStart { get; set; } = DateTimeCheat.Today.AddDays(-10);
    [Knob("l_s_e.sch.du", Strict = true, GoesWithEntry = true)] public int LsDuration { get; set; } = 5;

    // The golden multiplier
    [Knob("go_mu.en")] public bool GmEnabled { get; set; }
    [Knob("go_mu.mult_def")] public float GmDefaultMultiplier { get; set; } = 1;
    [Knob("go_mu.init_cost", Least = 0)] public float GmDefaultMultiplierCost { get; set; } = 100;
    /// <summary>
    /// The least value is 0.1 and not 0, since with an increment of 0 the multiplier would never
    /// grow.
    /// </summary>
    [Knob("go_mu.mult_inc", Least = 0.1)] public float GmMultiplierIncrement { get; set; } = 0.1f;
    [Knob("go_mu.gr_pow_co", Least = 0)] public float GmCostIncrementCoefficient { get; set; } = 1.15f;
    /// <summary>
    /// From 1 in steps of 0.1, this is 990 increments away.
    /// </summary>
    [Knob("go_mu.mult_max")] public float GmMaxGoldenMultiplier { get; set; } = 100;

    // The piggy bank
    public int PiggyBankV4UnlockLevel { get; set; } = 51;
    public int PiggyBankV4FullPromptMaxViewPayer { get; set; } = 2;
    public int PiggyBankV4FullPromptMaxViewNonPayer { get; set; } = 2;
    public int PiggyBankV4FullPromptIntervalPayer { get; set; } = 3;
    public int PiggyBankV4FullPromptIntervalNonPayer { get; set; } = 3;
    public int PiggyBankV4OverflowAnimationLimitPayer { get; set; } = -1;
    public int PiggyBankV4OverflowAnimationLimitNonPayer { get; set; } = 20;

    // Pets
    [Knob("pets.f_dur_v2", Strict = true, Least = 1)] public int PetsFedDurationHours { get; set; } = 48;

    // The verse of the day
    [Knob("verse.ul", Strict = true)] public int VerseUnlockLevel { get; set; } = 28;

    // The gift for coming back
    public float MiniReturnGameGiftOfflineHours => 3;

    /// <summary>
    /// The product's gifts for returning players, by the player's level and the hours that they were away.
    /// </summary>
    public Func<int, float, ReturnGameGiftReward?>? ReturnRewards { get; set; }

    /// <summary>
    /// Gives null if no product has set its gifts, and also if the product has none for this level
    /// and time, so callers can't tell the two apart and have to expect null. Level and hours are
    /// passed on unchecked; MiniReturnGameGiftOfflineHours isn't applied here.
    /// </summary>
    public ReturnGameGiftReward? GetReturnReward(int level, float hours) => ReturnRewards?.Invoke(level, hours);
}
