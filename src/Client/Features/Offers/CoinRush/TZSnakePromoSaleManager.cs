using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The coin rush: for a few days, a chain of gifts and bargains. Only the first that is left can be taken, and taking
/// it opens the next.
/// </summary>
public sealed partial class TZSnakePromoSaleManager : MonoSingleton<TZSnakePromoSaleManager>
{
    const string UnlockIndexKey = "TZSnakeSaleUnlockIndex", RunKey = "TZSnakeSaleRunStart";
    const string Source = "Snake Promo";

    /// <summary>
    /// Raised when the player has got an item and the next one is open. For pet cards, it names the pets that got them.
    /// </summary>
    public Happening<(TZSnakeSaleData Item, List<KLVPet> Pets)> OnItemTaken { get; } = new("coin rush item taken");

    public bool Available => IsRunning && UnlockedIndex < SnakeSaleCount;

    /// <summary>Whether the popup has been open since the game started.</summary>
    public bool ShowedPopup { get; private set; }

    public TrackerPurchasePoints TrackerPurchasePoint { get; private set; } =
        TrackerPurchasePoints.Snake_promo_sale_automated;

    /// <summary>The chain of items for this player. Those that the catalogue lacks are left out.</summary>
    public List<TZSnakeSaleData> Items =>
    [
        .. snakeSaleDataData.Where(item => item.PackageID == "" || Packages.Entry(item.PackageID) != null)
            .Select(item => item.RewardType is PETS_FOOD or PET_CARDS && !KLVPetsManager.OfferedPets.Any()
                ? item with { RewardType = CREDITS, RewardCount = CoinsInsteadOfPets }
                : item),
    ];

    public int SnakeSaleCount => Items.Count;

    /// <summary>
    /// The place of the first item that isn't taken. It begins at 0 in every sale. An old number that was stored
    /// without its sale belongs to the present one.
    /// </summary>
    public int UnlockedIndex
    {
        get => Stage.Settings.GetString(RunKey, RunName) == RunName
            ? Math.Max(Stage.Settings.GetInt(UnlockIndexKey), 0)
            : 0;
        private set
        {
            Stage.Settings.SetString(RunKey, RunName);
            Stage.Settings.SetInt(UnlockIndexKey, value);
        }
    }

    public TZSnakeSaleData? CurrentUnlockedSnakeSaleDataData => GetSnakeSaleData(UnlockedIndex);

    public TimeSpan GetRemainTimeSpan => expireTime - DateTimeCheat.Now;

    bool IsLevelMet => GameEcon.IsEnabledAndLevelMet(App.Player.Level, UnlockLevel, hasBegun: UnlockedIndex > 0);

    bool IsRunning => IsLevelMet && DateTimeCheat.Now >= startTime && DateTimeCheat.Now <= expireTime;

    string RunName => VLMDateTime.SerializeInvariant(startTime);

    /// <summary>Writes a time as "1d: 05h: 03m: 09s", without the larger parts that are zero.</summary>
    public static string GetRemainTimeString(TimeSpan left) => left switch
    {
        { Days: > 0 } => left.Days + Texts.Say("time_day", "d") + $@": {left:hh\h\:\ mm\m\:\ ss\s}",
        { Hours: > 0 } => $@"{left:hh\h\:\ mm\m\:\ ss\s}",
        { Minutes: > 0 } => $@"{left:mm\m\:\ ss\s}",
        _ => $@"{left:ss\s}",
    };

    /// <summary>
    /// The purchase of an item that costs money. It leaves out pet cards: their pets are drawn when it is booked.
    /// </summary>
    public static PurchaseModel? PurchaseOf(TZSnakeSaleData item)
    {
        var purchase = item.PackageID == "" ? null : Packages.Find(item.PackageID);
        if (item.RewardType != PET_CARDS)
            purchase?.AddReward(item.RewardType, item.RewardCount);
        return purchase;
    }

    public TZSnakeSaleData? GetSnakeSaleData(int index) => Items.ElementAtOrDefault(index);

    /// <summary>Opens the popup by itself, once in every run of the game.</summary>
    public bool ShowIfDue() =>
        Available && !ShowedPopup && ShowPopup(TrackerPurchasePoints.Snake_promo_sale_automated) != null;

