namespace Glyphora.Client.Features.LiveEvents;

/// <summary>An event of the second feed. It has to register with the <see cref="GenericEventsManager"/>.</summary>
public interface IGenericEvent
{
    string EVENT_TYPE { get; }

    /// <summary>Whether the event has something to show.</summary>
    bool IsAvailable { get; }

    /// <summary>Whether the event wants to be announced by the button's badge.</summary>
    bool EventNotif { get; }

    /// <summary>
    /// Whether a lesson is leading the player to the popup. The lesson reports that to the analytics itself.
    /// </summary>
    bool IsShowingTutorial => false;

    /// <summary>Adds the event's card to the popup; null if it has none.</summary>
    SceneObject? GetEventListPopupCard(Flow parent);

    /// <summary>Called with the entries of the event's type, whenever the server has sent some.</summary>
    void OnGetEventData(List<Dictionary<string, object?>> entries);

    void OnGenericEventButtonClicked() { }
    void OnLevelComplete() { }
    void OnWordRegionLoaded() { }

    /// <summary>Called for each found word of the board, but not for extra words.</summary>
    void OnValidWordSubmitted(string word) { }

    void OnInvalidWordSubmitted() { }
    void OnHintUsed(string word, int cellIndex) { }
}
