namespace Glyphora.Client;

/// <summary>
/// The player of this game: who they are, what they own and how far they are. There is one, kept in the settings and,
/// as a copy, on the server.
/// </summary>
public sealed partial class Player
{
    /// <summary>The id of a player that the server hasn't named yet.</summary>
    public const string NoId = " ";

    /// <summary>No life is long enough for more: a higher number is a mistake, and is not taken.</summary>
    public const int LastLevel = 1_000_000;

    const string DateCreated = "PP_P_DateCreated";
    const string LastLogin = "player_last_login";
    const string Synched = "player_synched_gc";

    readonly EasySaver saver;
    bool canSave;

    public Player() => saver = new(this);

    /// <summary>The player's profile, counters and switches.</summary>
    public PlayerProperties Properties { get; private set; } = new();

    /// <summary>This is the player's first visit.</summary>
    public bool IsNew { get; set; }

    /// <summary>By the device's clock, as the days of calendars and streaks.</summary>
    public DateTime LocalCreatedAt => TimeZoneInfo.ConvertTimeFromUtc(
        DateTime.SpecifyKind(CreatedAt, DateTimeKind.Utc), Stage.Current.Calendar.LocalTimeZone);

    /// <summary>Days since the one on which the player was created.</summary>
    public int Age => (DateTimeCheat.Now.Date - LocalCreatedAt.Date).Days;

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

    static DateTime UtcNow => Stage.Current.Calendar.GetUtcNow().UtcDateTime;

    /// <summary>Loads the player of this device, or creates one.</summary>
    public void Initialize()
    {
        IsNew = Stage.Settings.GetInt("player_client_created") < 1;
        if (IsNew)
            SetDate(DateCreated, Stage.Current.Calendar.GetLocalNow().DateTime);
        else
            LoadFromLocal();
        Properties.Load(IsNew);

        canSave = true; // not earlier: a save half-way would write over what isn't read yet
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
            Id = Id, Hints = Hints, MegaHints = MegaHints, HintPicker = HintPicker,
            GiftsHad = GiftsHad,
            TrifoldOffer1PurchaseQty = TrifoldOffer1PurchaseQty,
            TrifoldOffer2PurchaseQty = TrifoldOffer2PurchaseQty,
            TrifoldOffer3PurchaseQty = TrifoldOffer3PurchaseQty,
        }.saver);
        Properties = new();
        SaveState();
        ServerHandler.Instance.RequestDataFlush(immediate: true, reset: true); // or its copy, being further, comes back
    }

    void KeepChanges()
    {
        saver.SoftSaveChanged();
        Properties.KeepChanges();
    }

    void LoadFromLocal()
    {
        LastDailyCredits = UtcNow.AddDays(-1);
        saver.SoftLoad();
        LifetimePlays = CountPlay(LifetimePlays);

        var away = UtcNow - VLMDateTime.Parse(Stage.Settings.GetString(LastLogin), UtcNow);
        AvgHoursBetweenPlayed =
            new AverageEventCalculator("avg_hours_btween_played").CalculateCurrent((float)away.TotalHours);
        SetDate(LastLogin, UtcNow);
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

    /// <summary>One more than so many, as far as the counter goes.</summary>
    static int CountPlay(int plays) => Math.Min(plays, int.MaxValue - 2) + 1;

    static void SetDate(string key, DateTime date) =>
        Stage.Settings.SetString(key, VLMDateTime.SerializeInvariant(date));

    /// <summary>The players are split into four groups of the same size.</summary>
    static string AssignNewBucket() => "ABCD"[(RandomSet.SingleInRange(1, 20) - 1) / 5].ToString();
}
