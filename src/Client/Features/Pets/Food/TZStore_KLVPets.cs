using System.Collections;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Pets;

/// <summary>A small store that sells only food. It is kept when it closes, and listens only while shown.</summary>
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

    /// <summary>The message leads back here, and what was to follow the store waits until then.</summary>
    public void DisplayPurchaseFail(string title, string message)
    {
        var window = Get<VLMWindow>()!;
        if (window.IsClosing)
            return;

        (var then, window.ActionOnClose) = (window.ActionOnClose, null);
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
        yield return Wait.EndOfFrame; // all who had a say in the purchase have had it
        customer.Cheer(after: 0.5f);
        yield return foodAnim.Play(App.Player.Food - bought, App.Player.Food, originObject: tapped);
    }
}

/// <summary>The packs of food, as cells in any column.</summary>
public sealed class FoodDisplayManager
{
    readonly List<TZStoreItem_pet> packDisplays = [];
    readonly IStoreUI? store;
    List<PurchaseModel> packages = TZStoreController.Instance.RetrievePetsFoodPurchasePacks();

    /// <param name="store">Whom a tap on a cell asks to buy.</param>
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
        if (CompanyDevices.Instance.CompanyDevice) // testers change their bucket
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
        (Row.Amount, Row.Bonus) = (Goods.Write(pack.PetsFood), "");
    }
}
