/*
 * Shows the daily chest and its rewards on a debug page and lets a tester switch, complete or use
 * them through the one chest manager. The members reach that manager without a null check, so it
 * must exist before the page is read or a button is pressed.
 */
using Glyphora.Client.Features.DailyChest;

namespace Glyphora.Debug;

[Page("KLV/PCT Daily Chest Rewards Hacks")]
public sealed class SROptions_DailyChestRewards : VelmoraSROptionsParent<SROptions_DailyChestRewards>
{
    static TZDailyChestRewardManager Chests => TZDailyChestRewardManager.Instance;

    /// <summary>
    /// "NONE" stands both for no current chest and for a chest without a type.
    /// </summary>
    [Option("Chest", "current:", 0)]
    public string Chest => Chests.CurrentChest?.Type ?? "NONE";

    /// <summary>
    /// SetChest takes a number: 0 is wooden, 1 silver and 2 gold.
    /// </summary>
    [Option("Chest", "Set To Wooden", 1)]
    public void SetChestToWooden() => Chests.SetChest(0);

    [Option("Chest", "Set To Silver", 2)]
    public void SetChestToSilver() => Chests.SetChest(1);

    [Option("Chest", "Set To Gold", 3)]
    public void SetChestToGold() => Chests.SetChest(2);

    [Option("Chest", "Complete Current Chest", 4)]
    public void CompleteCurrentChest()
    {
        Chests.CompleteChest();
        HackBehavior.Current.Hack_CompleteLevelBehavior();
    }

    [Option("Rewards", "Current Chest Rewards", 15)]
    public string Content => Chests.RewardsContent;

    [Option("Rewards", "Show All Hint Reward", 16)]
    public void ShowAllHintReward() => Chests.UseHintTokenHackEcon();

    [Option("Rewards", "Show All Coin Reward", 17)]
    public void ShowAllCoinReward() => Chests.UseCoinTokenHackEcon();

    [Option("Rewards", "Show All Pet Reward", 18)]
    public void ShowAllPetReward() => Chests.UsePetTokenHackEcon();
}
