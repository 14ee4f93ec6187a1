using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Data = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A sale whose bonus grows while the player plays: after a number of levels it reaches the next of three tiers. This
/// class has the tiers and the stored progress. <see cref="TZProgressiveIAPHandler"/> decides when the sale runs.
/// </summary>
public class OSLProgressiveIAPHandler : TZEventHandler
{
    public const string EVENT_ID = "ProgressiveIapSale", EVENT_TRACKING_ID = "OSLProgressiveIAP";
    public const string BONUS_MULTIPLIER = "BonusMulti";
    public const int TopTier = 3;

    const string Marker = "progressive_sale", PackagePrefix = $"{Marker}_", LastProgress = "tarnLop_prog_ts";
    const string IdKey = "id", ProgressKey = "playerProgress", PurchasedKey = "purchased", LevelsKey = "levels";

    Data myEventData = [];
    int[] levels = [];

    public static OSLProgressiveIAPHandler? Instance => Latest<OSLProgressiveIAPHandler>.Handler;

    /// <summary>How many levels each tier takes. A sale keeps the numbers with which it began.</summary>
    public static int[] LevelRq => Instance?.levels ?? TunedLevels;

    public static int LastProgressTimestampPref
    {
        get => Stage.Settings.GetInt(LastProgress);
        set => Stage.Settings.SetInt(LastProgress, value);
    }

    /// <summary>Levels finished since the sale began.</summary>
    public int PlayerProgress { get; protected set; }

    public int Tier => GetCurrentTier(PlayerProgress);

    public bool SupportsGems => GetCurrentJsonDictionary(1)?.Contains(PackagesManager.GEMS) == true;

    protected bool Purchased { get; set; }

    protected static bool IsLevelMet => GameEcon.IsEnabledAndLevelMet(
        App.Player.Level, App.GetGameEcon().ProgressiveIAPUnlockLevel, hasBegun: CPlayerPrefs.HasKey(EVENT_ID));

    static int[] TunedLevels => [.. App.GetGameEcon().ProgressiveIAPRequiredLevels];

    /// <summary>Whether the popup with the progress has something to show.</summary>
    protected bool IsClimbing => !IsEventHidden() && !EventCompleted() && PlayerProgress >= 1 &&
        PlayerProgress <= LevelsFor(TopTier);

    /// <summary>All levels that it takes to reach a tier.</summary>
    public static int LevelsFor(int tier) => LevelRq.Take(tier).Sum();

    public static int GetCurrentTier(int progress) =>
        Enumerable.Range(1, TopTier).Count(tier => LevelsFor(tier) <= progress);

    public static int GetCurrentTierProgress(int progress) => progress - LevelsFor(GetCurrentTier(progress));

    public static int GetCurrentTierRequirement(int progress) =>
        LevelRq[Math.Min(GetCurrentTier(progress), TopTier - 1)];

    /// <summary>
    /// Marks the sale as bought in the stored progress, for a purchase that arrives before there is a handler.
    /// </summary>
    public static void BookStored(PurchaseModel purchase)
    {
        if (!purchase.Id.Contains(Marker) || ReadStored() is not { } stored)
            return;

        stored[PurchasedKey] = true;
        Store(stored);
    }

    /// <summary>The tier's package; null below the first.</summary>
    public JsonDictionary? GetCurrentJsonDictionary(int tier) =>
        tier < 1 ? null : Packages.Entry($"{PackagePrefix}{GetCurrentTierIAPIndex(tier)}");

    public PurchaseModel? GetCurrentPurchaseModel() => GetCurrentJsonDictionary(Tier) is { } entry ? new(entry) : null;

    /// <summary>How much more a tier gives, in whole percent.</summary>
    public int BonusOf(int tier) => (int)((GetCurrentJsonDictionary(tier)?.GetDecimal(BONUS_MULTIPLIER, 0) ?? 0) * 100);

    public virtual void ShowSalePopup() => Meta.ShowUGUIFlyOut<OSLProgressiveIAPPopup>();

