namespace Glyphora.Client;

/// <summary>
/// What time it is, and whose. <see cref="ServerNow"/> is for whatever a server has dated, such as an event's end.
/// <see cref="Now"/>, <see cref="UtcNow"/> and <see cref="Today"/> are for the player's own day, and go by the device's
/// clock, which may be wrong. Testers on company devices can move them all.
/// </summary>
public sealed class DateTimeCheat
{
    const string StoredSeconds = "DebugTimeDateCheat";
    const int SecondsInDay = 86400;

    static readonly TimeSpan Correction = TimeSpan.FromHours(1);

    int seconds = Stage.Settings.GetInt(StoredSeconds);

    public static DateTime Now => DeviceNow.AddSeconds(Seconds);
    public static DateTime UtcNow => DeviceUtcNow.AddSeconds(Seconds);
    public static DateTime Today => Now.Date;

    /// <summary>The server's time, which is right on a device whose clock isn't.</summary>
    public static DateTime ServerNow => IsTestDevice ? UtcNow : ServerHandler.ServerTime;

    /// <summary>By how many seconds a tester has moved the time; 0 on everybody else's device.</summary>
    public static int Seconds => IsTestDevice ? One.seconds : 0;

    /// <summary>The same number, even on a device where it has no effect.</summary>
    public static int AdjustedSeconds => One.seconds;

    static DateTime DeviceNow => Stage.Current.Calendar.GetLocalNow().DateTime;
    static DateTime DeviceUtcNow => Stage.Current.Calendar.GetUtcNow().UtcDateTime;
    static bool IsTestDevice => CompanyDevices.Instance.CompanyDevice;
    static DateTimeCheat One => Stage.One<DateTimeCheat>();

    /// <summary>Whether a waiting time is over.</summary>
    /// <param name="longest">
    /// The longest possible wait. If the end is later by more than a clock is corrected every day, it was wrong then.
    /// </param>
    public static bool IsOver(DateTime end, TimeSpan longest) => UtcNow > end || end - UtcNow > longest + Correction;

    public static string GetSimulatedDate() => $"{GetSimulatedDateTime():d} {GetSimulatedDateTime():t}";
    public static DateTime GetSimulatedDateTime() => DeviceNow.AddSeconds(One.seconds);
    public static DateTime GetSimulatedUTCDateTime() => DeviceUtcNow.AddSeconds(One.seconds);

    /// <param name="postNotification">Whether to tell features to read the time again.</param>
    public static void AddSeconds(int secondsCount, bool postNotification)
    {
        One.seconds += secondsCount;
        Stage.Settings.SetInt(StoredSeconds, One.seconds);
        if (postNotification)
            Bus.Post(null, Notifications.OnDeferredReady);
    }

    public static void AddDays(int daysCount, bool postNotification) =>
        AddSeconds(daysCount * SecondsInDay, postNotification);

    public static void ResetDate()
    {
        One.seconds = 0;
        Stage.Settings.DeleteKey(StoredSeconds);
        Bus.Post(null, Notifications.OnDeferredReady);
    }
}
