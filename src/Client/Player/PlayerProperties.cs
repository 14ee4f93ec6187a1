/*
 * Keeps the player's profile, counters and switches as properties whose attributes name their key
 * in the local settings (SoftSaved) and in the server's record (HardSaved), with one EasySaver,
 * built on this object, moving the values. Player drives it: Load comes once at the start and
 * before the first Save, KeepChanges runs when the settings are collected, and AddHardSaves fills
 * the record for the server. Values come back through UpdateData, which guards newer local ones,
 * or through TrustServerData once the server's copy has won. The access token and the category
 * packs go their own way: the token through CPlayerPrefs, the packs as one JSON text built from
 * three properties.
 */
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client;

/// <summary>
/// The player's profile, counters and switches. Features read and write them directly. A feature can have its own in
/// its folder, as the wild weekend does.
/// </summary>
public sealed partial class PlayerProperties
{
    /// <summary>
    /// Names the token in three places: the server's record, the enciphered entry in CPlayerPrefs
    /// and the readable entry that Load falls back to. With another name here, stored tokens would
    /// no longer be found.
    /// </summary>
    const string AccessToken = "fb_access_token";

    readonly EasySaver saver;
    /// <summary>
    /// The token as KeepToken last wrote it, or null before the first write. Null differs from an
    /// empty token, too, so the first comparison in KeepChanges can't skip a write that hasn't
    /// happened yet.
    /// </summary>
    string? keptToken;
    (IReadOnlyDictionary<int, int>, int, int) writtenCategories;

    public PlayerProperties() => saver = new(this);

    // Profile, identity and consent
    [SoftSaved("player_profile_name")]
    public string ProfileName { get; set; } = "Player";

    [SoftSaved("player_profile_avatar_id")]
    public int ProfileAvatarId { get; set; } = -1;

    [SoftSaved("player_profile_location")]
    public string ProfileLocation { get; set; } = "";

    [SoftSaved("profile_avatar_changes"), HardSaved("profile_avatar_changes", Trusted.Yes)]
    public int LifetimeProfileAvatarChanges { get; set; }

    [SoftSaved("profile_name_changes"), HardSaved("profile_name_changes", Trusted.Yes)]
    public int LifetimeProfileNameChanges { get; set; }

    /// <summary>
    /// Has only a local key, so it isn't part of the record for the server, unlike OnlineFbId.
    /// </summary>
    [SoftSaved("player_offline_fb_id")]
    public string OfflineFbId { get; set; } = "";

    /// <summary>
    /// The two keys differ: the server knows this id as word_fbid. UpdateData reads that key from
    /// ordinary replies as well, not only when the server's copy wins.
    /// </summary>
    [SoftSaved("player_online_fb_id"), HardSaved("word_fbid", Trusted.Yes)]
    public string OnlineFbId { get; set; } = "";

    /// <summary>
    /// The key to the player's account with a social network. It is stored enciphered, unlike the others.
    /// </summary>
    [HardSaved(AccessToken)]
    public string FbAccessToken { get; set; } = "";

    [SoftSaved("apple_user_id"), HardSaved("apple_user_id", Trusted.Yes)]
    public string AppleUserId { get; set; } = "";

    [SoftSaved("verified_email"), HardSaved("verified_email", Trusted.Yes)]
    public bool VerifiedEmail { get; set; }

    [SoftSaved("imported_user"), HardSaved("imported_user", Trusted.Yes)]
    public bool Imported { get; set; }

    [SoftSaved("old_support_id"), HardSaved("old_support_id", Trusted.Yes)]
    public string OldSupportId { get; set; } = "";

    [SoftSaved("ads_segment")]
    public string AdsSegment { get; set; } = "default";

    [SoftSaved("install_channel")]
    public string InstallChannel { get; set; } = "";

    [SoftSaved("player_gdpr_consent"), HardSaved("gdpr_consent", Trusted.Yes)]
    public bool GdprConsent { get; set; }

