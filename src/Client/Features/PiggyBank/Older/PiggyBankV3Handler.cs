using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.PiggyBank.PiggyBankV3Econ;

namespace Glyphora.Client.Features.PiggyBank;

public static class PiggyBankV3Econ
{
    public const string PACKAGE_ID = "id_piggy_bank_v3";

    /// <summary>The price in cents.</summary>
    public const int PACKAGE_PRICE = 299;

    public const int UNLOCK_LEVEL = -1, INITIAL_COINS = 720, COIN_INCREMENT = 25, MAX_BALANCE = 1440;
}

/// <summary>
/// The older piggy bank. It starts half full and gains the same amount with every level. It can be bought at any time,
/// and starts again after that.
/// </summary>
public sealed class PiggyBankV3Handler : MonoSingleton<PiggyBankV3Handler>
{
    const string Stored = "pbv3EventData", Gained = "pbv3CurrencyGained", Marker = "piggy_bank";
    const int Room = MAX_BALANCE - INITIAL_COINS;

    bool knobsLoaded;

    /// <summary>Raised when a purchase that the popup began is over, with whether it has brought coins.</summary>
    public event Action<bool>? OnPurchaseAttemptResult;

    /// <summary>The level from which the player has a bank. Below 0, the bank is switched off.</summary>
    public int UNLOCK_LEVEL_KNOB { get; private set; } = UNLOCK_LEVEL;

    public int COIN_INCREMENT_KNOB { get; private set; } = COIN_INCREMENT;

    /// <summary>How many coins the levels have added to those with which the bank starts.</summary>
    public int GoldCurrencyGained { get; private set; }

    /// <summary>How many of the gained coins the player hasn't seen fly in yet.</summary>
    public int GoldCurrencyPending { get; private set; }

    public TrackerPurchasePoints PurchasePoint { get; set; }

    /// <summary>What to tell the player when the last purchase has failed.</summary>
    public PurchaseMessage? Failure { get; private set; }

    public bool IsFeatureActive =>
        UNLOCK_LEVEL_KNOB >= 0 && (GoldCurrencyGained > 0 || App.Player.Level >= UNLOCK_LEVEL_KNOB);

    public int BankAmountCurrent => INITIAL_COINS + GoldCurrencyGained;
    public int BankAmountOld => BankAmountCurrent - GoldCurrencyPending;
    public int BankAmountMax => MAX_BALANCE;
    public bool BankFull => BankAmountCurrent >= MAX_BALANCE;
    public bool BankFullOld => BankAmountOld >= MAX_BALANCE;
    public bool CanShowInterstitialPopup => GoldCurrencyPending > 0;
    public bool CanShowReadyPopup => BankFull;

    public string PackageID => PACKAGE_ID;

    /// <summary>
    /// The price as a text. It isn't kept, since the billing only tells its prices a while after the start.
    /// </summary>
    public string PricePurchaseString =>
        PurchaseModel.Of(PACKAGE_ID)?.LocalPrice ?? $"{PurchaseModel.Dollars(PACKAGE_PRICE / 100f)}?";

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public string GetGameButtonText() => Texts.Say("piggy_bank_upper", "PIGGY BANK");

    public string GetMainMenuButtonText() =>
        $"{GetGameButtonText()}\n{Goods.Write(BankAmountCurrent)} {Texts.Say("coins_upper", "COINS")}";

    public void Init()
    {
        if (PurchaseModel.Of(PACKAGE_ID) == null)
            Log.Error($"Piggy Bank v3 purchaseModel is not set up.  expected package ID = {PACKAGE_ID}");

        var stored = Json.ReadObject(Stage.Settings.GetString(Stored));
        GoldCurrencyGained = Math.Clamp(new JsonDictionary(stored).GetInt(Gained), 0, Room);
        GoldCurrencyPending = 0;
        SavedRecords.Keep(Stored, () => GoldCurrencyGained, gained => Stage.Settings.SetString(
            Stored, Json.Write(new Dictionary<string, object?> { [Gained] = gained })));
        if (stored != null && SceneDictator.IsInGameScene)
            OnGameSceneBegan();
    }

    /// <summary>
    /// Reads the tuning once. Later answers change nothing until the next start, so that the bank doesn't change while
    /// somebody plays.
    /// </summary>
    public void ReadFromKnobs()
    {
        if (knobsLoaded)
            return;

        knobsLoaded = true;
        if (App.StorageManager.GetKnobs().GetWordGameplayKnobs().GetJsonDictionary("pb_v3") is not { } knobs)
            return;

        UNLOCK_LEVEL_KNOB = knobs.Setting("ul", UNLOCK_LEVEL_KNOB);
        COIN_INCREMENT_KNOB = knobs.Amount("ci", 0) is > 0 and var coins ? coins : COIN_INCREMENT;
    }

