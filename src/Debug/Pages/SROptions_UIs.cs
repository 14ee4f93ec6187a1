namespace Glyphora.Debug;

[Page("UIs")]
public sealed class SROptions_UIs : VelmoraSROptionsParent<SROptions_UIs>
{
}
