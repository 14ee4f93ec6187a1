using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Shows a day's number and stars: the morning's above, the evening's below. A perfect day is gold.</summary>
public sealed class TZDailyChallengeCalendarDayDisplay : UGUICalendarDayDisplay
{
    /// <summary>From this height on, the stars stand below the number. In a lower cell they stand beside it.</summary>
    const float LeastHeightForStack = 104;

    readonly Painting face;
    (int Morning, int Evening) stars;

    public TZDailyChallengeCalendarDayDisplay() => face = new Painting(Paint, margin: 14) { IsTouchable = true };

    public bool IsDayCompleted => stars.Morning + stars.Evening >= 2 * TZDailyChallengeManager.REQUIRED_STARS;

    protected override Painting Face => face;

    public void Show(DailyChallenge_DayProgress dayProgress)
    {
        Change(ref stars, (dayProgress.StarsM, dayProgress.StarsE));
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

        var isStacked = box.Height >= LeastHeightForStack;
        var isRed = Tense == DayTense.Present && !IsDayCompleted;
        var number = new TextStyle(isStacked ? 38 : 30, isRed ? skin.Alert.Deep : skin.Ink);
        look.Letters.Write(canvas, Text, isStacked ? box.At(0.5f, 0.24f) : box.At(0.19f, 0.5f), number);
        var (left, step, radius) = isStacked ? (0.22f, 0.28f, Math.Min(15, box.Height / 9)) : (0.46f, 0.2f, 10.5f);
        for (var i = 0; i < TZDailyChallengeManager.REQUIRED_STARS; i++)
        {
            var x = left + i * step;
            var sun = IsDayCompleted ? skin.Alert : skin.Price;
            var (upper, lower) = isStacked ? (0.55f, 0.8f) : (0.32f, 0.7f);
            ChallengeStar.PaintSmall(canvas, look, box.At(x, upper), radius, i < stars.Morning, sun);
            ChallengeStar.PaintSmall(canvas, look, box.At(x, lower), radius, i < stars.Evening, skin.Info);
        }
    }
}
