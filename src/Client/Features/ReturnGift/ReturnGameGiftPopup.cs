namespace Glyphora.Client.Features.ReturnGift;

/// <summary>Shows the gift for coming back. Each product has its own popup, which also pays the gift.</summary>
public abstract class ReturnGameGiftPopup : Popup
{
    PushButton collectButton = null!;

    public abstract void Setup(ReturnGameGiftReward reward);

    /// <summary>Ends a card with the button that collects, which needs a network.</summary>
    protected void AddCollectButton(Card card) =>
        card.Primary(out collectButton, "collect_upper", "COLLECT", OnConnectionClick);

    /// <summary>Credits the reward. It is saved together with the mark that it was paid.</summary>
    protected abstract void Pay();

    protected virtual void OnConnectionClick(bool connected)
    {
        if (!connected)
        {
            TZMessagePopup.TellOffline();
            return;
        }

        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        collectButton.IsInteractable = false;
        Pay();
        ReturnGameGiftManager.Instance?.MarkPaid();
        Close();
    }
}
