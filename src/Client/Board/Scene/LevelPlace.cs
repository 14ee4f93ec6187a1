using System.Numerics;
using static Glyphora.Client.LevelEntry;

namespace Glyphora.Client;

/// <summary>A place on the level's screen: a row of entries without gaps for those that are missing.</summary>
/// <param name="X">The position, from the middle of the screen.</param>
/// <param name="Pivot">Which part of the row stands at X: 0 is its left end, 1 its right end.</param>
public sealed record LevelPlace(
    LevelBand Band, float X, float Pivot, params (LevelEntry Entry, Vector2 Size)[] Entries)
{
    public const float Round = 96;

    /// <summary>The middle of the first two rows, from the upper edge.</summary>
    public const float TopRowY = -72, SecondRowY = -172;

    /// <summary>The middle of the room between the balances.</summary>
    public const float TitleX = 33;

    const float Edge = 521, ToolX = 436;

    static readonly Vector2 Small = new(Round), Tool = new(136), Sale = new(320, 84);
    static readonly Vector2 Pill = new(200, BalancePill.Height);
    static readonly Vector2 ApplesPill = new(Currency.ApplesOfLevel.Width, BalancePill.Height);

    public static readonly LevelPlace[] All =
    [
        new(LevelBand.Top, -473, 0.5f, (Pause, new(88))),
        new(LevelBand.Top, Across(Currency.ApplesOfLevel), 0.5f, (Apples, ApplesPill)),
        new(LevelBand.Top, TitleX, 0.5f, (Title, new(418, 70))),
        new(LevelBand.Top, Across(Currency.Coins), 0.5f, (Coins, new(Currency.Coins.Width, BalancePill.Height))),
        new(LevelBand.BelowTop, Across(Currency.Coins), 0.5f, (TopUpTag, new(280, Round))),

        new(LevelBand.Second, -Edge, 0, (DailyChallenge, Small), (LevelEntry.Events, Small), (Jigsaw, Small),
            (Multiplier, new(230, BalancePill.Height))),
        new(LevelBand.Second, 0, 0.5f, (FirstEventPill, Pill), (SecondEventPill, Pill), (StarBar, new(380, 72)))
        {
            Gap = 16, // a pill's picture lies over its left end
        },
        new(LevelBand.Second, Edge, 1, (Goals, Small), (Milestones, Small), (Clubs, Small), (HowToPlay, Small)),

        new(LevelBand.TrayEdge, 0, 0.5f, (FastFinish, new(260, 64))),

        new(LevelBand.Preview, -423, 0, (Streak, new(146, BalancePill.Height))),
        new(LevelBand.Preview, -290, 0.5f, (StreakSaver, Small)), // clear of the basket, also where it is larger
        new(LevelBand.Preview, 0, 0.5f, (VowelSale, Sale), (LetterSale, Sale)),
        new(LevelBand.Preview, 196, 0, (DefinitionHint, Small), (Video, Small), (StarterPack, Small)) { Gap = 14 },

        // Players remember where a tool is, so each has a fixed place, whatever else is shown.
        new(LevelBand.UpperTools, -ToolX, 0.5f, (ExtraWords, Tool)),
        new(LevelBand.MiddleTools, -ToolX, 0.5f, (Dictionary, Tool)),
        new(LevelBand.LowerTools, -ToolX, 0.5f, (Shuffle, Tool)),
        new(LevelBand.UpperTools, ToolX, 0.5f, (Wand, Tool)),
        new(LevelBand.MiddleTools, ToolX, 0.5f, (Picker, Tool)),
        new(LevelBand.LowerTools, ToolX, 0.5f, (Hint, Tool)),
    ];

    /// <summary>The gap between two entries.</summary>
    public float Gap { get; init; } = 6;

    /// <summary>The corner in which the row stands: -1 for the left one, 1 for the right one, 0 for none.</summary>
    public int Side => Band <= LevelBand.Second && Math.Abs(X) > TitleX ? Math.Sign(X) : 0;

    /// <summary>The entries that take this entry's spot while one of them is shown.</summary>
    public static ReadOnlySpan<LevelEntry> RivalsOf(LevelEntry entry) => entry switch
    {
        Multiplier => [StarBar],
        FirstEventPill or SecondEventPill => [StarBar, Multiplier],
        Goals or Milestones or HowToPlay => [TopUpTag],
        Clubs => [TopUpTag, Milestones, FastFinish],
        Streak => [StreakSaver],
        LetterSale => [VowelSale],
        Video => [StarterPack],
        _ => [],
    };

    public static float WheelRadius(Shape shape) => shape.Pick(274, 350, 350);

    /// <summary>The middle of the wheel, from the lower edge.</summary>
    public static float WheelY(Shape shape) => shape.Pick(318, 440, 500);

    public static float PreviewY(Shape shape) => WheelY(shape) + WheelRadius(shape) + 70;

    public static float LowerToolsY(Shape shape) => WheelY(shape) - ToolsDistance(shape);

    /// <summary>The middle of the row, from the upper edge: y points up.</summary>
    /// <param name="trayEdge">The height of the tray's lower edge.</param>
    public float Y(Shape shape, float trayEdge)
    {
        var wheel = WheelY(shape) - shape.Height;
        var tools = ToolsDistance(shape);
        return Band switch
        {
            LevelBand.Top => TopRowY,
            LevelBand.BelowTop or LevelBand.Second => SecondRowY,
            LevelBand.TrayEdge => trayEdge - 12, // clear of the cells
            LevelBand.Preview => PreviewY(shape) - shape.Height,
            LevelBand.UpperTools => wheel + tools,
            LevelBand.MiddleTools => wheel,
            _ => wheel - tools,
        };
    }

    static float ToolsDistance(Shape shape) => shape.Pick(205, 295, 295);

    /// <summary>
    /// Where a balance stands from left to right. It is the same place as on the screens that cover the level.
    /// </summary>
    static float Across(Currency currency) => (currency.Anchor.X - 0.5f) * Screen.CanvasWidth + currency.Position.X;
}

/// <summary>The heights at which places lie.</summary>
public enum LevelBand { Top, BelowTop, Second, TrayEdge, Preview, UpperTools, MiddleTools, LowerTools }
