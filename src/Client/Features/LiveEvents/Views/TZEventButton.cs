using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>A button that chooses its event itself, and looks again a moment after anything has changed.</summary>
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

    protected override void OnCreate() => this.Hear(
        nameof(OnGameEventControllerUpdate), nameof(OnGameEventHandlerProgress), Notifications.OnLocalize);

    protected override void OnEnable() => UpdateDisplay();

    protected abstract void Show();

    // Called by the message bus.
    protected void OnGameEventControllerUpdate() => UpdateDisplay();
    protected void OnGameEventHandlerProgress() => UpdateDisplay();
    protected void OnLocalize() => UpdateDisplay();

    IEnumerator UpdateDisplayDelayed()
    {
        yield return Wait.Seconds(Delay);
        Show();
    }
}

/// <summary>The lobby's card. Its arrows step through the events, and after the last to the list of them all.</summary>
public sealed class TZEventButton : ChoosingEventButton
{
    const string AllEvents = "spiral-calendar";

    readonly LobbyButton card;
    readonly Group group;
    readonly SceneObject arrows;

    public TZEventButton(LobbySpot spot)
    {
        group = spot.Object.Add(new Group { Alpha = 0 }); // unseen it leaves no gap, and still hears the bus
        card = spot.Button(AllEvents, () => { });
        spot.Object.Add(new UGUINetworkedButton { OnConnectionClick = OnClick });
        arrows = new("Arrows", spot.Object) { Anchor = new(0.5f, 1), Position = new(86, 2) };
        AddArrow("PreviousEvent", -42, LineIcon.Back, PrevEvent);
        AddArrow("NextEvent", 42, LineIcon.Next, NextEvent);

        void AddArrow(string name, float x, LineIcon icon, Action click) =>
            new SceneObject(name, arrows) { X = x, Size = new(96), Scale = new(0.7f) }
                .Add(new RoundButton { Icon = icon }).Clicked += click;
    }

    /// <summary>One beyond the last event is the list.</summary>
    public int CurrentEventIndex { get; private set; }

    public void NextEvent() => Step(1);

    public void PrevEvent() => Step(-1);

    protected override void OnStart() => Show(); // the lobby comes complete

    protected override void Show()
    {
        var count = Registry?.GetCurrentEventsCount ?? 0;
        CurrentEventHandler = Registry?.GetOrderedEventHandlersByIndex(count > 1 ? CurrentEventIndex : 0);
        (group.Alpha, arrows.IsOn) = (count > 0 ? 1 : 0, count > 1);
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
