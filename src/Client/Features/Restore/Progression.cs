using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Restore;

/// <summary>The progress that the server has found for the player's address.</summary>
public sealed class Progression : JsonSerializable<Progression>
{
    [JsonPropertyName("lastPlayed")] public DateTime LastPlayed { get; init; }
    [JsonPropertyName("level")] public int Level { get; init; }
    [JsonPropertyName("coins")] public decimal Coins { get; init; }
    [JsonPropertyName("goldenCurrency")] public decimal GoldenCurrency { get; init; }

    /// <summary>Reads the server's data. Null if any part of it can't be read.</summary>
    public static Progression? Parse(JsonDictionary told) =>
        Player.Date(told, "last_played") is { } played && told.Find<int>("level") is { } level &&
        told.Find<decimal>("coins") is { } coins && told.Find<decimal>("golden_currency") is { } golden
            ? new() { LastPlayed = played, Level = level, Coins = coins, GoldenCurrency = golden }
            : null;
}
