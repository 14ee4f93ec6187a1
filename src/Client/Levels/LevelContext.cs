using System.Text.Json;
using Glyphora.Engine;

namespace Glyphora.Client.Levels;

/// <summary>
/// The game around the levels, as far as they depend on it: who plays, in which language, what the economy allows and
/// what else is going on. The answers here are those of a new player; the application puts its own in their place.
/// </summary>
public class LevelContext
{
    /// <summary>The context of the running game.</summary>
    public static LevelContext Current
    {
        get => Stage.One<Holder>().Context;
        set => Stage.One<Holder>().Context = value;
    }

    sealed class Holder
    {
        public LevelContext Context = new();
    }

    /// <summary>The words and levels that come with the game.</summary>
    public virtual LevelFiles Files { get; set; } = LevelFiles.Shipped;

    public virtual string Language { get; set; } = "en";
    public virtual IReadOnlyList<string> SupportedLanguages { get; set; } = ["en", "es", "fr", "de"];

    /// <summary>The running product, and the folder of its resources.</summary>
    public virtual int Product { get; set; } = Products.Glyphora;
    public virtual string GamePathName { get; set; } = "Glyphora";

    /// <summary>One of the maker's test devices: levels tell there what they were made from.</summary>
    public virtual bool IsCompanyDevice { get; set; }

    // The player
    public virtual int PlayerLevel { get; set; } = 1;
    public virtual string PlayerBucket { get; set; } = "A";
    public virtual decimal Credits { get; set; }
    public virtual int LevelsRemoved { get; set; }
    public virtual int LevelsPlayedPostPurchase { get; set; }
    public virtual void SavePlayer() { }

    // The economy
    public virtual LevelEcon Econ { get; set; } = new();

    /// <summary>The remote word-gameplay settings, when there are any.</summary>
    public virtual JsonElement? GameplayKnobs { get; set; }

    // The product's behaviour
    public virtual bool UseNewLevelGen => Language == "en";
    public virtual bool SupportsExtraRequiredWords { get; set; } = true;
    public virtual bool SupportsDifficultySetting { get; set; } = true;
    public virtual bool SupportsLibrary { get; set; } = true;

    /// <summary>The last level that belongs to the first-level tutorial.</summary>
    public virtual int TutorialLevelLimit { get; set; } = 1;

    // What is being played
    public virtual bool IsPlayingDailyChallenge { get; set; }
    public virtual bool IsPlayingSpellingBee { get; set; }

    /// <summary>The first-level tutorial is due and no word has been found yet, so it says which letters to use.</summary>
    public virtual bool IsTutorialHoldingTheWheel { get; set; }

    /// <summary>The levels of the current chapter that ask for extra words; none outside the game scene.</summary>
    public virtual IReadOnlyList<int>? ExtraWordLevels { get; set; }

    /// <summary>Told when a level asks for one more extra word because of a recent purchase, and when not.</summary>
    public virtual bool ExtraRequiredWordsPostPurchase { get; set; }

    /// <summary>The category packs, once there are any.</summary>
    public virtual ICategoryPacks? CategoryPacks { get; set; }

    /// <summary>A live event's own level in place of this one, or none.</summary>
    public virtual GameLevel? CheckEventForGameLevel(GameLevel level) => null;
}

/// <summary>The numbers of the economy that shape levels.</summary>
public sealed class LevelEcon
{
    /// <summary>-1 until the server says which curve to use; reads as the first one.</summary>
    int levelCurveSwitch = -1;

    public int LevelCurveSwitch
    {
        get => Math.Max(levelCurveSwitch, 1);
        set => levelCurveSwitch = value;
    }

    public int RemLevelWordMax { get; set; } = 24;
    public int RemWordRemovalPercentage { get; set; } = 20;
    public int CategoryMaxRequiredWords { get; set; } = 15;
    public bool LevelSkipEnabled { get; set; }
    public int DifficultySettingPromptLevel { get; set; } = 105;
    public int ExtraReqBeginningChapter { get; set; } = 10;
    public int ExtraReqQuantityPerLevel { get; set; } = 1;
    public int ExtraReqPostPurchaseMin { get; set; } = 2;
    public int ExtraReqPostPurchaseMax { get; set; } = 6;
}

/// <summary>The category pack that is played, and how far the player is in it.</summary>
public interface ICategoryPacks
{
    bool IsPlaying { get; }
    int? CurrentPackId { get; }
    int GetPackProgress(int packId);
    string? GetWordFromPack(int packId);
}

/// <summary>The products whose levels differ.</summary>
static class Products
{
    public const int Glyphora = 1;
    public const int Pellicot = 4;
    public const int Thistlewane = 18;
    public const int Orrinsby = 23;
    public const int Ushermoor = 24;
}
