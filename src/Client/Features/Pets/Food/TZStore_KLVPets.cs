using System.Collections;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// A small store that sells only food. Its object is kept when it closes, and reacts to purchases only while it is
/// open.
/// </summary>
public sealed class TZStore_KLVPets : Popup, IStoreUI
{
    FoodDisplayManager packs = null!;
    CurrencyCollectAnimation foodAnim = null!;
    PetFigure customer = null!;
    SceneObject? tapped;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public static TZStore_KLVPets? Open(bool showNext) => Meta.ShowUGUIMonolith<TZStore_KLVPets>(showNext);

    public override void Build(Ui ui) => ui.Card(width: 980, content: card => card
        .Shine()
        .Title(out _, "buy_food_upper", "BUY FOOD")
        .Close(out _, Close)
        .Own("Counter", new(600, 340), counter =>
        {
            customer = PetFigure.Add(counter, height: 270, feet: new(-130, -160));
            foodAnim = CurrencyCollectAnimation.Add(counter, Currency.PetFood, new(0.5f), position: new(190, -40));
        })
        .Column(shelf => packs = new(shelf.Place, this), gap: 0));

    public void RefreshPackItemDisplays() => packs.RefreshPackItems();

    public void PurchaseItemModel(PurchaseModel pack, SceneObject? itemRect)
    {
        tapped = itemRect;
        TZStoreController.Instance.Purchase(pack);
    }

    public void ShowConnectionRequired() =>
        DisplayPurchaseFail(PurchaseMessage.InternetRequired.Title, PurchaseMessage.InternetRequired.Text);

    /// <summary>
    /// Closes the store and shows why a purchase failed. After that message the store opens again. What was to happen
    /// when it closes still happens then.
    /// </summary>
    public void DisplayPurchaseFail(string title, string message)
    {
        var window = Get<VLMWindow>()!;
        if (window.IsClosing)
            return;

        var then = window.ActionOnClose;
        window.ActionOnClose = null;
        Meta.ShowUGUIMonolith<TZMessagePopup>(showNext: true)?.SetupMessage(
            title, message, [true, false], [Texts.Say("ok_upper", "OK"), ""], buttonCallbacks: [Reopen]);
        Close();

        bool Reopen()
        {
            Open(showNext: true)?.Get<VLMWindow>()!.ActionOnClose = then;
            return true;
        }
    }

    public void DisplayPurchaseSuccess(PurchaseModel purchase)
    {
        if (IsWorking && purchase.PetsFood > 0)
            Run(ShowFood(purchase.PetsFood));
    }

    public override void Close() =>
        VLMWindow.CloseWindow(Object, setDestroyOnDisableState: true, dontDestroyOnDisable: true);

    public void ForceClose() => Close();

    protected override void OnCreate() => PurchasesHandler.Current.OnPurchaseCompleted.Add(DisplayPurchaseSuccess);

    protected override void OnEnable()
    {
        TZStoreController.Instance.OnStorePurchaseFailed += DisplayPurchaseFail;
        RefreshPackItemDisplays();
        customer.Show(KLVPetsManager.GetUnlockedPets().FirstOrDefault()?.Info.Name ?? default, PetStatus.ACTIVE);
        foodAnim.StatView.ArtificalTargetBalance = null;
        foodAnim.StatView.UpdateBalance(instantly: true);
    }

    protected override void OnDisable()
    {
        TZStoreController.Instance.OnStorePurchaseFailed -= DisplayPurchaseFail;
        Bus.Post(null, Notifications.OnPetsFoodUpdated);
    }

    IEnumerator ShowFood(decimal bought)
    {
        yield return Wait.EndOfFrame; // until all other listeners have handled the purchase
        customer.Cheer(after: 0.5f);
        yield return foodAnim.Play(App.Player.Food - bought, App.Player.Food, originObject: tapped);
    }
}

/// <summary>Lists the packs of food that are for sale, as cells in a column.</summary>
public sealed class FoodDisplayManager
{
    readonly List<TZStoreItem_pet> packDisplays = [];
    readonly IStoreUI? store;
    List<PurchaseModel> packages = TZStoreController.Instance.RetrievePetsFoodPurchasePacks();

    /// <param name="store">The store that buys a pack when its cell is tapped.</param>
    public FoodDisplayManager(SceneObject itemContainer, IStoreUI? store)
    {
        this.store = store;
        foreach (var pack in packages)
        {
            packDisplays.Add(new());
            packDisplays[^1].Furnish(new($"PackItem_{pack.PetsFood}", itemContainer));
        }
    }

    public void RefreshPackItems()
    {
        if (CompanyDevices.Instance.CompanyDevice) // testers can change which packs they are offered
            packages = TZStoreController.Instance.RetrievePetsFoodPurchasePacks();
        foreach (var (index, (cell, pack)) in packDisplays.Zip(packages).Index())
            cell.UpdateUI(pack, index, packDisplays.Count, store);
    }
}

public sealed class TZStoreItem_pet : TZStoreItem
{
    public override string Picture => PetArt.Packs[0];

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        Row.ShowPicture(PetArt.Packs[rank.Among(PetArt.Packs.Length)]);
        Row.Amount = Goods.Write(pack.PetsFood);
        Row.Bonus = "";
    }
}
