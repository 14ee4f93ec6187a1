using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Reminders;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>One crate of coins and tokens. It runs for a few days from the end of its first level.</summary>
public sealed class TokenizedStarterPackHandler : TZEventHandler
{
    public const string EventName = "Tokenized";

    const string Marker = "word_game_token_starter";

    public static TokenizedStarterPackHandler? Instance => Latest<TokenizedStarterPackHandler>.Handler;

    public static bool IsFeatureUnlocked =>
        GameEcon.IsEnabledAndLevelMet(App.Player.Level, Econ.TokenizedStarterPackUnlockLevel);

    public override int UnlockLevel => Econ.TokenizedStarterPackUnlockLevel;

    public bool PackTimerStarted => ProgressData.LastShownAt != "";

    public DateTime PackShownAt => VLMDateTime.Parse(ProgressData.LastShownAt, DateTimeCheat.UtcNow);

    public DateTime PackEndedAt => PackTimerStarted ? PackShownAt + Duration : DateTimeCheat.UtcNow;

    public TimeSpan TimeRemaining => PackTimerStarted ? PackEndedAt - DateTimeCheat.UtcNow : Duration;

    /// <summary>What its medal, its popup and its cell ask.</summary>
    public bool IsAvailable => IsEventValid() && PackTimerStarted && !EventCompleted();

    public bool IsCurrentEventInCycle => ProgressData.EventId == MyEvent.Id;

    static GameEcon Econ => App.GetGameEcon();

    static TimeSpan Duration => TimeSpan.FromDays(Econ.TokenizedStarterPackDuration);

    static TokenizedStaterPackProgress ProgressData => TokenizedStaterPackProgress.Current;

    /// <summary>The tuning's price picks the package; empty for a price that none has.</summary>
    public static string GetPackageID() => Econ.TokenizedStarterPackPrice switch
    {
        0.99m => $"{Marker}1",
        1.99m => $"{Marker}2",
        2.99m => $"{Marker}3",
        4.99m => $"{Marker}4",
        _ => "",
    };

    public static JsonDictionary? GetPackage() => Packages.Entry(GetPackageID());

    public static void Book(PurchaseModel purchase)
    {
        if (!purchase.Id.Contains(Marker))
            return;

        App.Player.TokenizedStarterPackPurchased = true;
        App.Player.SaveState();
        TZGenericNotificationsManager.CancelTokenizedStarterPackNotification();
        if (App.NetworkManager.Reachable)
            ServerHandler.Instance.RequestDataFlush();
    }

    public override void Init(GameEventV2 record)
    {
        (MyEvent, Latest<TokenizedStarterPackHandler>.Handler) = (record, this);
        Setup();
        if (App.Player.TokenizedStarterPackPurchased)
        {
            // A purchase that arrives while the game starts is too early for that.
            TZGenericNotificationsManager.CancelTokenizedStarterPackNotification();
        }
    }

    public override void OnDataUpdated(GameEventV2 record)
    {
        if (record.Type == EventName)
            Setup();
    }

    public override bool IsEventValid() => IsFeatureUnlocked && GetPackage() != null;

    public override bool IsEventLocal() => true;

    public override bool IsEventHidden() => true;

    public override bool EventCompleted() =>
        PackTimerStarted && TimeRemaining < TimeSpan.Zero || App.Player.TokenizedStarterPackPurchased;

    public override void OnBeforeLevelComplete(int levelsProgressed)
    {
        if (!IsEventValid() || EventCompleted() || PackTimerStarted)
            return;

        ProgressData.LastShownAt = VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow);
        ProgressData.SaveToJSON();
        if (Duration.Days > 1)
            TZGenericNotificationsManager.SendTokenizedStarterPackReminder(Duration.Days - 1);
    }

    /// <summary>A run of the server's with a new id brings a pack that ran out back once more.</summary>
    void Setup()
    {
        if (IsCurrentEventInCycle)
            return;

        if (EventCompleted())
            ProgressData.Delete();
        ProgressData.EventId = MyEvent.Id;
        ProgressData.SaveToJSON();
    }
}

public sealed class TokenizedStarterPackFeature : OfferSpawner<TokenizedStarterPackFeature, TokenizedStarterPackHandler>
{
    public override bool IsFeatureUnlocked => TokenizedStarterPackHandler.IsFeatureUnlocked;

    protected override string GetProxyEventTrackingName() => TokenizedStarterPackHandler.EventName;

    protected override void AddProxyEventTrackingData(Dictionary<string, object?> table) { }

    protected override void Book(PurchaseModel purchase) => TokenizedStarterPackHandler.Book(purchase);
}

public sealed class TokenizedStaterPackProgress : EventProgression
{
    const string PREF_KEY_TOKENIZED_STARTER_PROG = "evt_tokenized_starter_prg";

    /// <summary>Handlers come and go; they all share this.</summary>
    public static TokenizedStaterPackProgress Current => Stage.One<Kept>().Progress;

    [JsonPropertyName("eventId")] public int EventId { get; set; }

    /// <summary>When its time began to run, in UTC; empty until then.</summary>
    public string LastShownAt { get; set => field = value ?? ""; } = "";

    public override void SaveToJSON() => Write(PREF_KEY_TOKENIZED_STARTER_PROG, this);

    public override void Delete()
    {
        DeleteKey(PREF_KEY_TOKENIZED_STARTER_PROG);
        Stage.One<Kept>().Progress = new();
    }

    sealed class Kept
    {
        public TokenizedStaterPackProgress Progress =
            Read<TokenizedStaterPackProgress>(PREF_KEY_TOKENIZED_STARTER_PROG) ?? new();
    }
}
