namespace Glyphora.Debug;

[Page("General")]
public sealed class SROptions_General : VelmoraSROptionsParent<SROptions_General>
{
}
