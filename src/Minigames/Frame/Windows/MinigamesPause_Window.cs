namespace Glyphora.Minigames;

/// <summary>The window of a paused game. It hides the game, so that nobody can think during the pause.</summary>
public sealed class MinigamesPause_Window : MinigamesPopupWindow
{
    public override void Build(Ui ui) => Alone(ui).Card(width: 820, content: card => card
        .Title(out _, "paused_upper", "PAUSED")
        .Kiosk(out _, KioskState.Resting, Host.CurrentMinigame.Picture)
        .Heading(out _, text: Host.CurrentMinigame.Title)
        .Primary(out _, "resume_upper", "RESUME", Close)
        .Quiet(out _, "quit_upper", "QUIT", () => Leave(Host.Game.OnQuit)));

    public override void OnBackKey() => Close();
}
