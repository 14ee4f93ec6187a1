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
/// The rules of one running event. A handler doesn't listen to the game itself. The registry calls its methods, and the
/// handler overrides those that it needs. This file has the handler's life cycle and what the player sees of the event;
/// the other one has what the handler is told during the game.
/// </summary>
public abstract partial class TZEventHandler : IDisposable
{
    /// <summary>Null only before <see cref="Init"/>.</summary>
    public GameEventV2 MyEvent { get; protected set; } = null!;

    public string EventType => MyEvent?.Type ?? "";

    /// <summary>Called once, when the event's popup closes.</summary>
    public Action? OnMyPopupWasClosed_action { get; set; }

    /// <summary>
    /// The target for things that are won on the board and fly to the event: its pill, or else the round button.
    /// </summary>
    public SceneObject? FlightTarget => InLevel?.GetEventButton(EventType)?.Icon ??
        TZEventButton_Game.Instance?.EventButton.Object;

    /// <summary>Whether the run is over. It may still be in the list for a while.</summary>
    public bool IsEventExpired =>
        DateTimeCheat.ServerNow >= MyEvent.TimeEnd || DateTimeCheat.ServerNow >= MyEvent.TimeExpire;

    /// <summary>
    /// Whether a window of the event is open, or waits for its turn. The event then stays until the player has left it,
    /// since they can still collect there what it shows.
    /// </summary>
    internal bool IsInSight => Stage.Current.Scenes.FindAll<EventPopup>(evenInactive: true)
        .Any(popup => popup.Handler == this && popup.Get<VLMWindow>() is { IsClosing: false });

    public virtual int UnlockLevel => Math.Max(MyEvent.MinPlayerLevel, App.GetGameEcon().EventsUnlockLevel);

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected static bool InDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    protected static bool InCategoryPack => LevelContext.Current.PackInPlay != null;

    // The handler's life cycle.

    public virtual void PreInit(GameEventV2 record) { }

    public virtual void Init(GameEventV2 record) => MyEvent = record;

    /// <summary>
    /// Whether the event can run. Asked after <see cref="Init"/> and at every update. A handler that answers no is
    /// removed.
    /// </summary>
    public virtual bool IsEventValid() => true;

    /// <summary>Whether the handler stays even without a record in the list of events.</summary>
    public virtual bool IsEventLocal() => false;

    /// <summary>
    /// Called at every update for each record of the event's type, and when the server has answered a write.
    /// </summary>
    public virtual void OnDataUpdated(GameEventV2 record) { }

    /// <summary>
    /// Called when the event's record is gone, to clear the board. The run may come back, so nothing that is stored of
    /// it is deleted here. If it expires while the game is closed, this is called only for an
    /// <see cref="IPrizeEvent"/>.
    /// </summary>
    public virtual void OnEventEnded() { }

    /// <summary>
    /// Called after <see cref="OnEventEnded"/> to delete what is stored of the run, unless an operator has taken it
    /// out. Then the player goes on where they were if it is put back.
    /// </summary>
    public virtual void ForgetRun() { }

    public virtual void Dispose() { }

    /// <summary>
    /// Whether a record is another run of the same type. That run has to wait until this one is gone.
    /// </summary>
    protected bool IsOtherRun(GameEventV2 record) => MyEvent != null && record.Id != MyEvent.Id;

    // The event's state.

    /// <summary>
    /// Whether the event is over for the player. Its handler isn't told about levels, scenes and purchases any more.
    /// </summary>
    public virtual bool IsChallengeCompleted() => false;

    /// <summary>Whether the event is removed from the buttons and the list.</summary>
    public virtual bool EventCompleted() => false;

    public virtual bool IsEventHidden() => false;
    public virtual bool IsRewardReadyToCollect() => false;
    public virtual bool IsEventEndedOffline() => false;
    public virtual DateTime GetTimeStart() => MyEvent.TimeStart;
    public virtual DateTime GetTimeEnd() => MyEvent.TimeEnd;
    public virtual TimeSpan GetTimeLeft() => new(Math.Max((GetTimeEnd() - DateTimeCheat.ServerNow).Ticks, 0));
    public virtual bool IsPointCollection() => false;
    public virtual bool IsGoalCompletion() => false;
    public virtual int PointsCollected { get => -1; set { } }
    public virtual int PointsRequired => -1;

