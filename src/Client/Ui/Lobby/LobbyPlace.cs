using System.Numerics;
using static Glyphora.Client.LobbyEntry;

namespace Glyphora.Client;

/// <summary>A place in the lobby: a row or a column of entries, without gaps for those that are missing.</summary>
public sealed class LobbyPlace
{
    public const float Disc = 88;

    public static readonly LobbyPlace
        TopLeft = new(Arrangement.FromLeft, Settings, Menu, Face, Apples),
        TopRight = new(Arrangement.FromRight, Invite, Coins),
        LeftColumn = new(Arrangement.Column, Store, Calendar, GenericEvents, NoAds, Alphabet, Verse),
        RightColumn = new(
            Arrangement.Column, OlderPiggyBank, NewerPiggyBank, RemoveAds, Milestones, Cup, Tiers, PortraitEvent),
        LeftOfSign = new(Arrangement.Centred, Leaderboard),
        Sign = new(Arrangement.Centred, Play, SpellingBee),
        RightOfSign = new(Arrangement.Centred, Offer),
        Cards = new(Arrangement.Cards, DailyChallenge, LobbyEntry.Events, Collections),
        Shelf = new(Arrangement.Shelf, Clubs, Pets, Library, Categories, Minigames);

    /// <summary>The window after a level has no shelf, so there clubs and pets stand in the column.</summary>
    public static readonly LobbyPlace AfterLevel = new(Arrangement.Centred, [.. RightColumn.Entries, Pets, Clubs]);

    LobbyPlace(Arrangement arrangement, params LobbyEntry[] entries)
    {
        Arrangement = arrangement;
        Entries = entries;
    }

    public Arrangement Arrangement { get; }

    /// <summary>The entries, from left to right or from top to bottom.</summary>
    public IReadOnlyList<LobbyEntry> Entries { get; }

    /// <summary>
    /// How far above its medal a name stands, or below it. With 0 it stands beside the medal, unless something to read
    /// is there: the play sign, a balance or other medals.
    /// </summary>
    public float NameRise =>
        this == LeftOfSign || this == RightOfSign ? 34 : this == TopRight || this == AfterLevel ? -72 : 0;

    public Vector2 SizeOf(LobbyEntry entry) => (Arrangement, entry) switch
    {
        (_, Apples) => new(Currency.GoldenApples.Width, BalancePill.Height),
        (_, Coins) => new(Currency.Coins.Width, BalancePill.Height),
        (_, Play or SpellingBee) => new(672, 196),
        (Arrangement.FromLeft or Arrangement.FromRight, _) => new(Disc),
        (Arrangement.Cards, _) => new(entry == DailyChallenge ? 556 : 428, LobbyCard.Height),
        (Arrangement.Shelf, _) => ShelfItem.Size,
        _ => new(Medal.Size),
    };

    /// <summary>Whether the entry makes room for another one. Nothing is offered twice.</summary>
    public bool StepsBack(LobbyEntry entry, Lobby lobby) =>
        this == Sign ? entry == Play && lobby.Has(SpellingBee)
        : this == Cards ? entry == Collections && lobby.Has(LobbyEntry.Events) // no product has both
        : this == LeftColumn ? TZLeftColButtonSlot2.StepsBack(entry, lobby)
        : (this == RightColumn || this == AfterLevel) && TZLobbyRightColUIController.StepsBack(entry, lobby);

    /// <summary>What the analytics call a tap on the entry, if they tell the places apart.</summary>
    public FeatureAccessPoints? AccessPointOf(LobbyEntry entry) => entry switch
    {
        Minigames => FeatureAccessPoints.mg_lobby_mg_button,
        Pets when this == AfterLevel => FeatureAccessPoints.pets_lc_button,
        Pets => FeatureAccessPoints.pets_lobby_pets_button,
        Clubs when this == AfterLevel => FeatureAccessPoints.leagues_lc_button,
        Clubs => FeatureAccessPoints.leagues_lobby_theleague_button,
        RemoveAds when this == AfterLevel => FeatureAccessPoints.no_ads_lc_button,
        _ => null,
    };
}

/// <summary>In the left column, generic events and the offer without ads share one place.</summary>
static class TZLeftColButtonSlot2
{
    public static bool StepsBack(LobbyEntry entry, Lobby lobby) =>
        entry == NoAds && (lobby.Has(GenericEvents) || lobby.Stands(RemoveAds));
}

/// <summary>Keeps the right column short, in the lobby and after a level.</summary>
static class TZLobbyRightColUIController
{
    public static bool StepsBack(LobbyEntry entry, Lobby lobby) => entry switch
    {
        NewerPiggyBank or RemoveAds => lobby.Has(OlderPiggyBank),
        Tiers => lobby.Has(Milestones) && lobby.Stands(RemoveAds),
        Pets => lobby.Has(OlderPiggyBank) || lobby.Has(RemoveAds) || lobby.Has(Milestones),
        Clubs => lobby.Has(Milestones),
        _ => false,
    };
}

/// <summary>How the entries of a place share its room.</summary>
public enum Arrangement { FromLeft, FromRight, Centred, Column, Cards, Shelf }
