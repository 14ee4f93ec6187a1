namespace Glyphora.Client.Features.Store;

/// <summary>What the player is told after a purchase that brought nothing.</summary>
/// <param name="IsOffline">Whether there was no connection, which has a picture of its own.</param>
public sealed record PurchaseMessage(string Title, string Text, bool IsOffline = false)
{
    public static PurchaseMessage InternetRequired => new(
        Texts.Say("internet_required_upper", "INTERNET REQUIRED"),
        Texts.Say("connection_required_explanation",
            "Sorry, internet connection required.\n\n" +
            "Please make sure you are connected to the internet and try again!"),
        IsOffline: true);

    public static PurchaseMessage For(PurchaseModel unfinished) => unfinished.IsAwaitingPayment
        ? new(
            Texts.Say("purchase_pending_upper", "PAYMENT PENDING"),
            Texts.Say("purchase_pending_explanation",
                "Your payment is on its way.\n\nYou will get your purchase as soon as it arrives."))
        : unfinished.IsCancelled
        ? new(
            Texts.Say("purchase_cancelled_upper", "CANCELLED"),
            Texts.Say("purchase_cancelled_explanation", "Nothing was bought.\n\nCome back whenever you like!"))
        : new(
            Texts.Say("purchase_failed_upper", "PURCHASE FAILED"),
            Texts.Say("purchase_failed_explanation", "Something went wrong with your purchase.\n\nPlease try again!"));

    /// <summary>Shows the message over every other window.</summary>
    /// <param name="then">Called when the player has closed it.</param>
    public void Show(Action? then = null) => AboveAll.Show<TZMessagePopup>(popup =>
    {
        WriteOn(popup);
        popup.Get<VLMWindow>()!.ActionOnClose += () =>
        {
            if (!popup.IsDestroyed)
                then?.Invoke();
        };
    });

    public void WriteOn(TZMessagePopup popup)
    {
        popup.SetupMessage(Title, Text, [true, false], [Texts.Say("ok_upper", "OK"), ""]);
        if (IsOffline)
            popup.ShowTornLine();
        else
            popup.Picture = TZMessagePopup.Purchase;
    }
}
