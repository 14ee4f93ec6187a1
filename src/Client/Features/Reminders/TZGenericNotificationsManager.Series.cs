using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.DailyChallenge;
using static Glyphora.Client.NotificationType;

namespace Glyphora.Client.Features.Reminders;

// Two series that bring the player back to the calendar: one reminder for the next day of who comes every day, and one
// for each day that others stay away. Each is made anew from what is true now. They go by the device's clock.
public sealed partial class TZGenericNotificationsManager
{
    const int LapsedHour = 10;
    const string Calendar = "dbc", Challenge = "dc", Workout = "g";

    /// <summary>The calendar has a picture for each of the first seven days; later ones take two in turns.</summary>
    static readonly string[] CalendarPictures = ["d1", "d2", "d3", "d4", "d5", "d6", "d7", "d8_v1", "d8_v2"];

    static readonly NotificationType[]
        Consecutive = [DBC_CONSECUTIVE_USER_LOGIN, CONSECUTIVE_USER_DAILY_CHALLENGE, CONSECUTIVE_USER_GENERIC_WORKOUT],
        Lapsed = [DBC_LAPSED_USER_LOGIN, LAPSED_USER_DAILY_CHALLENGE, LAPSED_USER_GENERIC_WORKOUT];

    readonly Dictionary<int, Pictures> dbcImgs = [];
    readonly List<Pictures> gImgs = [];
    Pictures dcImgs;
    string notifV2Url = NotificationInfo.NotifURL;
    bool notifV2Enabled, initDBCNotifications;

    readonly record struct Pictures(string Collapsed, string Expanded);

    /// <summary>For the consecutive series.</summary>
    public int NotifV2Time { get; } = 10;

    public int MaxLapsedDay { get; private set; } = 120;

    // Which reminders of the two series there are: C for the consecutive one, L for the lapsed one.
    public bool DBCCUNotifEnabled { get; private set; }
    public bool DBCLUNotifEnabled { get; private set; }
    public bool DCCUNotifEnabled { get; private set; }
    public bool DCLUNotifEnabled { get; private set; }
    public bool GCUNotifEnabled { get; private set; }
    public bool GLUNotifEnabled { get; private set; }

    static TZDailyBonusManager? Bonus => TZDailyBonusManager.Instance;

    /// <summary>Nobody is reminded of what they can't play yet.</summary>
    static bool HasChallenge => TZDailyChallengeManager.Instance != null &&
        TZDailyChallengeManager.FeatureAvailable && TZDailyChallengeManager.CurrentLanguageSupported;

    /// <summary>What is scheduled, for testers.</summary>
    static IReadOnlyList<string> Notes
    {
        get => App.Player.QueueUpLPNs;
        set => App.Player.QueueUpLPNs = value;
    }

    /// <summary>What the section doesn't name stays as it is.</summary>
    public void OnLocalNotificationUpdateFromServer(JsonDictionary section)
    {
        notifV2Enabled = section.Setting("en", notifV2Enabled);
        MaxLapsedDay = section.Setting("mld", MaxLapsedDay, 0, 366);
        notifV2Url = section.GetSafeString("url", notifV2Url);

        if (section.GetJsonDictionary(Calendar) is { } calendar)
        {
            DBCCUNotifEnabled = calendar.Setting("c_en", DBCCUNotifEnabled);
            DBCLUNotifEnabled = calendar.Setting("l_en", DBCLUNotifEnabled);
            dbcImgs.Clear();
            foreach (var (index, day) in CalendarPictures.Index())
                ParseNotifV2Images(calendar.GetJsonDictionary(day), index + 1);
        }

        if (section.GetJsonDictionary(Challenge) is { } challenge)
        {
            DCCUNotifEnabled = challenge.Setting("c_en", DCCUNotifEnabled);
            DCLUNotifEnabled = challenge.Setting("l_en", DCLUNotifEnabled);
            dcImgs = new(
                Address(challenge, "mc_c", dcImgs.Collapsed), Address(challenge, "mc_e", dcImgs.Expanded));
        }

        if (section.GetJsonDictionary(Workout) is { } workout)
        {
            GCUNotifEnabled = workout.Setting("c_en", GCUNotifEnabled);
            GLUNotifEnabled = workout.Setting("l_en", GLUNotifEnabled);
            gImgs.Clear();
            foreach (var pictures in new[] { "g1", "g2" }.Select(workout.GetJsonDictionary).OfType<JsonDictionary>())
                gImgs.Add(Read(pictures));
        }

        if (initDBCNotifications)
            return;

        ScheduleDBCNotifications();
        initDBCNotifications = true;
    }

