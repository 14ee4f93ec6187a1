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
        Emblem = Emblem.Acorn,
        Theme = new(Themes.Nut, Skins.Nut),
    };

    static readonly Product Ushermoor = new()
    {
        Emblem = Emblem.Star,
        Theme = new(Themes.Skeuomorphic, Skins.Moor),
    };

    static readonly Product Orrinsby = new()
    {
        Emblem = Emblem.Star,
        Theme = new(Themes.Skeuomorphic, Skins.Daybreak),
    };

    static readonly Product Thistlewane = new()
    {
        Theme = new(Themes.Skeuomorphic, Skins.Thistle),
    };

    public static Product Current => Of(App.Game);

    /// <summary>Its golden currency: wherever the picture "apple" is asked for, and in its name.</summary>
    public Emblem Emblem { get; init; } = Emblem.Apple;

    /// <summary>What it wears until the player has another, with its scenery.</summary>
    public UITheme Theme { get; init; } = new(Themes.Skeuomorphic, Skins.Orchard);

    public static Product Of(GameNames game) => game switch
    {
        GameNames.Pellicot => Pellicot,
        GameNames.Ushermoor => Ushermoor,
        GameNames.Orrinsby => Orrinsby,
        GameNames.Thistlewane => Thistlewane,
        _ => Glyphora,
    };
}
