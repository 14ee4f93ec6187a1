using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Library;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.SpellingBee;

namespace Glyphora.Client;

/// <summary>
/// Everything that the levels need to know about the rest of the game: the player, the language, the economy, and what
/// is being played.
/// </summary>
public class LevelContext
{
    sealed class Holder
    {
        public LevelContext Context = new();
    }

    public static LevelContext Current
    {
        get => Stage.One<Holder>().Context;
        set => Stage.One<Holder>().Context = value;
    }

    /// <summary>The words and levels that come with the game.</summary>
    public virtual LevelFiles Files => LevelFiles.Shipped.Of(Product);

    public virtual GameNames Product => App.Game;
    public virtual string Language => App.GetBehavior().MetaGameBehavior.GetCurrentLanguage();

    /// <summary>
    /// Whether the newer level generator is used. It also decides the sizes of chapters and how category packs are
    /// made.
    /// </summary>
    public virtual bool UseNewLevelGen => App.GetBehavior().GameplayBehavior.UseNewLevelGen;

    // The player
    public virtual int PlayerLevel => App.Player.Level;
    public virtual string PlayerBucket => App.Player.PlayerBucket;
    public virtual decimal Credits => App.Player.Credits;

    public GameEcon Econ => App.GetGameEcon();

    // What is being played
    public bool IsPlayingDailyChallenge => TZDailyChallengeManager.Instance?.PlayingChallenge == true;
    public bool IsPlayingSpellingBee => CorrectSpellingManager.Instance?.IsPlaying == true;

    /// <summary>The category packs while one of them is played.</summary>
    public CategoryPacksManager? PackInPlay => CategoryPacksManager.IsPlaying ? CategoryPacksManager.Instance : null;

    /// <summary>The id of the category pack that is played; null while none is.</summary>
    public int? PackId => PackInPlay?.CurrentPackId;

    /// <summary>
    /// Whether the tutorial of the first level decides which letters can be used. It does so until the first word is
    /// found.
    /// </summary>
    public bool IsTutorialHoldingTheWheel { get; set; }

    /// <summary>The level on the board; null outside the game scene.</summary>
    public GameLevel? LevelOnBoard { get; set; }

    /// <summary>The levels of the current chapter that ask for rare words; null outside the game scene.</summary>
    public IReadOnlyList<int>? ExtraWordLevels { get; set; }

    /// <summary>Whether the current level asks for one more rare word because of a recent purchase.</summary>
    public bool ExtraRequiredWordsPostPurchase { get; set; }

    /// <summary>Grants the library's reward for a finished book of chapters.</summary>
    public virtual void GrantTargetBook()
    {
        if (App.GetBehavior().MetaGameBehavior.SupportsLibrary)
            TheLibraryLogic.GrantTargetBook();
    }

    /// <summary>The level with which a live event replaces this one, or null.</summary>
    public virtual GameLevel? CheckEventForGameLevel(GameLevel level) =>
        TavroEventsController.Instance?.CheckEventForGameLevel(level);
}
