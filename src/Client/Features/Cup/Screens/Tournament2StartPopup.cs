/*
 * Greets the player when a cup begins and sends them on to play. Build makes the stage, the clock
 * and the button, OnStart ties the clock to the active cup and starts the animations, and the
 * button moves the lesson on and, in the lobby, starts a game.
 */
namespace Glyphora.Client.Features.Cup;

/// <summary>Announces a new cup. The trophy hops and spills its apples.</summary>
public sealed class Tournament2StartPopup : Popup
{
    const float StartInterval = 0.5f;

    CupStage stage = null!;
    Countdown timer = null!;

    static Tournaments2Manager? Manager => Tournaments2Manager.Instance;
    static CupLessons? Lessons => Manager?.Lessons;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false });
        PushButton play = null!;
        ui.Card(card => card
            .Own("Stage", new(0, CupStage.Height), place => stage = new(place, CupStage.Name))
            .Space(1)
            .Text(out _, "cup_start", "A new cup has begun! Gather #currency_l, pass the others and win a chest.")
            .Countdown(out timer)
            .Primary(out play, "play_upper", "PLAY", OnClickPlay));
        play.Object.Add<EscapeKey>();
        timer.Wording = CupStage.Say;
    }

    /// <summary>
    /// The clock gets a function and not a value, so it reads the cup's remaining time anew each
    /// time it asks.
    /// </summary>
    public void CountDownTo(Tournament2Data cup) => timer.Left = () => cup.TimeLeft;

    protected override void OnStart()
    {
        if (Manager?.ActivePrimaryTournamentData is { } cup)
            CountDownTo(cup);
        stage.TrophyJump(after: StartInterval);
        stage.RezidIvurarBanner(after: StartInterval + 0.3f);
        // Without lessons, or in another step, the comparison is already true and the text is
        // empty. Lessons is therefore not null in the second line.
        var step = Lessons?.ActivatedFTUX != Tournament2FTUXStep.Start ? ""
            : Lessons.FirstJoinTournaments() ? "2" : "1";
        Tournaments2Manager.FTUXPopupTrack("Rezid Ivurar Start FTUX", step);
        Stage.Scenes.Find<KLVGameAppleStatView>()?.OnTournaments2Update();
    }

    void OnClickPlay()
    {
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        // The scene is read once, before closing, so that the lesson and the jump into the game
        // act on the same answer.
        var isInLobby = SceneDictator.GetActiveSceneType() == SceneType.Lobby;
        Close();
        Lessons?.NextFTUXStep(sceneChange: isInLobby);
        if (isInLobby)
            App.GetBehavior().MetaGameBehavior.PlayGame();
    }
}
