using Glyphora.Client;
using Glyphora.Client.Features.Nimbrel;

namespace Glyphora.Player;

/// <summary>
/// A board of Nimbrel as text: "AB!/.A" has a letter for each picture, a point for a tile that is gone, and a slash
/// after each row. What lies on a tile stands after its letter.
/// </summary>
public static class PictureBoard
{
    const string Objects = "!$+"; // bomb, chest, picture of the collection

    /// <param name="direction">Where tiles slide after a match: up, right, down, left, around, or "" for none.</param>
    public static NBRLevel Read(string rows, string direction = "", int levelIndex = 0, int time = 300)
    {
        var level = new NBRLevel
        {
            LevelIndex = levelIndex,
            LevelDefinition = new(rows.Split('/').Length, rows.Split('/')[0].Count(IsTile), 0, time),
            MovementMechanic = direction switch
            {
                "" => NBRMovementMechanic.NO_MOVEMENT,
                "around" => NBRMovementMechanic.FOUR_DIRECTIONS,
                _ => NBRMovementMechanic.ONE_DIRECTION,
            },
            DirectionIndex = Math.Max(0, Array.IndexOf(["up", "right", "down", "left"], direction)),
            TotalTime = time,
            TimeRemaining = time,
        };
        foreach (var sign in rows.Where(sign => sign != '/'))
        {
            if (IsTile(sign))
                level.LevelTiles.Add(new() { SpriteIndex = Math.Max(0, sign - 'A'), IsRemoved = sign == '.' });
            else
                level.LevelTiles[^1].Type = (NBRTileType)(Objects.IndexOf(sign) + 1);
        }

        level.BombMechanic = (NBRBombMechanic)level.LevelTiles.Count(tile => tile.Type == NBRTileType.Bomb);
        level.CollectionItems = level.LevelTiles.Count(tile => tile.Type == NBRTileType.Collection);
        level.PlaceTiles();
        return level;
    }

    /// <summary>Stores the player's level as one that has begun.</summary>
    /// <param name="text">The rows, and after a space perhaps the direction.</param>
    internal static void Give(string text)
    {
        var words = text.Split(' ');
        var odd = string.Concat(words[0].Where(char.IsLetter).CountBy(picture => picture)
            .Where(picture => picture.Value % 2 != 0).Select(picture => picture.Key));
        if (odd != "")
            throw new Failure($"On this board, one of each of these has no partner: {odd}");

        Read(words[0], words.ElementAtOrDefault(1) ?? "", App.GetBehavior().MetaGameBehavior.PlayerLevel - 1)
            .SaveStartToJSON();
    }

    static bool IsTile(char sign) => !Objects.Contains(sign);
}
