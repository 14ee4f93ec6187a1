using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Leads through a challenge: hands its level to the board, fills the bar, shows the result.</summary>
public sealed class TZDailyChallengeMainController : MainController
{
    const float FillSeconds = 0.3f, SecondsUntilResult = 1.75f, TitleWidth = 456;

    /// <summary>Unless all of its neighbours are there, the bar has more room than its place.</summary>
    const float WideBar = 580;

    static readonly LevelEntry[] RightOfBar = [LevelEntry.Goals, LevelEntry.Milestones, LevelEntry.HowToPlay];

    public static TZDailyChallengeMainController? SpecificInstance => Instance as TZDailyChallengeMainController;

    public DailyChallengeStarGroup? Bar { get; private set; }

    protected override bool IsOfDailyChallenge => true;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;

    /// <summary>The player's own part of the orchard, by day or by night.</summary>
    public static Scenery Light(Scenery scenery) =>
        scenery with { Hour = Manager.Status.PlayingDayMorning ? Hour.Noon : Hour.Moonlit };

    public static void BuildBar(SceneObject place)
    {
        place.IsOn = LevelContext.Current.IsPlayingDailyChallenge;
        if (place.IsOn)
            DailyChallengeStarGroup.Add(place, Manager.Econ!.ChallengeDefinition.StarThresholds, starSize: 66);
    }

    /// <summary>A star that is due counts at once. The bar shows it when the comet has arrived.</summary>
    public void UpdateProgressBar(float delay)
    {
        if (Manager.IsStarDue)
            Manager.HandleStarProgress();

        var (fill, stars) = (Manager.GetProgressPercentage, Manager.CurrentLevel.Stars);
        Object.Sequence().Wait(delay).Call(() =>
        {
            Bar?.Object.Animate(Bar.Fill, fill, FillSeconds, part => Bar.Fill = part, Ease.OutQuad);
            Bar?.Setup(stars, cheers: delay > 0);
        });
    }

    public void SetLevelComplete() => IsGameComplete = true;

    public override void OnComplete()
    {
        if (IsGameComplete)
            return;

        SetLevelComplete();
        OnLevelComplete.Raise(this);
        TavroEventsController.Instance?.OnDailyChallengeLevelComplete();
        TrackLevelComplete(CurrentLevelWord);
        Object.Sequence().Wait(SecondsUntilResult).Call(TZDailyChallengeManager.ShowLevelComplete).InRealTime();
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

    /// <summary>The challenge keeps its own time.</summary>
    protected override void OnPaused(bool isPaused)
    {
    }

    protected override void TrackLevelStart(string levelWord) => Track("Level Start");

    protected override void TrackLevelComplete(string levelWord) => Track("Level Complete");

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
        App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Lobby, immediate: true); // the fader is still busy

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
            (title.X, title.Width) = (-LevelPlace.TitleX, TitleWidth); // in the middle, as no apples stand beside it
        // Of the board, as its marker and its light: a replay may have another time of day than the clock.
        SetLevelName(Manager.PlayingMorning ? GetLocMorningChallenge() : GetLocEveningChallenge(), visible: true);
        Bar = LevelScreen.Instance?.Find(LevelEntry.StarBar)?.Get<DailyChallengeStarGroup>();
        if (RightOfBar.Any(entry => LevelScreen.Instance?.Find(entry) == null))
            Bar?.Object.Width = WideBar;
        UpdateProgressBar(0);
        Manager.OnBoardBegan();

        GameFlow.Current.OnLevelComing.Raise(board);
        board.OnLevelLoadComplete.Add(OnWordRegionLoaded);
        board.Load(level);
        TavroEventsController.Instance?.OnDailyChallengeInit();
    }

    /// <summary>Points are only kept with a board that shows found words.</summary>
    void CheckDailyChallengeValidity()
    {
        if (Manager.CurrentLevel.Points == 0 || WordRegion.Instance?.CompletedWords.Any() == true)
            return;

        Log.Warning("Catching attempted exploit and shutting it down");
        Manager.CurrentLevel.Points = 0;
        UpdateProgressBar(TZDailyChallengeParticles.FlightSeconds);
    }
}
