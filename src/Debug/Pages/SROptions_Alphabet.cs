namespace Glyphora.Debug;

[Page("Alphabet2 Hacks")]
public sealed class SROptions_Alphabet : VelmoraSROptionsParent<SROptions_Alphabet>
{
}
