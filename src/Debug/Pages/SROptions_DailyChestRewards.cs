namespace Glyphora.Debug;

[Page("KLV/PCT Daily Chest Rewards Hacks")]
public sealed class SROptions_DailyChestRewards : VelmoraSROptionsParent<SROptions_DailyChestRewards>
{
}
