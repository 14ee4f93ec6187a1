using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

// This part compares the player with the server's copy. The copy wins if it is further ahead: then the player has
// played or paid on another device.
public sealed partial class Player
{
    const string GotFreeItem = "player_got_free_item";

    /// <summary>
    /// How many editions the server's copy is ahead at least if the player has restored another progress. Without that,
    /// two copies never drift so far apart.
    /// </summary>
    const int EditionsOfRestore = 5000;

    Dictionary<string, object?>? cachedUserServerData;

    /// <summary>Whether the server's next record replaces this one in any case.</summary>
    public bool ForceUpdateFromServer { get; set; }

    /// <summary>
    /// Whether the server has sent a further progress, of another copy or an earlier installation. It is taken over at
    /// the next change of scene.
    /// </summary>
    public bool HasReinstallDataPending => cachedUserServerData != null;

    [HardSaved("pb")]
    Dictionary<string, object?> PiggyBankV4Progress => new()
    {
        ["ftux"] = PiggyBankV4FTUX,
        ["l"] = PiggyBankV4Locked,
        ["t"] = PiggyBankV4Tier,
        ["c"] = PiggyBankV4Coins,
        ["ltu"] = PiggyBankV4LevelsToUnlock,
    };

    /// <summary>The record that is sent to the server.</summary>
    public Dictionary<string, object?> Encode()
    {
        var record = new Dictionary<string, object?>();
        saver.AddHardSavesToDictionary(record);
        record["experience_bind"] = Experience.ToString("0");
        record["google_ad_id"] = DeviceIdPlugin.GetGoogleAdId();
        record["client_version"] = DeviceIdPlugin.GetClientVersion();
        if (Country != "")
            record["country"] = Country;
        if (Stage.Settings.HasKey(GotFreeItem))
            record["free_item"] = 1;
        record["num_purchases"] = $"{NumPurchase}";
        record["last_purchase"] = $"{JsonDictionary.TotalSeconds(LastPurchase)}";
        Properties.AddHardSaves(record);
        return record;
    }

    public static Dictionary<string, object?> GetDeviceProperties() => new()
    {
        ["mac"] = DeviceProperties.MacAddress,
        ["model"] = DeviceProperties.DeviceModel,
        ["os"] = DeviceProperties.OSVersion,
        ["language"] = DeviceProperties.LanguageCode,
        ["platform"] = DeviceProperties.Platform,
        ["idfa"] = DeviceProperties.Idfa,
        ["client_version"] = DeviceIdPlugin.GetClientVersion(),
        ["timezone"] = DeviceIdPlugin.GetTimeZone(),
    };

    /// <summary>Reads what the server sends about the player.</summary>
    /// <param name="skipCachingLogic">
    /// Whether to take a further progress over at once, even in the midst of a level.
    /// </param>
    public void UpdateData(Dictionary<string, object?> diff, bool skipCachingLogic = false)
    {
        var isAtOnce = skipCachingLogic || ForceUpdateFromServer || !SceneDictator.IsAway;
        var isReturning = Id.Trim() == "" && diff.ContainsKey("level");
        if (isReturning && !isAtOnce)
        {
            cachedUserServerData = diff;
            return;
        }

        var record = new JsonDictionary(diff);
        if (Id == NoId)
            Id = record.GetSafeString("id", NoId);
        Support = record.GetSafeString("support", Support);
        NetworkPurchaser = record.GetSafeString("network_purchaser", NetworkPurchaser).ToLower();
        ExN = record.GetSafeString("ex_n", ExN);
        if (record.Contains("client_upgrade") && record.GetBool("client_upgrade"))
            KeepBenefitsOfEarlierVersion();
        CreatedAt = Date(record, "first_installed_at") ?? CreatedAt;
        Properties.UpdateData(record);

        if (record.GetDecimal("level", 0) > LastLevel)
            Log.Warning("The server's record of the player has a level that nobody can reach, and is not taken.");
        else if (record.Contains("level") && ShouldTrust(record))
        {
            if (!isAtOnce)
            {
                cachedUserServerData = diff;
                return;
            }

            BillingPlugin.Instance.ForgetTickets();
            if (PlayersSettings.Become(record))
                return; // if the disk has refused, the server's record still has to count as the newer one

            TrustServerData(record);
        }

        Edition = Math.Max(Edition, record.GetInt("edition"));
    }

