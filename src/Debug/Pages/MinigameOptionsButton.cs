namespace Glyphora.Debug;

/// <summary>The way to the minigames' page, which the panel shows among the options of any root.</summary>
[Page("", IsRoot = true)]
public sealed class MinigameOptionsButton : VelmoraSROptionsParent<MinigameOptionsButton>
{
    [Option("QA Hacks", "Minigames Hacks", 7)]
    public void OpenMinigames() => Open<SROptions_Minigames>();
}
