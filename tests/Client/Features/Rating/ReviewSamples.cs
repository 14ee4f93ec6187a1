using System.Collections;
using Glyphora.Client.Features.Rating;

namespace Glyphora.Client.Tests;

sealed class ReviewSamples : IPopupSamples
{
    /// <summary>What is pressed on the way to each face.</summary>
    static readonly string[][] Ways =
    [
        [],
        ["Star5"],
        ["Star5", "submit_upper"],
        ["Star5", "submit_upper", "review_rate_upper"],
        ["Star4", "submit_upper"],
        ["Star3", "submit_upper", "review_ads"],
    ];

    public IEnumerable<Sample> Samples => Ways.Select(way =>
        Sample.Of<TZReviewPopup>(popup => Stage.Current.Routines.Run(Press(popup.Object, way))) with { Seconds = 3 });

    static IEnumerator Press(SceneObject popup, string[] way)
    {
        foreach (var name in way)
        {
            yield return Wait.Seconds(0.5f);
            popup.FindAll<Button>().Single(button => button.Object.Name == name).Click();
        }

        Stage.Current.Scenes.Find<AppReviewSheet>()?.Close();
    }
}
