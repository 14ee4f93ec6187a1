namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The level is won: its stars, and the way on.</summary>
public sealed class NBRLevelCompletePopup : Popup
{
    Ribbon levelText = null!;
    Label stars = null!;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out levelText, "", "")
        .Art(out _, "nimbrel-star", height: 260)
        .Number(out stars)
        .Primary(out _, "continue_upper", "CONTINUE", Close));

    /// <param name="skip">Without the show.</param>
    public void ShowWithEffects(bool skip)
    {
        var level = NBRGameplayController.Instance!.CurrentLevel;
        levelText.Text = string.Format(
            Texts.Say("level_#_complete_upper", "LEVEL {0} COMPLETE!"), level.LevelIndex + 1);
        stars.Text = $"+{level.TotalStars}";
    }

    public override void Close()
    {
        base.Close();
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Game);
    }
}
