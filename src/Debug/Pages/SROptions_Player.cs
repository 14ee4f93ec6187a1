namespace Glyphora.Debug;

[Page("Player")]
public sealed class SROptions_Player : VelmoraSROptionsParent<SROptions_Player>
{
}
