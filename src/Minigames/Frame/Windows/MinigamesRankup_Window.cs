/*
 * Announces a new rank by dropping its rosette into place and then bringing in the button. Build
 * sets both fields, which OnEnable needs for its animation.
 */
namespace Glyphora.Minigames;

/// <summary>The window for a new rank, with its rosette among rays.</summary>
public sealed class MinigamesRankup_Window : MinigamesPopupWindow
{
    Artwork rosette = null!;
    PushButton continueButton = null!;

    public override void Build(Ui ui) => Alone(ui).Reward(reward => reward
        .Title(out _, "", string.Format(
            Texts.Say("rank_reached_upper", "{0} REACHED"), Host.GetCurrentRank.Title.ToUpperInvariant()))
        .Art(out rosette,
            MinigameRankSpriteDisplay.Of(Host.GetCurrentRank, RankDisplayType.Large) ?? "trophy", height: 620)
        .Foot(foot => foot.Primary(out continueButton, "continue_upper", "CONTINUE", OnBackKey)));

    public override void OnBackKey() => Leave(Host.HandleCheckpointRankUpContinue);

    protected override void OnEnable()
    {
        var pinned = rosette.Object;
        var button = continueButton.Object;
        // The button starts at size zero and stays unseen until the sequence lets it grow.
        button.Scale = default;
        // Joined steps run beside the one before. The rosette lands after 0.4 seconds with the
        // sound, then shakes for 0.8 while the button grows, and breathes from about 1.2 on.
        Object.Sequence()
            .Append(pinned.Fade(1, 0.2f, from: 0))
            .Join(pinned.Grow(1, 0.4f, Ease.InCubic, from: 2.2f))
            .Call(() => TZAudioController.Play(GeneralClip.ChapterComplete))
            .Append(pinned.PunchRotation(8, 0.8f, vibrato: 3))
            .Join(button.Grow(1, 0.3f, Ease.OutBack))
            .Call(() => pinned.Breathe());
    }
}
