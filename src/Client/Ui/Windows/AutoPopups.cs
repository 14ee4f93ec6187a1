using static Glyphora.Client.PopupStep;

namespace Glyphora.Client;

/// <summary>
/// Decides which popups open by themselves. A feature calls this once, when the game starts:
/// <c>AutoPopups.Add(PopupStep.Review, ShowIfDue);</c> The feature knows whether its popup is due. This class knows the
/// order, and in which scenes and products each may come.
/// </summary>
public static class AutoPopups
{
    static readonly PopupStep[] Order = Enum.GetValues<PopupStep>();

    sealed class Steps : Dictionary<PopupStep, Func<bool>>;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameplayBehavior Gameplay => App.GetBehavior().GameplayBehavior;

    /// <param name="showIfDue">Shows the popup if it is due, and returns whether it did.</param>
    public static void Add(PopupStep step, Func<bool> showIfDue)
    {
        if (!Stage.One<Steps>().TryAdd(step, showIfDue))
            Log.Error($"{step} was added to the automatic popups twice.");
    }

    /// <summary>Sets a step, even if a feature has added it before.</summary>
    public static void Replace(PopupStep step, Func<bool> showIfDue) => Stage.One<Steps>()[step] = showIfDue;

    /// <summary>Lets every step queue what is due.</summary>
    /// <param name="fromMinimize">Whether the player has only come back to the window.</param>
    /// <returns>False when a step wanted the player's attention for itself alone.</returns>
    internal static bool Walk(bool fromMinimize)
    {
        var hasOffered = false;
        foreach (var step in Order)
        {
            if (step == Bundles && hasOffered || !Acts(step, fromMinimize))
                continue;
            if (step is CalendarHint or AppreciationPack or AdvancedPlayer or
                HintTutorial or EventTutorial or PetTutorial)
            {
                Acts(WelcomeGift, fromMinimize); // it is due at only one level, and can't wait
                return false;
            }

            hasOffered |= step is StarterPack or LimitedPack or UpstreamSale or WaterfallSale or AdsControl;
        }

        return true;
    }

    /// <summary>Runs a step and returns whether it showed something. If it fails, the others still run.</summary>
    static bool Acts(PopupStep step, bool fromMinimize)
    {
        var hasActed = false;
        if (Own(step) is { } showIfDue && IsInItsScene(step) && IsInProduct(step) &&
            !(fromMinimize && NeedsArrival(step)))
            Log.Try(() => hasActed = showIfDue(), $"The automatic popup {step} failed");
        return hasActed;
    }

    static Func<bool>? Own(PopupStep step) => Stage.One<Steps>().GetValueOrDefault(step) ?? step switch
    {
        ProductPopup => Meta.ShowGameSpecificPopup,
        SceneExtras => () => Meta.ShowAdditionalSceneChangePopups(Meta.GetActiveSceneType()),
        _ => (Func<bool>?)null,
    };

    static bool NeedsArrival(PopupStep step) => step is
        OlderPiggyBank or Alphabet or LiveEvents or HintTutorial or EventTutorial or PetTutorial or BalloonVideo;

    static bool IsInItsScene(PopupStep step) => step switch
    {
        OlderPiggyBank or Alphabet or PetNews or LimitedPack or AppreciationPack or MysteryGift or BalloonVideo or
            ChallengeTasks => SceneDictator.IsInGameScene,
        StarterPack => SceneDictator.IsInGameScene && Meta.PlayerLevel == App.GetGameEcon().StarterPackLevel,
        EventTutorial => Meta.InNormalGameMode && !Gameplay.IsPickerHintActivated,
        DailyVerse or Jigsaw => Meta.GetActiveSceneType() == SceneType.Lobby,
        _ => true,
    };

    static bool IsInProduct(PopupStep step) => step switch
    {
        StoryVote => Meta.StoryModeSupported,
        DailyBonus => Meta.SupportsDailyLoginRewardPopup,
        TournamentResults => Meta.SupportsTournaments,
        RestoreProgress => Meta.SupportsRestoreProgression,
        LiveEvents => Meta.SupportsEvents,
        GameOfTheDay => Meta.SupportsGOTDPopup,
        HintTutorial or EventTutorial or PetTutorial => Gameplay.SupportsHintTutorials,
        ChallengeTasks => Meta.SupportsChallenges,
        _ => true,
    };
}
