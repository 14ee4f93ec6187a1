/*
 * Builds and animates the bar of a pack's progress. The constructor places everything at once but
 * leaves the meter and its ticks transparent; ShowLevelCompleteAnimation then returns one sequence
 * that reveals them in step with the filling bar. Coins and ticks are kept in two lists in chapter
 * order, so the same index means the same chapter in both. The owner waits for the sequence and
 * may call Hide later.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>Shows a whole pack as a bar of five chapters. Coins stand above the ends of the first four.</summary>
public sealed class CategoryPackProgressMeter
{
    const int TOTAL_METER_SUBDIVISIONS = CategoryPacksManager.TOTAL_CHAPTERS_PER_PACK;
    const float Left = -384, Width = 660, BarY = -8, CoinY = 56, FillPerSecond = 0.8f;

    readonly ProgressBar progressMeter;
    readonly Label meterName;
    readonly SceneObject goalImage;
    readonly List<SceneObject> meterCoinsList = [], meterTicksList = [];
    /// <summary>
    /// The filled part of the bar: 9 of 20 levels give 0.45. An empty pack gives 0 instead of
    /// dividing by zero.
    /// </summary>
    readonly float packCompletionRateNormalized;

    public CategoryPackProgressMeter(SceneObject parent, CategoryPackInfo pack, int progress, int size)
    {
        Object = new SceneObject("Meter", parent).Fill();
        Object.Add(new Group { Alpha = 0 });
        packCompletionRateNormalized = size > 0 ? (float)progress / size : 0;

        // With five chapters, a segment is 660 / 5 = 132 wide, and the bar's middle lies at -384 +
        // 330 = -54.
        const float middle = Left + Width / 2, segment = Width / TOTAL_METER_SUBDIVISIONS;
        progressMeter = new SceneObject("Bar", Object) { Position = new(middle, BarY), Size = new(Width, 52) }
            .Add(new ProgressBar { Steps = TOTAL_METER_SUBDIVISIONS, Tone = Tone.Primary });
        meterName = new SceneObject("Name", Object) { Position = new(middle, -66), Size = new(Width, 44) }
            .Add(new Label($"{pack.FullTitle} - {progress}/{size}", Theme.Skin.Note) { Wraps = false });
        goalImage = new SceneObject("Goal", Object) { Position = new(340, 8), Size = new(120) };
        goalImage.Add(new Artwork { Name = pack.Picture });

        for (var chapter = 0; chapter < TOTAL_METER_SUBDIVISIONS - 1; chapter++)
        {
            // Coins of chapters already passed are built too, but switched off, so that the list's
            // index stays equal to the chapter.
            var isAhead = chapter >= CategoryPacksManager.CalculateChapterFromLevel(progress);
            var end = Left + segment * (chapter + 1);
            meterCoinsList.Add(new("CoinIcon", Object, isAhead) { Position = new(end, CoinY), Size = new(56) });
            meterCoinsList[^1].Add(new Artwork { Name = "coin" });
        }

        // One tick for each full chapter. The multiplication comes first and the integer division
        // rounds down: 9 of 20 levels give 45 / 20 = 2 ticks. The test of size comes before the
        // division, so an empty pack gets none.
        for (var chapter = 0; size > 0 && chapter < progress * TOTAL_METER_SUBDIVISIONS / size; chapter++)
        {
            meterTicksList.Add(
                new("TickIcon", Object) { Position = new(Left + segment * (chapter + 0.5f), BarY), Size = new(44) });
            meterTicksList[^1].Add(new Group { Alpha = 0 });
            meterTicksList[^1].Add(new Painting(
                (canvas, _, box) => LineIcon.Check.Paint(canvas, box.Centre, box.Width, Palette.White), state: "tick"));
        }
    }

    public SceneObject Object { get; }

    /// <summary>Fills the bar from its start, and ticks off each chapter that it passes.</summary>
    public Sequence ShowLevelCompleteAnimation(float startDelay, bool isChapterComplete)
    {
        meterName.Object.IsOn = !isChapterComplete;
        var start = startDelay + 0.7f;
        var rate = packCompletionRateNormalized;
        // Insert takes times from the sequence's start. The fill must stay linear, because the
        // ticks below are timed by the same constant speed.
        var show = Object.Sequence()
            .Insert(startDelay, Object.Fade(1, 0.5f))
            .Insert(start, progressMeter.FillTo(rate, Seconds(rate), Ease.Linear));

        foreach (var (chapter, tick) in meterTicksList.Index())
        {
            // The moment when the bar reaches this chapter's end. With a delay of 0.1, filling
            // starts at 0.8 and the first of five chapters ends 0.2 / 0.8 = 0.25 seconds later, at
            // 1.05.
            var passed = start + Seconds((chapter + 1f) / TOTAL_METER_SUBDIVISIONS);
            show.Insert(passed, tick.Fade(1, 0.01f)).Insert(passed, tick.Grow(1, 0.3f, Ease.OutBack, from: 3));
            // Just the newest tick collects a coin, and only if this level finished a chapter. The
            // last chapter has no coin, which the test of the count catches.
            if (!isChapterComplete || tick != meterTicksList[^1] || chapter >= meterCoinsList.Count)
                continue;

            var coin = meterCoinsList[chapter];
            coin.IsOn = true;
            show.Insert(passed, coin.Rise(30, 0.4f, Ease.OutQuad))
                .Insert(passed + 0.1f, coin.Fade(0, 0.25f, Ease.InCirc));
        }

        // There are as many ticks as chapters only when progress has reached the pack's size.
        if (meterTicksList.Count == TOTAL_METER_SUBDIVISIONS)
        {
            meterName.Text = Texts.Say("category_complete_e_upper", "CATEGORY COMPLETE!");
            show.Append(goalImage.Punch(by: 0.25f, seconds: 0.3f, vibrato: 10));
        }

        return show;

        static float Seconds(float part) => part / FillPerSecond;
    }

    /// <summary>
    /// Starts the fade without waiting for it. A negative duration counts as 0.
    /// </summary>
    public void Hide(float fadeOutDuration) => Object.Fade(0, Math.Max(fadeOutDuration, 0));
}
