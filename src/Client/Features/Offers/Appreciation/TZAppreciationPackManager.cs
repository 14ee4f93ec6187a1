/*
 * Decides when the appreciation sale opens or shows again, and keeps its dates as text in the
 * settings, so that they outlast a session. CheckAndShowPopup refreshes the tuning values, then
 * either brings back a running sale or, if all conditions of CanStart hold, has StartSale write a
 * new one. The popup reads the remaining time and the pick through the static members. A completed
 * purchase of the pack moves the end of the sale to the present.
 */
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>A short sale for players who have bought before but not for a while, and who are low on coins.</summary>
public sealed class TZAppreciationPackManager : MonoSingleton<TZAppreciationPackManager>
{
    public const string PACKAGE_SKU = "appreciation";

    const string TimerStart = "ap_last_stt", TimerExpire = "ap_last_exp", ExpiredPack = "ap_last_ex";
    const string PurchasedPack = "ap_last_pur", LevelShown = "ap_last_lvl", HasPicked = "ap_has_picked";

    /// <summary>
    /// These defaults hold until ParseGameplayKnobs replaces them. With -1 as the purchase
    /// cooldown, one purchase rules out further sales, except forced ones.
    /// </summary>
    int minLevel = 105, lapsedPurchaseDays = 10, coolDownDays = 7, lastAPPurchasedCooldownDays = -1;
    int levelInterval = 2, timerHours = 1;
    decimal maxBalance = 900;
    string purchaseSKU = "id_appreciation1";

    /// <summary>When the sale ends. A purchase ends it at once.</summary>
    public static DateTime LastTimerExpire => DateOf(TimerExpire);

    public static bool HasPickedRewardThisSale => Stage.Settings.GetInt(HasPicked) == 1;

    /// <summary>
    /// The cast drops fractions, so 59.9 seconds give 59, and a sale that is over gives 0 rather
    /// than a negative number.
    /// </summary>
    public static int GetSecondsRemainingOnTimer => (int)Math.Max((LastTimerExpire - Now).TotalSeconds, 0);

    public PurchaseModel? GetPurchaseModel => Packages.Find(purchaseSKU);

    /// <summary>For testers: whether to start a sale, whatever the rules say.</summary>
    public bool QAHACK_ForceSale { get; set; }

    public string QAHACK_CurrentShowLogic =>
        $"{IsRunning}:\tstart {DateOf(TimerStart)} - expire {LastTimerExpire} > now {Now}\n\n" +
        $"{IsPoor}:\tcredits {App.Player.Credits} < max {maxBalance}\n\n" +
        $"{IsLevelMet}:\tplayer level {Level} >= min {minLevel}\n\n" +
        $"{HasCooledDown}:\tcooldown exp. {After(DateOf(ExpiredPack), coolDownDays)} < now {Now}\n\n" +
        $"{HasLapsed}:\tlapsed purchase {lapsedPurchaseDays} days : " +
        $"last purchase {App.Player.SinceLastPurchase.TotalDays:0.0} days ago\n\n" +
        $"{MayBuyAgain}:\tpurchased cooldown {lastAPPurchasedCooldownDays} days : " +
        $"cooldown exp. {PurchaseCooldownText} < now {Now}\n\n" +
        $"{!IsFomoBlocking}:\tfomo blocking: {IsFomoBlocking}\n\n" +
        $"{purchaseSKU}:\tstore sku, purchase point {TrackerPurchasePoints.Appreciation_Purchase_Pack}\n\n" +
        $"{IsLevelDue}:\tplayer level {Level} - lastLevelShown {Stage.Settings.GetInt(LevelShown)} " +
        $">= level interval {levelInterval}\n\n" +
        $"{HasPickedRewardThisSale}:\thas picked sale\n\n";

    static DateTime Now => DateTimeCheat.UtcNow;

    static int Level => App.GetBehavior().MetaGameBehavior.PlayerLevel;

    /// <summary>
    /// The start belongs to the sale and the end doesn't, so setting the end to the present stops
    /// it in the same instant.
    /// </summary>
    static bool IsRunning => DateOf(TimerStart) <= Now && Now < LastTimerExpire;

    static bool IsFomoBlocking => FOMOPackEventHandler.Instance?.AvailableShow == true;

    bool IsPoor => App.Player.Credits < maxBalance;

    bool IsLevelMet => GameEcon.IsEnabledAndLevelMet(Level, minLevel);

    /// <summary>
    /// With an interval of 2, a popup recorded at level 110 is due again at level 112.
    /// </summary>
    bool IsLevelDue => Level - Stage.Settings.GetInt(LevelShown) >= levelInterval;

    /// <summary>Whether the pause after the last sale is over. It counts from the planned end of that sale.</summary>
    bool HasCooledDown => Now > After(DateOf(ExpiredPack), coolDownDays);

