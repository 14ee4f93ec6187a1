namespace Glyphora.Client.Features.Store;

/// <summary>The screen of the store, as its cells and other features see it.</summary>
public interface IStoreUI
{
    /// <summary>Builds the cells if there are none yet, and brings all of them up to date.</summary>
    void RefreshPackItemDisplays();

    /// <summary>Begins a purchase, unless one is under way.</summary>
    /// <param name="itemRect">The goods will fly from here.</param>
    void PurchaseItemModel(PurchaseModel pack, SceneObject? itemRect);

    void ShowConnectionRequired();

    /// <summary>Closes the store, and tells whoever opened it whether something was bought.</summary>
    void Close();

    /// <summary>Closes the store at once, because another scene comes.</summary>
    void ForceClose();

    /// <summary>
    /// Shows how bought goods arrive. The player has them already, and can buy again when they have arrived.
    /// </summary>
    void DisplayPurchaseSuccess(PurchaseModel purchase);

    void DisplayPurchaseFail(string title, string message);
}
