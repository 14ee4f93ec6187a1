using System.Globalization;

namespace Glyphora.Client.Features.DailyVerse;

/// <param name="DateKey">The day of the verse, such as 2026-12-24.</param>
/// <param name="VerseName">Book, chapter and verse.</param>
public sealed record VerseData(string DateKey, string VerseName, string Quote, string ImageName)
{
    public string ImageUrl => DailyBibleVerseManager.GetImageUrl(ImageName);
}

/// <summary>Fetches the verses up to today from the server, and shows the verse of the day once.</summary>
public sealed partial class DailyBibleVerseManager : MonoSingleton<DailyBibleVerseManager>
{
    public const string PREF_SEEN_TODAY = "pref_daily_bible_verse_seen_today";
    public const string PREF_NEXT_VERSE_TIME = "pref_daily_bible_verse_next_verse_time";
    public const string PNTitle = "LET US PRAY", PNText = "New bible verse available. Open now!";
    public const string DateFormat = "yyyy-MM-dd";

    const int SecondsUntilForced = 8;

    /// <summary>The time of the next verse if there will be none.</summary>
    public static readonly DateTime Never = new(9999, 1, 1);

    bool isFetching;

    /// <summary>
    /// Whether the lobby still has to show the verse of the day, because the server hadn't sent it in time.
    /// </summary>
    bool isAwaited;

    /// <summary>Whether the player gets verses. They exist only in English, and begin at a certain level.</summary>
    public static bool IsOn => Meta.GetCurrentLanguage() == "en" &&
        GameEcon.IsEnabledAndLevelMet(App.Player.Level, App.GetGameEcon().VerseUnlockLevel);

    public static DateTime TodaysRefreshTime => DateTimeCheat.Today.AddHours(2);

    public static DateTime TodaysPNTime => DateTimeCheat.Today.AddHours(10);

    public static string TodaysDateKey => TodaysRefreshTime.ToString(DateFormat, CultureInfo.InvariantCulture);

    public static bool SeenTodaysVerse
    {
        get => CPlayerPrefs.GetBool(PREF_SEEN_TODAY);
        set => CPlayerPrefs.SetBool(PREF_SEEN_TODAY, value);
    }

    /// <summary>When the next verse is due.</summary>
    public static DateTime? NextVerseTime
    {
        get => CPlayerPrefs.GetString(PREF_NEXT_VERSE_TIME) is { Length: > 0 } time
            ? VLMDateTime.ParseInvariant(time, default)
            : null;
        set => CPlayerPrefs.SetString(
            PREF_NEXT_VERSE_TIME, value is { } time ? VLMDateTime.SerializeInvariant(time) : "");
    }

    /// <summary>
    /// For testers: whether the album shows pictures. Otherwise, it shows dates and names in their place.
    /// </summary>
    public bool LoadThumbnail { get; set; } = true;

    /// <summary>A switch for testers that has no effect.</summary>
    public bool AlternateShare { get; set; }

    /// <summary>The verse of the day; null until the server has sent it, and again after midnight.</summary>
    public VerseData? FreeVerse
    {
        get => field?.DateKey == TodaysDateKey ? field : null;
        private set;
    }

    /// <summary>All verses up to today, the newest first.</summary>
    public IReadOnlyList<VerseData> AllVerseDataList { get; private set; } = [];

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Whether the next verse is due. A stored time after tomorrow's verse can only come from a clock that was ahead,
    /// and is ignored.
    /// </summary>
    static bool IsTimeForNext => !(DateTimeCheat.Now < NextVerseTime) ||
        NextVerseTime > TodaysRefreshTime.AddDays(1) && NextVerseTime < Never;

    public static string GetImageUrl(string imgName) => $"/files/qotd/{GameNames.Glyphora}/original/{imgName}";

    /// <summary>For testers.</summary>
    public static void ChangeNextDailyVerseRefreshTime(int days) =>
        NextVerseTime = (NextVerseTime ?? TodaysRefreshTime.AddDays(1)).AddDays(days);