    [SoftSaved("whd_pl_vars"), HardSaved("whd_pl_vars", Trusted.Yes)]
    public string WHDPlayerVarsTokenized { get; set; } = "";

    [SoftSaved("story_mode_vote")]
    public string StoryModeVote { get; set; } = "None";

    /// <summary>
    /// A text and not a DateTime. It is "unknown" until a feature sets it, so a reader has to
    /// expect a value that can't be parsed as a date.
    /// </summary>
    [SoftSaved("last_seen_date")]
    public string LastSeenDateString { get; set; } = "unknown";

    // Minigames
    [SoftSaved("inst_mg_deeplink"), HardSaved("inst_mg_deeplink", Trusted.Yes)]
    public bool InstalledFromMGDeeplink { get; set; }

    [SoftSaved("mg_play_ct"), HardSaved("mg_play_ct", Trusted.Yes)]
    public int MGPlaysCount { get; set; }

    [SoftSaved("mg_coins_rwd"), HardSaved("mg_coins_rwd", Trusted.Yes)]
    public decimal MGCoinsRewarded { get; set; }

    [SoftSaved("mg_ads_ct"), HardSaved("mg_ads_ct", Trusted.Yes)]
    public int MGAdsCount { get; set; }

    [SoftSaved("mg_hnts_ct"), HardSaved("mg_hnts_ct", Trusted.Yes)]
    public int MGHintsCount { get; set; }

    // Hints
    [SoftSaved("total_hnts"), HardSaved("total_hnts", Trusted.Yes)]
    public int LifetimeHints { get; set; }

    [SoftSaved("free_hnts"), HardSaved("free_hnts", Trusted.Yes)]
    public int LifetimeFreeHints { get; set; }

    [SoftSaved("str_hints"), HardSaved("str_hints", Trusted.Yes)]
    public int LifetimeStruggleHints { get; set; }

    [SoftSaved("dc_hnts"), HardSaved("dc_hnts", Trusted.Yes)]
    public int LifetimeDCHints { get; set; }

    [SoftSaved("total_hntpck"), HardSaved("total_hntpck", Trusted.Yes)]
    public int LifetimeHintPickers { get; set; }

    [SoftSaved("total_mga_hnt"), HardSaved("total_mga_hnt", Trusted.Yes)]
    public int LifetimeMegaHints { get; set; }

    [SoftSaved("total_chk_hnt"), HardSaved("total_chk_hnt")]
    public int LifetimeCheckHints { get; set; }

    [SoftSaved("ch_no_hnts"), HardSaved("ch_no_hnts", Trusted.Yes)]
    public int ChaptersPlayedWithoutHints { get; set; }

    [SoftSaved("hnts_used_ch"), HardSaved("hnts_used_ch", Trusted.Yes)]
    public int HintsUsedOnCurrentChapter { get; set; }

    [SoftSaved("lhut")]
    public DateTime LastUsedHintTime { get; set; }

    // Ads and purchases
    [SoftSaved("total_ivds"), HardSaved("total_ivds", Trusted.Yes)]
    public int IncentivisedVideosWatched { get; set; }

    [SoftSaved("ads_not_clicked")]
    public int AdsNotClicked { get; set; }

    [SoftSaved("ads_last_clicked_time")]
    public DateTime AdsLastClickedTime { get; set; }

    [SoftSaved("lvrw")]
    public DateTime LastVideoRewardWatched { get; set; }

    /// <summary>
    /// UpdateData only ever moves this later, while TrustServerData also accepts an earlier end.
    /// NoAdsEndTimestamp sends it to the server.
    /// </summary>
    [SoftSaved("no_ads_end")]
    public DateTime NoAdsEndTime { get; set; }

    /// <summary>
    /// The same key as in the settings, but in seconds, the form in which Player.Date reads it
    /// back. There is no setter, so UpdateData and TrustServerData put the server's value into
    /// NoAdsEndTime themselves.
    /// </summary>
    [HardSaved("no_ads_end")]
    public long NoAdsEndTimestamp => JsonDictionary.TotalSeconds(NoAdsEndTime);

