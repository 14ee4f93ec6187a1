using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.DailyChallenge;
using static Glyphora.Client.NotificationType;

namespace Glyphora.Client.Features.Reminders;

// Two series of reminders that bring players back. For players who come every day, the consecutive series has one
// reminder, for the next day. For players who stay away, the lapsed series has one for each day. Both are scheduled
// again whenever something changes. They go by the device's clock.
public sealed partial class TZGenericNotificationsManager
{
    const int LapsedHour = 10;
    const string Calendar = "dbc", Challenge = "dc", Workout = "g";

    /// <summary>
    /// The settings of the calendar's pictures: one for each of the first seven days, and two that take turns after
    /// that.
    /// </summary>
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

    /// <summary>The hour at which reminders of the consecutive series come.</summary>
    public int NotifV2Time { get; } = 10;

    public int MaxLapsedDay { get; private set; } = 120;

    // Which reminders exist: DBC is the calendar, DC the daily challenge, and G general exercise. CU is the consecutive
    // series, and LU the lapsed one.
    public bool DBCCUNotifEnabled { get; private set; }
    public bool DBCLUNotifEnabled { get; private set; }
    public bool DCCUNotifEnabled { get; private set; }
    public bool DCLUNotifEnabled { get; private set; }
    public bool GCUNotifEnabled { get; private set; }
    public bool GLUNotifEnabled { get; private set; }

    static TZDailyBonusManager? Bonus => TZDailyBonusManager.Instance;

    /// <summary>Whether the player can play daily challenges. Those who can't aren't reminded of them.</summary>
    static bool HasChallenge => TZDailyChallengeManager.Instance != null &&
        TZDailyChallengeManager.FeatureAvailable && TZDailyChallengeManager.CurrentLanguageSupported;

    /// <summary>The reminders that are scheduled, for testers.</summary>
    static IReadOnlyList<string> Notes
    {
        get => App.Player.QueueUpLPNs;
        set => App.Player.QueueUpLPNs = value;
    }

    /// <summary>Takes over the server's settings. Those that the section doesn't name stay as they are.</summary>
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

        LocalNotificationsPlugin.KillNotification(BONUS_CREDITS); // the older reminder of the daily gift
        ScheduleDBCLapsedUserNotifs();
        ScheduleConsecutiveLoginUserNotifs();
    }

    /// <summary>Schedules one reminder for each day on which the player may stay away.</summary>
    /// <param name="force">
    /// For testers: the reminders of the given days come at once, one after the other. Other kinds aren't changed.
    /// </param>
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

    /// <summary>
    /// Schedules the best reminder for the next day: of the calendar's gift, of the morning challenge, or of general
    /// exercise.
    /// </summary>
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

    /// <returns>
    /// Whether the reminder was scheduled. It isn't if the player already has today's gift, and it would come today.
    /// </returns>
    public bool CheckDBCConsecutiveLoginUserNotif(int consecutiveDay, bool force = false)
    {
        if (!DBCCUNotifEnabled ||
            !force && DeviceNow.Hour < NotifV2Time && Bonus is { IsDBCTodayRewardsCollected: true })
            return false;

        var picture = consecutiveDay < 7 ? consecutiveDay + 1 : consecutiveDay % 2 == 1 ? 8 : 9;
        var isFirstDay = !force && !TZDailyBonusManager.MetDBCAge; // the calendar begins on the second day
        Post(DBC_CONSECUTIVE_USER_LOGIN, NextMorning(force, isFirstDay), dbcImgs.GetValueOrDefault(picture),
            $"dbc{consecutiveDay}", force ? Data(("consecutive_day", consecutiveDay)) : [], isUrgent: true);
        return true;
    }

    /// <returns>False if there are no such reminders, or no challenges for the player.</returns>
    public bool SendDailyMorningChallengeNotif(int consecutiveDay, bool force = false)
    {
        if (!DCCUNotifEnabled || !HasChallenge)
            return false;

        Post(CONSECUTIVE_USER_DAILY_CHALLENGE, NextMorning(force), dcImgs, "morning_challenge2",
            ForChallenge(force, "consecutive_day", consecutiveDay));
        return true;
    }

    /// <param name="imgIdx">The number of the picture; -1 lets the pictures take turns.</param>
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

    /// <summary>
    /// The address of a picture. The tuning names the folder only once, and each picture by a path in it.
    /// </summary>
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
        var now = DeviceNow;
        var morning = DeviceNow.Date.AddHours(NotifV2Time);
        return force ? now.AddSeconds(ForcedSeconds) : now < morning && !notToday ? morning : morning.AddDays(1);
    }

    static DateTime LapsedTime(int day, bool force)
    {
        if (force)
            return DeviceNow.AddSeconds(day / 10 * 10 + ForcedSeconds);

        var firstDay = Bonus is { IsDBCTodayRewardsCollected: true } ? 1 : 0;
        return DeviceNow.Date.AddDays(day + firstDay).AddHours(LapsedHour);
    }

    /// <summary>
    /// Posts a reminder without words of its own, so that it shows the words of its kind. It also shows the picture of
    /// its kind, if the tuning names none.
    /// </summary>
    static void Post(
        NotificationType kind, DateTime time, Pictures pictures, string name, Dictionary<string, object?> data,
        bool isUrgent = false)
    {
        data["notification_type"] = name;
        data["content_type"] = "Image";
        LocalNotificationsPlugin.PostCustomNotif(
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
