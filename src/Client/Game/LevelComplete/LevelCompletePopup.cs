using Glyphora.Client.Ui;

namespace Glyphora.Client;

/// <summary>The window after a level: what the level has brought, and the way on.</summary>
public sealed class LevelCompletePopup : Popup
{
    Ribbon title = null!;

    public override void Build(Ui.Ui ui) => ui.Card(card => card
        .Title(out title, "", "", Tone.Alert)
        .Art(out _, "apple")
        .Primary(out _, "continue_upper", "CONTINUE", Continue));

    public void ShowWithEffects(bool skip)
    {
        TZLevelClearPopup.UsedTapToSkip = skip;
        title.Text = string.Format(Texts.Say("level_#_complete_exc", "LEVEL {0} COMPLETE!"), App.Player.Level - 1);
    }

    void Continue()
    {
        Close();
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Game);
        GameNeighbours.Current.OnAfterLevel.Raise(SceneType.Game);
    }
}
