using Glyphora.Client.Features.PiggyBank;

namespace Glyphora.Client;

// Ends a level: it is counted, the player moves on, features are told, and the window after the level opens.
public partial class MainController
{
    /// <summary>Raised when the board has been celebrated. What lies over it closes then.</summary>
    public Happening<MainController> OnBeforeLevelComplete { get; } = new("before the level's end");

    /// <summary>
    /// Raised when this level is over: it was solved, skipped, or left because the language has changed.
    /// </summary>
    public Happening<MainController> OnLevelComplete { get; } = new("the level's end");

    /// <summary>
    /// A chapter with fewer hints than this counts as played without hints. The number depends on how often the player
    /// has bought something.
    /// </summary>
    public static int GetHintsPerChapterThreshold => App.Player.NumPurchase switch
    {
        0 => App.GetGameEcon().ExtraReqHintsPerChBuyNone,
        1 => App.GetGameEcon().ExtraReqHintsPerChBuyFirst,
        _ => App.GetGameEcon().ExtraReqHintsPerChBuyRepeat,
    };

    /// <summary>Whether the level that is being counted was the last of its chapter.</summary>
    public static bool IsChapterComplete => CategoryPack?.IsChapterCompleted ?? KLVChapterManager.ChapterComplete;

    /// <summary>Called when the last word is found.</summary>
    public void OnSolved() => GameFlow.Current.OnLevelSolved.Raise(this);

    /// <summary>
    /// Counts the level once, right after its last word, so that leaving early loses nothing. What the player sees of
    /// that comes with <see cref="OnComplete"/>.
    /// </summary>
    public virtual void Count()
    {
        if (IsCounted || GameLevel is not { } level)
            return;

        IsCounted = true;
        KLVChapterManager.Instance.TrackLevelSkipLevelComplete(level.AvgCompletionTime);
        Log.Try(() => TrackLevelComplete(CurrentLevelWord), "The level could not be reported");

        if (CategoryPack is { } packs)
            packs.OnLevelComplete();
        else
        {
            AdvanceLevelLogic();
            KLVChapterManager.Instance.LevelWasCompleted();
        }

        GameFlow.Current.OnLevelCounted.Raise(level);
        ClearLevelTrackingProgress();
    }

    /// <summary>Called when the board is solved and nothing flies there any more.</summary>
    public virtual void OnBeforeComplete()
    {
        OnBeforeLevelComplete.Raise(this);
        GameFlow.Current.OnBoardLeft.Raise(this);
    }

    /// <summary>Opens the window after the level.</summary>
    public virtual void OnComplete()
    {
        if (IsGameComplete || GameLevel == null)
            return;

        Count(); // a tester may have skipped the board
        IsGameComplete = true;
        OnLevelComplete.Raise(this);

        if (TZPiggyBankV4Manager.Instance?.LastMeal is { } meal)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZLevelCompletePiggyBankV4Popup>().Init(meal);
        else
            TZWindowManager.Instance?.ShowUGUIMonolith<LevelCompletePopup>().ShowWithEffects(
                skip: WordRegion.Instance?.IsHurried == true && SkipButton.IsUnlocked);
        GameFlow.Current.OnPlayerLevelUp.Raise(App.Player.Level);
    }

    /// <summary>Moves the player to the next level.</summary>
    public void AdvanceLevelLogic()
    {
        var counters = App.Player.Properties;
        if (counters.LevelsPlayedPostPurchase >= 0)
            counters.LevelsPlayedPostPurchase++;
        PlayingLevel.CompleteLevel(GameplayMode.NormalProgression);
        Meta.PlayerLevel++;

        if (IsChapterComplete)
        {
            var isLateEnough = Prefs.CurrentChapter >= App.GetGameEcon().ExtraReqBeginningChapter;
            if (isLateEnough && counters.HintsUsedOnCurrentChapter < GetHintsPerChapterThreshold)
                counters.ChaptersPlayedWithoutHints++;
            counters.HintsUsedOnCurrentChapter = 0;
            CPlayerPrefs.DeleteKey(ExtraWordLevelsKey); // the next chapter draws its own levels
            TZAudioController.Instance?.Music.PlayNextTrack();
        }

        if (Meta.PlayerLevel < 10 || Meta.PlayerLevel % 10 == 0)
            TrackerManager.Instance.Track($"level_{Meta.PlayerLevel}");
    }

    /// <summary>Lets testers jump to the last level of the chapter.</summary>
    public static void Hack_SetLevelToLastLevelOfChapter()
    {
        if (CategoryPack is { } packs)
            packs.HACKSetPackLastLevelOfChapterProgress();
        else
            Meta.PlayerLevel = KLVChapterManager.GetCurrentChapterLastLevel();
    }
}
