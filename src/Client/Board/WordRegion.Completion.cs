using System.Collections;
using System.Numerics;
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
    INTERSTITIAL_ADS,
    MEGA_HINT,
}

// This part ends a level. It waits until every letter has landed, and makes room for the windows that follow. Golden
// apples are paid before they fly, so nobody waits for them.
public partial class WordRegion
{
    /// <summary>A solved board brings praise if it has at least this many words.</summary>
    const int PraisedWords = 6;

    /// <summary>Golden apples rise a little after the word.</summary>
    const double AppleDelay = 0.15;

    /// <summary>
    /// How long the board takes to leave, and when the next window is called. That one takes a moment to open.
    /// </summary>
    const float FarewellSeconds = 0.45f, SecondsUntilWindow = 0.25f;

    /// <summary>A wave runs through the solved board, from its upper left corner on.</summary>
    const float WaveSeconds = 0.4f;

    /// <summary>How far the board rises and how much the wheel shrinks when they leave.</summary>
    const float BoardRise = 120, WheelShrinks = 0.85f;

    readonly Dictionary<LevelCompleteBlockerType, Component?> levelCompleteBlockers = [];
    Routine? levelCompletion;

    public bool IsLevelCompletionFlowInProgress => levelCompletion is { IsOver: false };

    /// <summary>Whether the player has clicked to skip the celebration of the solved board.</summary>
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

    /// <summary>Whether the level still waits for this.</summary>
    bool IsBlockedBy(LevelCompleteBlockerType blocker) =>
        levelCompleteBlockers.TryGetValue(blocker, out var owner) && owner is not { IsDestroyed: true };

    IEnumerator CompleteLevel()
    {
        Level?.CloseButton?.IsInteractable = false;
        var skip = SkipButton.IsUnlockedAt(App.Player.Level)
            ? SkipButton.Cover(Object.Parent!, () => IsHurried = true)
            : null;
        var show = Run(Celebrate());
        yield return Wait.EndOfFrame; // whoever has given the last letter is through by then
        Count();

        yield return Wait.Until(() => show.IsOver ||
            IsHurried && !Lines.Any(line => line.IsArriving) && !IsBlockedBy(LevelCompleteBlockerType.MEGA_HINT));
        show.Stop();
        SayFarewell();
        yield return Wait.Seconds(FarewellSeconds - SecondsUntilWindow);
        skip?.Object.Destroy();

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

    IEnumerator Celebrate()
    {
        if (NumWords >= PraisedWords)
            Compliment?.ShowRandom(); // it waits for the last word's own praise
        yield return Wait.Seconds(AppleDelay);
        yield return Wait.While(() => Lines.Any(line => line.IsArriving));
        Cheer();
        yield return Wait.Seconds(WaveSeconds + Cell.CheerSeconds);
        yield return Wait.While(() => IsBlockedBy(LevelCompleteBlockerType.MEGA_HINT));
    }

    void Cheer()
    {
        foreach (var cell in Lines.SelectMany(line => line.Cells).Distinct())
        {
            var way = Object.FromWorld(cell.Object.ToWorld.Translation) / SafeArea.Size + new Vector2(0.5f, -0.5f);
            cell.Cheer(delay: WaveSeconds * Math.Clamp(0.7f * way.X - 0.3f * way.Y, 0, 1));
        }
    }

    void SayFarewell()
    {
        Level?.MainLayoutCanvasGroup?.Object.Fade(0, FarewellSeconds, Ease.InQuad);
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
