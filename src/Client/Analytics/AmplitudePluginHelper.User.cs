/*
 * Builds two sets of values for an event: a fresh dictionary about the player, and extra entries
 * written straight into the caller's event data. Describe runs the steps in a fixed order, from
 * the core's values through the features and the listeners of Reports to the product's own hooks.
 * The order matters because a later step that assigns a key replaces an earlier value, while steps
 * that use TryAdd keep what is already there. Describing an event also changes state: it consumes
 * the access point held in Our, so a second call for the same event would report it as empty.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.GoldenMultiplier;
using Properties = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client;

// This part describes the player as far as the core knows them. Features add what they know through Reports.
public static partial class AmplitudePluginHelper
{
    /// <summary>
    /// AnalyticsStandIn compares keys with this constant to keep the address out of its file, so
    /// the address must be stored under this key and no other.
    /// </summary>
    public const string UserEmail = "user_email";

    /// <summary>
    /// Both limits are exclusive: 29 clicks do not make an ad whale but 30 do, and a total of
    /// exactly 250 is not yet a super whale.
    /// </summary>
    const int WhaleDollars = 250, WhaleClicks = 29;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameplayBehavior Gameplay => App.GetBehavior().GameplayBehavior;

    /// <summary>Adds the common properties to an event. If one step fails, the others still run.</summary>
    /// <returns>The user properties that are sent with the event.</returns>
    internal static Properties Describe(string eventName, Properties data)
    {
        var user = new Properties(capacity: 160);
        // A step that throws halfway leaves the entries it has already written, so the result may
        // be partial but is still returned.
        Log.Try(() => InjectRegularGlobals(user), "The player could not be described");
        Log.Try(() => InjectFeatureGlobals(user), "InjectFeatureGlobalsError");
        Reports.Current.OnReportingUser.Raise(user);
        // This comes after the listeners because it uses TryAdd: an "Access Point" that a listener
        // has set is kept, though the stored one is still consumed.
        InjectAccessPoint(eventName, user);
        Log.Try(() => InjectMetaData(data), $"Level and coins could not be added to {eventName}");
        Log.Try(() => Meta.AppendUserProperties(user), "The product could not describe the player");
        Log.Try(() => Meta.AppendCommonEventProperties(data), $"The product could not add to {eventName}");
        return user;
    }

    internal static void InjectDevice(Properties user)
    {
        user[Events.BUCKET] = App.Player.PlayerBucket;
        user[Events.PROCESSOR_TYPE] = DeviceProperties.ProcessorType;
        user[Events.PROCESSOR_COUNT] = $"{Environment.ProcessorCount}";
        user[Events.SYSTEM_MEMORY_SIZE] = DeviceProperties.MaxMemory;
        user[Events.GRAPHICS_MEMORY_SIZE] = "0"; // there is no common way to ask a driver for it
        (user[Events.GRAPHICS_DEVICE_NAME], user[Events.GRAPHICS_DEVICE_VENDOR]) = Stage.Current.Host.Graphics;
    }

    /// <summary>Adds user properties that tell how the player uses features.</summary>
    public static void InjectFeatureGlobals(Properties user)
    {
        var player = App.Player;
        var counters = App.Player.Properties;
        // Where a feature isn't supported its keys are left out, so that a missing key can be told
        // from a count of zero.
        if (Meta.DailyChallengeSupported)
        {
            user["Lifetime DC Stars"] = player.DcStars;
            user["Lifetime Challenge Hints"] = counters.LifetimeDCHints;
            user["Daily Challenge Tutorial Status"] = counters.DailyChallengeTutorialStatus;
        }

        if (Gameplay.SupportExtraWords)
            user["Extra Required Words Levels"] = MainController.ExtraWordLevelsPerChapter;
        if (Gameplay.SupportSkipTutorial)
            user["Skip Tutorial"] = counters.SkippedTutorial;
        if (Gameplay.SupportAdvancedPlayerPopup)
            user["Skip Advanced Used"] = counters.AdvancedSkipLevel;
        user["Lifetime Definitions Viewed"] = counters.LifetimeDefinitionsViewed;
        user["Goal Extra Words"] = counters.GoalExtraWords;
        user["Goal Use Hints"] = counters.GoalUseHints;
        user["Goal Golden Currency"] = counters.GoalGoldenCurrency;
        user["Goal Daily Challenge"] = counters.GoalDailyChallenge;
        user["Goal Twitter Post"] = counters.GoalTwitterPosts;
        user["Goal Friend Inviter"] = counters.GoalFriendInvites;
        user["Story Mode Vote"] = counters.StoryModeVote;
        user["Lifetime Alphabet Collections Completed"] = counters.AbTotalCollectionsComplete;
        user["Lifetime Alphabet Redraw Used"] = counters.AbLifetimeRedraws;
        user["Levels Removed"] = player.LevelsRemoved;
        user["Lifetime VIP Purchases"] = counters.LifetimeVipPartyPurchases;
        user["Lifetime Largest Word Streak"] = counters.LifetimeLargestStreak;
        user["User IQ"] = counters.PlayerIQ;
        // Stays false up to and including FTUXLevel, even if the knob has blocked the tutorial.
        // With an FTUXLevel of 3, a blocked player reports false at level 3 and true at level 4.
        user["FTUX Was Disabled"] = Meta.PlayerLevel > Meta.FTUXLevel && counters.FTUXWasBlockedByKnob;
        user["Difficulty Setting"] = Meta.SupportsDifficultySetting
            ? $"{DifficultySettingManager.Instance.GetMode()}"
            : "Not supported in this game";
        if (Meta.SupportsNonAlphabeticalOrder)
            user["Required Words Jumble"] = WordRegion.EnabledNonAlphabeticalWords;
        // Without a controller the comparison is null == true, which gives false, so the key is
        // written either way.
        user["Mega Hint Discount Active"] = TZMegaHintController.Instance?.Offer.IsAvailable == true;
        var multiplier = GoldenMultiplierManager.Available;
        // Holds the boolean false, not 0, when there is no multiplier, and otherwise a float.
        // Whatever reads this key must accept both types.
        user["Golden Multiplier"] = multiplier == null ? false : (float)multiplier.GetCurrentBaseMultiplier;
        user["Total Multiplier"] = multiplier == null ? false : (float)multiplier.GetCurrentGoldenMultiplier;
        Meta.InjectGameSpecificGlobals(user);
    }

    /// <summary>
    /// TryAdd lets an event bring its own "level" or "coins", for instance a balance from before a
    /// purchase; the current values only fill the gaps.
    /// </summary>
    static void InjectMetaData(Properties data)
    {
        data.TryAdd("level", Meta.GetLevelForTracking());
        data.TryAdd("coins", $"{App.Player.Credits}");
    }

    static void InjectRegularGlobals(Properties user)
    {
        var player = App.Player;
        var counters = App.Player.Properties;
        user["google_ad_id"] = DeviceIdPlugin.GetGoogleAdId();
        user["fbauid"] = Stage.Settings.GetString(NativeCallbacks.StoredSocialId);
        user["alt_payer"] = Stage.Settings.GetInt("altPayer") == 1;
        user["unity_crashed"] = Stage.Settings.GetInt("unity_crashed") == 1;
        user["Current Language"] = Meta.GetCurrentLanguage();
        user["imported_user"] = counters.Imported ? 1 : 0;
        user["imported_old_support_id"] = counters.OldSupportId;
        if (AdSegmentation.Segment is { Length: > 0 } segment)
            user["Adjust Segment"] = segment;
        InjectDevice(user);
        user["low_end_device"] = CompanyDevices.Instance.IsLowEndDevice;
        // Both keys are left out while there is no audio controller, rather than reported as off.
        if (TZAudioController.Instance is { } audio)
            (user["Music On"], user["Sound On"]) = (audio.IsMusicEnabled(), audio.IsSoundEnabled());
        user["Notifications On"] = LocalNotificationsPlugin.AllOn;
        if (player.Email != "")
            user[UserEmail] = player.Email;
        if (Meta.SupportsFBConnect)
            user["connected_to_fb"] = counters.OfflineFbId != "";
        // Counts whole days and drops the rest: 47 hours after the account was created gives 1.
        user["User Age"] = (DateTimeCheat.UtcNow - player.CreatedAt).Days;
        user["Last Seen"] = counters.LastSeenDateString;
        user["Experiment Name"] = player.ExN;
        user["Level"] = Meta.PlayerLevel;
        user["coin_balance"] = $"{player.Credits}";
        user["Gems"] = player.Gems;
        user["Lifetime Prize Balloon Tapped"] = counters.PrizeBalloonTapped;
        user["Lifetime Prize Balloon Appearance"] = counters.PrizeBalloonAppeared;
        InjectSpending(user, player);
        InjectHints(user, player, counters);
    }

    /// <summary>
    /// Some flags here are the texts "True" and "False" and others real booleans. Keep each type,
    /// because a changed one reaches the service as a different value.
    /// </summary>
    static void InjectSpending(Properties user, Player player)
    {
        user["ads_clicked"] = player.NumAdClicks;
        user["ad_whale"] = $"{player.NumAdClicks > WhaleClicks}";
        user["purchaser"] = $"{player.TotalPurchased > 0}";
        user["Network Purchaser"] = $"{player.IsNetworkPurchaser}";
        user["repeat_purchaser"] = player.NumPurchase > 1;
        user["super_whale"] = player.TotalPurchased > WhaleDollars;
        user["Lapsing Purchaser"] = player.IsLapsingPurchaser;
        user["Lapsing Non-purchaser"] = player.IsLapsingNonPurchaser;
        user["total_transactions"] = player.NumPurchase;
        user["total_purchase"] = player.TotalPurchased;
    }

    static void InjectHints(Properties user, Player player, PlayerProperties counters)
    {
        user["Hint Balance"] = player.Hints;
        user["Picker Hint Balance"] = player.HintPicker;
        user["Mega Hint Balance"] = player.MegaHints;
        // Adds up six counters, including kinds of hints that the game doesn't support and whose
        // own keys are left out below. Free and struggle hints are reported separately and aren't
        // added. Counts of 10, 2, 3, 1, 4 and 0 give 20.
        user["Lifetime Hint Usage"] = counters.LifetimeHints + counters.LifetimeDCHints + counters.LifetimeHintPickers +
            counters.LifetimeMegaHints + counters.LifetimeCheckHints + counters.MGHintsCount;
        user["Lifetime Original Hints"] = counters.LifetimeHints;
        user["Lifetime Free Hints"] = counters.LifetimeFreeHints;
        user["Lifetime Struggle Hints"] = counters.LifetimeStruggleHints;
        if (Gameplay.SupportsPickerHint)
            user["Lifetime Picker Hints"] = counters.LifetimeHintPickers;
        if (Gameplay.SupportsMegaHint)
            user["Lifetime Mega Hints"] = counters.LifetimeMegaHints;
        if (Gameplay.SupportsCheckHint)
            user["Lifetime Checks Used"] = counters.LifetimeCheckHints;
    }

    static void InjectAccessPoint(string eventName, Properties user)
    {
        user.TryAdd("Access Point", $"{Our.Last}");
        // With nothing to consume, the testers' log gets no entry; "Access Point" has been written
        // all the same.
        if (Our.Last == FeatureAccessPoints.EMPTY)
            return;

        // Must come before the reset, since the entry names the access point that is about to be
        // cleared.
        Record($"** {eventName} event consumed accesspoint {Our.Last} **\n");
        // Sets the state directly, because the setter of LastFeatureAccessPoint would log the
        // reset with a stack trace on company devices.
        Our.Last = FeatureAccessPoints.EMPTY;
    }
}
