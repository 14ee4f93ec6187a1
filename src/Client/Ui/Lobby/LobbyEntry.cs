namespace Glyphora.Client;

/// <summary>Everything that can stand in the lobby. <see cref="LobbyPlace"/> says where, and in which order.</summary>
public enum LobbyEntry
{
    Settings, Menu, Face, Apples, Invite, Coins,
    Store, Calendar, GenericEvents, NoAds, Alphabet, Verse,
    OlderPiggyBank, NewerPiggyBank, RemoveAds, Milestones, Cup, Tiers, PortraitEvent,
    Leaderboard, Play, SpellingBee, Offer,
    DailyChallenge, Events, Collections,
    Clubs, Pets, Library, Categories, Minigames,
}
