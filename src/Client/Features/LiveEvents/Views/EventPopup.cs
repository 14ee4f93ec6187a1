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

    /// <summary>What takes the place of a text that invites the player, once the event has ended.</summary>
    protected static string Over => Texts.Say("event_over", "This event is over.");

    protected bool IsOver => Handler?.GetTimeLeft() <= TimeSpan.Zero;

    /// <summary>
    /// Adds the button to the board. In the lobby it names the level. In a level it only closes the popup, and so it
    /// does when the event is over.
    /// </summary>
    protected void AddPlay(Flow flow, out PushButton button)
    {
        flow.Primary(out var play, "continue_upper", "CONTINUE", Play);
        button = play;
        if (Meta.GetActiveSceneType() != SceneType.Lobby)
            return;

        var closing = play.Text;
        play.Text = string.Format(Texts.Say("level_#_upper", "LEVEL {0}"), App.Player.Level);
        play.Object.Add(new FrameSkipper { Logic = () => play.Text = IsOver ? closing : play.Text });
    }

    /// <summary>Adds a clock with the time that the event has left.</summary>
    protected void AddTimer(Flow flow, out Countdown timer)
    {
        TZEventHandler? last = null; // a popup that closes may have let go of its event already
        flow.Countdown(out timer, () => (last = Handler ?? last)?.GetTimeLeft() ?? TimeSpan.Zero);
        timer.Wording = EventTime.InPopup;
        timer.Object.Size = new Vector2(340, 56);
    }

    protected void Play()
    {
        Handler?.OnMyPopupWasClosed_action = null;
        Close();
        if (!SceneDictator.IsInGameScene && !IsOver)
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
