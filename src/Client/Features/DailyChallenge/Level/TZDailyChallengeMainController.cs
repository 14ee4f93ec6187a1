using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Runs a challenge: hands its level to the board, fills the star bar, and shows the result.</summary>
public sealed class TZDailyChallengeMainController : MainController
{
    const float FillSeconds = 0.3f, TitleWidth = 456;
    const double SecondsUntilResult = 1.75;

    const float NarrowBar = 380, WideBar = 580;

    static readonly LevelEntry[] RightOfBar = [LevelEntry.Goals, LevelEntry.Clubs, LevelEntry.HowToPlay];

    public static TZDailyChallengeMainController? SpecificInstance => Instance as TZDailyChallengeMainController;

    public DailyChallengeStarGroup? Bar { get; private set; }

    protected override bool IsOfDailyChallenge => true;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;

    /// <summary>The player's own orchard, by day in a morning's challenge and by night in an evening's.</summary>
    public static Scenery Light(Scenery scenery) =>
        scenery with { Hour = Manager.Status.PlayingDayMorning ? Hour.Noon : Hour.Moonlit };

    public static void BuildBar(SceneObject place)
    {
        place.IsOn = LevelContext.Current.IsPlayingDailyChallenge;
        if (place.IsOn)
            DailyChallengeStarGroup.Add(place, Manager.Econ!.ChallengeDefinition.StarThresholds, starSize: 66);
    }

    /// <summary>Counts a star that is due at once, and shows it on the bar when the comet has arrived there.</summary>
    public void UpdateProgressBar(float delay)
    {
        if (Manager.IsStarDue)
            Manager.HandleStarProgress();

        var fill = Manager.GetProgressPercentage;
        var stars = Manager.CurrentLevel.Stars;
        Object.Sequence().Wait(delay).Call(() =>
        {
            Bar?.Object.Animate(Bar.Fill, fill, FillSeconds, part => Bar.Fill = part, Ease.OutQuad);
            Bar?.Setup(stars, cheers: delay > 0);
        });
    }

    public void SetLevelComplete() => IsGameComplete = true;

    /// <summary>Does nothing, since the manager records the result.</summary>
    public override void Count()
    {
    }

    public override void OnComplete()
    {
        if (IsGameComplete)
            return;

        SetLevelComplete();
        OnLevelComplete.Raise(this);
        TavroEventsController.Instance?.OnDailyChallengeLevelComplete();
        TrackLevelComplete(CurrentLevelWord);
        Run(ShowResult());
    }

    protected override void OnStart()
    {
        base.OnStart();
        OnStartLogic();
    }

    protected override void OnWordRegionLoaded(GameLevel level)
    {
        CheckDailyChallengeValidity();
        Pan.Instance?.Load(level);
        Pan.Instance?.EnablePan();
        TrackLevelStart(CurrentLevelWord);
        TZDailyChallengeRulesPopup.ShowIfDue();
    }

    /// <summary>Does nothing, since the challenge measures its time by itself.</summary>
    protected override void OnPaused(bool isPaused)
    {
    }

    protected override void TrackLevelStart(string levelWord) => Track("Level Start");

    protected override void TrackLevelComplete(string levelWord) => Track("Level Complete");

    /// <summary>Shows the result after a moment, or as soon as the player clicks.</summary>
    IEnumerator ShowResult()
    {
        var isHurried = WordRegion.Instance?.IsHurried == true;
        var cover = SkipButton.Cover(Object, () => isHurried = true);
        var pause = Wait.RealSeconds(SecondsUntilResult);
        yield return Wait.Until(() => isHurried || pause.IsOver);

        cover.Object.Destroy();
        Bar?.Object.IsOn = false;
        TZDailyChallengeManager.ShowLevelComplete();
    }

    static void Track(string name) => TrackerManager.Instance.Track(name, new Dictionary<string, object?>
    {
        ["Daily Challenge"] = Manager.PlayingChallenge,
        ["Entry Point"] = Manager.SceneOfEntry == SceneType.Game ? "Gameplay Screen" : "Home Screen",
    });

    static void FailedLoadingLevelData()
    {
        Manager.Leave();
        var arriving = SceneDictator.Instance.OnSceneLoaded;
        arriving.Add(Tell);
        // At once, since the fader is still busy.
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Lobby, immediate: true);

        void Tell(SceneType scene)
        {
            arriving.Remove(Tell);
            TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupMessage(
                Texts.Say("unavailable_upper", "UNAVAILABLE"),
                Texts.Say("daily_challenge_unavailable", "Sorry, Daily Challenge is not available. Please try again."),
                [true, false], [Texts.Say("ok_upper", "OK"), "NULL"]);
        }
    }

    void OnStartLogic()
    {
        var level = Manager.CurrentLevel.GameLevel;
        if (!level.IsSolvable || WordRegion.Instance is not { } board)
        {
            FailedLoadingLevelData();
            return;
        }

        LevelContext.Current.LevelOnBoard = GameLevel = level;
        CurrentLevelWord = Manager.GetLevelForTracking();
        if (LevelNameText?.Object is { } title)
        {
            title.X = -LevelPlace.TitleX; // to the middle of the screen, since no apples stand beside the title
            title.Width = TitleWidth;
        }

        // The title follows the challenge and not the clock, since a replay may be of another time of day.
        SetLevelName(Manager.PlayingMorning ? GetLocMorningChallenge() : GetLocEveningChallenge(), visible: true);
        Bar = LevelScreen.Instance?.Find(LevelEntry.StarBar)?.Get<DailyChallengeStarGroup>();
        FitBar();
        Bar?.Object.Add(new FrameSkipper { Logic = FitBar, FramesToSkip = 1 });
        UpdateProgressBar(0);
        Manager.OnBoardBegan();

        GameFlow.Current.OnLevelComing.Raise(board);
        board.OnLevelLoadComplete.Add(OnWordRegionLoaded);
        board.Load(level);
        TavroEventsController.Instance?.OnDailyChallengeInit();
    }

    /// <summary>
    /// Makes the bar as wide as what stands to its right allows. That changes, since the clubs' data may come late.
    /// </summary>
    void FitBar()
    {
        var isCrowded = Stands(LevelEntry.TopUpTag) || RightOfBar.All(Stands);
        Bar?.Object.Width = isCrowded ? NarrowBar : WideBar;

        static bool Stands(LevelEntry entry) => LevelScreen.Instance?.Find(entry) != null;
    }

    /// <summary>Takes points away that were stored without any found word.</summary>
    void CheckDailyChallengeValidity()
    {
        if (Manager.CurrentLevel.Points == 0 || WordRegion.Instance?.CompletedWords.Any() == true)
            return;

        Log.Warning("Catching attempted exploit and shutting it down");
        Manager.CurrentLevel.Points = 0;
        UpdateProgressBar(TZDailyChallengeParticles.FlightSeconds);
    }
}
