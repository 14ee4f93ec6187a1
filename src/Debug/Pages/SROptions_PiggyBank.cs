namespace Glyphora.Debug;

[Page("Resets")]
public sealed class SROptions_PiggyBank : VelmoraSROptionsParent<SROptions_PiggyBank>
{
}
