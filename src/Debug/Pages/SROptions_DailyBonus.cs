namespace Glyphora.Debug;

[Page("Resets")]
public sealed class SROptions_DailyBonus : VelmoraSROptionsParent<SROptions_DailyBonus>
{
}
