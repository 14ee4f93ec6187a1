namespace Glyphora.Client;

/// <summary>
/// Schedules and cancels the features' reminders. Reminders of the same kind add up: to replace one, cancel its kind
/// first. Times are local unless they are marked as UTC.
/// </summary>
public static class LocalNotificationsPlugin
{
    // The settings for a reminder's look.
    public const string SETTINGS_STYLE = "ns_style";
    public const string SETTINGS_IMG_URL = "ns_img_url";
    public const string SETTINGS_CUSTOM_IMG_SMALL = "ns_custom_img_s";
    public const string SETTINGS_CUSTOM_IMG_LARGE = "ns_custom_img_l";

    const string StoredSwitch = "player_notification_1";
    const int Off = 1, On = 2;

    sealed class State
    {
        public readonly List<string> Log = [];
        public string GameName = "";
        public bool Initialized;
        public bool Enabled;
        public bool Status = true;
    }

    public static string GAME_NAME => Our.GameName;

    public static bool IsInitialized => Our.Initialized;

    /// <summary>Whether reminders can be used. Until then, posting and cancelling do nothing.</summary>
    public static bool Available => Our.Enabled && Our.Initialized;

    /// <summary>
    /// Whether the player has reminders switched on. While they are off, nothing can be posted, and scheduled reminders
    /// aren't shown.
    /// </summary>
    public static bool AllOn => Our.Status;

    /// <summary>Always true, because a desktop needs no permission.</summary>
    public static bool PermissionRequested => true;

    /// <summary>A log of what was posted, cancelled and switched. Only test devices keep it.</summary>
    public static IReadOnlyList<string> QAHACK_LPNsLog => Our.Log;

    static State Our => Stage.One<State>();

    static NotificationSchedule Schedule => NotificationSchedule.Current;

    static TimeProvider Calendar => Stage.Current.Calendar;

    public static void Initialize(string gameName, bool available)
    {
        Schedule.Open();
        Our.GameName = gameName;
        Our.Status = Stage.Settings.GetInt(StoredSwitch, On) > Off;
        Our.Initialized = true;
        Our.Enabled = available;
    }

    public static bool IsNotificationEnabled()
    {
        if (!Available)
        {
            Log.Error($"LocalNotifPlugin enabled {Our.Enabled}");
            Log.Error($"LocalNotifPlugin init {Our.Initialized}");
        }
        else if (!AllOn)
            Log.Note($"LocalNotifPlugin status {AllOn}");

        return Available && AllOn;
    }

    /// <param name="message">
    /// The key of a text, which then comes in the player's language of that day, or the words themselves.
    /// </param>
    /// <param name="extraData">Data that the game gets back when the player opens the reminder.</param>
    public static void PostNotification(NotificationType kind, DateTime time, string? message, Extras? extraData) =>
        PostNotification(kind, time, null, message, extraData);

    public static void PostNotification(
        NotificationType kind, DateTime time, string? title, string? message, Extras? extraData) =>
        PostNotification(kind, time, NotificationInterval.NO_INTERVAL, title, message, extraData);

    /// <param name="useTimeModifier">At night, the reminder waits until the morning.</param>
    /// <param name="end">
    /// When the thing that the reminder tells of is over. If the morning is too late, the reminder comes in the evening
    /// before, or not at all.
    /// </param>
    public static void PostNotification(
        NotificationType kind, DateTime time, NotificationInterval interval, string? title, string? message,
        Extras? extraData, NotificationPriority priority = default, bool useTimeModifier = true,
        DateTime? end = null) =>
        PostNotif(kind, time, interval, title, message, useTimeModifier, end, extraData, priority, []);

    /// <param name="imageUrl">
    /// The address of a picture, which is fetched in advance; "/files/…" for one on the game server.
    /// </param>
    public static void PostNotifWithImage(
        NotificationType kind, DateTime time, NotificationInterval interval, string? title, string? message,
        Extras? extraData, string? imageUrl, NotificationPriority priority = default, bool useTimeModifier = true,
        DateTime? end = null) =>
        PostNotif(kind, time, interval, title, message, useTimeModifier, end, extraData, priority, new()
        {
            [SETTINGS_IMG_URL] = ReminderPictures.Fetch(imageUrl),
        });

    /// <summary>Posts a reminder with pictures from the server, which are fetched in advance.</summary>
    /// <param name="expandedImgUrl">A larger picture, for places that have room for it.</param>
    public static void PostCustomNotif(
        NotificationType kind, DateTime time, string? collapsedImgUrl, string? expandedImgUrl,
        NotificationInterval interval, string? title, string? message, Extras? extraData,
        NotificationPriority priority = default, bool useTimeModifier = true, DateTime? end = null) =>
        PostNotif(kind, time, interval, title, message, useTimeModifier, end, extraData, priority, new()
        {
            [SETTINGS_STYLE] = "custom",
            [SETTINGS_CUSTOM_IMG_SMALL] = ReminderPictures.Fetch(collapsedImgUrl),
            [SETTINGS_CUSTOM_IMG_LARGE] = ReminderPictures.Fetch(expandedImgUrl),
        });

