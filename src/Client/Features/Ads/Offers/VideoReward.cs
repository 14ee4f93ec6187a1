using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Features.Ads;

public enum CurrencyRewardType
{
    Coins = 0,
    Gems = 1,
    Spin = 2,
}

/// <summary>The coins that a video is worth.</summary>
public readonly record struct VideoReward(decimal Base, decimal PetBonus = 0)
{
    /// <summary>The usual reward, which depends on how often the player has bought something.</summary>
    public static VideoReward Regular => new(App.Player.NumPurchase switch
    {
        <= 0 => Econ.NonPurchaserVidReward,
        1 => Econ.OneTimePurchaserVidReward,
        _ => Econ.RepeatPurchaserVidReward,
    }, (decimal)KLVPetsManager.GetLevelCurveModifier(KLVPetAbility.INCREASE_VIDEO_REWARD_COINS));

    /// <summary>The reward after the daily bonus; null if that isn't more than usual.</summary>
    public static VideoReward? AfterDailyBonus =>
        Econ.VideoAdRewardBonusCollect > Regular.Base ? Regular with { Base = Econ.VideoAdRewardBonusCollect } : null;

    public decimal Total => Base + PetBonus;

    static GameEcon Econ => App.GetGameEcon();

    public static string Say(decimal amount) => amount.ToString(Econ.NumberFormatInt, Localization.Numbers);

    public void Pay(string source)
    {
        var parts = new Dictionary<string, object?> { ["Base Reward"] = Base };
        if (App.GetBehavior().MetaGameBehavior.SupportsPets)
            parts["Pet Ability: Simon Bonus"] = PetBonus;
        CurrencyController.CreditBeforeShow(Total, source, extraParams: parts);
    }
}
