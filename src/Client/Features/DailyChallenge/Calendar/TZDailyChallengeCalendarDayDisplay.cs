/*
 * Paints one day of the month grid and lets it be tapped unless it lies in the future. The
 * calendar calls Show with the day's results, and Paint turns them into two rows of stars,
 * together with the tense and choice kept by the base class.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Shows a day's stars: the morning's above, the evening's below. A perfect day is gold, and a coming one has only its
/// number.
/// </summary>
public sealed class TZDailyChallengeCalendarDayDisplay : UGUICalendarDayDisplay
{
    readonly Painting face;
    (int Morning, int Evening) stars;

    public TZDailyChallengeCalendarDayDisplay() => face = new Painting(Paint, margin: 14) { IsTouchable = true };

    /// <summary>
    /// Both halves count together, so the day is complete when the sum reaches twice the stars of
    /// one challenge.
    /// </summary>
    public bool IsDayCompleted => stars.Morning + stars.Evening >= 2 * TZDailyChallengeManager.REQUIRED_STARS;

    protected override Painting Face => face;

    public void Show(DailyChallenge_DayProgress dayProgress)
    {
        Change(ref stars, (dayProgress.StarsM, dayProgress.StarsE));
        // Tense has to be set for the current date before this call.
        IsInteractable = Tense != DayTense.Future;
    }

    void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var skin = look.Skin;
        using var place = Shapes.Rounded(box, 18);
        if (Tense == DayTense.Future)
        {
            canvas.Stroke(place, skin.Paper.Shade.Opacity(0.25f), 2);
            look.Letters.Write(canvas, Text, box.Centre, skin.Note with { Color = skin.SoftInk.Opacity(0.75f) });
            return;
        }

        if (IsDayCompleted)
        {
            canvas.DropShadow(place, skin.Price.Lip, drop: 3, blur: 0);
            Surfaces.Enamel(canvas, skin.Price, place);
        }
        else
            Surfaces.Inset(canvas, look, place);
        if (IsChosen)
            canvas.Stroke(place, skin.Primary.Deep, 7);

        var radius = Math.Min(box.Height / 6, 15);
        // A completed day has the Price colour as its ground, on which morning stars of the same
        // colour would vanish.
        var sun = IsDayCompleted ? skin.Alert : skin.Price;
        for (var i = 0; i < TZDailyChallengeManager.REQUIRED_STARS; i++)
        {
            // The first three stars stand at 0.22, 0.5 and 0.78 of the width.
            var x = 0.5f + (i - 1) * 0.28f;
            ChallengeStar.PaintSmall(canvas, look, box.At(x, 0.31f), radius, i < stars.Morning, sun);
            ChallengeStar.PaintSmall(canvas, look, box.At(x, 0.69f), radius, i < stars.Evening, skin.Info);
        }
    }
}
