namespace Glyphora.Client;

/// <summary>A balance that can be shown.</summary>
/// <param name="Notification">What the bus says when a display shall read the balance again.</param>
/// <param name="IsShown">Whether the product shows it at all.</param>
/// <param name="Explain">What a tap on its display does.</param>
public sealed record Currency(
    CurrencyType Type, string Picture, string Notification, Func<decimal> Balance, bool IsShown = true,
    Action? Explain = null)
{
    public static readonly Currency Coins =
        new(CurrencyType.Credits, "coin", "CoinsStatViewUpdate", () => App.Player.Credits);

    /// <summary>This product has gems, but shows them nowhere.</summary>
    public static readonly Currency Gems =
        new(CurrencyType.Gems, "gem-stone", "GemStatViewUpdate", () => App.Player.Gems, IsShown: false);

    public static readonly Currency GoldenApples = new(
        CurrencyType.GoldenCurrency, "apple", GoldenApplesManager.BalanceUpdate, () => App.Player.Stars,
        Explain: TZGoldenApplesInfoPopup.Show);

    public static readonly Currency Hints =
        new(CurrencyType.Hints_A, "light-bulb", "OnHintInventoryChanged", () => App.Player.Hints);

    public static readonly Currency MegaHints =
        new(CurrencyType.Hints_B, "magic-wand", "OnMegaHintInventoryChanged", () => App.Player.MegaHints);

    public static readonly Currency PickerHints =
        new(CurrencyType.Hints_C, "bullseye", "OnPickerHintInventoryChanged", () => App.Player.HintPicker);
}
