namespace Glyphora.Debug;

[Page("Tournaments v2 Hacks")]
public sealed class SROptions_Tournaments2 : VelmoraSROptionsParent<SROptions_Tournaments2>
{
}
