namespace Glyphora.Client.Features.LiveEvents;

/// <summary>Shows a card for each event of the second feed. A card that opens its event closes this popup.</summary>
public sealed class GenericEventsPopup : Popup
{
    Flow content = null!;
    List<SceneObject> eventObjects = [];
    bool isEmpty;

    static GenericEventsManager? Manager => GenericEventsManager.Instance;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "jigsaw_upper", "JIGSAW")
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
            OnEnable(); // the server has answered after the popup was opened
    }
}
