using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.Store;
using Counts = System.Collections.Generic.Dictionary<string, int>;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Sells bundles of mixed goods, in the classic store and in a popup that comes every few levels. The server schedules
/// the time frames in which they are sold, and limits how often a player can buy each in one of them.
/// </summary>
public sealed class LimitedTimeBundlesManager : MonoSingleton<LimitedTimeBundlesManager>
{
    public const string DICE_BUNDLE = "id_bundles6", CapKey = "sb_pc";

    const string PurchasesKey = "ltb_purchases";

    List<LimitedTimeframe> limitedTimeframes = [];
    Dictionary<string, Counts>? purchaseCounts;
    LimitedTimeBundlesStatus? status;
    int interval;
    bool hasSoldInStore;

    public static string MEDIUM => App.Game == GameNames.Ostrelle ? "ostrelle_star_bundle1" : "id_bundles5";

    public bool HaveBundlesToShow => Meta.CanAccessLimitedTimeBundles && GetAvailableBundles().Count > 0;

    public LimitedTimeframe? GetCurrentLimitedTimeframe =>
        limitedTimeframes.Find(frame => frame.IsWithinTimeFrame(DateTimeCheat.Now));

    public DateTime GetCurrentOfferEndTime => GetCurrentLimitedTimeframe?.End ?? DateTimeCheat.Now;

    /// <summary>
    /// How many percent more than usual the starter bundle gives. If that can't be bought, this is about the other
    /// bundle.
    /// </summary>
    public int GetHighestExtraDisplay => GetAvailableBundles().LastOrDefault()?.GetInt("xtra") ?? 0;

    public LimitedTimeBundlesStatus Status
    {
        get
        {
            if (status == null)
                (status = new()).LoadFromJSON();
            status.ForgetIfOver();
            return status;
        }
    }

    public bool ShouldShowBundlesPopup => HaveBundlesToShow && (Meta.LTB_V2
        ? App.Player.Level > Econ.BundlePopupUnlockLevel &&
            GetCurrentCountOfBundlePurchase(IdOf(GetAllBundles()[0])) < 1 &&
            Status.TimesPopupShown < Econ.BundlePopupMaxCapToShow &&
            (App.Player.Level == Econ.BundlePopupUnlockLevel + 1 ||
                Meta.ShouldShowLTBPopup(Status.LevelsSincePopupShown, Econ.BundlePopupInterval))
        : Status.LevelsSincePopupShown >= interval);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>How often each bundle was bought in each time frame. Only the present time frame matters.</summary>
    Dictionary<string, Counts> PurchaseCounts => purchaseCounts ??=
        Json.Read<Dictionary<string, Counts>>(Stage.Settings.GetString(PurchasesKey, "{}")) ?? [];

    public static string IdOf(JsonDictionary bundle) => bundle.GetString(PackagesManager.ID);

    /// <summary>The two bundles, as far as the catalogue has them, the one with dice first.</summary>
    public static List<JsonDictionary> GetAllBundles() =>
    [
        .. new[] { DICE_BUNDLE, MEDIUM }.Select(id => PackagesManager.GetPackageById(PackagesManager.BUNDLES, id))
            .OfType<JsonDictionary>(),
    ];

    /// <summary>The letter tiles that come with a bundle.</summary>
    public static IEnumerable<(Alphabet2Manager.Rarity Rarity, int Count)> LettersOf(JsonDictionary bundle) =>
        Enum.GetValues<Alphabet2Manager.Rarity>().Select(rarity => (Rarity: rarity, Count: bundle.GetInt($"{rarity}")))
            .Where(tiles => tiles.Count > 0);

    public List<JsonDictionary> GetAvailableBundles() => GetCurrentLimitedTimeframe == null
        ? []
        : GetAllBundles().FindAll(bundle => (IdOf(bundle) != DICE_BUNDLE || Meta.SupportsDiceRolls) &&
            GetCurrentCountOfBundlePurchase(IdOf(bundle)) < bundle.GetInt(CapKey, int.MaxValue));

    public int GetCurrentCountOfBundlePurchase(string bundleId) =>
        PurchaseCounts.GetValueOrDefault($"{GetCurrentLimitedTimeframe}")?.GetValueOrDefault(bundleId) ?? 0;

    public void AddBundlePurchaseCountForTimeFrame(string bundleId)
    {
        if (GetCurrentLimitedTimeframe is not { } frame)
        {
            Log.Warning("Can't Add Bundle Purchase Count For Timeframe because Timeframe is null.");
            return;
        }

        var counts = PurchaseCounts[$"{frame}"] = PurchaseCounts.GetValueOrDefault($"{frame}") ?? [];
        counts[bundleId] = counts.GetValueOrDefault(bundleId) + 1;
        Stage.Settings.SetString(PurchasesKey, Json.Write(PurchaseCounts));
    }

