namespace Glyphora.Debug;

[Page("Pellicot", IsRoot = true)]
public sealed class SROptions_Pellicot : VelmoraSROptionsParent<SROptions_Pellicot>
{
}
