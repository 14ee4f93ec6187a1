namespace Glyphora.Debug;

[Page("Themes Testing")]
public sealed class SROptions_Theme : VelmoraSROptionsParent<SROptions_Theme>
{
}
