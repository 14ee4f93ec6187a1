using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>An earned star, or the empty place for one.</summary>
public sealed class ChallengeStar : Painting
{
    public bool IsLit { get; set => Change(ref field, value); }

    protected override object State => IsLit;

    /// <summary>Paints a small star that stands on paper.</summary>
    public static void PaintSmall(SKCanvas canvas, Look look, SKPoint centre, float radius, bool isLit, EnamelTone tone)
    {
        using var star = Shapes.Star(centre, radius);
        if (!isLit)
        {
            canvas.Fill(star, look.Skin.Paper.Shade.Opacity(0.3f));
            return;
        }

        canvas.Stroke(star, tone.Lip, Math.Max(3, radius * 0.18f));
        canvas.Fill(star, Gradient.Down(star.Bounds, tone.Light.Towards(Palette.White, 0.25f), tone.Deep));
    }

    /// <summary>Lights the star up: it comes down from above, and sparks fly off.</summary>
    public void Stamp(Particles sparks, int note)
    {
        IsLit = true;
        TZAudioController.Play($"ChallengeStar{Math.Min(note + 1, TZDailyChallengeManager.REQUIRED_STARS)}");
        Object.StopTweens();
        Object.Grow(1, 0.45f, Ease.OutBack, from: 2.2f);
        Object.PunchRotation(14, 0.45f, vibrato: 4);
        sparks.Burst(Object.ToWorld.Translation, Object.Width * 0.45f, number: 22);
    }

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, box.Width * 0.6f, box.Width * 0.6f);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => canvas.Scaled(
        box.Centre, box.Width / (2 * StarBar.StarRadius), () => StarBar.Star(canvas, look, box.Centre, IsLit));
}

/// <summary>A bar that fills as marked words are found, with a star at each threshold.</summary>
public sealed class DailyChallengeStarGroup : Painting
{
    readonly List<ChallengeStar> starImages = [];
    Particles sparks = null!;

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public float Fill { get; set => Change(ref field, value); }

    /// <param name="thresholds">Where the stars stand, in percent of the bar.</param>
    public static DailyChallengeStarGroup Add(SceneObject place, IEnumerable<int> thresholds, float starSize)
    {
        var bar = place.Add(new DailyChallengeStarGroup { Margin = 8 });
        bar.sparks = TZDailyChallengeParticles.AddSparks(place, speed: (250, 700), size: (24, 56));
        foreach (var threshold in thresholds)
        {
            var star = new SceneObject("Star", place) { Anchor = new(threshold / 100f, 0.5f), Size = new(starSize) };
            bar.starImages.Add(star.Add(new ChallengeStar()));
        }

        return bar;
    }

    /// <summary>The star at a threshold. Beyond the last threshold this is the last star.</summary>
    public SceneObject StarFor(int index) => starImages[Math.Clamp(index, 0, starImages.Count - 1)].Object;

    /// <param name="cheers">Whether stars that light up now throw sparks.</param>
    public void Setup(int stars, bool cheers = false)
    {
        foreach (var (index, star) in starImages.Index())
        {
            if (cheers && index < stars && !star.IsLit)
                star.Stamp(sparks, index);
            star.IsLit = index < stars;
        }
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        StarBar.Paint(canvas, look, box, Fill, stars: []);
}
