namespace Glyphora.Debug;

[Page("Tournaments Hacks")]
public sealed class SROptions_Tournaments : VelmoraSROptionsParent<SROptions_Tournaments>
{
}
