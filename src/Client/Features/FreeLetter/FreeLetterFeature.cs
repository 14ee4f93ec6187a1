namespace Glyphora.Client.Features.FreeLetter;

/// <summary>
/// Now and then, a gift lies on a cell of the board. Players who watch a video get the letter of that cell.
/// </summary>
public sealed class FreeLetterFeature : Feature
{
    public override string Tip => "A gift on the board holds a letter. Tap it, watch a video, and the letter is yours.";

    public override bool IsInProduct => Meta.SupportsFreeLetterReward;

    protected override void Register()
    {
        AddManager<FreeLetterRewardManager>();
        Facts.Tell("gift", () =>
            FreeLetterRewardManager.Instance?.CurrentlyOccupiedWord is { } word ? [word] : Array.Empty<string>());
    }
}
