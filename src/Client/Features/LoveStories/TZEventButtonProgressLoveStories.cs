/*
 * Keeps a row of hearts in step with the event's LeftHearts, and offers a broken heart back along
 * with a word streak. Refresh redraws the pill after each change and, if asked, animates the heart
 * that changed. When the level completes, a check or a cross replaces the row for good and clicks
 * stop working. SaverHeart watches the same count through the event handler, flies a heart to the
 * first empty place in the pill, and only then adds it.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.LoveStories;

/// <summary>
/// The pill that shows the hearts of the level. When the level is over, it shows whether one was left.
/// </summary>
public sealed class TZEventButtonProgressLoveStories : TZEventButtonProgress
{
    const float HeartSize = 46;

    readonly List<SceneObject> hearts = [];
    SceneObject heartsRoot = null!;
    /// <summary>
    /// Also marks that the level is still open: it turns false once, together with the row of
    /// hearts, and is never set back.
    /// </summary>
    bool canClick = true;

    int LeftHearts => ((LoveStoriesEventHandler)EventHandler!).ProgressData.LeftHearts;

    /// <summary>
    /// Returns the place with the hollow heart, not the whole one in it, because the whole one is
    /// off while the heart is broken.
    /// </summary>
    public SceneObject GetHeart(int index) => hearts[index].Parent!;

    public override void Initialize(TZEventHandler handler)
    {
        base.Initialize(handler);
        Icon.Get<Artwork>()!.Name = LoveArt.Letter;
        heartsRoot = new SceneObject("Hearts", Label.Object).Fill();
        for (var i = 0; i < LoveStoriesEventHandler.HeartMax; i++)
        {
            // Index 1 sits at 5 and its neighbours 46 to either side, so index 0 is at -41.
            var place =
                new SceneObject($"Heart{i + 1}", heartsRoot) { X = 5 + (i - 1) * HeartSize, Size = new(HeartSize) };
            place.Add(new Painting(LoveArt.Hollow, margin: 4, state: "hollow heart"));
            hearts.Add(new("Whole", place) { Size = place.Size });
            hearts[i].Add(new Artwork { Name = LoveArt.Heart });
        }

        // A pill built for the completion screen shows the result at once. One built earlier has
        // to wait for the event.
        if (Context == EventButtonPanel.DisplayContext.LevelComplete)
            OnDuringGameCompleteStatus();
        else
            WordRegion.Instance?.OnBeforeLevelComplete.Add(_ => this.Alive()?.OnDuringGameCompleteStatus());
    }

    public override void Refresh(IDictionary? data)
    {
        foreach (var (i, heart) in hearts.Index())
            heart.IsOn = i < LeftHearts;
        // LeftHearts has already changed here. With 2 left after a gain, the mended heart is index
        // 1; with 1 left after a loss, index 1 is the broken one.
        if (data?["playAnimation"] is not true || data["addHeart"] is not bool isAdded)
            return;

        if (isAdded)
            Mend(GetHeart(LeftHearts - 1));
        else
            Crack(GetHeart(LeftHearts));
    }

    public override void OnButtonClick(bool connected)
    {
        if (canClick)
            base.OnButtonClick(connected);
    }

    static void Crack(SceneObject place)
    {
        foreach (var side in (int[])[-1, 1])
        {
            var half = new SceneObject("Half", place) { Size = new(HeartSize * 1.7f) };
            half.Add(
                new Painting((canvas, _, box) => LoveArt.Half(canvas, box, side), margin: 6, state: ("half", side)));
            // The pop takes 0.15 s and the fall 0.7 s. The fade starts at 0.6 s and lasts 0.25 s,
            // so both end at 0.85 s and the half can be destroyed.
            half.Sequence()
                .Append(half.Grow(1, 0.15f, Ease.OutBack, from: 0.6f))
                .Append(half.Turn(-side * 32, 0.7f))
                .Join(half.Slide(side * 36, 0.7f))
                .Join(half.Rise(-90, 0.7f, Ease.InBack))
                .Insert(0.6f, half.Fade(0, 0.25f))
                .Then(half.Destroy);
        }
    }

    static void Mend(SceneObject place)
    {
        var echo = new SceneObject("Echo", place) { Size = place.Size };
        echo.Add(new Artwork { Name = LoveArt.Heart });
        echo.Grow(1.5f, 0.4f);
        echo.Fade(0, 0.4f, Ease.InQuad).Then(echo.Destroy);
    }

    void OnDuringGameCompleteStatus()
    {
        // A second call would put another mark on top of the first.
        if (!canClick)
            return;

        canClick = heartsRoot.IsOn = false;
        // Kept in a local, so a later change of LeftHearts can't alter the mark when it is painted
        // again.
        var hasWon = LeftHearts > 0;
        new SceneObject(hasWon ? "Check" : "Cross", Label.Object) { Size = new(52) }
            .Add(new Painting(Paint, 6, hasWon));

        void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            using var disc = Shapes.Circle(box.Centre, box.Width / 2);
            Surfaces.Enamel(canvas, hasWon ? look.Skin.Primary : look.Skin.Alert, disc);
            (hasWon ? LineIcon.Check : LineIcon.Close).Paint(canvas, box.Centre, box.Width * 0.75f, SKColors.White);
        }
    }
}

/// <summary>
/// A heart on the offer to save a word streak. It is shown while the player has a broken heart, which the offer mends,
/// too.
/// </summary>
public sealed class SaverHeart : Component
{
    const float Size = 60;

    SceneObject icon = null!;

    static LoveStoriesEventHandler? Broken =>
        LoveStoriesEventHandler.Instance is { ProgressData.LeftHearts: < LoveStoriesEventHandler.HeartMax } stories &&
        stories.IsEventValid() && stories.ActivelyPlayingGameMode() && !LevelContext.Current.IsPlayingDailyChallenge
            ? stories
            : null;

    /// <summary>Lets the heart fly to its place when the player has bought the streak.</summary>
    public void Fly()
    {
        if (Broken is not { } stories)
            return;

        var pill = EventButtonPanel.InLevel?.GetEventButton(LoveStoriesEventHandler.EVENT_ID);
        // Broken guarantees fewer hearts than HeartMax, so this index exists and names the first
        // hollow heart. Without a pill, the heart flies to the handler's target or stays at the
        // offer.
        var goal = (pill as TZEventButtonProgressLoveStories)?.GetHeart(stories.ProgressData.LeftHearts);
        var heart = NewHeart();
        heart.MoveTo(MonoUtils.Instance?.TextFlyTransform ?? Object.Parent!);
        heart.Fly(goal ?? stories.FlightTarget ?? Object, 0.5f, Ease.InOutQuad).After(0.1f).Then(() =>
        {
            heart.Destroy();
            // Asked again, since the level or the event may have ended during the flight, or the
            // hearts may be full.
            Broken?.AddHeart();
        });
    }

    protected override void OnCreate() => icon = NewHeart();

    protected override void OnLateUpdate() => icon.IsOn = Broken != null;

    SceneObject NewHeart()
    {
        var heart = new SceneObject("Heart", Object) { Anchor = new(0.1f, 0.9f), Size = new(Size) };
        heart.Add(new Artwork { Name = LoveArt.Heart });
        return heart;
    }
}
