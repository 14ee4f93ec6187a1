namespace Glyphora.Debug;

[Page("Nimbrel", IsRoot = true)]
public sealed class SROptions_Nimbrel : VelmoraSROptionsParent<SROptions_Nimbrel>
{
}
