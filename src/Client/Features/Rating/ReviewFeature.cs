namespace Glyphora.Client.Features.Rating;

/// <summary>Asks for stars now and then, and for the reason when there are few.</summary>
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
