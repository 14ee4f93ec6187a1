using System.Collections;
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client;

/// <summary>The things for which the end of a level waits.</summary>
public enum LevelCompleteBlockerType
{
    MYSTERY_CHEST,
    PIGGY_BANK,
    EVENT_POINT_GAIN_V1,
    EVENT_POINT_GAIN_V2,
    EVENT_PROGRESS_FLYAWAY,
    APPLE_FLY,
    INTERSTITIAL_ADS,
    MEGA_HINT,
}

// This part ends a level. It waits until everything that flies has landed, and makes room for the windows that follow.
// A click hurries it: golden apples are paid before they fly.
public partial class WordRegion
{
    /// <summary>A solved board brings praise if it has at least this many words.</summary>
    const int PraisedWords = 6;

    /// <summary>
    /// Golden apples rise a little after the word, and the board stays a moment after they have landed.
    /// </summary>
    const double AppleDelay = 0.15, Rest = 0.1;

    /// <summary>How long the board takes to leave.</summary>
    const float FarewellSeconds = 0.45f;

    /// <summary>When the next window is called after that has begun: as usual, and for a player in a hurry.</summary>
    const double SecondsUntilWindow = 0.6, SecondsInHurry = 0.15;

    /// <summary>How far the board rises and how much the wheel shrinks when they leave.</summary>
    const float BoardRise = 120, WheelShrinks = 0.85f;

    readonly Dictionary<LevelCompleteBlockerType, Component?> levelCompleteBlockers = [];
    Routine? levelCompletion;

    public bool IsLevelCompletionFlowInProgress => levelCompletion is { IsOver: false };

    /// <summary>Whether the player has clicked to go on from the solved board.</summary>
    public bool IsHurried { get; private set; }

    public bool LevelCompleteBlocked => levelCompleteBlockers.Keys.Any(IsBlockedBy);

    /// <summary>Makes the end of the level wait until <see cref="RemoveLevelCompleteBlocker"/>.</summary>
    /// <param name="owner">If this is destroyed, the level no longer waits.</param>
    public void AddLevelCompleteBlocker(LevelCompleteBlockerType blocker, Component? owner = null) =>
        levelCompleteBlockers[blocker] = owner;

    public void RemoveLevelCompleteBlocker(LevelCompleteBlockerType blocker) => levelCompleteBlockers.Remove(blocker);

    /// <summary>Saves the level, and ends it when all words are there.</summary>
    public void CheckGameComplete()
    {
        CheckLinesShowing(); // on a crossword, a letter may complete another word too
        SaveLevelProgress();
        if (levelCompletion == null && Lines.All(line => line.IsShown))
            levelCompletion = Run(CompleteLevel());
    }

    /// <summary>Whether the level still waits for this. A player in a hurry needn't wait for flying apples.</summary>
    bool IsBlockedBy(LevelCompleteBlockerType blocker) =>
        !(IsHurried && blocker == LevelCompleteBlockerType.APPLE_FLY) &&
        levelCompleteBlockers.TryGetValue(blocker, out var owner) && owner is not { IsDestroyed: true };

    IEnumerator CompleteLevel()
    {
        Level?.CloseButton?.IsInteractable = false;
        var skip = SkipButton.Cover(Object.Parent!, () => IsHurried = true);
        yield return Wait.EndOfFrame; // whoever has given the last letter is through by then
        Count();

        yield return Pause(AppleDelay);
        yield return Wait.While(() => Lines.Any(line => line.IsArriving) ||
            IsBlockedBy(LevelCompleteBlockerType.APPLE_FLY) || IsBlockedBy(LevelCompleteBlockerType.MEGA_HINT));
        yield return Pause(Rest);
        if (NumWords >= PraisedWords && !IsHurried)
            Compliment?.ShowRandom(); // the window would hide it
        SayFarewell();
        yield return Wait.Seconds(SecondsInHurry);
        yield return Pause(SecondsUntilWindow - SecondsInHurry);
        skip.Object.Destroy();

        AskForAdvertisement();
        yield return Wait.While(() => LevelCompleteBlocked);

        Level?.OnBeforeComplete();
        OnBeforeLevelComplete.Raise(GameLevel!);
        LineDrawer.Instance?.ClearLine();
        Level?.OnComplete();
    }

    /// <summary>Counts the solved level, in one save with its last word. Nothing of this is shown yet.</summary>
    void Count()
    {
        Level?.OnSolved();
        ClearLevelProgress();
        OnBoardFinished.Raise(GameLevel!);
        Level?.Count();
    }

    /// <summary>Waits, unless the player is in a hurry.</summary>
    Wait Pause(double seconds)
    {
        var pause = Wait.Seconds(seconds);
        return Wait.Until(() => IsHurried || pause.IsOver);
    }

    void SayFarewell()
    {
        Level?.MainLayoutCanvasGroup?.Object.Fade(0, FarewellSeconds);
        Object.Rise(BoardRise, FarewellSeconds, Ease.InBack);
        Pan.Instance?.Object.Grow(WheelShrinks, FarewellSeconds, Ease.InBack);
    }

    void AskForAdvertisement()
    {
        // The blocker comes first, because the advertisement may be over before the call returns.
        AddLevelCompleteBlocker(LevelCompleteBlockerType.INTERSTITIAL_ADS);
        var ads = AdsUIController.Instance;
        var isShown = false;
        Log.Try(
            () => isShown = ads?.ShowInterstitialAdsOpts(InterstitialContext.OnLevelComplete) == true,
            "No advertisement can be shown");
        if (!isShown)
            RemoveLevelCompleteBlocker(LevelCompleteBlockerType.INTERSTITIAL_ADS);
    }

    /// <summary>Called when an advertisement begins or is over.</summary>
    void OnInterstitialResponse(Notification notification)
    {
        if (notification.Data?["displayed"] is not true)
            RemoveLevelCompleteBlocker(LevelCompleteBlockerType.INTERSTITIAL_ADS);
    }
}
