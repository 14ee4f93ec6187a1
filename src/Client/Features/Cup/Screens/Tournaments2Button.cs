/*
 * Leads the player to the cup from the lobby, from a finished level and from the counter of apples
 * in a level. The button is made by Build or Add, and Initialize gives it a cup, sets its clock
 * and place, and in the lobby may start a routine that waits for a quiet moment to go on with a
 * lesson. After a level, Gather sends apples into the trophy, and the number changes from the old
 * place to the new one during the glow. The counter listens for updates of the cup and swaps its
 * picture and its tap action to match.
 */
using System.Collections;
using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Painters;
using Step = Glyphora.Client.Features.Cup.Tournament2FTUXStep;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// The button to the cup: a trophy with the player's place and the time that is left. In the lobby it also begins the
/// lessons.
/// </summary>
public sealed class Tournaments2Button : Component
{
    const Ease Soft = Ease.InOutSine;
    const int MostGathered = 8;

    readonly LobbyButton trophy;
    readonly SceneObject trophyLight, rankLabelScale;
    readonly Label rankLabel;
    readonly bool isInLobby;
    Tournament2Data? tournamentData;
    Routine? startCheck;
    /// <summary>
    /// While this is false the number shows the place from before the level. It starts false only
    /// outside the lobby in a product that gathers for the cup, and ShowPresentRank turns it on for
    /// good.
    /// </summary>
    bool showsPresentRank;

    Tournaments2Button(SceneObject place, LobbyButton trophy, bool isInLobby)
    {
        this.trophy = trophy;
        this.isInLobby = isInLobby;
        showsPresentRank = isInLobby || !Product.Current.GathersForCup;
        // The rays hang on the parent, as its first child, so they lie behind the button and don't
        // grow with it. The place therefore needs a parent.
        trophyLight = CupStage.AddRays(place.Parent!, size: 360);
        trophyLight.IsOn = false;
        trophyLight.SiblingIndex = 0;
        rankLabelScale = place.Pin("Place", new(-46, 44), new(58));
        rankLabelScale.Add(new Painting((canvas, look, box) =>
        {
            using var disc = Shapes.Oval(box);
            canvas.Stroke(disc, Palette.White, 7);
            Surfaces.Enamel(canvas, look.Skin.Enamel(Tone.Own), disc);
        }, margin: 8, state: "cup place"));
        rankLabel = rankLabelScale.Pin("Number", default, new(50)).Caption(Theme.Skin.Enamel(Tone.Own).Label(34));
        rankLabelScale.IsOn = false;
    }

    static Tournaments2Manager? Manager => Tournaments2Manager.Instance;
    static CupLessons? Lessons => Manager?.Lessons;

    public static void Build(LobbySpot spot)
    {
        var button =
            spot.Object.Add(new Tournaments2Button(spot.Object, spot.Button("cup", OnTap), !spot.IsLevelComplete));
        spot.Name("cup_upper", "HARVEST CUP");
        spot.ShowWhile(button.IsDue, () => button.Initialize(Manager?.Running));
        if (button.IsDue())
            button.Initialize(Manager?.Running);

        // The tap handler is handed over before the button exists, so it looks the button up only
        // when the tap comes.
        void OnTap() => spot.Object.Get<Tournaments2Button>()!.OnClicked();
    }

    /// <summary>Adds a button that stands alone, outside the lobby's places.</summary>
    public static Tournaments2Button Add(SceneObject place, Tournament2Data cup)
    {
        var thing = place.Pin("Cup", default, new(Medal.Size));
        var button =
            thing.Add(new Tournaments2Button(thing, thing.Add(new Medal { Picture = "cup" }), isInLobby: false));
        button.trophy.Clicked += button.OnClicked;
        button.Initialize(cup);
        return button;
    }

