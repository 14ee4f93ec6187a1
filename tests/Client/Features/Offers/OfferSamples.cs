using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Tests;

sealed class OfferSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Selling<TZStarterPackPopup>(() => { }),
        Selling<TZFOMOSalePopup>(() =>
        {
            new FOMOPackEventHandler().Init(new());
            FOMOPackEventHandler.Instance!.GeneratePackages();
        }),
        Selling<TZSalesUpstreamPopup>(() =>
        {
            CPlayerPrefs.SetInt("PREF_SU_CUR_TIER", 2);
            CPlayerPrefs.SetString("PREF_SU_SALE_ENDS", In(minutes: 59));
        }),
        Selling<TZAppreciationPackPopup>(() => Stage.Settings.SetString("ap_last_exp", In(minutes: 59))),
        Selling<TZAppreciationPackPopup>(() =>
        {
            Stage.Settings.SetString("ap_last_exp", In(minutes: 59));
            TZAppreciationPackManager.OnPlayerSelectedReward();
        }),
        Selling<TZWaterfallSalePopup>(() => TZWaterfallSaleManager.Instance!.GeneratePackages()),
        Selling<TokenizedStarterPackPopup>(() =>
        {
            Econ.TokenizedStarterPackUnlockLevel = 1;
            new TokenizedStarterPackHandler().Init(new());
            TokenizedStarterPackHandler.Instance!.OnBeforeLevelComplete(1);
        }),
        Selling<TrifoldSaleOffersPopup>(() =>
        {
            (Econ.TrifoldSalesOfferUnlockLevel, Econ.TrifoldSalesOfferStartDate) = (1, DateTimeCheat.Today);
            new TrifoldSaleOffersHandler().Init(new());
        }),
        Selling<OSLProgressiveIAPPopup>(() => Climb(levels: 2)),
        Selling<OSLProgressiveIAPPopup>(() => Climb(levels: 50)),
        Selling<TZSnakePromoSalePopup>(() => TZSnakePromoSaleManager.Instance!.OnSnakePromoSaleUpdateFromServer(Read("""
            {"snake_promo": {"ul": 1, "b_en": 1, "cp_en": 1, "sch": {"d": 2880, "sd": "3/3/2026"}}}
            """))),
        Selling<LimitedTimeBundlesPopup>(() => LimitedTimeBundlesManager.Instance!.DigestBundleKnobsV2(Read("""
            {"sch": [{"d": "3/2/2026", "du": 5}]}
            """))),
        Sample.Of<OSLProgressiveIAPProgressPopup>(_ => { }) with { Before = () => Climb(levels: 12), Seconds = 0.8 },
        Sample.Of<TZTopUpQuickBuyCollectPopup>(popup => popup.Bundle = PurchaseModel.Of("id_hints_bundle_1")!) with
        {
            Before = () => Consumables.RewardPlayerPurchase(PurchaseModel.Of("id_hints_bundle_1")!),
        },
    ];

    static GameEcon Econ => App.GetGameEcon();

    static Sample Selling<T>(Action before) where T : Popup => Sample.Of<T>(_ => { }) with
    {
        Before = () =>
        {
            InAppPurchasesManager.Instance.Init("key");
            before();
        },
    };

    static JsonDictionary Read(string json) => new(Json.ReadObject(json));

    static string In(int minutes) => VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow.AddMinutes(minutes));

    static void Climb(int levels)
    {
        Stage.Settings.SetString("tzpiap_pss", In(minutes: -200));
        var sale = new TZProgressiveIAPHandler();
        sale.Init(new());
        sale.HackAddLevels(levels);
    }
}
