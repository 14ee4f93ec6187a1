namespace Glyphora.Debug;

[Page("Date / Time")]
public sealed class SROptions_DateTime : VelmoraSROptionsParent<SROptions_DateTime>
{
}
