/*
 * Sells the starter pack for a limited time, once. When a level ends, OnBeforeLevelComplete starts
 * the clock in the shared progress, and from then on IsAvailable holds until the time runs out or
 * the pack is bought. TokenizedStarterPackFeature passes purchases on to Book, which sets the
 * player's purchase flag, and EventCompleted reads both that flag and the clock. Init has to run
 * first, because it publishes the handler through Instance.
 */
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A starter pack of coins and tokens for hints. It is sold for a few days, from the end of its first level on.
/// </summary>
public sealed class TokenizedStarterPackHandler : TimedPackHandler
{
    public const string EventName = "Tokenized";

    const string Marker = "word_game_token_starter";

    public static TokenizedStarterPackHandler? Instance => Latest<TokenizedStarterPackHandler>.Handler;

    public static bool IsFeatureUnlocked =>
        GameEcon.IsEnabledAndLevelMet(App.Player.Level, Econ.TokenizedStarterPackUnlockLevel);

    public override int UnlockLevel => Econ.TokenizedStarterPackUnlockLevel;

    /// <summary>Whether the pack can be bought now.</summary>
    public bool IsAvailable => IsEventValid() && PackTimerStarted && !EventCompleted();

    protected override TimeSpan Duration => TimeSpan.FromDays(Econ.TokenizedStarterPackDuration);

    /// <summary>
    /// Looked up at each use and not kept in a field: Delete puts a new object in place, and Follow
    /// writes the event's id straight after it. That id must land on the new object.
    /// </summary>
    protected override TimedPackProgress Progress => TokenizedStaterPackProgress.Current;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>The package for the price that the tuning sets; empty if no package has that price.</summary>
    public static string GetPackageID() => Econ.TokenizedStarterPackPrice switch
    {
        0.99m => $"{Marker}1",
        1.99m => $"{Marker}2",
        2.99m => $"{Marker}3",
        4.99m => $"{Marker}4",
        _ => "",
    };

    /// <summary>
    /// Null makes IsEventValid false, so the clock doesn't start and the pack isn't on sale.
    /// </summary>
    public static JsonDictionary? GetPackage() => Packages.Entry(GetPackageID());

    public static void Book(PurchaseModel purchase)
    {
        // The marker is common to all four packages, so a purchase still counts if the tuning has
        // changed the price since.
        if (!purchase.Id.Contains(Marker))
            return;

        App.Player.TokenizedStarterPackPurchased = true;
        CancelTokenizedStarterPackNotification();
        if (App.NetworkManager.Reachable)
            ServerHandler.Instance.RequestDataFlush();
    }

    public override void Init(GameEventV2 record)
    {
        Latest<TokenizedStarterPackHandler>.Handler = this;
        base.Init(record);
        if (App.Player.TokenizedStarterPackPurchased)
        {
            // A purchase that arrived while the game started was too early to cancel the reminder.
            CancelTokenizedStarterPackNotification();
        }
    }

    public override bool IsEventValid() => IsFeatureUnlocked && GetPackage() != null;

    public override bool IsEventLocal() => true;

    /// <summary>
    /// A purchase completes the event even if the clock never started. The flag is the player's, so
    /// deleting the progress resets the time but not the purchase. With three days, a pack started
    /// on Monday noon is over just after Thursday noon.
    /// </summary>
    public override bool EventCompleted() =>
        PackTimerStarted && TimeRemaining < TimeSpan.Zero || App.Player.TokenizedStarterPackPurchased;

    public override void OnBeforeLevelComplete(int levelsProgressed)
    {
        // The last check keeps later levels from starting the clock again. A start that lies more
        // than a day ahead doesn't count as started, so it is overwritten here.
        if (!IsEventValid() || EventCompleted() || PackTimerStarted)
            return;

        StartTimer();
        // With three days the reminder comes after two, when one day is left. A pack of one day
        // gets none, as it would be due at once.
        if (Duration.Days > 1)
            SendTokenizedStarterPackReminder(Duration.Days - 1);
    }

    /// <summary>Schedules the reminder of the last day. The tuning may give it a picture.</summary>
    static void SendTokenizedStarterPackReminder(int daysFromNow)
    {
        CancelTokenizedStarterPackNotification();
        var tuning = new JsonDictionary(App.StorageManager.GetKnobs().GetGenericNofications());
        LocalNotificationsPlugin.PostNotifWithImage(
            NotificationType.TOKENIZED_STARTER_PACK, DateTimeCheat.UtcNow.AddDays(daysFromNow),
            NotificationInterval.NO_INTERVAL, "token_pack_reminder_upper", "token_pack_reminder",
            new Dictionary<string, object?> { ["notification_type"] = "nu_starter_pack" },
            tuning.Part("glyphora_notifications").GetString("tokenized_starter_image"));
    }

    static void CancelTokenizedStarterPackNotification() =>
        LocalNotificationsPlugin.KillNotification(NotificationType.TOKENIZED_STARTER_PACK);
}

public sealed class TokenizedStarterPackFeature : OfferSpawner<TokenizedStarterPackFeature, TokenizedStarterPackHandler>
{
    public override bool IsFeatureUnlocked => TokenizedStarterPackHandler.IsFeatureUnlocked;

    protected override string GetProxyEventTrackingName() => TokenizedStarterPackHandler.EventName;

    protected override void AddProxyEventTrackingData(Dictionary<string, object?> table) { }

    protected override void Book(PurchaseModel purchase) => TokenizedStarterPackHandler.Book(purchase);
}

public sealed class TokenizedStaterPackProgress() : TimedPackProgress(PREF_KEY_TOKENIZED_STARTER_PROG)
{
    /// <summary>
    /// Reading, saving and deleting must use the same key. Under another name, progress that is
    /// already saved would not be found.
    /// </summary>
    const string PREF_KEY_TOKENIZED_STARTER_PROG = "evt_tokenized_starter_prg";

    /// <summary>The progress, which all handlers share.</summary>
    public static TokenizedStaterPackProgress Current => Stage.One<Kept>().Progress;

    public override void SaveToJSON() => Write(PREF_KEY_TOKENIZED_STARTER_PROG, this);

    public override void Delete()
    {
        DeleteKey(PREF_KEY_TOKENIZED_STARTER_PROG);
        (Stage.One<Kept>().Progress = new()).Keep();
    }

    /// <summary>
    /// Holds the progress, so that Delete can swap the object while the holder stays. Without a
    /// saved progress it begins with an empty one.
    /// </summary>
    sealed class Kept
    {
        public TokenizedStaterPackProgress Progress =
            Read<TokenizedStaterPackProgress>(PREF_KEY_TOKENIZED_STARTER_PROG) ?? new();

        public Kept() => Progress.Keep();
    }
}
