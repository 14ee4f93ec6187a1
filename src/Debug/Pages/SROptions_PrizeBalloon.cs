namespace Glyphora.Debug;

[Page("Resets")]
public sealed class SROptions_PrizeBalloon : VelmoraSROptionsParent<SROptions_PrizeBalloon>
{
}
