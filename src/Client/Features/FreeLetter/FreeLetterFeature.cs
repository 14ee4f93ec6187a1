namespace Glyphora.Client.Features.FreeLetter;

/// <summary>
/// Now and then, a gift lies on a cell of the board. Players who watch a video get the letter of that cell.
/// </summary>
public sealed class FreeLetterFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsFreeLetterReward;

    protected override void Register()
    {
        AddManager<FreeLetterRewardManager>();
        Facts.Tell("gift", () =>
            FreeLetterRewardManager.Instance?.CurrentlyOccupiedWord is { } word ? [word] : Array.Empty<string>());
    }
}
