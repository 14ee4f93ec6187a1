namespace Glyphora.Debug;

[Page("Resets")]
public sealed class SROptions_Resets : VelmoraSROptionsParent<SROptions_Resets>
{
}