    /// <summary>
    /// Computed from AdsManager whenever the record is built. Nothing is stored here, so a change
    /// of the cooldown has to be made there.
    /// </summary>
    [HardSaved("ads_w_cooldown")]
    public long AdsWatchedCooldown => JsonDictionary.TotalSeconds(AdsManager.AdsCooldownEnd);

    [SoftSaved("lvls_post_purch"), HardSaved("lvls_post_purch", Trusted.Yes)]
    public int LevelsPlayedPostPurchase { get; set; } = -1;

    /// <summary>How many of the player's coins were paid for.</summary>
    [SoftSaved("pp_credits_purchas")]
    public decimal CreditsPurchased
    {
        get;
        // Never falls below zero: taking 50 coins from 30 paid ones stores 0 and not -20.
        set => field = Math.Max(0, value);
    }

    [SoftSaved("LastCoinSpent"), HardSaved("LastCoinSpent", Trusted.Yes)]
    public DateTime LastCoinSpent { get; set; }

    [SoftSaved("LastGemSpent"), HardSaved("LastGemSpent")]
    public DateTime LastGemSpent { get; set; }

    [SoftSaved("vip_party_lifetime_purchases")]
    public int LifetimeVipPartyPurchases { get; set; }

    // Features
    [SoftSaved("balloon_tapped"), HardSaved("balloon_tapped")]
    public int PrizeBalloonTapped { get; set; }

    [SoftSaved("balloon_appeared"), HardSaved("balloon_appeared")]
    public int PrizeBalloonAppeared { get; set; }

    /// <summary>
    /// There are two starting values. A new player keeps 10, because Load returns before it reads
    /// any settings; Missing is for a returning player whose settings lack the key.
    /// </summary>
    [SoftSaved("pp_grid_size", Missing = 6f), HardSaved("pp_grid_size")]
    public float GridSize { get; set; } = 10;

    [SoftSaved("pp_skp_t")]
    public bool SkippedTutorial { get; set; }

    [SoftSaved("pp_adv_l")]
    public int AdvancedSkipLevel { get; set; }

    /// <summary>Whether the first-level tutorial was due but switched off.</summary>
    [SoftSaved("ftux_tracking")]
    public bool FTUXWasBlockedByKnob { get; set; }

    [SoftSaved("defs_seen")]
    public int LifetimeDefinitionsViewed { get; set; }

    [SoftSaved("mystery_gift_received")]
    public bool MysteryGiftReceived { get; set; }

    [SoftSaved("gotd_last_shown_time")]
    public DateTime GOTDLastShownTime { get; set; }

    [SoftSaved("gotd_days_seen_wo_installation")]
    public int GOTDDaysSeenWoInstallation { get; set; }

    [SoftSaved("gotd_dont_show_until")]
    public DateTime GOTDDontShowUntil { get; set; }

    [SoftSaved("lt_extra_word_apples"), HardSaved("lt_extra_word_apples", Trusted.Yes)]
    public int LifetimeApplesEarnedFromExtraWords { get; set; }

    [SoftSaved("word_player_iq"), HardSaved("word_player_iq", Trusted.Yes)]
    public float PlayerIQ { get; set; }

    /// <summary>
    /// The setter is private, so features go through SetLifetimeLargestStreak, which can't lower
    /// the record.
    /// </summary>
    [SoftSaved("largest_word_streak"), HardSaved("largest_word_streak", Trusted.Yes)]
    public int LifetimeLargestStreak { get; private set; }

    /// <summary>The state of the treasure chest, as a JSON object.</summary>
    [SoftSaved("treasure_chest"), HardSaved("treasure_chest", Trusted.Yes)]
    public string TreasureChest
    {
        get;
        // A text that can't be read as a JSON object is dropped and the former value stays. As the
        // first value is "{}", readers can count on finding an object here.
        set => field = Json.ReadObject(value) != null ? value : field;
    } = "{}";

