using System.Numerics;

namespace Glyphora.Client;

/// <summary>A kind of balance, and how it is shown.</summary>
/// <param name="Notification">The notification after which displays read the balance again.</param>
/// <param name="IsShown">Whether the product shows it at all.</param>
/// <param name="Explain">What a tap on its display does.</param>
public sealed record Currency(
    CurrencyType Type, string Picture, string Notification, Func<decimal> Balance, bool IsShown = true,
    Action? Explain = null)
{
    const float TopRow = -72, RowHeight = 84;

    public static readonly Currency Coins =
        new(CurrencyType.Credits, "coin", Notifications.CoinsStatViewUpdate, () => CurrencyController.OpenBalance)
        {
            Width = 250, Anchor = Vector2.One, Position = new(-154, TopRow),
        };

    /// <summary>Gems. Their balance isn't shown.</summary>
    public static readonly Currency Gems =
        new(CurrencyType.Gems, "gem-stone", Notifications.GemStatViewUpdate, () => App.Player.Gems, IsShown: false);

    public static readonly Currency PetFood =
        new(CurrencyType.None, "pet-food", Notifications.OnPetsFoodUpdated, () => App.Player.Food) { IsShort = true };

    public static readonly Currency GoldenApples = new(
        CurrencyType.GoldenCurrency, "apple", Notifications.OnStarsUpdated, () => App.Player.Stars)
    {
        Anchor = new(0, 1), Position = new(238, TopRow),
    };

    /// <summary>The golden apples that the current level has brought so far.</summary>
    public static readonly Currency ApplesOfLevel = GoldenApples with
    {
        Balance = () => LevelContext.Current.LevelOnBoard is { } level ? Product.Current.ApplesOf(level) : 0,
        Explain = TZGoldenApplesInfoPopup.Show,
        IsGain = true,
        Width = 176,
        Position = new(224, TopRow),
    };

    /// <summary>
    /// The same where a multiplier pays them when the level is over. Each word counts at once, and a tap does nothing.
    /// </summary>
    public static readonly Currency StreakOfLevel = ApplesOfLevel with
    {
        Notification = Notifications.OnWordStreakUpdated,
        Explain = null,
    };

    public static readonly Currency Hints =
        new(CurrencyType.Hints_A, "light-bulb", Notifications.OnHintInventoryChanged, () => App.Player.Hints);

    public static readonly Currency MegaHints =
        new(CurrencyType.Hints_B, "magic-wand", Notifications.OnMegaHintInventoryChanged, () => App.Player.MegaHints)
        {
            IsDark = true, Position = Middle(row: 1),
        };

    public static readonly Currency PickerHints =
        new(CurrencyType.Hints_C, "bullseye", Notifications.OnPickerHintInventoryChanged, () => App.Player.HintPicker)
        {
            Position = Middle(row: 2),
        };

    /// <summary>
    /// Whether this counts what is being won, not what the player owns. Such a number is shown on paper.
    /// </summary>
    public bool IsGain { get; init; }

    /// <summary>Whether its picture is so dark that it needs a glow behind it.</summary>
    public bool IsDark { get; init; }

    /// <summary>Whether a large balance is shortened, as in "12.5K".</summary>
    public bool IsShort { get; init; }

    /// <summary>The balance without what the player is still to see arrive.</summary>
    public decimal SeenBalance => Balance() - (Type == CurrencyType.Credits ? CurrencyController.Unseen : 0);

    /// <summary>The width of the display.</summary>
    public float Width { get; init; } = 204;

    /// <summary>
    /// Where the display stands at the upper edge of a level. Screens that cover the level show it in the same place,
    /// so that it doesn't jump.
    /// </summary>
    public Vector2 Anchor { get; init; } = new(0.5f, 1);

    public Vector2 Position { get; init; } = Middle(row: 0);

    /// <summary>A place between the apples and the coins.</summary>
    static Vector2 Middle(int row) => new(33, TopRow - row * RowHeight);
}
