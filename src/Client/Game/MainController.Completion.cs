using Glyphora.Client.Features.PiggyBank;

namespace Glyphora.Client;

// The end of a level: it is counted, the player moves on, everybody hears of it, and the window after the level opens.
public partial class MainController
{
    /// <summary>What belongs to the level says goodbye.</summary>
    public Happening<MainController> OnBeforeLevelComplete { get; } = new("before the level's end");

    /// <summary>The level is over: solved, passed over, or left for another language.</summary>
    public Happening<MainController> OnLevelComplete { get; } = new("the level's end");

    /// <summary>So many hints a chapter may take and still count as done without. Who pays may take more.</summary>
    public static int GetHintsPerChapterThreshold => App.Player.NumPurchase switch
    {
        0 => App.GetGameEcon().ExtraReqHintsPerChBuyNone,
        1 => App.GetGameEcon().ExtraReqHintsPerChBuyFirst,
        _ => App.GetGameEcon().ExtraReqHintsPerChBuyRepeat,
    };

    /// <summary>Asked when the level is counted: it was the last of its chapter.</summary>
    public static bool IsChapterComplete => CategoryPack?.IsChapterCompleted ?? KLVChapterManager.ChapterComplete;

    /// <summary>The board is solved, and all that was flying there has landed.</summary>
    public virtual void OnBeforeComplete()
    {
        OnBeforeLevelComplete.Raise(this);
        GameFlow.Current.OnBeforeLevelComplete.Raise(this);
    }

    /// <summary>Counts the level, once, before anybody sees anything of it: leaving early loses nothing.</summary>
    public virtual void OnComplete()
    {
        if (IsGameComplete || GameLevel is not { } level)
            return;

        IsGameComplete = true;
        KLVChapterManager.Instance.TrackLevelSkipLevelComplete(level.AvgCompletionTime);
        Log.Try(() => TrackLevelComplete(CurrentLevelWord), "The level could not be reported");

        if (CategoryPack is { } packs)
            packs.OnLevelComplete();
        else
        {
            AdvanceLevelLogic();
            KLVChapterManager.Instance.LevelWasCompleted();
        }

        GameFlow.Current.OnLevelComplete.Raise(level);
        OnLevelComplete.Raise(this);
        ClearLevelTrackingProgress();
        App.Player.SaveState();

        var apples = level.GoldenApplesStreaks + level.GoldenApplesExtraWords;
        if (TZPiggyBankV4Manager.Instance?.OverflowAnimationPrompt() == true)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZLevelCompletePiggyBankV4Popup>().Init(apples);
        else
            TZWindowManager.Instance?.ShowUGUIMonolith<LevelCompletePopup>().ShowWithEffects(
                skip: WordRegion.Instance?.IsHurried == true);
        GameFlow.Current.OnPlayerLevelUp.Raise(App.Player.Level);
    }

    /// <summary>The player is on the next level of the game.</summary>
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
            CPlayerPrefs.DeleteKey(ExtraWordLevelsKey); // each chapter draws its own
            TZAudioController.Instance?.Music.PlayNextTrack();
        }

        counters.Save(writePrefs: true);
        if (Meta.PlayerLevel < 10 || Meta.PlayerLevel % 10 == 0)
            TrackerManager.Instance.Track($"level_{Meta.PlayerLevel}");
    }

    /// <summary>For testers: the next level ends the chapter.</summary>
    public static void Hack_SetLevelToLastLevelOfChapter()
    {
        if (CategoryPack is { } packs)
            packs.HACKSetPackLastLevelOfChapterProgress();
        else
            Meta.PlayerLevel = KLVChapterManager.GetCurrentChapterLastLevel();
    }
}
