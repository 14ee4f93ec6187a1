namespace Glyphora.Debug;

[Page("Store")]
public sealed class SROptions_Store : VelmoraSROptionsParent<SROptions_Store>
{
}
