using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Debug;

/// <summary>What the beginnings of the menu have in common.</summary>
public abstract class RootPage<T> : VelmoraSROptionsParent<T> where T : OptionPage, new()
{
    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    protected static void OpenGameOfTheDay()
    {
        if (Meta.SupportsGOTDPopup)
            Open<SROptions_GameOfTheDay>();
        else
            Tell("Does not support game of the day.");
    }

    protected static void OpenDailyChallenge()
    {
        if (Meta.DailyChallengeSupported)
            Open<SROptions_DailyChallenge>();
        else
            Tell("Daily Challenge Not Yet Supported");
    }

    protected static void CopyClientErrors() => ClipboardHelper.ClipBoard = ClientErrors.Text;

    protected static void ShareClientErrors()
    {
        CopyClientErrors();
        SharePlugin.Share(ClientErrors.Text, subject: "Latest Error Logs", emailBody: ClientErrors.Text);
    }

    /// <summary>Shows one gift with all that a gift can hold. The cards of the pets lie anywhere but on top.</summary>
    protected static void TestGiftReward()
    {
        List<GiftReward> rewards =
        [
            new(COINS, 100), new(DailyChest_Gold, 100), new(HINTS_A, 10), new(HINTS_B, 10), new(HINTS_C, 10),
            new(PET_FOOD, 5), new(COINS, 50),
        ];
        for (var card = 0; card < 2 && Meta.SupportsPets && KLVPetsManager.GetRandomPet() is { } pet; card++)
            rewards.Insert(Stage.Current.Dice.Next(1, rewards.Count), new(COLLECTABLE_CARD, 1, pet));
        Meta.ShowUGUIFlyOut<TZGiftRewardPopup>()?.Setup(rewards, GiftRewardSource.QA_HACK);
    }
}
