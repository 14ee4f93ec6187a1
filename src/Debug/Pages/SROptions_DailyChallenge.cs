namespace Glyphora.Debug;

[Page("Resets")]
public sealed class SROptions_DailyChallenge : VelmoraSROptionsParent<SROptions_DailyChallenge>
{
}
