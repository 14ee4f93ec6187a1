/*
 * Builds a single card whose main button goes home through the host, while its close button and
 * the back key both leave by way of a game restart.
 */
namespace Glyphora.Minigames.Spare;

/// <summary>Invites the player back to the main game.</summary>
public sealed class MinigamesRedirect_Window : MinigamesPopupWindow
{
    PushButton playNow = null!;

    public override void Build(Ui ui) => Alone(ui).Card(card => card
        .Title(out _, "", Localization.Instance.GameName)
        .Close(out _, OnBackKey, byTapBeside: false)
        .Home()
        .Text(out _, text: string.Format(
            Texts.Say("minigames_new_main_game_challenge", "You have a new {0} challenge!"),
            Localization.Instance.GameName))
        .Primary(out playNow, "fair_play_now_upper", "PLAY NOW", PlayNow));

    public override void OnBackKey() => Leave(Host.HandleGameRestart);

    void PlayNow()
    {
        // Locked first, so that a second tap cannot ask the host to go home again.
        playNow.IsInteractable = false;
        Host.HandleHomeClicked();
    }
}