    /// <summary>Cancels all that are scheduled of this kind.</summary>
    public static void KillNotification(NotificationType kind)
    {
        if (!Available)
            return;

        Schedule.CancelNotification(kind);
        Record($"<color=#D7F377>Cancelling:</color>\n {kind}");
    }

    /// <summary>
    /// Does nothing but write to the testers' log: reminders that were shown disappear by themselves.
    /// </summary>
    public static void Clear()
    {
        if (Available)
            Record("--Clearing LPNs--");
    }

    public static void EnableNotifications()
    {
        if (!IsInitialized)
            return;

        Our.Enabled = true;
        if (!AllOn)
            Schedule.PassOverMissed();
        Switch(on: true, "--Enabling LPNs--");
        Bus.Post(null, Notifications.OnPushNotificationsChanged);
    }

    public static void DisableNotifications()
    {
        if (!Available)
            return;

        Switch(on: false, "--Disabling LPNs--");
        Clear();
        Bus.Post(null, Notifications.OnPushNotificationsChanged);
    }

    /// <summary>Switches all reminders on: there is only one switch for all kinds.</summary>
    public static void EnableNotification(NotificationType kind) => ToggleNotification(true);

    /// <inheritdoc cref="EnableNotification"/>
    public static void DisableNotification(NotificationType kind)
    {
        ToggleNotification(false);
        KillNotification(kind);
    }

    public static void ToggleNotification(bool value)
    {
        Our.Status = value;
        Stage.Settings.SetInt(StoredSwitch, value ? On : Off);
    }

    public static NotificationType ConvertIdToNotification(string id) => (NotificationType)int.Parse(id);

    static void Switch(bool on, string line)
    {
        Record(line);
        ToggleNotification(on);
        TrackerManager.Instance.Track(Events.NOTIFICATAION_ALL, "AllNotificationsChanged", on);
    }

    static void PostNotif(
        NotificationType kind, DateTime time, NotificationInterval interval, string? title, string? message,
        bool useTimeModifier, DateTime? end, Extras? extraData, NotificationPriority priority,
        Dictionary<string, object?> settings)
    {
        if (!Available || !IsNotificationEnabled())
            return;

        // A time more than a year ago counts as now.
        var now = Calendar.GetUtcNow().UtcDateTime;
        var due = time.Year < now.Year - 1 ? now : useTimeModifier ? OfficeHours(ToUtc(time)) : ToUtc(time);
        DateTime? last = end is { } there ? ToUtc(there) : null;
        if ((due > now ? due : now) >= last)
        {
            due = OfficeHours(ToUtc(time), hours: -1);
            if (due < now)
                return;
        }

        var seconds = Math.Max(0, (long)(due - now).TotalSeconds);
        Schedule.PostNotification(new()
        {
            ["type"] = $"{(int)kind}",
            ["title"] = title ?? "",
            ["message"] = message ?? "",
            ["seconds"] = $"{seconds}",
            ["withInterval"] = interval > 0 ? "true" : "false",
            ["interval"] = $"{(int)interval}",
            ["extraData"] = extraData == null ? "{}" : Json.Write(extraData),
            ["priority"] = $"{(int)priority}",
            ["settings"] = Json.Write(settings),
        }, last);
        Record($"<color=#23D5F5>Posting:</color>\n {kind} in {seconds} seconds");
    }

    /// <summary>Converts a time to UTC, even one in the hour that is skipped when summer time begins.</summary>
    static DateTime ToUtc(DateTime time) => time.Kind == DateTimeKind.Utc
        ? time
        : DateTime.SpecifyKind(time - Calendar.LocalTimeZone.GetUtcOffset(time), DateTimeKind.Utc);

    /// <param name="hours">1 moves a time at night to the next morning, -1 to the evening before.</param>
    static DateTime OfficeHours(DateTime utc, int hours = 1)
    {
        while (AtNight(TimeZoneInfo.ConvertTimeFromUtc(utc, Calendar.LocalTimeZone)))
            utc = utc.AddHours(hours);
        return utc;
    }

    static bool AtNight(DateTime local) => local.Hour is <= 7 or > 22;

    static void Record(string line)
    {
        if (CompanyDevices.Instance.CompanyDevice)
            Our.Log.Add(line);
    }
}
