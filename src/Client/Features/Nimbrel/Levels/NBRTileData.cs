using System.Globalization;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// A cell of the board: x grows to the right, y downwards. Tiles begin at (1, 1), since a ring of empty cells lies
/// around them.
/// </summary>
public readonly record struct GridPosition(int X, int Y);

/// <summary>What lies on a tile for a while: a bomb that must be removed in time, or something to win.</summary>
public enum NBRTileType { None, Bomb, ChestReward, Collection }

/// <summary>One tile of a level, as it is stored.</summary>
public sealed class NBRTileData
{
    /// <summary>The set to which the tile's picture belongs.</summary>
    public int ImageSetIndex { get; set; }

    /// <summary>The picture's place in the set. Two tiles with the same one make a pair.</summary>
    public int SpriteIndex { get; set; }

    public NBRTileType Type { get; set; }

    public bool IsRemoved { get; set; }

    /// <summary>The tile's place on the board; (0, 0) until it has one.</summary>
    public GridPosition Location { get; set; }

    /// <summary>How many seconds the level had been played when the bomb or prize was laid.</summary>
    public int StartTime { get; set; }

    public Dictionary<string, object?> ToJson() => new()
    {
        ["ImageSetIndex"] = ImageSetIndex,
        ["SpriteIndex"] = SpriteIndex,
        ["IsRemoved"] = IsRemoved,
        ["type"] = (int)Type,
        ["location"] = $"{Location.X},{Location.Y}",
        ["stime"] = StartTime,
    };

    /// <exception cref="Exception">The stored tile is damaged.</exception>
    public static NBRTileData Read(object? element)
    {
        var stored = (Dictionary<string, object?>)element!;
        var location = Text("location").Split(',');
        return new()
        {
            ImageSetIndex = Number(Text("ImageSetIndex")),
            SpriteIndex = Number(Text("SpriteIndex")),
            IsRemoved = bool.Parse(Text("IsRemoved")),
            Type = Enum.Parse<NBRTileType>(Text("type")),
            Location = new(Number(location[0]), Number(location[1])),
            StartTime = stored.ContainsKey("stime") ? Number(Text("stime")) : 0,
        };

        string Text(string key) => $"{stored[key]}";
        static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }
}
