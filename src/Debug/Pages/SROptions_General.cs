/*
 * Offers debug tools for the whole game: device tracking, notifications, fake awards, slow
 * network, the next level's word, links, sharing and the hint picker. The state it holds describes
 * a pretend player for the daily bonus reminders: a type, a day count and two flags. Properties
 * and buttons fill these in, NotifParameters shows them, and SendDBLPN uses them to pick the one
 * reminder to send. The other tools act on shared managers, the player's settings or the server
 * and keep nothing here.
 */
using System.Text;
using Glyphora.Client.Features.Cup;
using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.DailyVerse;
using Glyphora.Client.Features.Links;
using Glyphora.Client.Features.Reminders;

namespace Glyphora.Debug;

/// <summary>Tools for the whole game: what it tracks, its reminders, what the server grants, the next level.</summary>
[Page("General")]
public sealed class SROptions_General : VelmoraSROptionsParent<SROptions_General>
{
    const string Consecutive = "Consecutive", Lapsed = "Lapsed";
    const string Push = "Push Notifications", BonusPush = "Daily Bonus Push Notifications";

    // The player whom the daily bonus' reminders are tried on.
    string lpnUserType = Consecutive;
    /// <summary>
    /// Counts login days in a row for a Consecutive player and days away for a Lapsed one.
    /// LPNLoginDays refuses numbers below zero, and SetAsLapsed cuts the count to the lapsed limit
    /// when the type changes.
    /// </summary>
    int lpnDays;

    static TZGenericNotificationsManager? Reminders => TZGenericNotificationsManager.Instance;

    /// <summary>Whether this device is tracked. Whatever value is set, the choice is turned round.</summary>
    [Option("Track As WhiteListed", order: 20)]
    public bool Tracking
    {
        get => CompanyDevices.TrackingAllowed;
        set => CompanyDevices.SwitchDevice();
    }

    /// <summary>
    /// The message is shown before the memory starts to fill, as there may be no chance to show it
    /// afterwards.
    /// </summary>
    [Option("Memory Bloat", "!CRASH!", 30)]
    public void CRASH()
    {
        Tell("BLOATING...");
        SRDebugger_Instantiator.StartBloatTheMemory();
    }

    /// <summary>Asks for a notification twice: by the player's id and by their support id.</summary>
    [Option(Push, order: 1)]
    public void SendRemoteNotification()
    {
        // The two requests go to different servers, each with a dictionary of its own, because Ask
        // adds the "valid" entry to the one it is given.
        Ask(new() { ["user_id"] = App.Player.Id }, ServerType.GAME_SERVER);
        Ask(new() { ["support"] = App.Player.Support }, ServerType.ADMIN_SERVER);

        static void Ask(Dictionary<string, object?> body, ServerType server)
        {
            body["valid"] = App.Configuration.AppConfig.DebugTag;
            App.NetworkManager.DoPost("/api/hacks/remote_notifications", body, Hear, timeout: 20, serverType: server);
        }

        static void Hear(string url, Dictionary<string, object?>? reply)
        {
            // Only a failure is reported, and it goes to the log, not to the panel.
            if (!new JsonDictionary(reply).GetBool("success"))
                Log.Warning("hack for remote notifications failed");
        }
    }

    [Option(Push, "Log LPNS", 2)]
    public void LPNsLogHUD() => View("LPNs LOG", SRDebugger_Instantiator.GetLPNsLog, staysOpen: true);

    /// <summary>
    /// Sends one login reminder for each day from 0 to 8, nine in all, then a morning challenge and
    /// two generic ones with image indexes 0 and 1. The last three use the player's real streak, or
    /// 0 without a bonus manager, not the day count set on this page.
    /// </summary>
    [Option(Push, "Send All Consecutive User Notifications", 5)]
    public void SendAllConsecutiveUserNotifications()
    {
        const int lastDay = 8;
        var streak = TZDailyBonusManager.Instance?.ConsecutiveLoginDays ?? 0;
        for (var day = 0; day <= lastDay; day++)
            Reminders?.CheckDBCConsecutiveLoginUserNotif(day, force: true);
        Reminders?.SendDailyMorningChallengeNotif(streak, force: true);
        Reminders?.SendGenericWorkoutNotif(streak, force: true, imgIdx: 0);
        Reminders?.SendGenericWorkoutNotif(streak, force: true, imgIdx: 1);
    }

    /// <summary>
    /// One call covers the range from day 1 to day 30; SendToLapsed narrows the same range to a
    /// single day by passing that day as both ends.
    /// </summary>
    [Option(Push, "Send All Lapsed User Notifications", 6)]
    public void SendAllLapsedUserNotifications() =>
        Reminders?.ScheduleDBCLapsedUserNotifs(force: true, startDay: 1, maxDay: 30);

