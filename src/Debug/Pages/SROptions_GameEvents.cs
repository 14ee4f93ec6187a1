namespace Glyphora.Debug;

[Page("Events")]
public sealed class SROptions_GameEvents : VelmoraSROptionsParent<SROptions_GameEvents>
{
}
