using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Tickets;

/// <summary>
/// One period of one ticket, as the server reports it. Numbers that stand for a time are seconds since 1970.
/// </summary>
public sealed class SubscriptionModel : JsonSerializable<SubscriptionModel>
{
    /// <summary>The latest time that can be converted to a date, less a day.</summary>
    const decimal Latest = 253_402_214_399;

    const int SecondsOfDay = 24 * 60 * 60;

    public string? InternalId { get; set; }

    /// <summary>The name of the ticket's product in the billing.</summary>
    [JsonPropertyName("packageName")] public string PackageName { get; set; } = "";

    [JsonPropertyName("token")] public string? Token { get; set; }
    [JsonPropertyName("purchaseId")] public string PurchaseId { get; set; } = "";
    [JsonPropertyName("expire_at")] public decimal ExpireAt { get; set; }
    [JsonPropertyName("start_at")] public decimal StartAt { get; set; }
    [JsonPropertyName("trial")] public bool Trial { get; set; }

    /// <summary>
    /// When the last reward was collected; 0 if none was. A time that lies more than a day ahead counts as 0, since it
    /// comes from a clock that was wrong.
    /// </summary>
    [JsonPropertyName("collected_at")]
    public decimal CollectedAt
    {
        get => field <= ServerHandler.UnixServerTime + SecondsOfDay ? field : 0;
        set;
    }

    [JsonIgnore] public DateTime StartTime => Time(StartAt);
    [JsonIgnore] public DateTime ExpireTime => Time(ExpireAt);
    [JsonIgnore] public DateTime CollectedTime => Time(CollectedAt);
    [JsonIgnore] public bool IsActive => DateTimeCheat.ServerNow < ExpireTime;

    /// <summary>Whether the player can collect a reward now. There is one for each of the server's days.</summary>
    [JsonIgnore] public bool CanCollect => IsActive && DateTimeCheat.ServerNow.Date > CollectedTime.Date;

    /// <summary>
    /// Whether a reward that the player has been offered is still theirs. That of the ticket's last day is for one more
    /// day, since the ticket may run out while they look at it.
    /// </summary>
    [JsonIgnore]
    public bool HasReward => CanCollect ||
        !IsActive && DateTimeCheat.ServerNow < ExpireTime.AddDays(1) &&
        ExpireTime.AddSeconds(-1).Date > CollectedTime.Date;

    public SubscriptionModel ParseJsonDic(JsonDictionary record)
    {
        PackageName = record.GetString("package_name");
        PurchaseId = record.GetString("product_id");
        StartAt = record.GetDecimal("start_at", 0);
        ExpireAt = record.GetDecimal("expire_at", 0);
        CollectedAt = record.GetDecimal("collected_at", 0);
        Trial = record.GetBool("trial", Trial);
        return this;
    }

    public override string ToString() => Serialize();

    static DateTime Time(decimal seconds) => JsonDictionary.ConvertToUTC(Math.Clamp(seconds, 0, Latest));
}
