using Glyphora.Client.Features.Nimbrel;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// The parts that make up a product, and its look. Its rules are in its <see cref="GameBehavior"/>. What a product
/// doesn't set is as in Glyphora.
/// </summary>
public sealed record Product
{
    static readonly Product Glyphora = new();

    static readonly Product Embergast = new() { HasBasketInChallenge = false };

    static readonly Product Pellicot = new()
    {
        IsLikeGlyphora = false,
        Board = place => new WordRegionCrossword(place),
        HasLines = false,
        Streak = parts => new PCTWordStreak(parts),
        LevelClearPopup = host => new PCTLevelClearPopup(host),
        ApplesOf = level => level.GoldenApplesStreaks,
        GathersForCup = false,
        Emblem = Emblem.Acorn,
        Theme = new(Themes.Nut, Skins.Nut),
    };

    static readonly Product Ushermoor = Pellicot with
    {
        LevelClearPopup = host => new UMRLevelClearPopup(host),
        Chests = [Chalice.Copper, Chalice.Silver, Chalice.Gold],
        Emblem = Emblem.Star,
        Theme = new(Themes.Skeuomorphic, Skins.Moor),
        Styles = Skins.MoorStyles,
    };

    static readonly Product Orrinsby = new()
    {
        IsLikeGlyphora = false,
        LevelClearPopup = host => new PCTLevelClearPopup(host),
        ApplesOf = level => level.GoldenApplesStreaks,
        HasBasketInChallenge = false,
        Emblem = Emblem.Star,
        Theme = new(Themes.Skeuomorphic, Skins.Daybreak),
    };

    static readonly Product Thistlewane = new()
    {
        Lesson = windows => windows.ShowUGUIMonolith<ThistlewaneFTUXDemoWindow>(),
        LevelClearPopup = host => new TWNLevelClearPopup(host),
        ApplesOf = level => // extra words pay nothing at the end of a level
            level.TotalApplesEarned - level.GoldenApplesExtraWords - level.GoldenApplesExtraWordsSubBonus,
        HasBasketInChallenge = false,
        HasChapterGifts = true,
        Theme = new(Themes.Skeuomorphic, Skins.Thistle),
    };

    static readonly Product Nimbrel = new()
    {
        IsLikeGlyphora = false,
        HasWords = false,
        HasLines = false,
        View = place => NBRCollectionBackground.Add(place),
        Play = NBRPlayButton.Build,
        Level = NBRGameScene.Build,
        Emblem = Emblem.Star,
    };

    public static Product Current => Of(App.Game);

    /// <summary>
    /// Whether this has all that Glyphora has. The others lack the category packs, the spelling bee and the daily
    /// verse, and have a mystery gift of their own.
    /// </summary>
    public bool IsLikeGlyphora { get; init; } = true;

    /// <summary>Whether this is a word game. Otherwise it has none of the features that need words.</summary>
    public bool HasWords { get; init; } = true;

    /// <summary>Builds what lies behind the game's name, in the lobby and while the game starts.</summary>
    public Action<SceneObject> View { get; init; } = LobbyView.AddOrchard;

    /// <summary>Builds the button that leads from the lobby into the level.</summary>
    public Action<LobbySpot> Play { get; init; } = ButtonPlayGame.Build;

    public Action<Scene> Level { get; init; } = GameScene.Build;

    public Func<SceneObject, WordRegion> Board { get; init; } = place => new(place);

    /// <summary>Whether the words of a level stand one below the other.</summary>
    public bool HasLines { get; init; } = true;

    public Func<WordStreak.Parts, WordStreak> Streak { get; init; } = parts => new(parts);

    /// <summary>Begins the lesson of the first level, which uses the words and the cells of the board.</summary>
    public Func<TZWindowManager, FTUXDemoWindow?> Lesson { get; init; } =
        windows => windows.ShowUGUIMonolith<FTUXDemoWindow>();

    public Func<LevelCompletePopup, TZLevelClearPopup> LevelClearPopup { get; init; } =
        host => new KLVLevelClearPopup(host);

    /// <summary>
    /// The amount of golden currency that a level has brought so far, as it is counted beside the board.
    /// </summary>
    public Func<GameLevel, int> ApplesOf { get; init; } = level => level.TotalApplesEarned;

    /// <summary>
    /// Whether a running cup takes over the golden currency: its counter in a level leads to the cup, and after the
    /// level it flies there.
    /// </summary>
    public bool GathersForCup { get; init; } = true;

    /// <summary>Whether a daily challenge shows the extra words, though they bring nothing there.</summary>
    public bool HasBasketInChallenge { get; init; } = true;

    /// <summary>Whether the end of a chapter brings a gift. Such gifts take the place of the daily chests.</summary>
    public bool HasChapterGifts { get; init; }

    /// <summary>The daily chests, in their order.</summary>
    public IReadOnlyList<Chest> Chests { get; init; } = [Chest.Wooden, Chest.Silver, Chest.Gold];

    /// <summary>
    /// The sign of the golden currency. It is drawn wherever the picture "apple" is asked for, and in the game's name.
    /// </summary>
    public Emblem Emblem { get; init; } = Emblem.Apple;

    /// <summary>The look and the scenery, until the player has another theme.</summary>
    public UITheme Theme { get; init; } = new(Themes.Skeuomorphic, Skins.Orchard);

    /// <summary>The looks that take turns in place of the theme's; empty if there is only that one.</summary>
    public IReadOnlyList<Skin> Styles { get; init; } = [];

    public static Product Of(GameNames game) => game switch
    {
        GameNames.Pellicot => Pellicot,
        GameNames.Ushermoor => Ushermoor,
        GameNames.Orrinsby => Orrinsby,
        GameNames.Thistlewane => Thistlewane,
        GameNames.Nimbrel => Nimbrel,
        GameNames.Embergast => Embergast,
        _ => Glyphora,
    };
}
