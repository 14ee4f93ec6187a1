using System.Text;
using Glyphora.Client.Features.ChallengeWords;

namespace Glyphora.Debug;

/// <summary>What testers do to a level and read about it, where the products differ.</summary>
public abstract class HackBehavior
{
    sealed class Place
    {
        public HackBehavior Behavior = For(App.Game);
    }

    /// <summary>The behaviour of the product that runs.</summary>
    public static HackBehavior Current => Stage.One<Place>().Behavior;

    /// <summary>The page with which the tester's menu begins.</summary>
    public virtual OptionPage GetGameSpecificSROptions() => VelmoraSROptionsMain.Instance;

    public virtual string SR_ChapterName() => "Sr_chapter overload not set";

    /// <summary>Finishes the level or the daily challenge that is on the screen, once.</summary>
    public virtual void Hack_CompleteLevelBehavior()
    {
        if (WordRegion.Instance is not { } board || MainController.Instance is not { IsGameComplete: false } level)
            return;

        board.Hack_CompleteLevel();
        if (!LevelContext.Current.IsPlayingDailyChallenge)
        {
            board.ClearLevelProgress();
            level.OnComplete();
        }

        DebugPanel.Instance?.Hide();
    }

    public virtual void Hack_CompleteChapterBehavior()
    {
        if (MainController.Instance == null || LevelContext.Current.IsPlayingDailyChallenge)
            return;

        MainController.Hack_SetLevelToLastLevelOfChapter();
        Hack_CompleteLevelBehavior();
    }

    /// <summary>Takes back what was found on the level, and begins it anew.</summary>
    public virtual void Hack_RestartLevel()
    {
        var level = PlayingLevel.GetLevel(PlayingLevel.CurrentGameplayMode);
        if (level is { LevelProgress: [var answers, .. var lines] })
            level.LevelProgress = [answers, .. lines.Select(line => new string('0', line.Length))];
        DebugPanel.Instance?.Hide();
        CUtils.ReloadScene(fade: false);
    }

    /// <summary>Called when a tester has moved the player to another level.</summary>
    public virtual void Hack_OnLevelChanged()
    {
        if (TZChallengeWordsManager.IsFeatureUnlocked)
            TZChallengeWordsManager.Instance?.Hack_OnLevelChanged();
    }

    public virtual void ResetPlayer()
    {
    }

    public abstract void AppendGameLevelInfo(StringBuilder text);

    static HackBehavior For(GameNames game) => game switch
    {
        GameNames.Pellicot or GameNames.Ushermoor => new PCTHackBehavior(),
        GameNames.Orrinsby => new OBYHackBehavior(),
        GameNames.Nimbrel => new NBRHackBehavior(),
        _ => new KLVHackBehavior(),
    };
}
