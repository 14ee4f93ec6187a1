using System.Collections;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// The round button on the level's screen. It shows the most important of the events that have no pill, and leads to
/// the list of events.
/// </summary>
public sealed class TZEventButton_Game : ChoosingEventButton
{
    DynamicToolTip? messageTooltip;
    Routine? timerCoroutine;

    sealed class Current
    {
        public TZEventButton_Game? Button;
    }

    /// <param name="place">
    /// The button's place on the level's screen. It is switched off while there is no event.
    /// </param>
    public TZEventButton_Game(SceneObject place)
    {
        EventButton = place.Add(new RoundButton { PricePicture = "", WidestPrice = 128 });
        place.Add(new UGUINetworkedButton { OnConnectionClick = OnClick });
        Stage.One<Current>().Button = this;
    }

    /// <summary>The button of the open level; null outside a level.</summary>
    public static TZEventButton_Game? Instance => Stage.One<Current>().Button.Alive();

    public RoundButton EventButton { get; }

    /// <summary>Whether an event that ranks its players has to announce a better rank.</summary>
    public bool MustShowRankupFlyout { get; private set; }

    public void ShowRankupFlyout() => MustShowRankupFlyout = true;

    /// <summary>Shows a message beside an event's pill or beside the button, until the player's next touch.</summary>
    public void ShowToolTip(string message, string? type = null)
    {
        var face = type != null && PillOf(type) is { } pill ? pill.Object : EventButton.Object;
        if (!face.IsActive)
            return;

        messageTooltip.Alive()?.Object.Destroy();
        messageTooltip = UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>();
        messageTooltip?.StandsBeside = face == EventButton.Object;
        messageTooltip?.ShowToolTip(face, message, topToolTip: false);
        Run(RemoveFlyoutOnClick(messageTooltip));
    }

    /// <summary>
    /// Updates the button's text at regular intervals, for an event that shows a clock. This ends with the next update
    /// of the button.
    /// </summary>
    public void UpdateButtonTextTimer(float seconds)
    {
        timerCoroutine?.Stop();
        timerCoroutine = Run(Tick());

        IEnumerator Tick()
        {
            while (CurrentEventHandler != null)
            {
                EventButton.Price = CurrentEventHandler.GetRoundButtonText();
                yield return Wait.Seconds(seconds);
            }
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Bus.Hear(EventNotifications.ShowWordHuntTooltip, ShowWordHuntTooltip);
    }

    protected override void OnStart() => Show(); // at once, before the board takes its room

    protected override void Show()
    {
        timerCoroutine?.Stop();
        CurrentEventHandler = Registry?.GetGameSceneOrderedEventHandler(
            LevelContext.Current.IsPlayingDailyChallenge, suits: handler => PillOf(handler.EventType) == null);
        EventButton.Object.IsOn = CurrentEventHandler != null;
        if (CurrentEventHandler is { } handler)
        {
            EventButton.Picture = handler.GetEventIcon();
            EventButton.Price = handler.GetRoundButtonText();
            EventButton.Badge = handler.IsRewardReadyToCollect() ? "!" : "";
        }

        Bus.Post(this, EventNotifications.OnGameEventButtonUpdate);
    }

    /// <summary>
    /// The pill of an event; null if it has none. In a daily challenge there are no pills, but the star bar.
    /// </summary>
    static TZEventButtonV2? PillOf(string type) =>
        LevelContext.Current.IsPlayingDailyChallenge ? null : EventButtonPanel.InLevel?.GetEventButton(type);

    void ShowWordHuntTooltip(Notification found)
    {
        if (found.Sender is TZEventHandler hunt && (CurrentEventHandler == hunt || PillOf(hunt.EventType) != null))
            ShowToolTip("You found a Word Hunt word!", hunt.EventType);
    }

    void OnClick(bool connected)
    {
        if (CurrentEventHandler is { } handler && (handler.IsRewardReadyToCollect() || handler.OverrideEventButton()))
            handler.OnGameButtonPressed(connected);
        else
            TZEventsListPopup.Show();
    }

    IEnumerator RemoveFlyoutOnClick(DynamicToolTip? flyout)
    {
        yield return Wait.Until(() => !Stage.Input.Pointer.IsDown);
        yield return Wait.Until(() => Stage.Input.Pointer.IsDown || flyout.Alive() == null);
        flyout.Alive()?.Object.Destroy();
    }
}
