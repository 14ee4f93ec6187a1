namespace Glyphora.Client;

/// <summary>
/// The player of this game: who they are, what they own and how far they are. There is only one. The record is stored
/// in the settings, with a copy on the server.
/// </summary>
public sealed partial class Player
{
    /// <summary>The id of a player who hasn't got one from the server yet.</summary>
    public const string NoId = " ";

    /// <summary>
    /// The highest possible level. Nobody can play more levels, so a higher number is a mistake, and is not taken.
    /// </summary>
    public const int LastLevel = 1_000_000;

    const string DateCreated = "PP_P_DateCreated";
    const string LastLogin = "player_last_login";
    const string Synched = "player_synched_gc";

    readonly EasySaver saver;
    bool canSave;

    public Player() => saver = new(this);

    /// <summary>The player's profile, counters and switches.</summary>
    public PlayerProperties Properties { get; private set; } = new();

    /// <summary>Whether this is the player's first visit.</summary>
    public bool IsNew { get; set; }

    /// <summary>
    /// When the player first came, in the device's time zone, which also decides the days of calendars and streaks.
    /// </summary>
    public DateTime LocalCreatedAt => TimeZoneInfo.ConvertTimeFromUtc(
        DateTime.SpecifyKind(CreatedAt, DateTimeKind.Utc), Stage.Current.Calendar.LocalTimeZone);

    /// <summary>The number of days since the player first came.</summary>
    public int Age => (DateTimeCheat.Now.Date - LocalCreatedAt.Date).Days;

    /// <summary>A purchase that lies in the future was dated by a wrong clock, and counts like any other.</summary>
    public TimeSpan SinceLastPurchase => (DateTimeCheat.ServerNow - LastPurchase).Duration();

    public bool RemovedAds
    {
        get => NoAds == 2;
        set => NoAds = value ? 2 : 1;
    }

    public bool IsNetworkPurchaser => NetworkPurchaser == "true";

    public bool NetworkPurchaserExcludedFromAds => IsNetworkPurchaser && AdExcludedNetworkPurchaser;

    public bool SynchedGoldenCurrency
    {
        get => Stage.Settings.HasKey(Synched);
        set
        {
            if (value)
                Stage.Settings.SetInt(Synched, 10);
            else
                Stage.Settings.DeleteKey(Synched);
        }
    }

    /// <summary>Loads the player of this device, or creates one.</summary>
    public void Initialize()
    {
        IsNew = Stage.Settings.GetInt("player_client_created") < 1;
        if (IsNew)
            SetDate(DateCreated, DateTimeCheat.Now);
        else
            LoadFromLocal();
        Properties.Load(IsNew);

        canSave = true; // an earlier save would overwrite what isn't read yet
        SaveState();
        Stage.One<PrefsSerializationManager>().Collecting += KeepChanges;
        TellFacts();
    }

    /// <summary>Saves everything about the player.</summary>
    public void SaveState()
    {
        if (!canSave)
            return;

        saver.SoftSaveFull();
        Properties.Save(writePrefs: false);
        PrefsSerializationManager.SavePlayerPrefs();
    }

    /// <summary>Saves the balances and the level.</summary>
    public void SoftSave()
    {
        if (!canSave)
            return;

        saver.SoftSaveLite();
        PrefsSerializationManager.SavePlayerPrefs();
    }

    /// <summary>Starts over as a new player with the same id; tokens, gifts and offers stay. For testers.</summary>
    public void HardReset()
    {
        saver.TakeOver(new Player
        {
            Id = Id, Edition = Edition, Hints = Hints, MegaHints = MegaHints, HintPicker = HintPicker,
            GiftsHad = GiftsHad,
            TrifoldOffer1PurchaseQty = TrifoldOffer1PurchaseQty,
            TrifoldOffer2PurchaseQty = TrifoldOffer2PurchaseQty,
            TrifoldOffer3PurchaseQty = TrifoldOffer3PurchaseQty,
        }.saver);
        Properties = new();
        SaveState();
        ServerHandler.Instance.RequestDataFlush(immediate: true, reset: true); // or the server's copy would come back
    }

    void KeepChanges()
    {
        saver.SoftSaveChanged();
        Properties.KeepChanges();
    }

    void LoadFromLocal()
    {
        LastDailyCredits = DateTimeCheat.UtcNow.AddDays(-1);
        saver.SoftLoad();
        LifetimePlays = CountPlay(LifetimePlays);

        var now = DateTimeCheat.UtcNow;
        var away = now - VLMDateTime.Parse(Stage.Settings.GetString(LastLogin), now);
        AvgHoursBetweenPlayed =
            new AverageEventCalculator("avg_hours_btween_played").CalculateCurrent((float)away.TotalHours);
        SetDate(LastLogin, now);
    }

    void TellFacts()
    {
        Facts.Tell("level", () => Level);
        Facts.Tell("coins", () => Credits);
        Facts.Tell("gems", () => Gems);
        Facts.Tell("apples", () => Stars);
        Facts.Tell("food", () => Food);
        Facts.Tell("hints", () => Hints);
        Facts.Tell("mega hints", () => MegaHints);
        Facts.Tell("picker hints", () => HintPicker);
    }

    /// <summary>The next number of plays. It stops at the largest number.</summary>
    static int CountPlay(int plays) => Math.Min(plays, int.MaxValue - 2) + 1;

    static void SetDate(string key, DateTime date) =>
        Stage.Settings.SetString(key, VLMDateTime.SerializeInvariant(date));

    /// <summary>Draws one of the four groups of players, which all have the same size.</summary>
    static string AssignNewBucket() => "ABCD"[(RandomSet.SingleInRange(1, 20) - 1) / 5].ToString();
}
