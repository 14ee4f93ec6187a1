using Glyphora.Client.Device;
using Glyphora.Client.Storage;

namespace Glyphora.Client;

/// <summary>The player as the game starts and the server knows them.</summary>
public sealed class Player
{
    /// <summary>The id of a player that the server hasn't named yet.</summary>
    public const string NoId = " ";

    readonly EasySaver saver;

    public Player() => saver = new(this);

    [SoftSaved("player_id")]
    public string Id { get; set; } = NoId;

    [SoftSaved("player_uuid")]
    public string Uuid { get; set; } = "";

    [SoftSaved("player_bucket"), HardSaved("bucket")]
    public string PlayerBucket { get; set; } = "A";

    [SoftSaved("player_level", highPrioritySave: true), HardSaved("level")]
    public int Level { get; set; } = 1;

    [SoftSaved("player_credits", highPrioritySave: true), HardSaved("credits")]
    public decimal Credits { get; set; } = 200;

    [SoftSaved("player_total_purchased"), HardSaved("total_purchase")]
    public float TotalPurchased { get; set; }

    [SoftSaved("player_stats")]
    public Dictionary<string, decimal> PlayerStats { get; private set; } = [];

    public PlayerProperties Properties { get; } = new();

    /// <summary>Trust the server's next record, whatever it says.</summary>
    public bool ForceUpdateFromServer { get; set; }

    public bool IsNew { get; set; }

    public bool HasReinstallDataPending => false;

    public void Initialize()
    {
        var settings = Stage.Settings;
        IsNew = !settings.HasKey("player_id");
        Id = settings.GetString("player_id", NoId);
        Uuid = DeviceIdPlugin.GetDeviceId();
        PlayerBucket = settings.GetString("player_bucket", "ABCD"[Stage.Current.Dice.Next(4)].ToString());
        Credits = decimal.TryParse(settings.GetString("player_credits"), out var credits) ? credits : Credits;
        Level = settings.GetInt("player_level", 1);
        TotalPurchased = settings.GetFloat("player_total_purchased");
        PlayerStats = Json.Read<Dictionary<string, decimal>>(settings.GetString("player_stats")) ?? [];
        Properties.Load();
        SaveState();
    }

    public void SaveState()
    {
        saver.SoftSaveFull();
        Properties.Save();
        PrefsSerializationManager.SavePlayerPrefs();
    }

    public Dictionary<string, object?> Encode()
    {
        var record = new Dictionary<string, object?>();
        saver.AddHardSavesToDictionary(record);
        record["client_version"] = DeviceIdPlugin.GetClientVersion();
        return record;
    }

    public static Dictionary<string, object?> GetDeviceProperties() => new()
    {
        ["platform"] = DeviceProperties.Platform,
        ["client_version"] = DeviceIdPlugin.GetClientVersion(),
    };

    public void UpdateData(Dictionary<string, object?> diff, bool skipCachingLogic = false)
    {
        var record = new JsonDictionary(diff);
        if (Id == NoId)
            Id = record.GetSafeString("id", NoId);
        if (ForceUpdateFromServer || record.GetInt("level") > Level)
            Level = record.GetInt("level", Level);
        ForceUpdateFromServer = false;
    }

    public void ClearReinstallCache()
    {
    }
}

/// <summary>The player's further counters and switches.</summary>
public sealed class PlayerProperties
{
    readonly EasySaver saver;

    public PlayerProperties() => saver = new(this);

    [SoftSaved("player_profile_name")]
    public string ProfileName { get; set; } = "Player";

    [SoftSaved("last_seen_date")]
    public string LastSeenDateString { get; set; } = "";

    [SoftSaved("qkpy")]
    public bool QuickPlayEnabled { get; set; }

    [SoftSaved("qkpya")]
    public DateTime QuickPlayTrackingTimestamp { get; set; }

    public bool D0UxSwitch { get; set; }

    public bool IsQuickPlayActive => QuickPlayEnabled && QuickPlayTrackingTimestamp.Date == DateTimeCheat.Now.Date;

    public void Load()
    {
        ProfileName = Stage.Settings.GetString("player_profile_name", "Player");
        LastSeenDateString = Stage.Settings.GetString("last_seen_date");
        QuickPlayEnabled = bool.TryParse(Stage.Settings.GetString("qkpy"), out var enabled) && enabled;
        QuickPlayTrackingTimestamp = VLMDateTime.Parse(Stage.Settings.GetString("qkpya"), DateTime.MinValue);
    }

    public void Save() => saver.SoftSaveFull();
}