    /// <param name="spot">The medal that was tapped, if one was.</param>
    public TZSnakePromoSalePopup? ShowPopup(TrackerPurchasePoints point, LobbySpot? spot = null)
    {
        TrackerPurchasePoint = point;
        ShowedPopup = true;
        return spot != null
            ? spot.Open<TZSnakePromoSalePopup>()
            : App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZSnakePromoSalePopup>();
    }

    /// <summary>Gives the open item, if it costs nothing.</summary>
    public void TakeFreeItem()
    {
        if (!Available || CurrentUnlockedSnakeSaleDataData is not { PackageID: "" } item)
            return;

        var player = App.Player;
        var count = item.RewardCount;
        switch (item.RewardType)
        {
            case HINTS_A:
                player.CreditHints(count, Source);
                break;
            case HINTS_B:
                player.CreditMegaHints(count, Source);
                break;
            case HINTS_C:
                player.CreditPickerHints(count, Source);
                break;
            case CREDITS or PETS_FOOD:
                Consumables.RewardPlayer(item.RewardType, count, Source);
                break;
        }

        OnPurchaseSuccess(item);
    }

    protected override void InitMonoSingleton()
    {
        PurchasesHandler.Current.OnProcessPurchase.Add(OnProcessPurchase);
        PurchasesHandler.Current.OnPurchaseCompleted.Add(OnPurchaseCompleted);
        SettingsHandler.Instance.SubscribeFeature(
            FeatureSettingsIds.snake_promo_sale, OnSnakePromoSaleUpdateFromServer);
    }

    /// <summary>Gives cards to pets that are drawn. Each goes to another pet as long as there are enough.</summary>
    static List<KLVPet> GivePetCards(int count)
    {
        var pets = KLVPetsManager.OfferedPets.ToArray();
        Stage.Current.Dice.Shuffle(pets);
        var drawn = Enumerable.Range(0, count).Select(card => pets[card % pets.Length]).ToList();
        drawn.ForEach(pet => KLVPetsManager.Instance?.RewardPetCards(1, pet, Source));
        return drawn;
    }

    TZSnakeSaleData? OpenItemOf(PurchaseModel purchase) =>
        CurrentUnlockedSnakeSaleDataData is { PackageID: not "" } item && purchase.Id.Contains(item.PackageID)
            ? item
            : null;

    /// <summary>
    /// Corrects a purchase that is resumed after a restart. The catalogue, from which it was made again, doesn't know
    /// what the item holds.
    /// </summary>
    void OnProcessPurchase(ref PurchaseModel purchase)
    {
        if (purchase.ContainsInstruction(PurchaseCommands.Resumed) && OpenItemOf(purchase) is { } item)
            purchase.Rewards = PurchaseOf(item)!.Rewards;
    }

    void OnPurchaseCompleted(PurchaseModel purchase)
    {
        if (OpenItemOf(purchase) is { } item)
            OnPurchaseSuccess(item);
    }

    void OnPurchaseSuccess(TZSnakeSaleData item)
    {
        var pets = item.RewardType == PET_CARDS ? GivePetCards(item.RewardCount) : [];
        UnlockedIndex++;
        if (!Available)
            SetNotification();
        OnItemTaken.Raise((item, pets));
    }
}

public sealed class TZSnakePromoSaleButton : LimitedTimeSaleFeatureButton
{
    public override string Picture => OfferArt.Stones;

    public override bool IsAvailable => Manager?.Available == true;

    static TZSnakePromoSaleManager? Manager => TZSnakePromoSaleManager.Instance;

    public override TimeSpan GetOfferTimeLeft() => Manager?.GetRemainTimeSpan ?? TimeSpan.MinValue;

    public override string TimerText(TimeSpan left) => TZSnakePromoSaleManager.GetRemainTimeString(left);

    public override void OnClick(LobbySpot spot) => Manager?.ShowPopup(
        spot.IsLevelComplete
            ? TrackerPurchasePoints.Snake_promo_sale_level_complete_button
            : TrackerPurchasePoints.Snake_promo_sale_lobby_button,
        spot);
}
