using Glyphora.Client;
using Glyphora.Client.Features.ReturnGift;

namespace Glyphora.Player;

/// <summary>What a product with a gift for coming back would bring along: a popup, and ten coins an hour.</summary>
sealed class WelcomeBackPopup : ReturnGameGiftPopup
{
    Prize prize = null!;
    decimal coins;

    public static void AddToProduct() => Managers.AtStart.Add(new(nameof(ReturnGameGiftManager), place =>
    {
        App.GetGameEcon().ReturnRewards = (_, hours) => new(Tier: hours < 168 ? 1 : 4, Coins: 10 * (int)hours);
        place.Add(new ReturnGameGiftManager(windows => windows.ShowUGUIMonolith<WelcomeBackPopup>()));
    }));

    public override void Build(Ui ui) => ui.Card(card => AddCollectButton(card.Prize(out prize)));

    public override void Setup(ReturnGameGiftReward reward) => prize.Text = $"{coins = reward.Coins}";

    protected override void Pay() => CurrencyController.CreditBalance(coins, "Return Gift");
}