    bool HasLapsed => App.Player.SinceLastPurchase.TotalDays > lapsedPurchaseDays;

    /// <summary>
    /// A positive cooldown lets the sale return that many days after the purchase. Zero or less
    /// allows it only while no purchase date is stored.
    /// </summary>
    bool MayBuyAgain => lastAPPurchasedCooldownDays > 0
        ? Now > After(DateOf(PurchasedPack), lastAPPurchasedCooldownDays)
        : DateOf(PurchasedPack) == default;

    bool CanStart => App.Player.NumPurchase >= 1 && IsPoor && IsLevelMet && HasCooledDown && HasLapsed &&
        MayBuyAgain && !IsFomoBlocking;

    string PurchaseCooldownText =>
        lastAPPurchasedCooldownDays > 0 ? $"{After(DateOf(PurchasedPack), lastAPPurchasedCooldownDays)}"
        : MayBuyAgain ? "UNPURCHASED"
        : "PURCHASED";

    public static void OnPlayerSelectedReward() => Keep(HasPicked, 1);

    /// <param name="oocFlow">
    /// Whether the player has just left the store. Then a running sale shows again at once, not only after some levels.
    /// </param>
    public bool CheckAndShowPopup(bool oocFlow)
    {
        ParseGameplayKnobs();
        // A running sale returns without passing CanStart again, so a player who has meanwhile
        // gained coins still sees it. Forcing a sale turns this off and so starts a new one, even
        // during a running sale.
        var comesAgain = !QAHACK_ForceSale && IsRunning && (oocFlow || IsLevelDue);
        // Even a forced sale needs a pack to sell.
        if (!(comesAgain || QAHACK_ForceSale || CanStart) || GetPurchaseModel == null)
            return false;

        if (!comesAgain)
            StartSale();
        // A return from the store isn't recorded, so it doesn't push back the next showing that is
        // due by level.
        if (!(comesAgain && oocFlow))
            Keep(LevelShown, Level);
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZAppreciationPackPopup>(showNext: comesAgain && oocFlow);
        return true;
    }

    public void ParseGameplayKnobs()
    {
        // Without this entry the values stay as they are, and below, a missing key likewise keeps
        // the known value.
        if (App.GetGameEcon().GameplayKnobs.GetJsonDictionary("a_p") is not { } knobs)
            return;

        minLevel = Read("min_lvl", minLevel);
        maxBalance = Read("max_b", maxBalance);
        lapsedPurchaseDays = Time("l_days", lapsedPurchaseDays);
        coolDownDays = Time("cd_days", coolDownDays);
        lastAPPurchasedCooldownDays = Time("a_p_days", lastAPPurchasedCooldownDays);
        levelInterval = Read("lvl_int", levelInterval);
        timerHours = Time("t", timerHours, least: 1); // the button of a sale that is over at once would be dead
        if (knobs.GetSafeString("p") is { Length: > 0 } package)
            purchaseSKU = package;

        T Read<T>(string key, T known) where T : struct, IParsable<T> => knobs.Setting(key, known);

        // Limits the number to the range from least to Knob.MostDays, so -5 days become -1. The
        // hours of the sale pass through the same upper limit.
        int Time(string key, int known, int least = -1) =>
            Math.Clamp(knobs.Find<int>(key) ?? known, least, Knob.MostDays);
    }

    protected override void InitMonoSingleton() =>
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);

    static DateTime DateOf(string key) => VLMDateTime.ParseInvariant(Stage.Settings.GetString(key), default);

    /// <summary>
    /// Negative days count as 0, so a cooldown of -1 is over as soon as the date itself has passed.
    /// </summary>
    static DateTime After(DateTime date, int days) => date.AddDays(Math.Max(days, 0));

    static void Keep(string key, DateTime date) => Stage.Settings.SetString(key, VLMDateTime.SerializeInvariant(date));

    static void Keep(string key, int number) => Stage.Settings.SetInt(key, number);

    static void OnPurchaseCompleted(PurchaseModel purchase)
    {
        // The id is matched by a part of it, as "id_appreciation1" contains "appreciation". A pack
        // set through the "p" knob must contain it too, or buying it won't end the sale.
        if (!purchase.Id.Contains(PACKAGE_SKU))
            return;

        Keep(TimerExpire, Now);
        Keep(PurchasedPack, Now);
    }

    void StartSale()
    {
        Keep(TimerStart, Now);
        Keep(TimerExpire, Now.AddHours(timerHours));
        // Both ends start out equal, but only TimerExpire moves on a purchase. A one-hour sale
        // begun at 10:00 and bought at 10:20 ends at 10:20, while its cooldown still counts from
        // 11:00.
        Keep(ExpiredPack, Now.AddHours(timerHours));
        // Clears the pick of the last sale, so that the popup offers the boxes again.
        Keep(HasPicked, 0);
    }
}