    public void ScheduleDBCNotifications()
    {
        Log.Note("Schedule DBC Notifications");
        if (!notifV2Enabled)
            return;

        LocalNotificationsPlugin.KillNotification(BONUS_CREDITS); // the older one
        ScheduleDBCLapsedUserNotifs();
        ScheduleConsecutiveLoginUserNotifs();
        App.Player.SaveState();
    }

    /// <summary>One reminder a day, for as long as the player stays away.</summary>
    /// <param name="force">For testers: those of the given days follow each other at once. Other kinds stay.</param>
    public void ScheduleDBCLapsedUserNotifs(bool force = false, int startDay = 1, int maxDay = 0)
    {
        var (first, last) = force ? (startDay, maxDay) : (1, MaxLapsedDay);
        int[] days = first >= 0 && last >= first ? [.. Enumerable.Range(first, last - first + 1)] : [];
        Cancel(force ? [.. days.Select(KindOf).Distinct()] : Lapsed);
        foreach (var day in days)
        {
            switch (KindOf(day))
            {
                case DBC_LAPSED_USER_LOGIN:
                    SendDBCLapsedLoginNotification(day, force);
                    break;
                case LAPSED_USER_DAILY_CHALLENGE:
                    SendLapsedUserDailyChallengeNotif(day, force);
                    break;
                default:
                    SendLapsedUserGenericWorkoutNotif(day, force);
                    break;
            }
        }

        static NotificationType KindOf(int day) => Lapsed[day % 2 == 1 ? 0 : day % 4 == 2 ? 1 : 2];
    }

    /// <summary>The best reason to come back: the calendar's gift, the morning's challenge, or some exercise.</summary>
    public void ScheduleConsecutiveLoginUserNotifs()
    {
        if (Bonus is not { } bonus || !TZDailyBonusManager.IsDBCAvailable)
            return;

        Cancel(Consecutive);
        var day = bonus.ConsecutiveLoginDays;
        var isMorningLeft = TZDailyChallengeManager.Instance is { TodaysProgress.MorningChallenge.Done: false };
        if (!CheckDBCConsecutiveLoginUserNotif(day) &&
            !(bonus.IsDBCTodayRewardsCollected && isMorningLeft && SendDailyMorningChallengeNotif(day)))
            SendGenericWorkoutNotif(day);
    }

    /// <returns>Whether it was scheduled. Before the hour, who has today's gift is told of something else.</returns>
    public bool CheckDBCConsecutiveLoginUserNotif(int consecutiveDay, bool force = false)
    {
        if (!DBCCUNotifEnabled ||
            !force && DeviceNow.Hour < NotifV2Time && Bonus is { IsDBCTodayRewardsCollected: true })
            return false;

        var picture = consecutiveDay < 7 ? consecutiveDay + 1 : consecutiveDay % 2 == 1 ? 8 : 9;
        var isFirstDay = !force && !TZDailyBonusManager.MetDBCAge; // the calendar begins on the second one
        Post(DBC_CONSECUTIVE_USER_LOGIN, NextMorning(force, isFirstDay), dbcImgs.GetValueOrDefault(picture),
            $"dbc{consecutiveDay}", force ? Data(("consecutive_day", consecutiveDay)) : [], isUrgent: true);
        return true;
    }

    /// <returns>Whether there is such a reminder.</returns>
    public bool SendDailyMorningChallengeNotif(int consecutiveDay, bool force = false)
    {
        if (!DCCUNotifEnabled || !HasChallenge)
            return false;

        Post(CONSECUTIVE_USER_DAILY_CHALLENGE, NextMorning(force), dcImgs, "morning_challenge2",
            ForChallenge(force, "consecutive_day", consecutiveDay));
        return true;
    }

    /// <param name="imgIdx">-1 lets the pictures take turns.</param>
    public void SendGenericWorkoutNotif(int consecutiveDay, bool force = false, int imgIdx = -1)
    {
        if (!GCUNotifEnabled)
            return;

        var turn = Bonus?.ConsecutiveLoginDays % 2 == 1 ? 0 : 1;
        Post(CONSECUTIVE_USER_GENERIC_WORKOUT, NextMorning(force), WorkoutPictures(imgIdx >= 0 ? imgIdx : turn),
            "brain_workout2", force ? Data(("consecutive_day", consecutiveDay)) : []);
    }

    public void SendDBCLapsedLoginNotification(int day, bool force = false)
    {
        if (DBCLUNotifEnabled)
        {
            Post(DBC_LAPSED_USER_LOGIN, LapsedTime(day, force), dbcImgs.GetValueOrDefault(1), "dbc1",
                force ? Data(("calendar_day", 1)) : []);
        }
    }