    /// <summary>
    /// As with GridSize, a new player keeps the initial -1, while Missing gives 1 to a returning
    /// player without the key.
    /// </summary>
    [SoftSaved("g_mult", Missing = 1f), HardSaved("g_mult", Trusted.Yes)]
    public float GoldenMultiplier { get; set; } = -1;

    [SoftSaved("dct_seen"), HardSaved("dct_seen", Trusted.Yes)]
    public int DailyChallengeTutorialStatus { get; set; }

    [SoftSaved("qkpy")]
    public bool QuickPlayEnabled { get; set; }

    /// <summary>
    /// Only the day counts. IsQuickPlayActive turns false as soon as DateTimeCheat.Today is another
    /// day, even if QuickPlayEnabled is still true.
    /// </summary>
    [SoftSaved("qkpya")]
    public DateTime QuickPlayTrackingTimestamp { get; set; }

    [SoftSaved("d0ux")]
    public bool D0UxSwitch { get; set; }

    // Goals
    [SoftSaved("goal_extra_words"), HardSaved("goal_extra_words")]
    public int GoalExtraWords { get; set; }

    [SoftSaved("goal_use_hints"), HardSaved("goal_use_hints")]
    public int GoalUseHints { get; set; }

    [SoftSaved("goal_golden_curr"), HardSaved("goal_golden_curr")]
    public int GoalGoldenCurrency { get; set; }

    [SoftSaved("goal_daily_chal"), HardSaved("goal_daily_chal")]
    public int GoalDailyChallenge { get; set; }

    [SoftSaved("goal_twitter_post"), HardSaved("goal_twitter_post")]
    public int GoalTwitterPosts { get; set; }

    [SoftSaved("goal_friend_invite"), HardSaved("goal_friend_invite")]
    public int GoalFriendInvites { get; set; }

    // The alphabet collection
    [SoftSaved("ab_curr_coll_ind"), HardSaved("ab_curr_coll_ind", Trusted.Yes)]
    public int AbCurrentCollectionIndex { get; set; }

    [SoftSaved("ab_tot_coll_com"), HardSaved("ab_tot_coll_com", Trusted.Yes)]
    public int AbTotalCollectionsComplete { get; set; }

    [SoftSaved("ab_curr_coll_bns"), HardSaved("ab_curr_coll_bns", Trusted.Yes)]
    public decimal AbCurrentCollectionBonus { get; set; }

    [SoftSaved("ab_curr_coll_box"), HardSaved("ab_curr_coll_box", Trusted.Yes)]
    public IReadOnlyList<string> AbCurrentCollectionBox { get; set; } = [];

    [SoftSaved("ab_curr_coll_prg"), HardSaved("ab_curr_coll_prg", Trusted.Yes)]
    public IReadOnlyList<string> AbCurrentCollectionProgress { get; set; } = [];

    [SoftSaved("ab_next_lvl"), HardSaved("ab_next_lvl", Trusted.Yes)]
    public int AbNextLevel { get; set; }

    [SoftSaved("ab_curr_lng"), HardSaved("ab_curr_lng", Trusted.Yes)]
    public string AbCurrentLanguage { get; set; } = "";

    [SoftSaved("ab_tot_red"), HardSaved("ab_tot_red", Trusted.Yes)]
    public int AbLifetimeRedraws { get; set; }

    // The category packs
    /// <summary>The number of finished levels, by the pack's id.</summary>
    public IReadOnlyDictionary<int, int> CategoryPacksProgress { get; set; } = new Dictionary<int, int>();

    /// <summary>How many packs have to be finished for the next reward.</summary>
    public int CategoryRewardTargetPacks
    {
        // Limited on reading, not on writing, so the stored number follows when the economy's
        // limits change. With a goal of 3 and a maximum of 10, a stored 0 reads as 3 and a stored
        // 25 as 10. If the limits ever cross, the goal wins.
        get => Math.Max(Econ.CategoryCompletionGoal, Math.Min(field, Econ.CategoryCompletionGoalMax));
        set;
    }

