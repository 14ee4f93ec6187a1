/*
 * Shows a new animal in a panel over the window, with its name, its tile and a button to collect
 * it. Show builds the panel and keeps the callback, which Close invokes.
 */
namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Presents a new animal of the zoo.</summary>
public sealed class TZZooTileRewardPopup : Panel
{
    const float HeartY = 90;

    Action? onZooTileRewardCollected;

    public static TZZooTileRewardPopup Show(SceneObject window, ZooTile tile, Action collected)
    {
        var panel = Over(window, "New animal").Add(new TZZooTileRewardPopup { onZooTileRewardCollected = collected });
        var description = string.Format(
            Texts.Say("zoo_tile_reward_description", "You earned enough Stars to unlock the {0} Zoo Tile!"),
            tile.UpperName);
        new Reward(panel.Object, HeartY)
            .Title(out _, "", tile.UpperName)
            .Own("Tile", new(540), place =>
            {
                // The animal's own price is passed as the player's stars, so the tile is unlocked
                // whatever the player has.
                place.Add(new TZDailyChallengeZooTile()).Setup(tile, tile.RequiredStars);
                place.Grow(1, 0.6f, Ease.OutBack, from: 0);
                place.Turn(0, 0.8f, Ease.OutBack, from: -40);
            })
            .Foot(foot =>
            {
                foot.Place.Y = 270;
                foot.OnDark(out _, "", description, size: 48)
                    .Primary(out _, "collect_upper", "COLLECT", panel.Close);
            });
        TZAudioController.Play("ZooTile");
        return panel;
    }

    protected override void Close()
    {
        // The callback runs before the panel closes, so it still finds the panel open.
        onZooTileRewardCollected?.Invoke();
        base.Close();
    }
}
