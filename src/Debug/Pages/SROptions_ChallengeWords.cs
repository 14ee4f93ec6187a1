namespace Glyphora.Debug;

[Page("Challenge Words Hacks")]
public sealed class SROptions_ChallengeWords : VelmoraSROptionsParent<SROptions_ChallengeWords>
{
}
