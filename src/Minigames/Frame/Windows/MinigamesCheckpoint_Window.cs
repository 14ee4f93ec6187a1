/*
 * Celebrates a checkpoint and says how many are left until the next rank. Build fills the fields
 * way and hero through its callbacks, and OnEnable animates both, so Build has to run first. The
 * button and the back key both end in OnBackKey, which leaves through the host.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>The window for a reached checkpoint. Its flag is planted on the way to the next rank.</summary>
public sealed class MinigamesCheckpoint_Window : MinigamesPopupWindow
{
    MinigameRankProgressBar way = null!;
    SceneObject hero = null!;

    static string Description
    {
        get
        {
            var left = Host.GetCurrentRank.NumCheckpoints - Host.CheckpointsInRank;
            var next = Host.GetNextRank;
            var sentence = left > 1
                ? Texts.Say("only_#_checkpoints", "Only {0} checkpoints until {1}{2}{3}")
                : Texts.Say("only_#_checkpoint", "Only {0} checkpoint until {1}{2}{3}");
            // The colour tag opens in {1} and closes in {3}, so translations must keep the title
            // {2} between them. With 5 checkpoints in the rank and 3 reached, the plural sentence
            // is used with 2.
            return string.Format(
                sentence, left, $"<color=#{MinigamesUtils.ColorToHex(next.TitleColor)}>", next.Title, "</color>");
        }
    }

    public override void Build(Ui ui) => Alone(ui).Offer(card => card
        .Title(out _, "checkpoint_upper", "CHECKPOINT!", Tone.Alert)
        .Kiosk(out hero, KioskState.Festive, Host.CurrentMinigame.Picture)
        .Own("Way", new(0, MinigameRankProgressBar.Height), place => way = new(place))
        .OnPlaque(Description, Theme.Skin.OnDark(42), width: 780)
        .Note(out _, text: MinigameRankProgressBar.Tooltip)
        .Primary(out _, "continue_upper", "CONTINUE", OnBackKey));

    public override void OnBackKey() => Leave(Host.HandleCheckpointRankUpContinue);

    protected override void OnEnable() => way.PlantFlag().Join(hero.Punch(by: 0.15f, seconds: 0.5f));
}