    /// <summary>
    /// Shows the verse of the day in the lobby. While another scene lies above the lobby, the verse waits, since the
    /// popup could be removed before anybody has seen it.
    /// </summary>
    /// <returns>Whether the verse is shown.</returns>
    public bool TryShowDailyVerseAtLobby()
    {
        if (!IsOn || SeenTodaysVerse && !IsTimeForNext || Meta.OverlaySceneShowing)
            return false;

        SeenTodaysVerse = false;
        SendDailyBibleVerseNotification();
        isAwaited = FreeVerse == null;
        if (FreeVerse is not { } verse)
        {
            Log.Note($"Did not find a free verse for today, {TodaysDateKey}");
            OnServerSync();
            return false;
        }

        ShowVersePopup(verse, isFlyout: false);
        return true;
    }

    /// <param name="isFlyout">Whether the player chose the verse in the album, which stays open below.</param>
    public static void ShowVersePopup(VerseData data, bool isFlyout, Action? onClose = null)
    {
        var popup = isFlyout
            ? Meta.ShowUGUIFlyOut<DailyBibleVersePopup>()
            : TZWindowManager.Instance?.ShowUGUIMonolith<DailyBibleVersePopup>();
        popup?.UpdateUI(data, onClose, notDailyVerse: isFlyout);
    }

    public void ShowCollectionPopup()
    {
        OnServerSync();
        TZWindowManager.Instance?.ShowUGUIMonolith<DailyBibleVerseCollectionPopup>();
    }

    /// <summary>Lets a reminder tell of the verse each day, from tomorrow on.</summary>
    /// <param name="force">For testers: the first comes at once.</param>
    public static void SendDailyBibleVerseNotification(bool force = false)
    {
        CancelDailyBibleVerseNotification();
        LocalNotificationsPlugin.PostNotification(
            NotificationType.DAILY_BIBLE_VERSE,
            force ? DateTimeCheat.Now.AddSeconds(SecondsUntilForced) : TodaysPNTime.AddDays(1),
            NotificationInterval.DAILY, PNTitle, PNText,
            new Dictionary<string, object?> { ["notification_type"] = "daily_verse", ["daily_verse"] = true });
    }

    /// <summary>Asks for the verses, unless today's is here.</summary>
    public void OnServerSync()
    {
        if (!IsOn)
            CancelDailyBibleVerseNotification(); // it would ring every day, for ever
        if (!IsOn || FreeVerse != null || isFetching)
            return;

        isFetching = true;
        App.NetworkManager.DoGet($"/api/qotds/{TodaysDateKey}", timeout: 20, onComplete: (_, reply) =>
        {
            isFetching = false;
            OnServerDataLoaded(new(reply));
        }, getParams: new Dictionary<string, object?> { ["since"] = FirstDateKey });
    }

    public void OnServerDataLoaded(JsonDictionary reply)
    {
        if (reply.Data.GetValueOrDefault("success") is not true)
        {
            Log.Note("Data is null");
            return;
        }

        if (reply.Contains("quotes"))
            AllVerseDataList = [.. Read(reply.GetDictionary("quotes") ?? []).Reverse()];
        if (IsTimeForNext)
            SeenTodaysVerse = false;

        FreeVerse = AllVerseDataList.LastOrDefault(verse => verse.DateKey == TodaysDateKey);
        if (FreeVerse == null)
        {
            Log.Warning($"No verses found for date: {TodaysDateKey}, exiting....");
            return;
        }

        UpdateVerseSave(TodaysDateKey, favorite: false, seenToday: true, updateFavorite: false);
        if (isAwaited && Meta.GetActiveSceneType() == SceneType.Lobby)
            TryShowDailyVerseAtLobby();
    }

    protected override void OnStart()
    {
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        OnServerSync();
    }

    void OnLocalize()
    {
        if (IsOn && SeenTodaysVerse)
            SendDailyBibleVerseNotification(); // another language, which has no verses, has cancelled it
        OnServerSync();
    }

    static void CancelDailyBibleVerseNotification() =>
        LocalNotificationsPlugin.KillNotification(NotificationType.DAILY_BIBLE_VERSE);

    static IEnumerable<VerseData> Read(Dictionary<string, object?> quotes) =>
        from day in quotes
        from verse in (day.Value as List<object?> ?? []).OfType<Dictionary<string, object?>>()
        select new VerseData(day.Key, Text(verse, "t"), Text(verse, "q"), Text(verse, "i"));

    static string Text(Dictionary<string, object?> verse, string key) =>
        verse.TryGetValue(key, out var value) ? $"{value ?? "null"}" : "";
}
