namespace Glyphora.Debug;

[Page("Player")]
public sealed class SROptions_Minigames : VelmoraSROptionsParent<SROptions_Minigames>
{
}