    public void Initialize(Tournament2Data? data)
    {
        // The clock is set only for a new cup. Its function holds on to that cup, so a repeated
        // call with the same data has nothing to change.
        if (data != tournamentData && data != null)
        {
            trophy.CountDown(() => data.TimeLeft).Wording =
                left => left > TimeSpan.Zero ? CupStage.Say(left) : Texts.Say("results_exc", "Results!");
        }

        tournamentData = data;
        ShowRank();
        // One check runs at a time: a new one starts only if there was none or the last is over, a
        // lesson is due, and no lesson window is queued. If Lessons is null, the comparison with
        // None is false.
        if (isInLobby && IsWorking && startCheck is not { IsOver: false } && Lessons?.DueInLobby > Step.None &&
            TZWindowManager.Instance?.IsWindowInQueue<Tournament2FTUXPopup>() == null)
            startCheck = Run(CheckTournamentsStartFTUX(Lessons));
    }

    public void OnClicked()
    {
        if (Lessons is not { } lessons)
            return;

        // A tap during a lesson either follows it or replaces it. In the Leaderboard step it
        // counts as the expected tap and opens the cup; in other steps the lesson closes and Start
        // begins. Without a lesson window the cup opens, unless the Start lesson is due or active.
        if (TZWindowManager.Instance?.IsWindowInQueue<Tournament2FTUXPopup>() is { } lesson)
        {
            if (lessons.IsFTUXActivated(Step.Leaderboard))
            {
                KLVGameAppleStatView.OnTouchAreaClicked();
                return;
            }

            lesson.Close();
            lessons.Begin(Step.Start);
        }
        else if (lessons.CheckForStartFTUX() != Step.Start && !lessons.IsFTUXActivated(Step.Start))
            Tournaments2MainScreen.Open(tournamentData);
    }

    public Sequence TrophyGlowExplosion()
    {
        LightAppear();
        Sparks.Burst(Object, reach: 1.5f);
        return Object.Sequence()
            .Append(Object.Grow(1.1f, 0.26f, Soft)).Join(rankLabelScale.Grow(2, 0.33f, Soft))
            .Call(ShowPresentRank).Wait(0.2f)
            .Append(Object.Grow(1, 0.26f, Soft)).Join(rankLabelScale.Grow(1, 0.26f, Soft))
            .Wait(0.5f).Append(trophyLight.Fade(0, 0.2f, Soft)).Call(() => trophyLight.IsOn = false);
    }

    /// <summary>
    /// Lets the trophy glow when apples arrive. If the player's place has improved, its number swells too.
    /// </summary>
    public void TrophyGlowPulsing()
    {
        // PreviousRank counts from 0 and PlayerRank from 1. With a PreviousRank of 6 the old place
        // is 7, so a PlayerRank of 4 is an improvement. The number swells only if a last seen
        // place is stored for this cup.
        var isImproved = tournamentData is { } cup && cup.PlayerRank < cup.PreviousRank + 1 &&
            Manager?.GetTournamentLBLastSeenUIData(cup.EventUid) != null;
        LightAppear();
        var show = Object.Sequence().Wait(0.2f).Append(Pulse()).Call(ShowPresentRank).Append(Pulse());
        if (isImproved)
            show.Join(rankLabelScale.Grow(2, 0.2f, Soft)).Append(rankLabelScale.Grow(1, 0.2f, Soft));
        show.Append(trophyLight.Fade(0, 0.2f, Soft)).Call(() => trophyLight.IsOn = false);

        Sequence Pulse() => Object.Sequence().Append(Object.Grow(1.1f, 0.2f, Soft)).Append(Object.Grow(1, 0.2f, Soft));
    }

    /// <summary>How long it takes until so many apples have left for the trophy.</summary>
    public static float SecondsToGather(int apples) => Math.Min(apples, MostGathered) * 0.06f + 0.15f;