    [Option(Push, "Log DBC LPNs", 7)]
    public void DBCLPNsLogHUD() => View("DBC LPNs LOG", SRDebugger_Instantiator.GetDBCLPNsLog, staysOpen: true);

    [Option(Push, order: 8)]
    public void SendTournamentV2Notifications() => Tournaments2Manager.Instance?.HackBlastNotifications();

    [Option(Push, order: 100)]
    public void SendAllLocalNotifications() => SRDebugger_Instantiator.StartSendingAllNofis();

    [Option(BonusPush, "DBC Notif Feature Settings", 0)]
    public string? DBCNotifFeatureSettings => Reminders?.GetNotifFeatureSettings();

    [Option(BonusPush, "Notif Parameters", 0)]
    public string NotifParameters
    {
        get
        {
            var text = new StringBuilder($"User Type : {lpnUserType}");
            // The two flags are left out for a lapsed player, since SendDBLPN doesn't read them in
            // that case.
            if (lpnUserType == Consecutive)
                text.Append($"\nConsecutive Day : {lpnDays}")
                    .Append($"\nDBC Colected : {DailyBonusCollected}")
                    .Append($"\nDaily Challenge Completed : {DCMorningCompleted}");
            else
                text.Append($"\nLapsed Day : {lpnDays}");
            return $"{text}";
        }
    }

    [Option(BonusPush, "Set as Consecutive", 1)]
    public void SetAsConsecutive() => lpnUserType = Consecutive;

    [Option(BonusPush, "Set as Lapsed", 2)]
    public void SetAsLapsed()
    {
        lpnUserType = Lapsed;
        // A lapsed day may not pass the limit, so a count carried over from the other type is cut:
        // 45 with a limit of 30 becomes 30. Without a manager the count stays as it is.
        lpnDays = Math.Min(lpnDays, Reminders?.MaxLapsedDay ?? lpnDays);
    }

    [Option(BonusPush, "LPN Login Days", 3)]
    public int LPNLoginDays
    {
        get => lpnDays;
        // Negative numbers are refused for both types, and a lapsed day must also fit
        // MaxLapsedDay. Without a manager that comparison is false, so no number is accepted for a
        // lapsed player. A refused value throws before the assignment and leaves the old count in
        // place.
        set => lpnDays = value >= 0 && (lpnUserType != Lapsed || value <= Reminders?.MaxLapsedDay)
            ? value
            : throw new FormatException("Invalid value");
    }

    [Option(BonusPush, "Daily Bonus Collected", 4)]
    public bool DailyBonusCollected { get; set; }

    [Option(BonusPush, "Morning Challenge Completed", 5)]
    public bool DCMorningCompleted { get; set; }

    /// <summary>
    /// Sends the one reminder that the player described above would get. Where it is switched off, the log says so.
    /// </summary>
    [Option(BonusPush, "Send Daily Bonus LPN", 6)]
    public void SendDBLPN()
    {
        if (Reminders is not { } reminders)
            return;

        // The order of the tests picks the kind: a lapsed player comes first, then an uncollected
        // bonus, then an unfinished challenge, and the generic reminder is what remains. With the
        // bonus collected and the challenge still open, the challenge reminder goes out.
        if (lpnUserType == Lapsed)
            SendToLapsed(reminders);
        else if (!DailyBonusCollected)
        {
            // Check only logs, so the forced reminder is requested even when its feature is off.
            // Cancelling the same kind first keeps an earlier one from arriving as well; the two
            // branches below follow the same steps.
            Check(reminders.DBCCUNotifEnabled, "Daily Bonus Calendar Notification for Consecutive User Disabled");
            TZGenericNotificationsManager.CancelDBCConsecutiveLoginNotif();
            reminders.CheckDBCConsecutiveLoginUserNotif(lpnDays, force: true);
        }
        else if (!DCMorningCompleted)
        {
            Check(reminders.DCCUNotifEnabled, "Daily Challenge Notification for Consecutive User Disabled");
            TZGenericNotificationsManager.CancelDailyMorningChallengeNotif();
            reminders.SendDailyMorningChallengeNotif(lpnDays, force: true);
        }
        else
        {
            Check(reminders.GCUNotifEnabled, "Generic Notification for Consecutive User Disabled");
            TZGenericNotificationsManager.CancelGenericWorkoutNotif();
            reminders.SendGenericWorkoutNotif(lpnDays, force: true);
        }
    }

    [Option("Awards", "Fake Credits Award (200)", 8)]
    public void HackCreditsAward() => Award("credits", 200);

