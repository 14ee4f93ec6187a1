using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Library;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.SpellingBee;

namespace Glyphora.Client;

/// <summary>
/// What the levels ask of the game around them: who plays, in which language, what the economy allows and what else is
/// going on.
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

    /// <summary>Chapters and category packs follow the level generator.</summary>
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

    /// <summary>The first-level tutorial is due and no word was found yet, so it says which letters to use.</summary>
    public bool IsTutorialHoldingTheWheel { get; set; }

    /// <summary>The level on the board; none outside the game scene.</summary>
    public GameLevel? LevelOnBoard { get; set; }

    /// <summary>The levels of the current chapter that ask for extra words; none outside the game scene.</summary>
    public IReadOnlyList<int>? ExtraWordLevels { get; set; }

    /// <summary>The level in play asks for one more extra word because of a recent purchase.</summary>
    public bool ExtraRequiredWordsPostPurchase { get; set; }

    /// <summary>The library's present for a finished book of chapters.</summary>
    public virtual void GrantTargetBook()
    {
        if (App.GetBehavior().MetaGameBehavior.SupportsLibrary)
            TheLibraryLogic.GrantTargetBook();
    }

    /// <summary>A live event's own level in place of this one, or none.</summary>
    public virtual GameLevel? CheckEventForGameLevel(GameLevel level) =>
        TavroEventsController.Instance?.CheckEventForGameLevel(level);
}
