namespace Glyphora.Debug;

[Page("Ads")]
public sealed class SROptions_Ads : VelmoraSROptionsParent<SROptions_Ads>
{
}
