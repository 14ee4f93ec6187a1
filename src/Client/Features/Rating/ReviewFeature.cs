namespace Glyphora.Client.Features.Rating;

/// <summary>Now and then asks how many stars the player gives the game, and for the reason if they are few.</summary>
public sealed class ReviewFeature : Feature
{
    public override bool IsInProduct => true;

    protected override void Register()
    {
        AddManager<TZReviewManager>();
        AutoPopups.Add(PopupStep.Review, () =>
            TZReviewManager.CheckAvailable && TZWindowManager.Instance?.ShowUGUIMonolith<TZReviewPopup>() != null);
        Facts.Tell("rating", () => TZReviewManager.Instance?.SelectedRating);
        Facts.Tell("days to rating", () =>
            Math.Round((TZReviewManager.NextReviewTime - DateTimeCheat.ServerNow).TotalDays));
    }
}
