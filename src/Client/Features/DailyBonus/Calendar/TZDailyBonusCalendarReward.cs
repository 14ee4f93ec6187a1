/*
 * Turns the calendar's rewards into cells. CollectReward credits the reward as it makes the large
 * cell, while AddSmall only draws one, so rebuilding the ladder pays nothing. Both go through
 * AsGift, which gives them the form that the shared reward cells understand.
 */
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyBonus;

/// <summary>Shows the calendar's rewards: large when a chest opens, and small on the ladder.</summary>
static class TZDailyBonusCalendarReward
{
    /// <summary>Credits a reward, and makes the cell that will show it.</summary>
    public static TZChestRevealGiftRewardUI CollectReward(
        SceneObject parent, DBCGiftReward reward, int day, bool fromVideo)
    {
        var cell = TZChestRevealGiftRewardUI.Add(parent, AsGift(reward));
        // The first argument tells a reward earned by a video from the day's own.
        cell.Credit(fromVideo ? "ad_seen_rewarded_dbc" : "DBC", new Dictionary<string, object?>
        {
            ["DBC Day"] = day,
            ["DBC Rewarded Video Ad Available"] = TZDailyBonusManager.IsReadyToShowDBCRewardedVideo,
        });
        return cell;
    }

    public static void AddSmall(SceneObject cell, DBCGiftReward reward)
    {
        var gift = AsGift(reward);
        // A gift without a text is left out altogether, and its cell stays empty.
        if (TZChestRevealGiftRewardUI.TextOf(gift) is not { } text)
            return;

        // The icon shrinks with a narrow cell: five rewards leave 340 / 5 = 68 for each.
        var icon = new SceneObject("Icon", cell) { Y = 20, Size = new(Math.Min(cell.Width, 84)) };
        icon.Add(new Artwork { Name = GiftRewardUI.PictureOf(gift) });
        new SceneObject("Amount", cell) { Y = -42, Size = new(cell.Width, 44) }
            .Add(new Label(text, Theme.Skin.Heading with { Size = 34 }) { Wraps = false });
        if (reward.Discount > 0)
            icon.Tag($"{reward.Discount}%");
    }

    /// <summary>
    /// The pet is looked up only for a collectable card; other rewards carry null.
    /// </summary>
    static GiftReward AsGift(DBCGiftReward reward) => new(
        reward.RewardType, reward.Amount,
        reward.RewardType == GiftRewardType.COLLECTABLE_CARD ? KLVPetsManager.GetPet(reward.PetCardId) : null,
        reward.HintType, reward.Discount, reward.OfferDuration);
}
