using Glyphora.Client.Features.Store;

namespace Glyphora.Minigames;

/// <summary>
/// The button for a hint. It shows the price that the host names, and takes the coins. A player with too few is led to
/// the store.
/// </summary>
public sealed class HintButton : Component
{
    public const float Size = 136;

    readonly Client.RoundButton button;

    HintButton(Client.RoundButton button) => this.button = button;

    /// <summary>Raised when the coins are taken, so that the game gives a letter.</summary>
    public event Action? Paid;

    /// <summary>Whether the game can give a hint now. If not, a tap does nothing and costs nothing.</summary>
    public Func<bool> CanGive { get; set; } = () => true;

    public TrackerPurchasePoints PurchasePoint { get; set; }

    static MinigameManager Host => MinigameManager.Instance!;

    public static HintButton Add(SceneObject parent)
    {
        var place = new SceneObject("Hint", parent) { Size = new(Size) };
        return place.Add(new HintButton(place.Add(new Client.RoundButton { Picture = "light-bulb", IsSilent = true })));
    }

    public void Press()
    {
        if (!CanGive())
            return;

        var source = $"MG {Host.CurrentMinigameName} HINT";
        if (!CurrencyController.DebitBalance(Host.GetCurrentHintCost, source, animated: false))
        {
            TZStoreProxy.Open(PurchasePoint, outOfCredits: true);
            return;
        }

        App.Player.Properties.MGHintsCount++;
        Paid?.Invoke();
    }

    protected override void OnStart()
    {
        button.Clicked += Press;
        Host.Changed += ShowPrice;
        ShowPrice();
    }

    void ShowPrice() => button.Price = MinigamesUtils.Amount(Host.GetCurrentHintCost);
}
