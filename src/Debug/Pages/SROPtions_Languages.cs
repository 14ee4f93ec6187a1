namespace Glyphora.Debug;

[Page("General", Above = typeof(SROptions_General), BackLabel = "<Back")]
public sealed class SROPtions_Languages : VelmoraSROptionsParent<SROPtions_Languages>
{
}
