namespace Glyphora.Debug;

[Page("The Library Hacks")]
public sealed class SROptions_TheLibrary : VelmoraSROptionsParent<SROptions_TheLibrary>
{
}
