namespace Glyphora.Debug;

[Page("Game Of The Day")]
public sealed class SROptions_GameOfTheDay : VelmoraSROptionsParent<SROptions_GameOfTheDay>
{
}
