/*
 * Assigns running events to slots and keeps one pill per slot in step with the registry. Bus
 * messages and enabling the panel lead to UpdateDisplay, which takes the ordered handlers, works
 * out the slots, ends pills whose handler has changed and then shows or refreshes the rest. Panels
 * share the assignment through one settings key, but each owns its pills. EventPrefabsConfig
 * supplies the pill's class by event type and kind of layout, with a plain pill as the fallback.
 */
using System.Collections;
using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// Two slots for events. First come, first served: an event keeps its slot for as long as it runs, in every panel and
/// through restarts. A slot that shows nothing is switched off.
/// </summary>
public sealed class EventButtonPanel(EventButtonPanel.LayoutType layout, EventButtonPanel.DisplayContext context)
    : Component
{
    public const int MAX_EVENT_DISPLAY = 2;

    const string BUTTON_ORDER_PREFKEY = "evtpnl_btn_order";

    readonly TZEventButtonV2?[] btnList = new TZEventButtonV2?[MAX_EVENT_DISPLAY];
    /// <summary>
    /// The index is the slot and the value is the event type; null marks a free slot. It is filled
    /// only by ResyncEventSlotStatus, so before the first complete update every event seems to
    /// wait.
    /// </summary>
    readonly string?[] btnPlacementOrder = new string?[MAX_EVENT_DISPLAY];

    public enum LayoutType { EventButton, EventProgress, None }

    public enum DisplayContext { None, Home, Structure, Game, Chest, LevelComplete, EventPointGainAnimation }

    sealed class Current
    {
        public EventButtonPanel? InLevel;
    }

    /// <summary>The pills above the board; null outside a level.</summary>
    public static EventButtonPanel? InLevel => Stage.One<Current>().InLevel.Alive();

    /// <summary>
    /// Must not hold more than MAX_EVENT_DISPLAY objects, because UpdateDisplay uses the slot
    /// number as an index into arrays of that length.
    /// </summary>
    public required IReadOnlyList<SceneObject> Slots { get; init; }

    public bool DontAnimateIntro { get; init; }

    public IReadOnlyList<TZEventButtonV2?> ButtonList => btnList;

    public TZEventButtonV2? GetEventButton(string type) =>
        btnList.FirstOrDefault(button => button.Alive()?.EventType == type);

    public TZEventButtonV2? GetEventButton(int slot) => btnList.ElementAtOrDefault(slot).Alive();

    /// <summary>The number of an event's slot; -1 while the event waits for one.</summary>
    public int GetSlotIndexForEvent(string type) => Array.IndexOf(btnPlacementOrder, type);

    public int GetEmptySlotIndex() => Array.FindIndex(btnPlacementOrder, string.IsNullOrEmpty);

    public void ForceDisplayUpdate() => UpdateDisplay(null);

    /// <param name="data">What an event has reported about its progress.</param>
    public void UpdateDisplay(IDictionary? data)
    {
        // Without event data or a registry, the pills and the stored order stay as they are,
        // rather than being cleared as if no event ran.
        if (GameEventsManager.Instance?.IsAvailable != true || TavroEventsController.Instance is not { } registry)
            return;

        var ordered = registry.GetOrderedEventHandlers();
        ResyncEventSlotStatus(ordered);
        for (var slot = 0; slot < Slots.Count; slot++)
        {
            var handler = ordered.Find(each => each.EventType == btnPlacementOrder[slot]);
            // Compares handlers, not types: a new run of the same type has a new handler, so its
            // old pill must go too. A slot without an event gives a null handler, which also ends
            // the pill.
            if (GetEventButton(slot) is { } old && old.EventHandler != handler)
            {
                old.OnEventEnded();
                btnList[slot] = null;
            }

            if (handler != null)
                Log.Try(() => Show(handler, slot, data), $"The event {handler.EventType} could not be shown");
        }
    }

    protected override void OnCreate()
    {
        if (context == DisplayContext.Game)
            Stage.One<Current>().InLevel = this;
        Bus.Hear(EventNotifications.OnGameEventControllerUpdate, OnGameEventControllerUpdate);
        Bus.Hear(EventNotifications.OnGameEventHandlerProgress, OnGameEventHandlerProgress);
        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
    }

    protected override void OnEnable() => ForceDisplayUpdate();

    /// <summary>
    /// Only the last child decides, so an older pill still below the slot can't keep it switched
    /// on. The count is checked first because [^1] throws on an empty list.
    /// </summary>
    protected override void OnLateUpdate()
    {
        for (var i = 0; i < Slots.Count; i++)
            Slots[i].IsOn = Slots[i].Children.Count > 0 && Slots[i].Children[^1].IsOn;
    }

    void OnGameEventControllerUpdate() => ForceDisplayUpdate();
    void OnMyProfileUpdate() => ForceDisplayUpdate();
    void OnGameEventHandlerProgress(Notification message) => UpdateDisplay(message.Data);

    void ResyncEventSlotStatus(List<TZEventHandler> ordered)
    {
        var before = Stage.Settings.GetString(BUTTON_ORDER_PREFKEY);
        var stored = Json.ReadList(before) ?? [];
        Array.Clear(btnPlacementOrder);
        // Events that already hold a slot are placed before newcomers; in a single pass, a
        // newcomer of higher rank could take a held slot. With A and B stored and C, B, D running,
        // B stays in slot 1, C then gets slot 0, and D waits.
        foreach (var type in ordered.Select(handler => handler.EventType))
        {
            if (stored.IndexOf(type) is >= 0 and < MAX_EVENT_DISPLAY and var held)
                btnPlacementOrder[held] = type;
        }

        foreach (var type in ordered.Select(handler => handler.EventType))
        {
            if (GetSlotIndexForEvent(type) < 0 && GetEmptySlotIndex() is >= 0 and var free)
                btnPlacementOrder[free] = type;
        }

        // Each update comes through here, so the setting is written only when the assignment
        // differs from the stored text.
        if (Json.Write(btnPlacementOrder) is var after && after != before)
            Stage.Settings.SetString(BUTTON_ORDER_PREFKEY, after);
    }

    void Show(TZEventHandler handler, int slot, IDictionary? data)
    {
        // Returning here keeps the event's slot and leaves a pill that is already there
        // unrefreshed. The daily challenge matters only to the progress layout, since && binds
        // tighter than ||.
        if (TavroEventsController.StandStill || !handler.ShowEventUI(layout, context) ||
            layout == LayoutType.EventProgress &&
            LevelContext.Current.IsPlayingDailyChallenge && !handler.ShouldShowInDailyChallenge(true))
            return;

        var button = GetEventButton(slot) ?? (btnList[slot] = Make(handler, slot));
        if (context != DisplayContext.EventPointGainAnimation)
            button.Refresh(data);
    }

    TZEventButtonV2 Make(TZEventHandler handler, int slot)
    {
        // The place starts switched off, so that the pill has its slot, layout and handler before
        // it is turned on and before the intro plays.
        var place = new SceneObject(handler.EventType, Slots[slot], active: false) { Size = Slots[slot].Size };
        var button = place.Add(EventPrefabsConfig.Make(handler.EventType, layout));
        button.Furnish(slot, layout, context);
        button.Initialize(handler);
        place.IsOn = Slots[slot].IsOn = true;
        if (!DontAnimateIntro)
            button.ShowIntroAnimation();
        return button;
    }
}

/// <summary>The pills of events that need more than a picture and a text.</summary>
public static class EventPrefabsConfig
{
    sealed class Makers : Dictionary<(string Type, bool IsProgress), Func<TZEventButtonV2>>;

    /// <summary>
    /// Registers the pill of an event. A <see cref="TZEventButtonProgress"/> is for panels that show progress, any
    /// other pill is for panels of buttons.
    /// </summary>
    public static void Add<T>(string type) where T : TZEventButtonV2, new() =>
        Stage.One<Makers>()[(type, typeof(T).IsAssignableTo(typeof(TZEventButtonProgress)))] = () => new T();

    internal static TZEventButtonV2 Make(string type, EventButtonPanel.LayoutType layout)
    {
        // An event with only a button pill registered still gets a plain TZEventButtonProgress in
        // a progress panel, as the two kinds are looked up separately.
        var isProgress = layout == EventButtonPanel.LayoutType.EventProgress;
        return Stage.One<Makers>().GetValueOrDefault((type, isProgress))?.Invoke() ??
            (isProgress ? new TZEventButtonProgress() : new TZEventButtonV2());
    }
}