    public void OnLevelComplete()
    {
        if (!IsFeatureActive || BankFull || LevelContext.Current.PackInPlay != null)
            return;

        var add = Math.Min(COIN_INCREMENT_KNOB, Room - GoldCurrencyGained);
        GoldCurrencyGained += add;
        GoldCurrencyPending += add;
    }

    public void ClearPendingGold() => GoldCurrencyPending = 0;

    public void AppendLevelCompleteData(Dictionary<string, object?> currentData)
    {
        if (IsFeatureActive)
            currentData["PiggyBank Full"] = BankFull;
    }

    /// <summary>Offers a full bank at the start of each chapter.</summary>
    public bool OnGameSceneBegan()
    {
        if (MainController.Instance == null || !MainController.IsChapterComplete || !BankFull)
            return false;

        PurchasePoint = TrackerPurchasePoints.PiggyBank_New_Chapter;
        ShowPreviewPopup();
        return true;
    }

    public void OnGameButtonPressed() => OpenFrom(TrackerPurchasePoints.PiggyBank_GameScene_Event_Button);

    public void OnMainMenuButtonPressed() => OpenFrom(TrackerPurchasePoints.PiggyBank_Lobby);

    public void ShowMainPopup(bool flyout) => Open(flyout, showNext: false)?.SetupMain();

    public void ShowPreviewPopup() => Open(flyout: true, showNext: false)?.SetupPreview();

    public void ShowInterstitialPopup(bool flyout) => Open(flyout, showNext: !flyout)?.SetupInterstitial();

    public void TryPurchase()
    {
        PurchaseProxy.CurrentPurchasePoint = PurchasePoint;
        var purchase = PurchaseModel.Of(PACKAGE_ID);
        purchase?.AddReward(PackagesManager.CREDITS, BankAmountCurrent);
        if (purchase == null || !PurchaseProxy.Purchase(purchase))
            Fail(PurchaseMessage.InternetRequired);
    }

    public void OnProcessPurchase(PurchaseModel purchase)
    {
        if (!purchase.Id.Contains(Marker))
            return;

        if (PackagesManager.GetPackageById(PackagesManager.CREDITS, purchase.Id) is { } coins)
            purchase.SalePrice = coins.GetFloat(PackagesManager.PRICE);

        // The record may have been lost, or the bank has gone on filling while the payment was on its way.
        purchase.OverwriteReward(PackagesManager.CREDITS, Math.Max(purchase.Credits, BankAmountCurrent));
    }

    public void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (!purchase.Id.Contains(Marker))
            return;

        TrackerManager.Instance.Track(purchase.Id.Replace("id_piggy_bank_", "purchase_piggy_"));
        Clear();
        OnPurchaseAttemptResult?.Invoke(true);
        PiggyBankV3Button.Instance?.OnPurchaseComplete();
    }

    public void OnPurchaseFailure(PurchaseModel purchase)
    {
        if (purchase.Id.Contains(Marker))
            Fail(PurchaseMessage.For(purchase));
    }

    // For testers.
    public void HackResetProgress() => Hack(gained: 0);
    public void HackSetBankAlmostFull() => Hack(gained: Room - COIN_INCREMENT_KNOB);
    public void HackSetBundleReady() => Hack(gained: Room);

    public void HackReInit()
    {
        Clear();
        Init();
    }

    protected override void InitMonoSingleton() =>
        Bus.Hear(Notifications.OnServerSync, OnServerSync);

    protected override void OnStart() => Init();

    static PiggyBankV3Popup? Open(bool flyout, bool showNext) => flyout
        ? Meta.ShowUGUIFlyOut<PiggyBankV3Popup>()
        : TZWindowManager.Instance?.ShowUGUIMonolith<PiggyBankV3Popup>(showNext);

    void OnServerSync() => ReadFromKnobs();

    void OpenFrom(TrackerPurchasePoints point)
    {
        PurchasePoint = point;
        ShowMainPopup(flyout: true);
    }

    void Fail(PurchaseMessage why)
    {
        Failure = why;
        OnPurchaseAttemptResult?.Invoke(false);
    }

    void Hack(int gained)
    {
        GoldCurrencyGained = gained;
        GoldCurrencyPending = 0;
    }

    void Clear() => GoldCurrencyGained = GoldCurrencyPending = 0;
}