    public void SendLapsedUserDailyChallengeNotif(int day, bool force = false)
    {
        if (DCLUNotifEnabled && HasChallenge)
        {
            Post(LAPSED_USER_DAILY_CHALLENGE, LapsedTime(day, force), dcImgs, "morning_challenge2",
                ForChallenge(force, "calendar_day", day));
        }
    }

    public void SendLapsedUserGenericWorkoutNotif(int day, bool force = false)
    {
        if (GLUNotifEnabled)
        {
            Post(LAPSED_USER_GENERIC_WORKOUT, LapsedTime(day, force), WorkoutPictures(day / 4 % 2 == 1 ? 0 : 1),
                "brain_workout2", force ? Data(("calendar_day", day)) : []);
        }
    }

    public static void CancelDBCConsecutiveLoginNotif() => Cancel(DBC_CONSECUTIVE_USER_LOGIN);

    public static void CancelDailyMorningChallengeNotif() => Cancel(CONSECUTIVE_USER_DAILY_CHALLENGE);

    public static void CancelGenericWorkoutNotif() => Cancel(CONSECUTIVE_USER_GENERIC_WORKOUT);

    /// <summary>For testers.</summary>
    public string GetNotifFeatureSettings()
    {
        return string.Join('\n',
        [
            "Consecutive User", .. Switches(DBCCUNotifEnabled, DCCUNotifEnabled, GCUNotifEnabled), "",
            "Lapse User", .. Switches(DBCLUNotifEnabled, DCLUNotifEnabled, GLUNotifEnabled),
            $"Max Schedule Days : {MaxLapsedDay}",
        ]);

        static string[] Switches(bool calendar, bool challenge, bool workout) =>
        [
            $"DBC Notif : {Word(calendar)}", $"Daily Challenge Notif : {Word(challenge)}",
            $"Generic Notif : {Word(workout)}",
        ];

        static string Word(bool isOn) => isOn ? "Enabled" : "Disabled";
    }

    void ParseNotifV2Images(JsonDictionary? day, int key)
    {
        if (day != null)
            dbcImgs[key] = Read(day);
    }

    Pictures Read(JsonDictionary day) => new(Address(day, "c"), Address(day, "e"));

    /// <summary>A path is on the server, and often in a folder that the tuning names once.</summary>
    string Address(JsonDictionary place, string key, string held = "") => !place.Contains(key)
        ? held
        : place.GetSafeString(key) is { Length: > 0 } path && !path.Contains("://") && !path.StartsWith('/')
            ? notifV2Url + path
            : place.GetSafeString(key);

    static Dictionary<string, object?> ForChallenge(bool force, string key, int day) =>
        force ? Data((key, day), ("daily_challenge", true)) : Data(("daily_challenge", true));

    Pictures WorkoutPictures(int index) => index < gImgs.Count ? gImgs[index] : default;

    DateTime NextMorning(bool force, bool notToday = false)
    {
        var (now, morning) = (DeviceNow, DeviceNow.Date.AddHours(NotifV2Time));
        return force ? now.AddSeconds(ForcedSeconds) : now < morning && !notToday ? morning : morning.AddDays(1);
    }

    static DateTime LapsedTime(int day, bool force)
    {
        if (force)
            return DeviceNow.AddSeconds(day / 10 * 10 + ForcedSeconds);

        var firstDay = Bonus is { IsDBCTodayRewardsCollected: true } ? 1 : 0;
        return DeviceNow.Date.AddDays(day + firstDay).AddHours(LapsedHour);
    }

    /// <summary>It says nothing: its kind has words and a picture of its own, where the tuning names none.</summary>
    static void Post(
        NotificationType kind, DateTime time, Pictures pictures, string name, Dictionary<string, object?> data,
        bool isUrgent = false)
    {
        (data["notification_type"], data["content_type"]) = (name, "Image");
        PostCustomNotif(
            kind, time, pictures.Collapsed, pictures.Expanded, NotificationInterval.NO_INTERVAL, title: null,
            message: null, data, isUrgent ? NotificationPriority.HIGH : NotificationPriority.DEFAULT, !isUrgent);
        Notes = [.. Notes, $"{kind}_{VLMDateTime.SerializeInvariant(time)}"];
    }

    static void Cancel(params NotificationType[] kinds)
    {
        foreach (var kind in kinds)
        {
            var series = $"{kind}_";
            LocalNotificationsPlugin.KillNotification(kind);
            Notes = [.. Notes.Where(note => !note.StartsWith(series, StringComparison.Ordinal))];
        }
    }
}
