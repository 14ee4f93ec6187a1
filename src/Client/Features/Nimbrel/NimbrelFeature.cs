/*
 * Connects the Nimbrel game with the rest of the client. Registration adds its managers, the lobby
 * entry for collections, a reader for economy settings, and two pictures drawn by code. It also
 * registers facts and ad cards as functions, not values, so each call reads the state of that
 * moment. The facts look up the controllers through their shared instances.
 */
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Nimbrel, a different game: two equal pictures vanish when a line of three strokes at most can join them.
/// </summary>
public sealed class NimbrelFeature : Feature
{
    public override IReadOnlyList<string> Tips =>
        ["A line may run around the tiles, too: outside of them, there is always room."];

    public override bool IsInProduct => App.Game == GameNames.Nimbrel;

    protected override void Register()
    {
        AddManager<NBRDataController>();
        AddManager<NBRCollectionsManager>();
        AddManager<NBRTreasureChestController>();
        Lobby.Add(LobbyEntry.Collections, NBRUnlockableUICollections.Build);
        App.GetGameEcon().OnKnobsRead.Add(NBRGameEcon.ReadFromKnobs);
        Pictures.Add("nimbrel-star", canvas => RadiantStar.Paint(canvas, new(256, 264), 225));
        Pictures.Add("nimbrel-chest", canvas =>
            Chest.Wooden.Paint(canvas, Theme.Look, new(256, 440), 440, hasGround: false));
        NBRCollectionFacts.Register();
        AddAdCards();
        // While there is no controller, the null-conditional access makes this fact null instead
        // of throwing, so it can be registered before a level exists.
        Facts.Tell("level state", () => NBRGameplayController.Instance?.CurrentState);
        Facts.Tell("time", () => NBRGameplayController.Instance?.CurrentLevel.TimeRemaining);
        Facts.Tell("points", () => NBRGameplayController.Instance?.CurrentPoints);
        // Removed tiles stay in the board's list and are only flagged, so the list's length alone
        // would count too many.
        Facts.Tell("tiles", () => NBRBoardController.Instance?.Tiles.Count(tile => !tile.TileData.IsRemoved));
        Facts.Tell("stars", () => NBRTreasureChestController.Instance?.CurrentStars);
        Facts.Tell("chest rewards", () => NBRTreasureChestController.Instance?.TotalRewards);
        Facts.Tell("bombs", () => NBRBoardController.Instance?.BombTiles.Count);
    }

    static void AddAdCards()
    {
        // The last argument is a condition. It holds at once for the first three cards, while the
        // other three depend on the player's progress.
        AdCards.Add("nimbrel-star", "card_nbr_lines", () => true);
        AdCards.Add("chest/closed", "card_nbr_chest", () => true);
        AdCards.Add("light-bulb", "card_nbr_hint", () => true);
        AdCards.Add("nimbrel-picture", "card_nbr_collections", () => NBRCollectionsManager.Unlocked);
        AdCards.Add("nimbrel-scissors", "card_nbr_bombs", () => Meta.PlayerLevel >= NBRPowerupsUI.FTUX_DEFUSE_BOMB_LVL);
        AdCards.Add("nimbrel-stopwatch", "card_nbr_time", () => Meta.PlayerLevel >= NBRPowerupsUI.FTUX_STOP_TIMER_LVL);
    }
}
