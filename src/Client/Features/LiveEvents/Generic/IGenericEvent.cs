namespace Glyphora.Client.Features.LiveEvents;

/// <summary>An event of the second feed. It registers at the <see cref="GenericEventsManager"/>.</summary>
public interface IGenericEvent
{
    string EVENT_TYPE { get; }

    /// <summary>It has something to show.</summary>
    bool IsAvailable { get; }

    /// <summary>It wants the button's badge.</summary>
    bool EventNotif { get; }

    /// <summary>Its lesson leads the player to the popup, and tracks that itself.</summary>
    bool IsShowingTutorial => false;

    /// <summary>Adds its card to the popup; null for none.</summary>
    SceneObject? GetEventListPopupCard(Flow parent);

    /// <summary>The entries of its type, whenever a poll brings some.</summary>
    void OnGetEventData(List<Dictionary<string, object?>> entries);

    void OnGenericEventButtonClicked() { }
    void OnLevelComplete() { }
    void OnWordRegionLoaded() { }

    /// <summary>Never an extra word.</summary>
    void OnValidWordSubmitted(string word) { }

    void OnInvalidWordSubmitted() { }
    void OnHintUsed(string word, int cellIndex) { }
}