    /// <summary>Completes the settings of a player who takes this one's place by what their record says.</summary>
    internal void Introduce(JsonDictionary record, IDictionary<string, object> settings)
    {
        saver.TrustServerData(record.Data, settings);
        Properties.Introduce(record, settings);
        settings[EditionKey] = record.GetInt("edition");
        settings[IsBackKey] = $"{true}";
    }

    /// <summary>Called when a scene is left: takes over the further progress that waits for it.</summary>
    public void RestoreReinstallData()
    {
        if (cachedUserServerData is not { } further)
            return;

        UpdateData(further, skipCachingLogic: true);
        if (Stage.Current.StartsOver)
            return;

        cachedUserServerData = null; // the player has caught up meanwhile
        InAppPurchasesManager.Instance.QueryHistory();
    }

    /// <summary>Reads a date in seconds since 1970, as the server writes most of its dates.</summary>
    internal static DateTime? Date(JsonDictionary record, string key) =>
        record.GetDecimal(key, -1) is >= 0 and < 253_402_300_800 and var seconds
            ? JsonDictionary.ConvertToUTC(seconds)
            : null;

    bool ShouldTrust(JsonDictionary record)
    {
        var isOrdered = record.Contains("override_user_data") && record.GetBool("override_user_data");
        if (isOrdered || !ForceUpdateFromServer)
            return isOrdered || ShouldTakeServerData(record);

        ForceUpdateFromServer = false;
        return true;
    }

    /// <summary>Whoever is further or has paid more is taken, and of two who are equal the later one.</summary>
    bool ShouldTakeServerData(JsonDictionary record)
    {
        var later = record.GetInt("edition") - Edition;
        var (level, paid) = (record.GetInt("level"), record.GetFloat("total_purchase"));
        return later >= EditionsOfRestore || level > Level || paid > TotalPurchased ||
            (later > 0 && level == Level && paid == TotalPurchased);
    }

    /// <summary>
    /// Takes over the server's copy. What can't be read, and what the server doesn't know, stays as it is.
    /// </summary>
    void TrustServerData(JsonDictionary record)
    {
        saver.TrustServerData(record.Data);
        Experience = record.GetDecimal("experience_bind", 0);
        if (record.GetInt("lifetime_plays") is var plays && plays > LifetimePlays)
            LifetimePlays = CountPlay(plays);
        if (record.Contains("free_item"))
            Stage.Settings.SetInt(GotFreeItem, 1);
        if (record.Contains("same_purchases"))
            SamePurchases = record.GetBool("same_purchases");
        LastPurchase = Date(record, "last_purchase") ?? LastPurchase;
        NumPurchase = record.GetInt("num_purchases", NumPurchase);
        TrustPiggyBank(record);

        Properties.TrustServerData(record);
        KLVPetsManager.Instance?.TrustServerData(record);
        IsBack = true;
        Stage.Current.StartOver(); // or features would go on with what they know of the former player
    }

    void TrustPiggyBank(JsonDictionary record)
    {
        // The server may send the piggy bank as a text, as it was sent there.
        if ((record.GetDictionary("pb") ?? Json.ReadObject(record.GetSafeString("pb"))) is not { } members)
            return;

        var bank = new JsonDictionary(members);
        PiggyBankV4FTUX = bank.GetBool("ftux", PiggyBankV4FTUX);
        PiggyBankV4Locked = bank.GetBool("l", PiggyBankV4Locked);
        PiggyBankV4Tier = bank.GetString("t", PiggyBankV4Tier);
        PiggyBankV4Coins = Math.Max(0, bank.GetInt("c", PiggyBankV4Coins));
        PiggyBankV4LevelsToUnlock = bank.GetInt("ltu", PiggyBankV4LevelsToUnlock);
        if (!PiggyBankV4FTUX)
        {
            PiggyBankV4Locked = true;
            PiggyBankV4Coins = 0;
            PiggyBankV4Tier = "";
        }
    }

    /// <summary>Gives buyers the longer time without ads that two old versions promised them.</summary>
    void KeepBenefitsOfEarlierVersion()
    {
        Log.Note("Player: Client Update Found");
        if (TotalPurchased <= 0)
            return;

        if (DeviceIdPlugin.GetClientVersion() == "1.113")
            AdsManager.AddAdsWatchedFromVersionUpdate();
        else if (DeviceIdPlugin.GetClientVersion() == "1.123")
            AdsManager.AddPurchaseCooldownFromVersionUpdate();
    }
}
