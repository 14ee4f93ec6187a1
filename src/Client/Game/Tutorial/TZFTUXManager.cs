using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client;

/// <summary>Decides when the first level is played as a lesson, and says whether one is running.</summary>
public sealed class TZFTUXManager
{
    Component? currDemoWindow;

    public static TZFTUXManager Instance => Stage.One<TZFTUXManager>();

    public bool IsShowing => currDemoWindow.Alive() != null;

    /// <summary>The lesson will be given in this level.</summary>
    public bool IsDue => IsTimeToShow && IsEnabled;

    /// <summary>The player may leave the lesson out.</summary>
    public bool DisplaySkipTutorial => Meta.SkipTutorialEligible &&
        (!Knobs.Contains("skip_tutorial") || Knobs.GetBool("skip_tutorial"));

    /// <summary>From which level on a lesson may offer that.</summary>
    public int DisplayTutorialSkipLevel => Knobs.GetInt("tutorial_display", 1);

    int SkipTutorialLevel => Knobs.GetInt("tutorial_level", 3);

    static bool IsEnabled => App.GetGameEcon().FtuxTutorialEnabled;

    static bool IsTimeToShow => Meta.PlayerLevelHighest <= Meta.FTUXLevel &&
        !LevelContext.Current.IsPlayingDailyChallenge && SceneDictator.IsInGameScene &&
        TavroEventsController.Instance?.ActivelyPlayingEventGameMode() != true;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static JsonDictionary Knobs => App.GetGameEcon().GameplayKnobs;

    /// <summary>The board stands: time for the lesson, if one is due.</summary>
    public void OnMainControllerLoaded(MainController level)
    {
        if (IsDue)
            level.Run(ShowFTUX());
        else if (IsTimeToShow)
            App.Player.Properties.FTUXWasBlockedByKnob = true;
    }

    public void SkipTutorial()
    {
        MainController.Instance?.SkipToLevel(SkipTutorialLevel);
        App.Player.Properties.SkippedTutorial = true;
        App.Player.Properties.Save(writePrefs: true);
    }

    /// <summary>The window of the lesson comes, or goes with null.</summary>
    internal void Show(Component? window)
    {
        currDemoWindow = window;
        MainController.Instance?.JudgeHintButton();
    }

    static IEnumerator ShowFTUX()
    {
        yield return Wait.EndOfFrame;
        if (WordRegion.Instance?.CompletedWords.Any() == true)
            yield break;

        TZWindowManager.Instance?.CloseCurrentWindow();
        Instance.Show(Meta.ShowFTUXWindow());
    }
}
