/*
 * Shows one lesson of the cup at a time. ShowFTUX must set the step before the short wait that
 * OnStart begins is over, because UpdateStepUI then picks the target and the button's action from
 * it. Light stores that action, puts the overlay around target and card, and reports the step.
 * Unlight takes the overlay away again, whether the popup is closed or merely disabled.
 */
using System.Collections;
using Step = Glyphora.Client.Features.Cup.Tournament2FTUXStep;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// One of the cup's lessons. It lights up the thing that it explains, and a card beside that has the text.
/// </summary>
public sealed class Tournament2FTUXPopup : Popup
{
    Label hint = null!;
    PushButton next = null!;
    SceneObject card = null!;
    Step currentStep;
    /// <summary>
    /// Set by Light. Until then the button does nothing.
    /// </summary>
    Action? press;
    /// <summary>
    /// True while this popup has the overlay in use, so that Unlight leaves the overlay alone
    /// otherwise.
    /// </summary>
    bool isLit;

    static Tournaments2Manager? Manager => Tournaments2Manager.Instance;
    static CupLessons? Lessons => Manager?.Lessons;

    static SceneObject? Counter => MainController.Instance?.GoldenAppleStatView?.Object;
    static SceneObject? LobbyTrophy => Lobby.Find(LobbyEntry.Cup)?.Object;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Invisible,
            BackButtonCanClose = false,
        });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        PushButton gotIt = null!;
        ui.Card(width: 820, content: content => card = content
            .Text(out hint)
            .Primary(out gotIt, "gotit_upper", "GOT IT", Press)
            .Push(out next, Tone.Quiet, "cup_my_place_upper", "SEE MY PLACE", OnClickContinue, width: 660).Place);
        gotIt.Object.Add<EscapeKey>();
    }

    public void ShowFTUX(Step step)
    {
        currentStep = step;
        next.Object.IsOn = step == Step.Leaderboard;
        hint.Text = step switch
        {
            Step.Button => Texts.Say("cup_lesson_button", "The Harvest Cup is open! Tap the trophy to take part."),
            Step.Start => Texts.Say("cup_lesson_start", "All #currency_l of a finished level go into your cup."),
            Step.Nickname => Texts.Say("cup_lesson_nickname", "This is you! What shall the others call you?"),
            Step.Leaderboard => Texts.Say("cup_lesson_leaderboard", "Tap the trophy at any time to see your place."),
            _ => Texts.Say("cup_lesson_reward", "The best five win a chest. Tap one to look inside!"),
        };
    }

    public override void Close()
    {
        Unlight();
        base.Close();
    }

    protected override void OnStart() => Run(WaitForUIUpdate());

    protected override void OnDisable() => Unlight();

    static void OnClickContinue() => KLVGameAppleStatView.OnTouchAreaClicked();

    static void Next() => Lessons?.NextFTUXStep(sceneChange: false);

    /// <summary>
    /// Ignores presses while the window is closing, so a quick second tap can't run the action
    /// again.
    /// </summary>
    void Press()
    {
        if (Get<VLMWindow>() is { IsClosing: false })
            press?.Invoke();
    }

    /// <summary>
    /// The card stays invisible for 0.3 seconds of real time. If the popup is closed meanwhile, the
    /// coroutine must stop, or it would light the overlay again after Close had cleared it.
    /// </summary>
    IEnumerator WaitForUIUpdate()
    {
        var group = card.GetOrAdd<Group>();
        group.Alpha = 0;
        yield return Wait.RealSeconds(0.3);
        if (Get<VLMWindow>() is { IsClosing: true })
            yield break;

        card.Fade(1, 0.15f);
        UpdateStepUI();
    }

    void UpdateStepUI()
    {
        var screen = Tournaments2MainScreen.Instance;
        // Moves the reported step numbers up by one if the first-join check holds: Start is then
        // "3" instead of "2", and Leaderboard "4" instead of "3".
        var later = Lessons?.FirstJoinTournaments() == true ? 1 : 0;
        switch (currentStep)
        {
            case Step.Button:
                Light(LobbyTrophy, "Home FTUX", "1", () =>
                {
                    // Closing comes first, as it shuts the shared overlay at once and would
                    // otherwise shut it on the lesson that Begin starts.
                    Close();
                    Lessons?.Begin(Step.Start);
                });
                break;
            case Step.Start:
                // The counter is lit here but shouldn't react to taps during the lesson. Unlight
                // makes it interactive again.
                Counter?.Get<Engine.Button>()?.IsInteractable = false;
                Light(Counter, "Gameplay FTUX 1", $"{2 + later}", Next);
                break;
            case Step.Nickname:
                var mine = screen?.GetAnchorLeadeboardEntry();
                mine?.EnableUpdateNickname();
                // Without a row to point at, the button skips the lessons, so the player isn't
                // stuck.
                Light(mine?.Object, "Nickname FTUX", "", mine == null ? Skip : mine.FocusNickname);
                break;
            case Step.Leaderboard:
                Light(SceneDictator.IsInGameScene ? Counter : LobbyTrophy, "Gameplay FTUX 2", $"{3 + later}", Skip);
                break;
            case Step.Reward:
                var first = screen?.GetFirstLeadeboardEntry();
                Light(
                    first?.RewardChestIcon, "Reward Chest FTUX", "", first == null ? Skip : first.OnRewardChestClicked);
                break;
            default:
                Close();
                break;
        }

        static void Skip() => Lessons?.SkipFTUX();
    }

    /// <summary>
    /// Lights up the target. The card and the pointing hand stand on the side where there is more room.
    /// </summary>
    void Light(SceneObject? target, string dialog, string ftuxStep, Action onPress)
    {
        const float roomForHand = 190;
        // Stored before the overlay is looked up, so the button works even if there is none.
        press = onPress;
        Tournaments2Manager.FTUXPopupTrack($"Rezid Ivurar {dialog}", ftuxStep);
        if (GameMaskOverlay.Instance is not { } overlay)
            return;

        isLit = true;
        overlay.ResetOptions();
        // Without a target the card is lit alone, stays where it is and gets no hand.
        overlay.ShowOnly(this, target, card);
        if (target == null)
            return;

        var isBelow = false;
        // A target above the middle gets the card below it. With heights of 100 and 300 and the
        // target at 400, the card goes to 400 - (200 + 190) = 10. The hand reads isBelow through
        // its callback and so follows a change of side.
        card.KeepBeside(target, at =>
        {
            isBelow = at.Y > 0;
            card.Y = at.Y - (isBelow ? 1 : -1) * ((target.Height + card.Height) / 2 + roomForHand);
        });
        PointingHand.Add(overlay.ObjectContainer, target, comesFromBelow: () => isBelow);
    }

    /// <summary>
    /// Can be called repeatedly: closing the popup and disabling it both lead here, and the second
    /// call does nothing.
    /// </summary>
    void Unlight()
    {
        if (!isLit)
            return;

        isLit = false;
        Counter?.Get<Engine.Button>()?.IsInteractable = true;
        GameMaskOverlay.Instance?.CloseOverlay(forceImmediate: true);
    }
}