    /// <summary>Reads the stored progress. A new sale, which has another id, starts from nothing.</summary>
    public override void Init(GameEventV2 record)
    {
        MyEvent = record;
        Latest<OSLProgressiveIAPHandler>.Handler = this;
        if (ReadStored() is not { } stored || $"{stored.GetValueOrDefault(IdKey)}" != $"{record.Id}")
        {
            stored = new() { [IdKey] = record.Id, [ProgressKey] = 0, [PurchasedKey] = false };
            GenerateExtraNewData(stored);
            Store(stored);
        }

        myEventData = stored;
        PlayerProgress = Json.As<int>(stored.GetValueOrDefault(ProgressKey)) ?? 0;
        Purchased = Json.As<bool>(stored.GetValueOrDefault(PurchasedKey)) ?? false;
        levels = stored.GetValueOrDefault(LevelsKey) is List<object?> { Count: TopTier } kept
            ? [.. kept.Select(each => Json.As<int>(each) ?? 0)]
            : TunedLevels;
        LoadExtraPersistentData(stored);
        SavedRecords.Keep(EVENT_ID, () => (levels, PlayerProgress, Purchased, ExtraData), _ => SaveData());
    }

    public override bool IsEventLocal() => true;

    public override bool IsEventHidden() =>
        !IsLevelMet || GetCurrentJsonDictionary(Tier) == null || Purchased || GetTimeLeft() <= TimeSpan.Zero;

    public override bool EventCompleted() => Purchased;

    public override void UpdateProgress(IDictionary? data = null)
    {
        LastProgressTimestampPref = (int)JsonDictionary.TotalSeconds(DateTimeCheat.ServerNow);
        base.UpdateProgress();
    }

    public override string GetEventIcon() => OfferArt.CoinTree;

    public override string GetEventDisplayName() => Texts.Say("get_more_sale_upper", "\"GET MORE\" SALE");

    public override string GetMainMenuButtonText() => GetGameButtonText();

    public override string GetGameButtonText() => $"{Texts.Say("get_more_sale_upper", "\"GET MORE\" SALE")}\n" +
        string.Format(Texts.Say("#_pct_free_upper_exc", "{0}% FREE!"), BonusOf(Tier));

    public override string GetRoundButtonText() => "";

    public override string EventContentItemButtonText() => Texts.Say("view_sale_upper", "VIEW SALE");

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentProgressiveIAP>().Setup(this);

    public override void OnMainMenuButtonPressed(bool connected) => Meta.ShowUGUIMonolith<OSLProgressiveIAPPopup>();

    public override void OnGameButtonPressed(bool connected) => Meta.ShowUGUIMonolith<OSLProgressiveIAPPopup>();

    public override void OnCategoryComplete() => PlayerProgress++;

    public override void OnLevelCompleteRewardAnimFinished()
    {
        if (IsClimbing)
            Meta.ShowUGUIFlyOut<OSLProgressiveIAPProgressPopup>();
    }

    public override void OnPurchaseCompleted(PurchaseModel purchase)
    {
        var isOurs = purchase.Id.Contains(Marker);
        Purchased |= isOurs;
        if (isOurs)
            UpdateProgress();
    }

    public override void HackAddLevels(int levels) => PlayerProgress += levels;

    /// <summary>The number of the tier's package.</summary>
    protected virtual int GetCurrentTierIAPIndex(int tier) => tier;

    /// <summary>What <see cref="SaveExtraData"/> depends on.</summary>
    protected virtual (int Days, float Price) ExtraData => default;

    protected virtual void GenerateExtraNewData(Data data) { }

    protected virtual void LoadExtraPersistentData(Data data) { }

    protected virtual void SaveExtraData(Data data) { }

    protected void BeginAnew()
    {
        PlayerProgress = 0;
        Purchased = false;
        levels = TunedLevels;
    }

    void SaveData()
    {
        myEventData[LevelsKey] = levels;
        myEventData[ProgressKey] = PlayerProgress;
        myEventData[PurchasedKey] = Purchased;
        SaveExtraData(myEventData);
        Store(myEventData);
    }

    static Data? ReadStored() => Json.ReadObject(CPlayerPrefs.GetString(EVENT_ID));

    static void Store(Data data) => CPlayerPrefs.SetString(EVENT_ID, Json.Write(data));
}

/// <summary>The sale's row in the list of events, with the progress towards the next tier.</summary>
public sealed class EventListItemContentProgressiveIAP : EventListItemContentProgressbar
{
    public override void Setup(TZEventHandler handler)
    {
        var progress = ((OSLProgressiveIAPHandler)handler).PlayerProgress;
        var done = OSLProgressiveIAPHandler.GetCurrentTierProgress(progress);
        var needed = OSLProgressiveIAPHandler.GetCurrentTierRequirement(progress);
        if (OSLProgressiveIAPHandler.GetCurrentTier(progress) == OSLProgressiveIAPHandler.TopTier)
            SetupSlider(Texts.Say("max_value_upper", "MAX VALUE"), 1);
        else
            SetupSlider($"{done}/{needed}", needed > 0 ? (float)done / needed : 0);
    }
}
