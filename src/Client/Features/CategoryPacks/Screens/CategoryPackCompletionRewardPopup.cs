using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>What was in the goal's gift. The player has it already.</summary>
public sealed class CategoryPackCompletionRewardPopup : Popup
{
    Label descriptionLabel = null!;
    SceneObject prizes = null!;
    Prize coins = null!, golden = null!;
    PushButton collectButton = null!;
    CurrencyStatView? goldenBalance;
    decimal coinAmount;

    public override void Build(Ui ui) => ui.Reward(heartY: -30, content: reward => reward
        .Title(out _, "pack_goal_reached_upper", "GOAL REACHED!")
        .Foot(foot => foot.Primary(out collectButton, "collect_upper", "COLLECT", () => Run(Collect())))
        .Own("Gift", new(760, 620), AddGift)
        .OnDark(out descriptionLabel, size: 54));

    public void Initialize(CategoryCompletionReward rewardData, int categoriesCleared)
    {
        descriptionLabel.Text =
            string.Format(Texts.Say("cleared_x_categories", "You've cleared {0} Categories!"), categoriesCleared);
        coinAmount = Show(coins, GameEventRewardType.Coins);
        if (Show(golden, GameEventRewardType.GoldenCurrency) is > 0 and var apples)
        {
            goldenBalance = CurrencyStatView.AddOnTop(Object, Currency.GoldenApples);
            goldenBalance.AutoUpdate = false;
            goldenBalance.Text.Set(App.Player.Stars - apples);
        }

        decimal Show(Prize prize, GameEventRewardType type)
        {
            var amount = rewardData.Rewards.GetValueOrDefault(type);
            (prize.Text, prize.Glows, prize.Object.IsOn) = ($"{amount:0}", true, amount > 0);
            return amount;
        }
    }

    /// <summary>The prizes rise from the open box.</summary>
    protected override void OnEnable()
    {
        prizes.MoveY(130, 0.5f, Ease.OutBack, from: -100);
        prizes.Grow(1, 0.5f, Ease.OutBack, from: 0);
    }

    void AddGift(SceneObject place)
    {
        new SceneObject("Box", place) { Y = -100, Size = new(460) }.Add(new Artwork { Name = "gift-open" });
        prizes = new SceneObject("Prizes", place) { Size = new(place.Width, 380) };
        new Flow(prizes, isColumn: false).Prize(out coins, "coin", size: 240).Prize(out golden, "apple", size: 240);
    }

    IEnumerator Collect()
    {
        collectButton.IsInteractable = false;
        goldenBalance?.UpdateBalance(instantly: false);
        if (coinAmount > 0)
        {
            coins.Object.Grow(0, 0.2f, Ease.InBack);
            yield return CoinGrid.Play(Object, coinAmount, from: coins.Object);
        }
        else if (goldenBalance != null)
            yield return Wait.Seconds(2);
        Close();
    }
}
