using Glyphora.Client.Features.PiggyBank;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Tests;

sealed class PiggyBankSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZPiggyBankV4Popup>(popup => popup.Setup(tierUnlocked: false)) with
        {
            Before = () => Give("emerald", coins: 12_300),
        },
        Sample.Of<TZLevelCompletePiggyBankV4Popup>(popup => popup.Init(TZPiggyBankV4Manager.Instance!.Feed(21))) with
        {
            Before = () => Give("silver", coins: 1500),
        },
        Sample.Of<TZPiggyBankV4PurchasePopup>(popup => popup.Init(30_000, "diamond")),
        Sample.Of<PiggyBankV3Popup>(popup => popup.SetupMain()) with { Before = StartBilling },
    ];

    static void StartBilling() => InAppPurchasesManager.Instance.Init("key");

    static void Give(string tier, int coins)
    {
        StartBilling();
        (App.Player.PiggyBankV4Tier, App.Player.PiggyBankV4Coins, App.Player.PiggyBankV4Locked) = (tier, coins, false);
    }
}
