using System.Collections;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>An event's bar: which part of it is full, from 0 to 1, and what is written on it.</summary>
public sealed record EventBar(float Fill, string Text)
{
    /// <summary>A bar that counts levels: "3/20 LEVELS".</summary>
    public static EventBar OfLevels(int done, int goal) => new(
        goal > 0 ? (float)done / goal : 0,
        string.Format(Texts.Say("event_levels_upper", "{0}/{1} LEVELS"), done, goal));
}

/// <summary>What one more level does to an event's bar, at whose end a prize waits.</summary>
/// <param name="Prize">The picture of the prize.</param>
public sealed record EventStep(string Prize, EventBar Before, EventBar After);

/// <summary>
/// The rules of one running event. It listens to nothing itself: the registry tells it what happens, and it overrides
/// what it cares for. Here are its life and what the player sees of it; the other half is what it is told.
/// </summary>
public abstract partial class TZEventHandler : IDisposable
{
    /// <summary>Null only before <see cref="Init"/>.</summary>
    public GameEventV2 MyEvent { get; protected set; } = null!;

    public string EventType => MyEvent?.Type ?? "";

    /// <summary>Runs once, when the event's popup closes.</summary>
    public Action? OnMyPopupWasClosed_action { get; set; }

    /// <summary>Where what is won on the board flies to: the event's pill, or else the round button.</summary>
    public SceneObject? FlightTarget => InLevel?.GetEventButton(EventType)?.Icon ??
        TZEventButton_Game.Instance?.EventButton.Object;

    /// <summary>Its run is over, though it may stay in the list for a while.</summary>
    public bool IsEventExpired => DateTimeCheat.UtcNow >= MyEvent.TimeEnd || DateTimeCheat.UtcNow >= MyEvent.TimeExpire;

    public virtual int UnlockLevel => Math.Max(MyEvent.MinPlayerLevel, App.GetGameEcon().EventsUnlockLevel);

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected static bool InDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    protected static bool InCategoryPack => LevelContext.Current.PackInPlay != null;

    /// <summary>How the analytics call a type.</summary>
    public static string? TrackingName(string? eventType) => eventType switch
    {
        "WordBingo" => "Bingo",
        "WordHunt" => "Word Hunt",
        "PuzzleCollection" => "Puzzle Challenge",
        _ => eventType,
    };

    // Its life.

    public virtual void PreInit(GameEventV2 record) { }

    public virtual void Init(GameEventV2 record) => MyEvent = record;

    /// <summary>Asked after <see cref="Init"/> and at every pass. One that says no is dropped.</summary>
    public virtual bool IsEventValid() => true;

    /// <summary>It needs no record in the list to stay.</summary>
    public virtual bool IsEventLocal() => false;

    /// <summary>At every pass, for each record of its type, and after the server has answered a write.</summary>
    public virtual void OnDataUpdated(GameEventV2 record) { }

    /// <summary>Its record is gone. A run that expires while the game is closed ends without this.</summary>
    public virtual void OnEventEnded() { }

    public virtual void Dispose() { }

    /// <summary>The list may hold a second run of its type. That one waits until this one has gone.</summary>
    protected bool IsOtherRun(GameEventV2 record) => MyEvent != null && record.Id != MyEvent.Id;

    // Where it stands.

    /// <summary>It is told no more of levels, scenes and purchases.</summary>
    public virtual bool IsChallengeCompleted() => false;

    /// <summary>It leaves the buttons and the list.</summary>
    public virtual bool EventCompleted() => false;

    public virtual bool IsEventHidden() => false;
    public virtual bool IsRewardReadyToCollect() => false;
    public virtual bool IsEventEndedOffline() => false;
    public virtual DateTime GetTimeStart() => MyEvent.TimeStart;
    public virtual DateTime GetTimeEnd() => MyEvent.TimeEnd;
    public virtual TimeSpan GetTimeLeft() => new(Math.Max((GetTimeEnd() - DateTimeCheat.UtcNow).Ticks, 0));
    public virtual bool IsPointCollection() => false;
    public virtual bool IsGoalCompletion() => false;
    public virtual int PointsCollected { get => -1; set { } }
    public virtual int PointsRequired => -1;

    /// <summary>Whoever has saved a change calls it, and all that shows the event looks again.</summary>
    public virtual void UpdateProgress(IDictionary? data = null) => TavroEventsController.OnEventHandlerProgress(data);