    /// <summary>Lets the apples of a level fly into the trophy.</summary>
    /// <returns>A sequence that ends when the last apple has arrived.</returns>
    public Sequence Gather(SceneObject layer, SceneObject from, int apples)
    {
        // The first apple leaves at 0.15 and flies for 0.3 seconds, so the glow at 0.45 starts
        // just as it lands.
        var show = layer.Sequence().Call(TrophyGlowPulsing, 0.45f);
        for (var index = 0; index < Math.Min(apples, MostGathered); index++)
        {
            var apple = new SceneObject("Apple", layer, active: false) { Size = new(96) };
            // Apples leave 0.06 seconds apart. At most eight fly, whatever the count: the eighth
            // has index 7, leaves at 0.57 and lands at 0.87.
            var at = SecondsToGather(index);
            apple.Draw("apple");
            apple.Position = apple.PositionOn(from);
            show.Call(Leave, at)
                .Insert(at, apple.Fly(Object, 0.3f, Ease.OutCubic, easeY: Ease.Linear))
                .Insert(at, apple.Grow(0.5f, 0.3f))
                .Call(apple.Destroy, at + 0.3f);

            void Leave()
            {
                apple.IsOn = true;
                TZAudioController.Play("TournamentOnCollect");
            }
        }

        return show;
    }

    /// <summary>
    /// Outside the lobby, a lesson that is merely due isn't enough: the cup must have started, or
    /// the Start or Button step must be active.
    /// </summary>
    bool IsDue() => Manager is { Running: not null, Lessons: var lessons } && (lessons.IsTournamentStarted() ||
        lessons.ActivatedFTUX is Step.Start or Step.Button || isInLobby && lessons.CheckForStartFTUX() != Step.None);

    void ShowPresentRank()
    {
        showsPresentRank = true;
        ShowRank();
    }

    void ShowRank()
    {
        // Zero stands for no place and hides the number. That is the case without a cup, without a
        // score or with a negative rank.
        var place = tournamentData is not { PlayerScore: > 0, PlayerRank: >= 0 } cup ? 0
            : showsPresentRank ? cup.PlayerRank : cup.PreviousRank + 1;
        rankLabel.Text = $"{place}";
        rankLabelScale.IsOn = place > 0;
    }

    void LightAppear()
    {
        // An earlier fade may still run, and it would pull against the new one.
        trophyLight.StopTweens();
        trophyLight.IsOn = true;
        trophyLight.Fade(1, 0.2f, Soft, from: 0);
        trophyLight.Grow(1, 0.2f, Soft, from: 0);
        trophyLight.Spin(-60, 2, Ease.Linear);
    }

    static IEnumerator CheckTournamentsStartFTUX(CupLessons lessons)
    {
        var step = lessons.DueInLobby;
        // The step is activated before the wait, so a tap on the button in the meantime can
        // already see it.
        lessons.ActivateFTUX(step);
        yield return Wait.Until(() => Sight.IsQuiet && TZDailyBonusManager.Instance?.IsChestDue != true);
        // The player may have moved on during the wait. Only a lesson that is still at its
        // beginning goes ahead.
        if (lessons.IsFTUXActivated(step) && lessons.StepFTUX == 0)
            lessons.ProceedFTUXStep();
    }
}

/// <summary>
/// Shows the trophy on the level's counter of apples while a cup runs. The counter then leads to the cup.
/// </summary>
public sealed class KLVGameAppleStatView : Component
{
    static Tournaments2Manager? Manager => Tournaments2Manager.Instance;
    static CupLessons? Lessons => Manager?.Lessons;

    public void OnTournaments2Update()
    {
        var isTournamentsActive = Manager is { Running: not null, Lessons: var lessons } &&
            (lessons.IsTournamentStarted() || lessons.IsFTUXActivated(Step.Start));
        var view = Get<CurrencyStatView>()!;
        view.CurrencyIcon.Get<Artwork>()!.Name = isTournamentsActive ? "cup" : Currency.GoldenApples.Picture;
        view.Diversion = isTournamentsActive ? OnTouchAreaClicked : null;
    }

    public static void OnTouchAreaClicked()
    {
        // The lesson moves on before the cup opens, since the tap is what these two steps wait
        // for.
        if (Lessons?.ActivatedFTUX is Step.Start or Step.Leaderboard)
            Lessons.NextFTUXStep(sceneChange: false);
        Tournaments2MainScreen.Open(Manager?.ActivePrimaryTournamentData);
    }

    protected override void OnEnable()
    {
        Bus.Hear(Tournaments2Manager.OnTournaments2Update, OnTournaments2Update);
        // The counter is set at once and doesn't wait for the next update.
        OnTournaments2Update();
    }
}
