using System.Numerics;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// The popup of an event, which is opened by its handler's <c>Open</c> or <c>Queue</c>. It tells the handler when it
/// closes, so that the list of events opens again if the player came from there. Only <see cref="Play"/> doesn't do
/// that.
/// </summary>
public abstract class EventPopup : Popup
{
    public TZEventHandler? Handler { get; set; }

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>
    /// Adds the button to the board. In the lobby it names the level, and in a level it only closes the popup.
    /// </summary>
    protected void AddPlay(Flow flow, out PushButton button)
    {
        flow.Primary(out button, "continue_upper", "CONTINUE", Play);
        if (Meta.GetActiveSceneType() == SceneType.Lobby)
            button.Text = string.Format(Texts.Say("level_#_upper", "LEVEL {0}"), App.Player.Level);
    }

    /// <summary>Adds a clock with the time that the event has left.</summary>
    protected void AddTimer(Flow flow, out Countdown timer)
    {
        flow.Countdown(out timer, () => Handler?.GetTimeLeft() ?? TimeSpan.Zero);
        timer.Wording = EventTime.InPopup;
        timer.Object.Size = new Vector2(340, 56);
    }

    protected void Play()
    {
        Handler?.OnMyPopupWasClosed_action = null;
        Close();
        if (!SceneDictator.IsInGameScene)
            GoToLevel();
    }

    protected virtual void GoToLevel() => Meta.LoadScene(SceneType.Game);

    protected override void OnDisable()
    {
        if (IsDestroyed || Meta.IsLoadingScene)
            Handler?.OnMyPopupWasClosed_action = null;
        else
            Handler?.OnMyEventPopupClosed();
    }
}
