namespace Glyphora.Client;

/// <summary>
/// The game's date and time. Everything that depends on them reads them here, so that testers on the maker's devices
/// can travel in time.
/// </summary>
public sealed class DateTimeCheat
{
    const string StoredSeconds = "DebugTimeDateCheat";
    const int SecondsInDay = 86400;

    int seconds = Stage.Settings.GetInt(StoredSeconds);

    public static DateTime Now => DeviceNow.AddSeconds(Seconds);
    public static DateTime UtcNow => DeviceUtcNow.AddSeconds(Seconds);
    public static DateTime Today => Now.Date;

    /// <summary>The server's time, which no change of the device's clock moves.</summary>
    public static DateTime ServerNow => IsTestDevice ? UtcNow : ServerHandler.ServerTime;

    /// <summary>How far testers have travelled; 0 on everybody else's device.</summary>
    public static int Seconds => IsTestDevice ? One.seconds : 0;

    /// <summary>The same on any device.</summary>
    public static int AdjustedSeconds => One.seconds;

    static DateTime DeviceNow => Stage.Current.Calendar.GetLocalNow().DateTime;
    static DateTime DeviceUtcNow => Stage.Current.Calendar.GetUtcNow().UtcDateTime;
    static bool IsTestDevice => CompanyDevices.Instance.CompanyDevice;
    static DateTimeCheat One => Stage.One<DateTimeCheat>();

    /// <summary>Whether a pause is over, in UTC.</summary>
    /// <param name="longest">No pause lasts longer. An end beyond it was set by a clock that ran ahead.</param>
    public static bool IsOver(DateTime end, TimeSpan longest) => UtcNow > end || end - UtcNow > longest;

    public static string GetSimulatedDate() => $"{GetSimulatedDateTime():d} {GetSimulatedDateTime():t}";
    public static DateTime GetSimulatedDateTime() => DeviceNow.AddSeconds(One.seconds);
    public static DateTime GetSimulatedUTCDateTime() => DeviceUtcNow.AddSeconds(One.seconds);

    /// <param name="postNotification">Whether features shall read their times again.</param>
    public static void AddSeconds(int secondsCount, bool postNotification)
    {
        One.seconds += secondsCount;
        Stage.Settings.SetInt(StoredSeconds, One.seconds);
        PrefsSerializationManager.SavePlayerPrefs();
        if (postNotification)
            NotificationCenter.DefaultCenter.PostNotification(null, Notifications.OnDeferredReady);
    }

    public static void AddDays(int daysCount, bool postNotification) =>
        AddSeconds(daysCount * SecondsInDay, postNotification);

    public static void ResetDate()
    {
        One.seconds = 0;
        Stage.Settings.DeleteKey(StoredSeconds);
        PrefsSerializationManager.SavePlayerPrefs();
        NotificationCenter.DefaultCenter.PostNotification(null, Notifications.OnDeferredReady);
    }
}