    /// <summary>
    /// Opens the popup if it is due. Called when its turn has come among the popups that open by themselves.
    /// </summary>
    public bool ShowIfDue() => ShouldShowBundlesPopup && Meta.ShowUGUIMonolith<LimitedTimeBundlesPopup>() != null;

    public void OnPopupShown()
    {
        Status.CurrentOfferEndTime = GetCurrentOfferEndTime;
        Status.LevelsSincePopupShown = 0;
        Status.TimesPopupShown++;
        Status.SaveToJSON();
    }

    public void DigestBundleKnobsV2(JsonDictionary knobs)
    {
        if (!Meta.LTB_V2)
            return;

        Econ.BundlePopupUnlockLevel = knobs.Setting("b_pul", Econ.BundlePopupUnlockLevel);
        Econ.BundlePopupInterval = knobs.Setting("b_pil", Econ.BundlePopupInterval);
        if (knobs.Contains(CapKey))
            SetCap(Econ.StarterBundlePurchaseCap = knobs.Setting(CapKey, 0));
        ReadSchedule(knobs);
    }

    /// <summary>Reads the section in its older form.</summary>
    public void DigestBundleKnobs(JsonDictionary knobs)
    {
        if (Meta.LTB_V2 || !Meta.CanAccessLimitedTimeBundles)
            return;

        interval = knobs.Setting("lvls", interval);
        Econ.LtbUnlockLevel = knobs.Setting("ul", Econ.LtbUnlockLevel);
        if (knobs.Contains("m_bc"))
            SetCap(knobs.Setting("m_bc", 0));
        ReadSchedule(knobs);
    }

    protected override void InitMonoSingleton()
    {
        interval = Econ.LtbInterval;
        OnKnobsRead(Econ.GameplayKnobs);
        Econ.OnKnobsRead.Add(OnKnobsRead);
        GameFlow.Current.OnLevelCounted.Add(_ => Status.LevelsSincePopupShown++);
        GameStoreUI.OnCreatePackItems.Add(OnStoreCreatePackItems);
        GameStoreUI.OnRewardAnimationsComplete.Add(OnStorePurchaseFinished);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
    }

    static void SetCap(int cap) => PackagesManager.UpdatePackage(PackagesManager.BUNDLES, MEDIUM, CapKey, cap);

    void OnKnobsRead(JsonDictionary gameplay)
    {
        if (!gameplay.Contains("lt_sb_v2") && !gameplay.Contains("lt_sb"))
            limitedTimeframes = []; // an operator has taken them out
        DigestBundleKnobsV2(gameplay.Part("lt_sb_v2"));
        DigestBundleKnobs(gameplay.Part("lt_sb"));
    }

    void ReadSchedule(JsonDictionary knobs)
    {
        if (knobs.GetList("sch") is not { } entries)
            return;

        limitedTimeframes =
        [
            .. JsonDictionary.Each(entries).Where(entry => entry.Data.Count > 0)
                .Select(entry => LimitedTimeframe.Parse(entry.GetSafeString("d"), entry.GetSafeString("du"))),
        ];
    }

    void OnStoreCreatePackItems(GameStoreUI store)
    {
        hasSoldInStore = false;
        if (!HaveBundlesToShow)
            return;

        var block = store.GetOrCreateCategory("bundles", showTitle: false, GameStoreUI.BUNLDES_CAT_INDEX);
        new SceneObject("Header", block.Object).Add<LimitedTimeBundlesHeader>();
        foreach (var bundle in GetAllBundles())
            block.Add(new LimitedTimeBundlePackDisplay(store), IdOf(bundle)).Show(bundle);
    }

    void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (GetAllBundles().Find(bundle => IdOf(bundle) == purchase.Id) is not { } bought)
            return;

        AddBundlePurchaseCountForTimeFrame(purchase.Id);
        foreach (var (rarity, count) in LettersOf(bought))
            WonLetters.OfPurchase.Add(rarity, count);
        hasSoldInStore = purchase.ContainsInstruction(PurchaseCommands.Store_Purchase);
    }

    /// <summary>
    /// Closes the store after the purchase of a bundle to show its letters, if the product has the alphabet.
    /// </summary>
    void OnStorePurchaseFinished(StoreScreen store)
    {
        if (hasSoldInStore && Meta.SupportsAlphabet)
        {
            store.Close();
            WonLetters.OfPurchase.Show();
        }

        hasSoldInStore = false;
    }
}
