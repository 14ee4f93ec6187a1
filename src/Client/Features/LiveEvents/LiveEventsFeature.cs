/*
 * Wires the live events into the rest of the game: Register adds the three managers, claims places
 * on the level screen and in the lobby, and hooks into popups, reports, ad cards and debug facts.
 * Most of what it hands over are callbacks that run later and look up the registry or the economy
 * at that time. The level's places are kept in fields, through which the entries pass them to the
 * overlays. Arrive then tells the registry which kind of scene the player has come to.
 */
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// The common base of all live events, which the server lets come and go. Each event is a feature of its own.
/// </summary>
public sealed class LiveEventsFeature : Feature
{
    /// <summary>
    /// Filled anew whenever a level screen builds its entries; Register uses the indices 0 and 1,
    /// so the maximum must be at least 2.
    /// </summary>
    readonly SceneObject[] pills = new SceneObject[EventButtonPanel.MAX_EVENT_DISPLAY];
    SceneObject round = null!;

    public override bool IsInProduct => Meta.SupportsEvents;

    /// <summary>
    /// Looked up on each use and possibly null, so callers need a fallback, such as 0 events or
    /// "none".
    /// </summary>
    static TavroEventsController? Registry => TavroEventsController.Instance;

    protected override void Register()
    {
        AddManager<GameEventsManager>();
        AddManager<TavroEventsController>();
        AddManager<GenericEventsManager>();

        // The place stays switched off until something has an event to show there.
        LevelScreen.Add(LevelEntry.Events, place => (round = place).IsOn = false);
        LevelScreen.Add(LevelEntry.FirstEventPill, place => (pills[0] = place).IsOn = false);
        LevelScreen.Add(LevelEntry.SecondEventPill, place => (pills[1] = place).IsOn = false);
        LevelScreen.Add(LevelEntry.Jigsaw, GenericEventButton.Build);
        LevelScreen.AddOverlay("Event button", place => place.Add(new TZEventButton_Game(round)));
        // The slots are copied from the array when this callback runs, so both pill entries must
        // have been built before it; a later change to the array wouldn't reach the panel.
        LevelScreen.AddOverlay("Event pills", place => place.Add(
            new EventButtonPanel(EventButtonPanel.LayoutType.EventProgress, EventButtonPanel.DisplayContext.Game)
            {
                Slots = [.. pills],
            }));
        Lobby.Add(LobbyEntry.Events, spot => spot.Object.Add(new TZEventButton(spot)));
        Lobby.Add(LobbyEntry.GenericEvents, GenericEventButton.Build);
        GameFlow.Current.Events.AddRange(AfterLevelEvents.Shows);
        TZTaskController.Add(Announced.Events, "unlock_events", "Events", () => App.GetGameEcon().EventsUnlockLevel);

        AutoPopups.Add(PopupStep.LiveEvents, Arrive);
        AutoPopups.Add(PopupStep.EventTutorial, () => Registry?.TryShowFtux() == true);
        PopupActions.Current.ConnectionlessPopupActions[TZConnectionlessType.EVENTS] = TZEventsListPopup.Show;
        Reports.Current.OnReportingUser.Add(user => TavroEventsController.InjectEventsTrackingData(user));
        // The unlock level itself counts: if it were 20, the card would be allowed at level 20 but
        // not at 19.
        AdCards.Add("generic-events", "card_events", () => Meta.PlayerLevel >= App.GetGameEcon().EventsUnlockLevel);

        Facts.Tell("events", () => Registry?.GetCurrentEventsCount ?? 0);
        Facts.Tell("round button", () =>
            TZEventButton_Game.Instance?.EventButton is { } button ? $"{button.Picture} {button.Price}" : null);
        Facts.Tell("runs", () => GameEventsManager.Instance?.GetGameEvents.Count ?? 0);
        // An unknown type and a missing registry both give "none"; the button's text is only asked
        // for while the event isn't completed.
        Facts.Tell("event", type => Registry?.GetHandlerForEvent(type) switch
        {
            null => "none",
            var handler => handler.EventCompleted() ? "completed" : handler.GetGameButtonText(),
        });
    }

    static bool Arrive()
    {
        if (SceneDictator.IsInGameScene)
            Registry?.OnGameSceneBegan();
        else
            Registry?.OnMenuLoaded();
        // False in either scene, as this step only passes the arrival on; the tutorial step, in
        // contrast, returns what TryShowFtux reports.
        return false;
    }
}

/// <summary>The names of the messages about live events on the <see cref="NotificationCenter"/>.</summary>
public static class EventNotifications
{
    /// <summary>
    /// Also posted without an answer from the server, for instance from the cache before a level's
    /// board is made.
    /// </summary>
    public const string OnGameEventDataReceived = nameof(OnGameEventDataReceived); // the list may have changed
    /// <summary>
    /// Posted only for a successful PUT, with the reply as its data. While it is being handled, a
    /// repeated identical write for the same event is dropped.
    /// </summary>
    public const string OnGameEventDataPutResponse = nameof(OnGameEventDataPutResponse);
    // The handlers may have changed.
    public const string OnGameEventControllerUpdate = nameof(OnGameEventControllerUpdate);
    public const string OnGameEventHandlerProgress = nameof(OnGameEventHandlerProgress);
    public const string OnGameEventButtonUpdate = nameof(OnGameEventButtonUpdate);
    public const string ShowWordHuntTooltip = nameof(ShowWordHuntTooltip);
}

/// <summary>
/// None comes first and is therefore the default of an unset value.
/// </summary>
public enum GameEventRewardType { None, Coins, GoldenCurrency, BonusWheel, BonusSlots, Food, Spins }
