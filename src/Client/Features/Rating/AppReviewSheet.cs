namespace Glyphora.Client.Features.Rating;

/// <summary>Stands in for the review of a store, which this game isn't in.</summary>
public sealed class AppReviewSheet : Popup
{
    public override void Build(Ui ui)
    {
        ui.Card(card => card
            .Title(out _, "review_thanks_upper", "FIVE STARS!")
            .FiveStars()
            .Text(out _, "review_thanks",
                "You have made our day! There is no app store to tell, so your stars stay here with you.")
            .Dismiss("review_back_upper", "MY PLEASURE", Close));
    }
}