    /// <summary>Updates everything that shows the event. To be called after each change.</summary>
    public virtual void UpdateProgress(IDictionary? data = null) => TavroEventsController.OnEventHandlerProgress(data);

    public virtual void HandleCollectAction() { }
    public virtual void HandleAdvertisedSeen() { }
    public virtual void MarkEventRewarded() { }

    // The event's buttons.

    /// <summary>The event's picture on buttons and in the list.</summary>
    public virtual string? GetEventIcon() => null;

    public virtual string GetEventDisplayName() => $"{EventType} not implemented";
    public virtual string GetMainMenuButtonText() => $"{EventType} not implemented";
    public virtual string GetGameButtonText() => $"{EventType} not implemented";

    /// <summary>The text on the round button, which has little room; "" for none.</summary>
    public virtual string GetRoundButtonText() => GetGameButtonText();

    /// <summary>The event's rank on buttons and in the list. The highest comes first.</summary>
    public virtual int GetPriorityWeight() => 0;

    /// <summary>
    /// When the event last made progress; 0 for never. The round button shows the event with the latest progress.
    /// </summary>
    public virtual int LastProgressTimestamp() => 0;

    public virtual bool IsExcludedFromGameSceneButtonOrdering() => false;

    /// <summary>
    /// Whether the event has something to show that can't wait. It then takes the round button before all others.
    /// </summary>
    public virtual bool NeedsRoundButton() => false;

    /// <summary>Whether the event stands where its panel has the button for the list.</summary>
    public virtual bool OccupiesButtonPosition() => false;

    /// <summary>
    /// Whether the round button always opens the event. Otherwise it opens the list while no reward waits.
    /// </summary>
    public virtual bool OverrideEventButton() => false;

    /// <summary>Whether the event has a pill in this panel. It keeps its slot in any case.</summary>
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

    // The event's row in the list.

    public virtual void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContent>().Setup(this);

    /// <summary>A text that replaces the time that is left; "" to show the time.</summary>
    public virtual string GetCustomizedEventListItemTimerText() => "";

    public virtual string EventContentItemButtonText() => Texts.Say("view_event_upper", "VIEW EVENT");

    // After a level. Everything is counted and paid by then. These methods only show it, and only for an event with a
    // slot.

    /// <param name="addOnPopupClose">Adds an action that runs when the player goes on.</param>
    public virtual IEnumerator? DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip) => null;

    public virtual IEnumerator DoLevelCompleteEventWrapUpAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, bool skip)
    {
        button?.Appear(skip);
        yield return null;
    }

    /// <summary>What the finished level does to the event's bar, for a notice that shows it; null for none.</summary>
    public virtual EventStep? LevelStep => null;

    // The event's popup.

    public virtual void OnMyEventPopupClosed()
    {
        var action = OnMyPopupWasClosed_action;
        OnMyPopupWasClosed_action = null;
        action?.Invoke();
    }

    /// <summary>Opens a popup that the player has asked for. If a window is open, the popup comes over it.</summary>
    protected W? Open<W>() where W : EventPopup, new() =>
        TZWindowManager.Instance?.CurrentWindow?.Get<VLMWindow>() is { IsClosing: false }
            ? Own(Meta.ShowUGUIFlyOut<W>())
            : Own(Meta.ShowUGUIMonolith<W>(showNext: true));

    /// <summary>Opens a popup that comes by itself, and so has to wait for its turn.</summary>
    protected W? Queue<W>() where W : EventPopup, new() => Own(Meta.ShowUGUIMonolith<W>());

    /// <summary>Opens the popup by which the event introduces itself.</summary>
    /// <returns>Null if something else has done so in this level. Then the event has to wait for the next.</returns>
    protected W? Introduce<W>() where W : EventPopup, new()
    {
        if (MainController.Instance is not { HasIntroduced: false } level)
            return null;

        level.HasIntroduced = true;
        return Queue<W>();
    }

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
