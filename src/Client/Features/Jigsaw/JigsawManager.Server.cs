using Glyphora.Client.Features.LiveEvents;
using Reply = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Jigsaw;

// Takes the server's data about jigsaws, and stores the player's records of them.
public sealed partial class JigsawManager
{
    public const string PLAYERPREFS_JIGSAW_EVENT = "jigsaw_event";
    public const string PLAYERPREFS_JIGSAW_ENDED_HISTORY = "jigsaw_ended_history";
    public const string PLAYERPREFS_JIGSAW_PROGRESS = "jigsaw_progress";
    public const string PLAYERPREFS_JIGSAW_LEVEL_WINDOW_CONFIG = "jigsaw_level_window_config";
    public const string API_GET_EVENT = "/api/events/{0}/";

    /// <summary>All events that the server has sent since the start, by their ids.</summary>
    readonly Dictionary<int, JigsawEventData> jigsawEventList = [];

    JigsawEventData? upcomingJigsawEvent, paidUnseen;
    JigsawEndedProgress? jigsawEndedProgress;
    JigsawLevelWindowConfig? jigsawLevelWindowConfig;

    /// <summary>
    /// The event that the player plays. After it is completed, it stays here until the next one begins.
    /// </summary>
    public JigsawEventData? ActivatedJigsawEvent { get; private set; }

    /// <summary>The player's progress in the event that they joined last.</summary>
    public JigsawProgress? CurrentJigsawProgress { get; private set; }

    public JigsawEventData? GetJigsawEventData(int eventId) => jigsawEventList.GetValueOrDefault(eventId);

    public void OnGetEventData(List<Reply> entries)
    {
        foreach (var entry in entries)
        {
            var run = new JigsawEventData();
            run.ParseEventData(new(entry));
            if (run.IsExpired())
                continue;

            jigsawEventList[run.EventId] = run;
            if (ActivatedJigsawEvent is { } active && active.EventId == run.EventId)
                active.ParseEventData(new(entry)); // an operator may have taken it out, or put it back
            if (run.IsRunning() && App.Player.Id != Player.NoId) // the list may come before the first sync's reply
                GetEventInfo(run.EventId);
        }

        upcomingJigsawEvent = jigsawEventList.Values
            .Where(run => run.StartDateTime > CurrentTime).MinBy(run => run.StartDateTime);
        PayFinished();
        EndUnfinished();
    }

    /// <summary>Ends an event whose time is over before the picture is finished, and tells the player.</summary>
    /// <param name="open">The window in which the player has seen the time run out. It tells the rest, too.</param>
    public void EndUnfinished(JigsawEventPopup? open = null)
    {
        if (ActivatedJigsawEvent is not { } run || !jigsawEventList.ContainsKey(run.EventId) ||
            jigsawEventList.Values.Any(other => other.IsRunning()) || Joined is not { IsAllCollected: false } ||
            !MayTell || open == null && !Sight.IsClear)
        {
            return; // the server's next answer comes soon
        }

        ActivatedJigsawEvent = null;
        EventEnded(completed: false, run);
        (open ?? JigsawEventPopup.Open())?.Init(jigsawEndedProgress!);
    }

    public void OnGetEventInfoCompleted(Reply reply)
    {
        if (new JsonDictionary(reply).GetJsonDictionary("event") is not { } info ||
            info.GetSafeString("event_type") != EVENT_TYPE || GetJigsawEventData(info.GetInt("id", -1)) is not { } run)
        {
            return;
        }

        run.ParseEventInfo(info);
        if (!run.IsRunning() || !run.IsPlayable)
            return;

        if (Joined is { } progress && progress.EventId == run.EventId)
        {
            if (progress is { Started: false } or { Completed: true, RewardCollected: false })
                TryStartEvent();
            return;
        }

        ActivatedJigsawEvent = run;
        if (CheckForNewEvent() || GoOn())
            TryStartEvent();
    }

    public void Load()
    {
        var stored = Stage.Settings;
        ActivatedJigsawEvent = Json.Read<JigsawEventData>(stored.GetString(PLAYERPREFS_JIGSAW_EVENT));
        ActivatedJigsawEvent?.LoadImageFromServer();
        jigsawEndedProgress = Members(PLAYERPREFS_JIGSAW_ENDED_HISTORY) is { } ended ? new(ended) : null;
        CurrentJigsawProgress = Members(PLAYERPREFS_JIGSAW_PROGRESS) is { } progress ? new(progress) : null;
        jigsawLevelWindowConfig =
            Json.Read<JigsawLevelWindowConfig>(stored.GetString(PLAYERPREFS_JIGSAW_LEVEL_WINDOW_CONFIG));
        GoOn();
        SavedRecords.Keep(
            PLAYERPREFS_JIGSAW_EVENT,
            () => (ActivatedJigsawEvent, CurrentJigsawProgress, jigsawLevelWindowConfig, jigsawEndedProgress),
            _ => SaveAll());

        JsonDictionary? Members(string key) => Json.ReadObject(stored.GetString(key)) is { } read ? new(read) : null;
    }

    /// <summary>
    /// Goes on with an event that was taken out and put back. Pieces are only handed out while there is a window of
    /// levels, so a missing one is replaced.
    /// </summary>
    bool GoOn()
    {
        if (jigsawLevelWindowConfig != null || ActivatedJigsawEvent is not { IsPlayable: true } run ||
            Joined is not { Completed: false } progress)
        {
            return false;
        }

        jigsawLevelWindowConfig = JigsawLevelWindowConfig.InitLevelWindow(run, progress);
        return true;
    }

    /// <summary>Saves the four records, which belong together. Those that haven't changed aren't written.</summary>
    void SaveAll()
    {
        Store(PLAYERPREFS_JIGSAW_EVENT, ActivatedJigsawEvent);
        Store(PLAYERPREFS_JIGSAW_PROGRESS, CurrentJigsawProgress);
        Store(PLAYERPREFS_JIGSAW_LEVEL_WINDOW_CONFIG, jigsawLevelWindowConfig);
        Store(PLAYERPREFS_JIGSAW_ENDED_HISTORY, jigsawEndedProgress);

        void Store(string key, object? record)
        {
            var text = Json.Write(record);
            if (Stage.Settings.GetString(key) == text)
                return;

            Stage.Settings.SetString(key, text);
        }
    }

    void GetEventInfo(int eventId) => GenericEventsManager.Instance?.DoRequest(
        GenericEventsManager.RequestType.GET, string.Format(API_GET_EVENT, eventId),
        new() { ["user_id"] = App.Player.Id }, OnGetEventInfoCompleted,
        reply => Log.Note($"The server told nothing of jigsaw {eventId}: {Json.Write(reply)}"));

    /// <summary>Pays for a finished picture whose event has gone before the player could see it.</summary>
    void PayFinished()
    {
        if (ActivatedJigsawEvent is not { } run || run.IsActive() ||
            Joined is not { IsAllCollected: true, RewardCollected: false })
            return;

        CompletePuzzle(run);
        if (TZWindowManager.Instance?.IsWindowInQueue<JigsawEventPopup>() != null)
            return; // it leads to the picture by itself

        paidUnseen = run;
        ShowPaid();
    }

    /// <summary>
    /// Shows a picture that was paid after its end. As the game starts, it is paid before there is a scene.
    /// </summary>
    void ShowPaid()
    {
        if (paidUnseen is not { } run || !MayTell)
            return;

        paidUnseen = null;
        TZWindowManager.Instance?.ShowUGUIMonolith<JigsawCompletedPopup>().Init(run, doFullRevealAnimation: true);
    }
}
