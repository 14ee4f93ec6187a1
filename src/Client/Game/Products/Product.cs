using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// What a product is put together from, and how it looks. Its rules are its <see cref="GameBehavior"/>. Whatever it
/// doesn't say is as in Glyphora.
/// </summary>
public sealed record Product
{
    static readonly Product Glyphora = new();

    static readonly Product Pellicot = new()
    {
        Board = place => new WordRegionCrossword(place),
        Streak = parts => new PCTWordStreak(parts),
        Lesson = windows => windows.ShowUGUIMonolith<SiblingFTUXDemoWindow>(),
        LevelClearPopup = host => new PCTLevelClearPopup(host),
        ApplesOf = level => level.GoldenApplesStreaks,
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
        Lesson = Pellicot.Lesson,
        LevelClearPopup = host => new PCTLevelClearPopup(host),
        ApplesOf = level => level.GoldenApplesStreaks,
        Emblem = Emblem.Star,
        Theme = new(Themes.Skeuomorphic, Skins.Daybreak),
    };

    static readonly Product Thistlewane = new()
    {
        Lesson = windows => windows.ShowUGUIMonolith<ThistlewaneFTUXDemoWindow>(),
        LevelClearPopup = host => new TWNLevelClearPopup(host),
        ApplesOf = level => // its extra words pay nothing at the end
            level.TotalApplesEarned - level.GoldenApplesExtraWords - level.GoldenApplesExtraWordsSubBonus,
        HasChapterGifts = true,
        Theme = new(Themes.Skeuomorphic, Skins.Thistle),
    };

    public static Product Current => Of(App.Game);

    public Func<SceneObject, WordRegion> Board { get; init; } = place => new(place);

    public Func<WordStreak.Parts, WordStreak> Streak { get; init; } = parts => new(parts);

    /// <summary>Begins the lesson of the first level. It takes its words and its frames from the board.</summary>
    public Func<TZWindowManager, FTUXDemoWindow?> Lesson { get; init; } =
        windows => windows.ShowUGUIMonolith<FTUXDemoWindow>();

    public Func<LevelCompletePopup, TZLevelClearPopup> LevelClearPopup { get; init; } =
        host => new KLVLevelClearPopup(host);

    /// <summary>The golden currency that it shows a level to have brought.</summary>
    public Func<GameLevel, int> ApplesOf { get; init; } = level => level.TotalApplesEarned;

    /// <summary>They take the place of the daily chests.</summary>
    public bool HasChapterGifts { get; init; }

    /// <summary>The daily ones, in their order.</summary>
    public IReadOnlyList<Chest> Chests { get; init; } = [Chest.Wooden, Chest.Silver, Chest.Gold];

    /// <summary>Its golden currency: wherever the picture "apple" is asked for, and in its name.</summary>
    public Emblem Emblem { get; init; } = Emblem.Apple;

    /// <summary>What it wears until the player has another, with its scenery.</summary>
    public UITheme Theme { get; init; } = new(Themes.Skeuomorphic, Skins.Orchard);

    /// <summary>What it wears in turn instead, if anything.</summary>
    public IReadOnlyList<Skin> Styles { get; init; } = [];

    public static Product Of(GameNames game) => game switch
    {
        GameNames.Pellicot => Pellicot,
        GameNames.Ushermoor => Ushermoor,
        GameNames.Orrinsby => Orrinsby,
        GameNames.Thistlewane => Thistlewane,
        _ => Glyphora,
    };
}
