using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// What the course of the game asks other features, and what it tells them. Each puts itself here when it comes up; one
/// that isn't here has no part in it. They outlive the scenes, unlike the board and its events.
/// </summary>
public sealed class GameNeighbours
{
    public static GameNeighbours Current => Stage.One<GameNeighbours>();

    // What is told, in the order in which it happens.

    /// <summary>Another scene comes: what lies over this one has to go.</summary>
    public Happening<SceneType> OnLeavingScene { get; } = new("leaving a scene");

    /// <summary>A level is about to load: the time to listen to its board.</summary>
    public Happening<WordRegion> OnLevelComing { get; } = new("a level comes");

    /// <summary>The level stands, and the player can begin.</summary>
    public Happening<MainController> OnGameSceneBegan { get; } = new("the level begins");

    /// <summary>The level is solved; nothing of it is counted yet.</summary>
    public Happening<MainController> OnBeforeLevelComplete { get; } = new("before the level's end");

    /// <summary>The analytics get a report of the level. Features add what they know.</summary>
    public Happening<Dictionary<string, object?>> OnReportingLevel { get; } = new("reporting the level");

    /// <summary>The level counts, and the player is on the next one.</summary>
    public Happening<GameLevel> OnLevelComplete { get; } = new("level counted");

    /// <summary>The window after the level has been asked for.</summary>
    public Happening<int> OnPlayerLevelUp { get; } = new("level up");

    /// <summary>The player goes on from the window after the level.</summary>
    public Happening<SceneType> OnAfterLevel { get; } = new("after the level");

    // What is asked.

    /// <summary>Something in the lobby waits for the player, before the next level.</summary>
    public List<Func<bool>> CallsToLobby { get; } = [];

    /// <summary>Live events that show after a level how far they have come.</summary>
    public List<ILevelCompleteEvent> Events { get; } = [];

    /// <summary>Sentences about a feature, in English. One of them is shown while the game starts.</summary>
    public List<string> Tips { get; } = [];

    public IPostLevelAds? Ads { get; set; }
    public IChallengePlay? DailyChallenge { get; set; }
    public ICategoryScreens? Categories { get; set; }
    public IPiggyBankAfterLevel? PiggyBank { get; set; }
    public ISpellingBee? SpellingBee { get; set; }

    /// <summary>The category packs open when the lobby is there. If the player ends up elsewhere, they don't.</summary>
    public void OpenCategoriesInLobby()
    {
        var arriving = SceneDictator.Instance.OnSceneLoaded;
        arriving.Add(Open);

        void Open(SceneType scene)
        {
            arriving.Remove(Open);
            if (scene == SceneType.Lobby)
                Categories?.ShowMainScreen(fromLevelComplete: false);
        }
    }
}

/// <summary>What a video brings on the window after a level, and when it may be offered.</summary>
public interface IPostLevelAds
{
    /// <summary>Enough levels have passed since the last offer, and the player may watch another video today.</summary>
    bool CanShowPostLevelOffer { get; }

    bool CanShowPostLevelRewardedVideo(int level);

    bool CanShowPostLevelAdsControlOffer(int level);

    /// <summary>The player has one before their eyes.</summary>
    void SawPostLevelOffer();

    /// <summary>Opens the way to free coins for a video.</summary>
    void OfferFreeCoins(Action onCollected);

    /// <summary>The bus posts "OnVideoResponse" when the video is over.</summary>
    /// <returns>False when none can be shown.</returns>
    bool ShowVideoForFewerAds();

    /// <summary>The next levels come without advertisements.</summary>
    void StartLevelsWithoutAds();
}

/// <summary>A live event on the window after a level.</summary>
public interface ILevelCompleteEvent
{
    /// <summary>Shows how far the level has brought it.</summary>
    IEnumerator? DoLevelCompleteEventProgressAnimation(
        TZLevelClearPopup popup, Action<Action> addOnPopupClose, bool skip);

    /// <summary>Plays while the player may go on already.</summary>
    IEnumerator? DoLevelCompleteEventWrapUpAnimation(TZLevelClearPopup popup, bool skip);
}

/// <summary>The daily challenge, while its level is on the board.</summary>
public interface IChallengePlay
{
    IChallengeCounts? CurrentLevel { get; }

    /// <summary>Ends it, and says where the player came from.</summary>
    SceneType Leave();
}

/// <summary>The challenge's level counts for itself what it cost the player.</summary>
public interface IChallengeCounts
{
    int RegularHintsUsed { get; set; }
    int PickerHintsUsed { get; set; }
    int HintTokensUsed { get; set; }
    int PickerTokensUsed { get; set; }
    int MegaTokensUsed { get; set; }
}

public interface ICategoryScreens
{
    /// <param name="fromLevelComplete">Leaving it leads to the lobby.</param>
    void ShowMainScreen(bool fromLevelComplete);
}

public interface IPiggyBankAfterLevel
{
    /// <summary>It is full and says so again.</summary>
    void ResurfaceFullPrompt();

    /// <summary>Shows first what it gets from the level, and then the window after the level.</summary>
    /// <param name="next">Takes whether the player has skipped it.</param>
    /// <returns>False when it has nothing to show.</returns>
    bool TryShow(int apples, Action<bool> next);
}

public interface ISpellingBee
{
    bool IsDue { get; }

    /// <param name="leaving">Takes whether it was played.</param>
    void Start(Action<bool> leaving);
}
