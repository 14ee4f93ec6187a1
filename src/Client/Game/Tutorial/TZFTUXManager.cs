using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client;

/// <summary>Decides whether the first level is played as a lesson, and knows whether the lesson is running.</summary>
public sealed class TZFTUXManager
{
    Component? currDemoWindow;

    public static TZFTUXManager Instance => Stage.One<TZFTUXManager>();

    public bool IsShowing => currDemoWindow.Alive() != null;

    /// <summary>Whether the present level begins with the lesson.</summary>
    public bool IsDue => IsTimeToShow && IsEnabled;

    /// <summary>Whether the player may skip the lesson.</summary>
    public bool DisplaySkipTutorial => Meta.SkipTutorialEligible &&
        (!Knobs.Contains("skip_tutorial") || Knobs.GetBool("skip_tutorial"));

    /// <summary>The first level on which the lesson may be skipped.</summary>
    public int DisplayTutorialSkipLevel => Knobs.GetInt("tutorial_display", 1);

    int SkipTutorialLevel => Knobs.GetInt("tutorial_level", 3);

    static bool IsEnabled => App.GetGameEcon().FtuxTutorialEnabled;

    static bool IsTimeToShow => Meta.PlayerLevelHighest <= Meta.FTUXLevel &&
        !LevelContext.Current.IsPlayingDailyChallenge && SceneDictator.IsInGameScene &&
        TavroEventsController.Instance?.ActivelyPlayingEventGameMode() != true;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static JsonDictionary Knobs => App.GetGameEcon().GameplayKnobs;

    /// <summary>Called when the board is built. Starts the lesson if it is due.</summary>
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
    }

    /// <summary>Notes the window of the lesson, or null when it has closed.</summary>
    internal void Show(Component? window)
    {
        currDemoWindow = window;
        MainController.Instance?.UpdateHintButton();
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