    /// <summary>How many packs were finished since the last reward.</summary>
    public int CategoryRewardCurrentPacks { get; set; }

    [SoftSaved("categories"), HardSaved("categories", Trusted.Yes)]
    public string CategoriesJson
    {
        get
        {
            // The dictionary is compared by reference and the two numbers by value. To change the
            // progress, assign a new dictionary: an entry changed in place would go unnoticed, and
            // the old text would still be returned. The first read always builds the text, since
            // the remembered dictionary is still null.
            var categories = (CategoryPacksProgress, CategoryRewardTargetPacks, CategoryRewardCurrentPacks);
            if (categories != writtenCategories) // it is read in every frame
            {
                writtenCategories = categories;
                field = Json.Write(new Dictionary<string, object>
                {
                    ["ctpk_lvls"] = CategoryPacksProgress,
                    ["ctpk_rewtar"] = CategoryRewardTargetPacks,
                    ["ctpk_rewcur"] = CategoryRewardCurrentPacks,
                });
            }

            return field;
        }

        // The text itself isn't kept. It is spread over the three properties, from which the
        // getter builds its own, so any other member of the object is lost.
        private set => ParseCategoryPacksPlayerData(value);
    } = "";

    /// <summary>Whether the game starts in the level instead of the lobby for the rest of the day.</summary>
    public bool IsQuickPlayActive => QuickPlayEnabled && QuickPlayTrackingTimestamp.Date == DateTimeCheat.Today;

    /// <summary>
    /// The threshold itself doesn't count yet: with a threshold of 5, the sixth ad without a click
    /// makes the difference.
    /// </summary>
    public bool NonClicker => AdsNotClicked > AdsManager.Instance.NonClickerThreshold;

    /// <summary>
    /// Asked for anew at each use, so the limits come from the economy that is valid at that
    /// moment.
    /// </summary>
    static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// With a record of 12, a streak of 7 changes nothing and one of 15 replaces it, so callers
    /// needn't compare first.
    /// </summary>
    public void SetLifetimeLargestStreak(int streak) => LifetimeLargestStreak = Math.Max(LifetimeLargestStreak, streak);

    /// <summary>
    /// Has to run before the first Save, which would otherwise write the defaults over the stored
    /// values. For a new player the initial values simply stay.
    /// </summary>
    public void Load(bool isNew)
    {
        if (isNew)
            return;

        // Covers the properties marked SoftSaved. The token isn't one of them and is read
        // separately below.
        saver.SoftLoad();
        // An earlier version stored the token as readable text. The next save doesn't.
        FbAccessToken = CPlayerPrefs.GetString(AccessToken, defaultValue: Stage.Settings.GetString(AccessToken));
    }

    /// <param name="writePrefs">Whether to save the settings to the disk, too, at the end of the frame.</param>
    public void Save(bool writePrefs)
    {
        // Writes everything, changed or not. Player.HardReset relies on this: it puts a new object
        // in place, and this call replaces the former player's values with the defaults.
        saver.SoftSaveFull();
        KeepToken();
        if (writePrefs)
            PrefsSerializationManager.SavePlayerPrefs();
    }

    /// <summary>Writes all changes into the settings.</summary>
    public void KeepChanges()
    {
        // Player calls this while the settings are being collected. The saver doesn't handle the
        // token, which therefore needs its own comparison, so that it is enciphered only after a
        // change.
        saver.SoftSaveChanged();
        if (FbAccessToken != keptToken)
            KeepToken();
    }

    /// <summary>Adds the values that the server stores to the player's record.</summary>
    public void AddHardSaves(IDictionary<string, object?> record) => saver.AddHardSavesToDictionary(record);

