namespace Glyphora.Debug;

[Page("Leagues Hacks")]
public sealed class SROptions_Leagues : VelmoraSROptionsParent<SROptions_Leagues>
{
}
