using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// A button that chooses by itself which event it shows. It chooses again shortly after anything has changed.
/// </summary>
public abstract class ChoosingEventButton : Component
{
    const float Delay = 0.1f;

    public TZEventHandler? CurrentEventHandler { get; protected set; }

    protected static TavroEventsController? Registry =>
        TavroEventsController.EventsEnabled ? TavroEventsController.Instance : null;

    public void UpdateDisplay()
    {
        if (IsWorking)
            Run(UpdateDisplayDelayed());
    }

    protected override void OnCreate()
    {
        Bus.Hear(EventNotifications.OnGameEventControllerUpdate, OnGameEventControllerUpdate);
        Bus.Hear(EventNotifications.OnGameEventHandlerProgress, OnGameEventHandlerProgress);
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
    }

    protected override void OnEnable() => UpdateDisplay();

    protected abstract void Show();

    protected void OnGameEventControllerUpdate() => UpdateDisplay();
    protected void OnGameEventHandlerProgress() => UpdateDisplay();
    protected void OnLocalize() => UpdateDisplay();

    IEnumerator UpdateDisplayDelayed()
    {
        yield return Wait.Seconds(Delay);
        Show();
    }
}

/// <summary>
/// The lobby's card for events. Its arrows lead from event to event, and after the last one to the list of all.
/// </summary>
public sealed class TZEventButton : ChoosingEventButton
{
    const string AllEvents = "spiral-calendar";

    readonly LobbyButton card;
    readonly Group group;
    readonly SceneObject arrows;

    public TZEventButton(LobbySpot spot)
    {
        group = spot.Object.Add(new Group { Alpha = 0 }); // an invisible card leaves no gap, but still hears the bus
        card = spot.Button(AllEvents, () => { });
        spot.Object.Add(new UGUINetworkedButton { OnConnectionClick = OnClick });
        arrows = new("Arrows", spot.Object) { Anchor = new(1, 0), Position = new(-84, 8) };
        AddArrow("PreviousEvent", -38, LineIcon.Back, PrevEvent);
        AddArrow("NextEvent", 38, LineIcon.Next, NextEvent);

        void AddArrow(string name, float x, LineIcon icon, Action click) =>
            new SceneObject(name, arrows) { X = x, Size = new(96), Scale = new(0.62f) }
                .Add(new RoundButton { Icon = icon }).Clicked += click;
    }

    /// <summary>The number of the shown event. The number after the last event stands for the list.</summary>
    public int CurrentEventIndex { get; private set; }

    public void NextEvent() => Step(1);

    public void PrevEvent() => Step(-1);

    protected override void OnStart() => Show(); // at once, so that the lobby appears complete

    protected override void Show()
    {
        var count = Registry?.GetCurrentEventsCount ?? 0;
        CurrentEventHandler = Registry?.GetOrderedEventHandlersByIndex(count > 1 ? CurrentEventIndex : 0);
        group.Alpha = count > 0 ? 1 : 0;
        arrows.IsOn = count > 1;
        card.Text = string.Format(Texts.Say("events_x_upper", "EVENTS ({0})"), count);
        card.Picture = CurrentEventHandler?.GetEventIcon() ?? AllEvents;
        card.Note = CurrentEventHandler?.GetMainMenuButtonText() ??
            Texts.Say("view_all_events_upper", "VIEW ALL EVENTS");
        card.Badge = CurrentEventHandler?.IsRewardReadyToCollect() == true ? "!" : "";
    }

    void Step(int by)
    {
        var faces = (Registry?.GetOrderedEventHandlers().Count ?? 0) + 1;
        CurrentEventIndex = (CurrentEventIndex + by + faces) % faces;
        UpdateDisplay();
    }

    void OnClick(bool connected)
    {
        if (CurrentEventHandler is not { } handler)
        {
            TZEventsListPopup.Show();
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.lobby_event_button;
        }
        else if (handler.EventCompleted() || handler.IsEventHidden())
            UpdateDisplay();
        else
            handler.OnMainMenuButtonPressed(connected);
    }
}