    [Option("Awards", "Fake Gems Award (200)", 8)]
    public void HackGemsAward() => Award("gems", 200);

    [Option("Awards", "Fake Level Award (200)", 8)]
    public void HackLevelAward() => Award("level", 200);

    [Option("Awards", "Fake No Ads Award (200)", 8)]
    public void HackNoAdsAward() => Award("no_ads", 200);

    /// <summary>Gives the player 20, whatever the button says.</summary>
    [Option("Awards", "Fake Pets Food Award (200)", 8)]
    public void HackPetsFoodAward() => Award("pets_food", 20);

    /// <summary>
    /// The index 0, 1 or 2 picks a letter from "abc", so the kind is hint_a, hint_b or hint_c.
    /// </summary>
    [Option("Awards", "Fake (random)Hints Award (10)", 8)]
    public void HackHintsAward() => Award($"hint_{"abc"[Stage.Current.Dice.Next(3)]}", 10);

    [Option("HUDs", "Texture Memory Info", 800)]
    public void TextureMemoryInfo() => View("Texture Memory Info", SRDebugger_Instantiator.GetTextureMemoryInfo);

    [Option("Device Internet", "Toggle Slow Internet")]
    public bool SlowInternet
    {
        get => App.NetworkManager.HackThrottle;
        set => App.NetworkManager.HackThrottle = value;
    }

    /// <summary>The next level is built around this word.</summary>
    [Option("Level Gen", "Set Level Word", 7)]
    public string SetLevel
    {
        get => App.Game == GameNames.Glyphora ? KLVDataParser.Instance.QAhackedWord : "";
        set
        {
            // Other games stop before the message, so Tell doesn't announce a word that wasn't
            // set. The getter gives them an empty text.
            if (App.Game != GameNames.Glyphora)
                return;

            Tell($"Set level gen to {value}");
            KLVDataParser.Instance.QAhackedWord = value;
        }
    }

    /// <summary>The next link that is opened counts as this one.</summary>
    [Option("Deeplinks", "Set Deeplink", 7)]
    public string SetDeeplink
    {
        get => DeeplinkComponent.HACK_actionString;
        set => DeeplinkComponent.HACK_actionString = value;
    }

    [Option("Sharing Alternative", "Use Email Sharing Method")]
    public bool UsingAlternate
    {
        get => DailyBibleVerseManager.Instance?.AlternateShare == true;
        set => DailyBibleVerseManager.Instance?.AlternateShare = value;
    }

    [Option("Picker Hint Removal", "Picker Hint Removal", 999)]
    public bool PickerHintRemoval
    {
        get => App.GetGameEcon().HintPickerEnabled;
        set
        {
            // The switch and the logic version, 1 for on and 2 for off, are both set before the
            // event is raised, so listeners find matching values.
            App.GetGameEcon().HintPickerEnabled = value;
            App.GetGameEcon().HintPickerLogicVer = value ? 1 : 2;
            HintSettings.Current.PickerHintSwitched.Raise(value);
        }
    }

    /// <summary>
    /// Sends a reminder for a player who stays away. Its kind depends on the day, as it does for real players.
    /// </summary>
    void SendToLapsed(TZGenericNotificationsManager reminders)
    {
        // The kind repeats every four days: day 5 leaves 1 and day 7 leaves 3, both the calendar;
        // day 6 leaves 2, the challenge; day 8 leaves 0, as day 0 does, and is generic. The result
        // serves the first check and its message alone: the scheduler is given the day, not the
        // kind, so the two must agree on this pattern.
        var (isEnabled, kind) = (lpnDays % 4) switch
        {
            1 or 3 => (reminders.DBCLUNotifEnabled, "Daily Bonus Calendar"),
            2 => (reminders.DCLUNotifEnabled, "Daily Challenge"),
            _ => (reminders.GLUNotifEnabled, "Generic"),
        };
        Check(isEnabled, $"{kind} Notification for Lapsed User Disabled");
        Check(lpnDays <= reminders.MaxLapsedDay, "Day of Notification for Lapsed User exceed Schedule Day Limit");
        reminders.ScheduleDBCLapsedUserNotifs(force: true, lpnDays, lpnDays);
    }

    /// <summary>
    /// Warns and returns, so callers go on whether or not the condition holds.
    /// </summary>
    static void Check(bool isFine, string complaint)
    {
        if (!isFine)
            Log.Warning(complaint);
    }

    /// <summary>
    /// The first value is drawn at random on each press, so that repeated awards of the same kind
    /// and amount can be told apart.
    /// </summary>
    static void Award(string kind, int amount) =>
        ServerHandler.Instance.HackAGoddamnAward(new($"{Stage.Current.Dice.NextDouble()}", kind, amount));
}
