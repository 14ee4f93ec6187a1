namespace Glyphora.Client.Features.Store;

/// <summary>A screen that sells, as its cells and the features that add to it see it.</summary>
public interface IStoreUI
{
    /// <summary>Builds the cells if there are none yet, and shows in each what is true now.</summary>
    void RefreshPackItemDisplays();

    /// <summary>Begins a purchase, unless one is under way.</summary>
    /// <param name="itemRect">The goods will fly from here.</param>
    void PurchaseItemModel(PurchaseModel pack, SceneObject? itemRect);

    void ShowConnectionRequired();

    /// <summary>Whoever opened the store learns whether something was bought.</summary>
    void Close();

    /// <summary>Closes at once, since another scene comes.</summary>
    void ForceClose();

    /// <summary>The player has the goods already. Buying goes on when they have flown.</summary>
    void DisplayPurchaseSuccess(PurchaseModel purchase);

    void DisplayPurchaseFail(string title, string message);
}
