using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LoveStories;

/// <summary>
/// A live event. A level that ends with a heart left opens one of nine letters, which hide a picture.
/// </summary>
public sealed class LoveStoriesFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    static LoveStoriesEventHandler? Stories => LocalGameEventLoveStoriesFeature.Handler;

    protected override void Register()
    {
        AddManager<LocalGameEventLoveStoriesFeature>();
        EventPrefabsConfig.Add<TZEventButtonProgressLoveStories>(LoveStoriesEventHandler.EVENT_ID);
        Pictures.Add(LoveArt.Heart, LoveArt.PaintHeart);
        Pictures.Add(LoveArt.Letter, LoveArt.PaintIcon);
        StoreClosing.Add(StoreCloseStep.LoveStories, _ => OfferFreeCoins());
        Reports.Current.OnReportingUser.Add(Report);

        Facts.Tell("hearts", () => Stories?.ProgressData.LeftHearts);
        Facts.Tell("story pieces", () => Stories?.Story?.FinishedPieces.Count ?? 0);
        Facts.Tell("story", () => Stories?.Story?.ID);
        Facts.Tell("stories", () => Stories?.GetRewarededPuzzlesCount() ?? 0);
    }

    static bool OfferFreeCoins()
    {
        if (PurchaseProxy.CurrentPurchasePoint != TrackerPurchasePoints.Love_Stories_OOC)
            return false;

        AdsUIController.Instance?.TryShowPromptVideo(TrackerPurchasePoints.Love_Stories_OOC, showAsFlyout: true);
        return true;
    }

    static void Report(Dictionary<string, object?> user)
    {
        if (LoveStoriesEventHandler.Instance is not { } last)
            return;

        user["EA Love Stories"] = last.IsEventValid();
        user["Love Story Puzzle Completed"] = last.GetRewarededPuzzlesCount();
    }
}

/// <summary>Creates the event for the days that the knobs name, and reminds the player of it.</summary>
public sealed class LocalGameEventLoveStoriesFeature
    : LocalGameEventSpawner<LocalGameEventLoveStoriesFeature, LoveStoriesEventHandler>
{
    const string LNP_KEY = "LOVE_STORIES_LPN";
    const int LastCallHours = 8;

    GameEventV2 myProxyEvent = new();

    static DateTime Start => DateTime.SpecifyKind(App.GetGameEcon().LsTimeStart, DateTimeKind.Utc);

    static DateTime End => Start.AddDays(Math.Clamp(App.GetGameEcon().LsDuration, 0, (DateTime.MaxValue - Start).Days));

    /// <summary>Whether the run has ended, or an operator has taken it out, which leaves it no days.</summary>
    static bool IsOver => End <= Start || End <= DateTimeCheat.ServerNow;

    /// <summary>
    /// Looks for the event again when the knobs arrive, since the first list of events may come before them.
    /// </summary>
    protected override void InitSpwaner() => App.GetGameEcon().OnKnobsRead.Add(_ =>
    {
        if (IsOver && Stage.Settings.HasKey(LNP_KEY))
            ScheduleNotifications(); // nothing is left to remind of

        // As long as there are no reminders, the first list of events is still to come, and will add this event.
        if (LocalNotificationsPlugin.Available && CanAddProxyEvent())
            GameEventsManager.Instance?.Announce(); // with all that are stored, or their runs would seem to be over
    });

    protected override string GetProxyEventTrackingName() => LoveStoriesEventHandler.EVENT_ID;

    /// <summary>A run that was taken out while the game was closed comes once more, to pay what waits.</summary>
    protected override bool CanAddProxyEvent() => Handler == null && (IsOver
        ? LoveStoriesProgress.HasToPay(Start)
        : LoveStoriesEventHandler.IsFeatureUnlocked || LoveStoriesProgress.HasBegun(Start));

    /// <summary>If an operator takes the event out, the knobs name another run, or one without days.</summary>
    protected override bool ShouldRemoveProxyEvent(LoveStoriesEventHandler handler) =>
        handler.EventCompleted() || handler.GetTimeStart() != Start || IsOver;

    protected override void UpdateProxyEventHandler(LoveStoriesEventHandler handler) =>
        handler.OnDataUpdated(myProxyEvent);

    protected override void PopulateProxyEvent(GameEventV2 record)
    {
        myProxyEvent = record;
        record.TimeStart = Start;
        record.TimeEnd = End;
        record.TimeExpire = End;
        record.MasterEnable = End > Start;
        ScheduleNotifications();
    }

    static void ScheduleNotifications()
    {
        var window = VLMDateTime.SerializeInvariant(Start) + VLMDateTime.SerializeInvariant(End);
        if (Stage.Settings.GetString(LNP_KEY) == window ||
            !LocalNotificationsPlugin.Available || !LocalNotificationsPlugin.AllOn)
            return;

        LocalNotificationsPlugin.KillNotification(NotificationType.LOVE_STORIES_EVENT_START);
        LocalNotificationsPlugin.KillNotification(NotificationType.LOVE_STORIES_EVENT_END);
        Stage.Settings.SetString(LNP_KEY, window);
        if (IsOver)
            return;

        var now = DateTimeCheat.ServerNow;
        var lastCall = End.AddHours(-LastCallHours);
        if (now <= lastCall || now <= Start)
        {
            Post(NotificationType.LOVE_STORIES_EVENT_START, Start, "love_stories_start",
                "love_stories_start_title", "love_stories_start_text");
        }

        Post(NotificationType.LOVE_STORIES_EVENT_END, lastCall, "love_stories_end",
            "love_stories_end_title", "love_stories_end_text");

        void Post(NotificationType kind, DateTime due, string name, string title, string message) =>
            LocalNotificationsPlugin.PostNotification(
                kind, DateTime.SpecifyKind(due < now ? now.AddMinutes(1) : due, DateTimeKind.Utc),
                NotificationInterval.NO_INTERVAL, title, message,
                new Dictionary<string, object?> { ["notification_type"] = name }, end: End);
    }
}