    public virtual void HandleCollectAction() { }
    public virtual void HandleAdvertisedSeen() { }
    public virtual void MarkEventRewarded() { }

    // Its buttons.

    /// <summary>The picture on its buttons and in the list.</summary>
    public virtual string? GetEventIcon() => null;

    public virtual string GetEventDisplayName() => $"{EventType} not implemented";
    public virtual string GetMainMenuButtonText() => $"{EventType} not implemented";
    public virtual string GetGameButtonText() => $"{EventType} not implemented";

    /// <summary>The round button has room for a few signs only; "" shows none.</summary>
    public virtual string GetRoundButtonText() => GetGameButtonText();

    /// <summary>The higher comes first.</summary>
    public virtual int GetPriorityWeight() => 0;

    /// <summary>The round button shows the event that has moved last; 0 is never.</summary>
    public virtual int LastProgressTimestamp() => 0;

    public virtual bool IsExcludedFromGameSceneButtonOrdering() => false;

    /// <summary>It has something to show that can't wait, and takes the round button before all others.</summary>
    public virtual bool NeedsRoundButton() => false;

    /// <summary>The round button leads to the event even without a reward, instead of to the list.</summary>
    public virtual bool OverrideEventButton() => false;

    /// <summary>Whether it has a pill in this panel. It holds its slot either way.</summary>
    public virtual bool ShowEventUI(LayoutType layout, DisplayContext context) => false;

    public virtual bool ShouldShowInDailyChallenge(bool isPlaying) => !isPlaying;
    public virtual bool ShouldShowInCategories(bool isPlaying) => isPlaying;

    public virtual void OnMainMenuButtonPressed(bool connected) =>
        Log.Error($"OnMainMenuButtonPressed {GetEventDisplayName()} Not Implemented");

    public virtual void OnGameButtonPressed(bool connected)
    {
        Log.Note($"OnGameButtonPressed {GetEventDisplayName()} Not Implemented");
        OnMainMenuButtonPressed(connected);
    }

    public virtual void OnLevelCompleteButtonPressed(bool connected)
    {
        Log.Note($"OnLevelCompletePressed {GetEventDisplayName()} Not Implemented");
        OnMainMenuButtonPressed(connected);
    }

    // Its row in the list.

    public virtual void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContent>().Setup(this);

    /// <summary>"" for the time that is left.</summary>
    public virtual string GetCustomizedEventListItemTimerText() => "";

    public virtual string EventContentItemButtonText() => Texts.Say("view_event_upper", "VIEW EVENT");

    // After a level. All is counted and paid by then: these only show, and only for an event with a slot.

    /// <param name="addOnPopupClose">Takes what is to run when the player goes on.</param>
    public virtual IEnumerator? DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip) => null;

    public virtual IEnumerator DoLevelCompleteEventWrapUpAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, bool skip)
    {
        button?.Appear(skip);
        yield return null;
    }

    /// <summary>What drops into the level that ends, to show what it does to the event's bar; null without one.</summary>
    public virtual EventStep? LevelStep => null;

    // Its popup.

    public virtual void OnMyEventPopupClosed()
    {
        var action = OnMyPopupWasClosed_action;
        OnMyPopupWasClosed_action = null;
        action?.Invoke();
    }

    /// <summary>For a popup that the player has asked for: it comes over the window that is open, if one is.</summary>
    protected W? Open<W>() where W : EventPopup, new() =>
        TZWindowManager.Instance?.CurrentWindow?.Get<VLMWindow>() is { IsClosing: false }
            ? Own(Meta.ShowUGUIFlyOut<W>())
            : Own(Meta.ShowUGUIMonolith<W>(showNext: true));

    /// <summary>For a popup that comes by itself: it waits for its turn.</summary>
    protected W? Queue<W>() where W : EventPopup, new() => Own(Meta.ShowUGUIMonolith<W>());

    protected W? Own<W>(W? popup) where W : EventPopup
    {
        popup?.Handler = this;
        return popup;
    }

    // For testers.

    public virtual void HackAddLevels(int levels) { }
    public virtual string DebugGetLevel() => "not implemented for current event";
    public virtual string GetHackPanelEventData() => "No Event Data Set For Current Event";
}
