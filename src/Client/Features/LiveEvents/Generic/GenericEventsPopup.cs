namespace Glyphora.Client.Features.LiveEvents;

/// <summary>A card for each event of the second feed. One that opens its event closes this.</summary>
public sealed class GenericEventsPopup : Popup
{
    Flow content = null!;
    List<SceneObject> eventObjects = [];
    bool isEmpty;

    static GenericEventsManager? Manager => GenericEventsManager.Instance;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "active_events_upper", "ACTIVE EVENTS")
        .Close(out _, Close)
        .Column(cards => content = cards));

    protected override void OnEnable()
    {
        eventObjects.ForEach(card => card.Destroy());
        eventObjects = Manager?.CreatePopupCards(content) ?? [];
        isEmpty = eventObjects.Count == 0;
        if (!isEmpty)
            return;

        content.NoEvents(out var notice);
        eventObjects = [notice];
    }

    protected override void OnStart()
    {
        if (Manager is { IsShowingTutorial: false } manager)
            manager.EventsDialogTrack("Events Slider");
    }

    protected override void OnUpdate()
    {
        if (isEmpty && Manager is { EventCount: > 0 })
            OnEnable(); // the server's answer has come later than the player
    }
}
