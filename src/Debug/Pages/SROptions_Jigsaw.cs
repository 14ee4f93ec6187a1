namespace Glyphora.Debug;

[Page("Jigsaw Hacks")]
public sealed class SROptions_Jigsaw : VelmoraSROptionsParent<SROptions_Jigsaw>
{
}
