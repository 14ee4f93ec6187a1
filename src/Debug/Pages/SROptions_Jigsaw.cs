/*
 * Resets or solves the jigsaw and edits how long its event card stays after the end, all through
 * JigsawManager. Without a manager, changes are dropped and the time reads as 0.
 */
using Glyphora.Client.Features.Jigsaw;

namespace Glyphora.Debug;

[Page("Jigsaw Hacks")]
public sealed class SROptions_Jigsaw : VelmoraSROptionsParent<SROptions_Jigsaw>
{
    static JigsawManager? Jigsaw => JigsawManager.Instance;

    [Option("", "Reset Jigsaw")]
    public void ResetJigsaw() => Jigsaw?.Hack_Reset();

    [Option("", "Solve Puzzle")]
    public void SolvePuzzle()
    {
        // The panel is hidden afterwards even when there was no manager to solve the puzzle.
        Jigsaw?.Hack_CompletePuzzle();
        HidePanel();
    }

    [Option("", "Event Card: Post-event Display (minutes)")]
    public double SetCardCooldown
    {
        get => Jigsaw?.EVENT_ENDED_COOLDOWN ?? 0;
        set => Jigsaw?.EVENT_ENDED_COOLDOWN = value;
    }
}
