namespace Glyphora.Client.Features.Rating;

/// <summary>Takes the place of a review in an app store, because this game isn't in one.</summary>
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
