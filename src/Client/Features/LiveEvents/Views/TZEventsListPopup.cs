namespace Glyphora.Client.Features.LiveEvents;

/// <summary>Lists all running events. It closes when the player chooses one, and opens again after that.</summary>
public sealed class TZEventsListPopup : Popup
{
    const float MostRows = 3.4f; // a row that is cut off shows that there are more

    Ribbon titleText = null!;
    ScrollView view = null!;
    Flow buttonsParent = null!;
    SceneObject notice = null!;

    public bool DisplayEventQuantity { get; set; } = true;

    public static void Show() => App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZEventsListPopup>();

    public override void Build(Ui ui) => ui.Card(width: 980, content: card => card
        .Title(out titleText, "active_events_upper", "ACTIVE EVENTS")
        .Close(out _, Close)
        .Scroll(out view, rows => buttonsParent = rows, height: EventListItem.Height)
        .NoEvents(out notice));

    /// <summary>Opens the list again, unless there are no events any more.</summary>
    internal static void ComeBack()
    {
        if (TavroEventsController.EventsEnabled)
            Show();
    }

    protected override void OnStart()
    {
        if (TavroEventsController.Instance is not { } registry)
        {
            Close();
            return;
        }

        foreach (var handler in registry.GetOrderedEventHandlers())
            Log.Try(() => AddRow(handler), $"The event {handler.EventType} could not be listed");
        OnGameEventControllerUpdate();
        Bus.Hear(EventNotifications.OnGameEventControllerUpdate, OnGameEventControllerUpdate);
    }

    /// <summary>Counts the rows anew: that of an event that is over goes by itself, perhaps as the last one.</summary>
    void OnGameEventControllerUpdate()
    {
        var count = TavroEventsController.Instance?.GetCurrentEventsCount ?? 0;
        view.Object.IsOn = count > 0;
        notice.IsOn = count == 0;
        titleText.Text = DisplayEventQuantity && count > 0
            ? string.Format(Texts.Say("events_x_upper", "EVENTS ({0})"), count)
            : Texts.Say("active_events_upper", "ACTIVE EVENTS");
        view.Object.Height = Math.Clamp(count, 1, MostRows) * (EventListItem.Height + Flow.Gap) + 8;
    }

    void AddRow(TZEventHandler handler)
    {
        var row = buttonsParent.Put(handler.EventType, 0, EventListItem.Height);
        row.Add(new EventListItem(row, chosen: Close)).InitWithEventHandler(handler);
    }
}

static class EventsLists
{
    /// <summary>Adds what a list of events shows when there are none.</summary>
    public static T NoEvents<T>(this T flow, out SceneObject notice) where T : Flow =>
        flow.Face(out notice, face => face
            .QuietRoad()
            .Text(out _, "no_events_now", "No events right now. Come back soon!"));
}