    /// <summary>
    /// Reads the values that are in every reply of the server. They may be older than what the player has bought or
    /// watched since the request.
    /// </summary>
    public void UpdateData(JsonDictionary record)
    {
        OnlineFbId = record.GetString("word_fbid", OnlineFbId);
        // Only a later end is taken. If a purchase has just moved the end to day 10, a reply to an
        // older request that still says day 3 is ignored. Date gives null for a missing or
        // impossible number, and then nothing changes either.
        if (Player.Date(record, "no_ads_end") is { } end && end > NoAdsEndTime)
            NoAdsEndTime = end;
        // The larger count wins: with 12 videos here, a late reply that says 11 doesn't take one
        // away.
        IncentivisedVideosWatched = Math.Max(IncentivisedVideosWatched, record.GetInt("total_ivds"));
        // Looks at whether the key is there, not at its value. A reply without it clears the flag,
        // but a reply with it can't set the flag: that is left to the saver in TrustServerData.
        VerifiedEmail &= record.Contains("verified_email");
    }

    /// <summary>Takes over the server's record, which is further ahead than this one.</summary>
    public void TrustServerData(JsonDictionary record)
    {
        // Has to come first. It prefers newer local values, and the steps below then let the
        // winning record overrule them.
        UpdateData(record);
        // Here an earlier end counts as well: day 3 from the server replaces day 10. Without a
        // readable date, the end stays as it is.
        NoAdsEndTime = Player.Date(record, "no_ads_end") ?? NoAdsEndTime;
        saver.TrustServerData(record.Data);
        // The alphabet's values can also lie in an object of their own, under the same keys, hence
        // a second pass. Without that object, the pass gets an empty dictionary and changes
        // nothing.
        saver.TrustServerData(record.GetDictionary("alphabet_progress") ?? []);
        // Posted after the properties above are replaced, so that handlers find the new ones.
        // Player sets IsBack and starts the stage over only after this method has returned.
        Bus.Post(null, Notifications.OnServerDataReceived);
    }

    /// <summary>
    /// The values are meant for the player who takes this one's place. So the saver gets that
    /// player's settings as well, and no event is posted.
    /// </summary>
    internal void Introduce(JsonDictionary record, IDictionary<string, object> settings) =>
        saver.TrustServerData(record.Data, settings);

    /// <summary>
    /// Remembers the token before writing it, so that KeepChanges can tell whether it has changed
    /// since. An empty token removes the entry instead of storing an enciphered empty text.
    /// </summary>
    void KeepToken()
    {
        keptToken = FbAccessToken;
        if (keptToken != "")
            CPlayerPrefs.SetString(AccessToken, keptToken);
        else
            CPlayerPrefs.DeleteKey(AccessToken);
    }

    /// <summary>
    /// Reads what the getter of CategoriesJson has written. Members that are missing leave their
    /// property as it is.
    /// </summary>
    void ParseCategoryPacksPlayerData(string json)
    {
        var categories = new JsonDictionary(Json.ReadObject(json));
        if (categories.Contains("ctpk_lvls"))
        {
            // Filled completely before it is assigned. The new reference is also what makes the
            // getter of CategoriesJson build its text again. The old progress is replaced and not
            // merged, so packs that the text doesn't name are gone.
            var progress = new Dictionary<int, int>();
            foreach (var (pack, levels) in categories.GetDictionary("ctpk_lvls") ?? [])
            {
                // JSON has only texts as names, so the ids have to be parsed back. From {"12": 5,
                // "x": 3}, pack 12 gets 5 levels and the other entry is skipped without spoiling
                // the rest.
                if (int.TryParse(pack, out var id) && int.TryParse($"{levels}", out var count))
                    progress[id] = count;
            }

            CategoryPacksProgress = progress;
        }

        CategoryRewardCurrentPacks = categories.GetInt("ctpk_rewcur", CategoryRewardCurrentPacks);
        // A number from the text is stored unlimited, and the getter limits it. If it is missing,
        // the fallback comes from that getter, so the already limited number is stored.
        CategoryRewardTargetPacks = categories.GetInt("ctpk_rewtar", CategoryRewardTargetPacks);
    }
}
