namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The time is over, or a bomb went off: the player goes on for coins, or gives up.</summary>
public sealed class NBRLevelFailPopup : Popup
{
    Ribbon title = null!;
    Label text = null!;
    PushButton extraTimeButton = null!, noBombsButton = null!;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false });
        ui.Card(card => card
            .Title(out title, "", "")
            .Text(out text)
            .Price(out extraTimeButton, $"{NBRDataController.Econ.ExtraTimeCost}", () => GoOn(Level.ExtraTimeSave))
            .Price(out noBombsButton, $"{NBRDataController.Econ.BombSaveCost}", () => GoOn(Level.NoBombsSave))
            .Quiet(out _, "give_up_upper", "GIVE UP", GiveUp));
    }

    static NBRGameplayController Level => NBRGameplayController.Instance!;

    protected override void OnStart()
    {
        var isBomb = Level.CurrentState == NBRGameplayController.State.BombExploded;
        title.Text = isBomb ? Texts.Say("bomb_exploded", "Bomb Exploded!") : Texts.Say("time_is_up", "Time is up!");
        text.Text = isBomb
            ? Texts.Say("bombs_level_fail", "Continue without bombs?")
            : string.Format(
                Texts.Say("timeout_level_fail", "Get an extra {0} seconds and continue."),
                Level.CurrentLevel.LevelDefinition.ExtraTime);
        (extraTimeButton.Object.IsOn, noBombsButton.Object.IsOn) = (!isBomb, isBomb);
    }

    void GoOn(Action save)
    {
        save();
        Close();
    }

    void GiveUp()
    {
        Level.LevelFailed();
        Close();
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Game);
    }
}
