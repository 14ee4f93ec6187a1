namespace Glyphora.Client.Features.FreeLetter;

/// <summary>Now and then a cell holds a gift: its letter, for a video.</summary>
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
