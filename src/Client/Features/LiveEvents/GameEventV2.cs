using System.Globalization;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>One run of an event, as the server has announced it or a feature has made it up. Times are UTC.</summary>
public sealed class GameEventV2
{
    const int UsualDays = 7;

    public enum Phase { None, Advertised, Running, Ended, Remove }

    /// <summary>A number that tells this run from others of the same type. It can't be used as a time.</summary>
    public int ServerTimestamp { get; set; }

    /// <summary>When the server last sent this run.</summary>
    public DateTime LastTimestamp { get; set; }

    public DateTime TimeStart { get; set; }

    public DateTime TimeEnd { get; set; }

    /// <summary>When the run leaves the list of events.</summary>
    public DateTime TimeExpire { get; set; }

    public int Id { get; set; }

    public string Name { get; set; } = "";

    /// <summary>The type of the event, by which its handler is found.</summary>
    public string Type { get; set; } = "";

    /// <summary>False for a run that an operator has taken out. It may come back.</summary>
    public bool MasterEnable { get; set; }

    public bool IsDownloaded { get; private set; }

    /// <summary>Whether the server says that the run is over and only still listed.</summary>
    public bool InExpireInterval { get; set; }

    public string DlcJson { get; set; } = "";

    public string EventDataJson
    {
        get;
        set
        {
            field = value;
            EventData = Watched(value);
        }
    } = "";

    /// <summary>Data that only the event's handler understands; null if the text isn't a JSON object.</summary>
    public Dictionary<string, object?>? EventData { get; private set; }

    /// <summary>The part of the data in which most events have their numbers; empty without one.</summary>
    public JsonDictionary Economy => new(new JsonDictionary(EventData).GetDictionary("economy"));

    public int MinPlayerLevel { get; set; }

    /// <summary>Data that an operator has written since the run began. It holds from the next run on.</summary>
    Dictionary<string, object?>? ChangedData { get; set; }

    /// <summary>Where the data stands in the server's tuning. The name comes before the data.</summary>
    string DataPath => $"events.{Name}.data";

    public Phase GetPhase() => DateTimeCheat.ServerNow switch
    {
        var now when TimeStart > now => Phase.Advertised,
        var now when TimeStart < now && TimeEnd > now => Phase.Running,
        var now when TimeEnd < now && TimeExpire > now => Phase.Ended,
        var now when TimeExpire < now => Phase.Remove,
        _ => Phase.None,
    };

    /// <exception cref="FormatException">A member can't be read, or the id is missing.</exception>
    public void Init(Dictionary<string, object?> description, DateTime serverTime)
    {
        Id = Number(description.GetValueOrDefault("id"));
        TimeStart = serverTime;
        TimeEnd = serverTime.AddDays(UsualDays);
        MasterEnable = true;
        Update(description, serverTime);
        if (!description.ContainsKey("expire"))
            TimeExpire = TimeEnd;
        CheckDownloadDLC();
    }

    /// <summary>
    /// Takes over the members of a description from the server. Its times are seconds from the server's present time.
    /// </summary>
    public void Update(Dictionary<string, object?> description, DateTime serverTime)
    {
        LastTimestamp = serverTime;
        foreach (var (key, value) in description)
        {
            switch (key)
            {
                case "timestamp": ServerTimestamp = Number(value); break;
                case "start": TimeStart = serverTime.AddSeconds(Number(value)); break;
                case "end": TimeEnd = serverTime.AddSeconds(Number(value)); break;
                case "expire": TimeExpire = serverTime.AddSeconds(Number(value)); break;
                case "type": Type = Text(value); break;
                case "name": Name = Text(value); break;
                case "enable": MasterEnable = bool.Parse(Text(value)); break;
                case "dlc" when value != null: DlcJson = Text(value); break;
                case "in_expire_interval": InExpireInterval = bool.Parse(Text(value)); break;
                case "data" when value != null: EventDataJson = Text(value); break;
                case "changed_data": ChangedData = Watched(Text(value)); break;
                case "unlock_level": MinPlayerLevel = Number(value); break;
            }
        }
    }

    public Dictionary<string, object?> Serialize() => new()
    {
        ["sts"] = ServerTimestamp,
        ["lt"] = VLMDateTime.SerializeInvariant(LastTimestamp),
        ["ts"] = VLMDateTime.SerializeInvariant(TimeStart),
        ["te"] = VLMDateTime.SerializeInvariant(TimeEnd),
        ["tx"] = VLMDateTime.SerializeInvariant(TimeExpire),
        ["id"] = Id,
        ["n"] = Name,
        ["t"] = Type,
        ["me"] = $"{MasterEnable}",
        ["dlc"] = DlcJson,
        ["dat"] = EventDataJson,
        ["mpl"] = MinPlayerLevel,
    };

    /// <exception cref="FormatException">A member can't be read.</exception>
    public void Deserialize(Dictionary<string, object?> stored)
    {
        foreach (var (key, value) in stored)
        {
            switch (key)
            {
                case "sts": ServerTimestamp = Number(value); break;
                case "lt": LastTimestamp = Date(value); break;
                case "ts": TimeStart = Date(value); break;
                case "te": TimeEnd = Date(value); break;
                case "tx": TimeExpire = Date(value); break;
                case "id": Id = Number(value); break;
                case "n": Name = Text(value); break;
                case "t": Type = Text(value); break;
                case "me": MasterEnable = bool.Parse(Text(value)); break;
                case "dlc": DlcJson = Text(value); break;
                case "dat": EventDataJson = Text(value); break;
                case "mpl": MinPlayerLevel = Number(value); break;
            }
        }

        CheckDownloadDLC();
    }

    /// <summary>Called when the event's handler has read its numbers.</summary>
    public void TellUnread()
    {
        foreach (var data in new[] { EventData, ChangedData })
            Unread.Tell($"{DataPath}.economy", new JsonDictionary(data).GetDictionary("economy"));
    }

    public override string ToString() => $"{Type} {Id}";

    Dictionary<string, object?>? Watched(string text) =>
        Json.ReadObject(text) is { } data ? Unread.Watch(DataPath, data) : null;

    /// <summary>Reports an event that needs a download, since the game can't fetch content for events.</summary>
    void CheckDownloadDLC()
    {
        IsDownloaded |= DlcJson == "";
        if (!IsDownloaded)
            Log.Error("TODO - Not Implemented: Download GameEvent dlc for UGUI?");
    }

    static string Text(object? value) => value switch
    {
        null => throw new FormatException("A member is missing."),
        IConvertible plain => plain.ToString(CultureInfo.InvariantCulture),
        _ => Json.Write(value),
    };

    static int Number(object? value) => int.TryParse(Text(value), CultureInfo.InvariantCulture, out var number)
        ? number
        : throw new FormatException($"{value} is no whole number.");

    static DateTime Date(object? value) =>
        DateTime.SpecifyKind(DateTime.Parse(Text(value), CultureInfo.InvariantCulture), DateTimeKind.Utc);
}
