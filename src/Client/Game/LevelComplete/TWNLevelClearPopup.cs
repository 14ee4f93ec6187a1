/*
 * Supplies the timings, extra pictures and bar for a show that the base class runs. The base class
 * builds the hero first, then reads the bar and button text during setup, and later plays the
 * sequences returned here one after another. The trees are the only state kept here: they are made
 * at scale zero with the hero and grown by the opening sequence.
 */
using Glyphora.Client.Features.ChapterGift;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// The window after a level of Thistlewane. Two trees grow beside the apple, and the gift at the end of a chapter moves
/// along its bar. No apples fly, and no button says that a click skips the show.
/// </summary>
public sealed class TWNLevelClearPopup(LevelCompletePopup host) : KLVLevelClearPopup(host)
{
    const float TreeX = 262, TreeHeight = 208, AppleSize = 232;

    readonly List<SceneObject> trees = [];

    protected override float WaysDelay => 0.7f;

    protected override float ButtonDelay => 0;

    protected override bool HasSkipButton => false;

    /// <summary>Below the trees, beside the number of new apples.</summary>
    protected override float GainsY => -232;

    /// <summary>
    /// A finished pack or challenge keeps the inherited bar; otherwise this is a changed copy of
    /// the chapter's bar that carries the latest gift.
    /// </summary>
    protected override LevelBar? Bar => IsChallenge || LevelContext.Current.PackInPlay != null
        ? base.Bar
        : LevelBar.OfChapter(FinishedLevel) with { Gift = ChapterGiftFeature.LastGift };

    protected override string NextStep => HasGift ? Texts.Say("collect_upper", "COLLECT") : base.NextStep;

    /// <summary>
    /// Set by the host before it calls Setup, which reads it through NextStep.
    /// </summary>
    bool HasGift => LevelCompletePopup.IsChapterCleared;

    protected override SceneObject BuildHero(SceneObject place)
    {
        // The left tree goes in first, so trees[0] is left and trees[1] right.
        foreach (var side in (int[])[-1, 1])
        {
            var tree = new SceneObject("Tree", place)
            {
                Anchor = new(0.5f, 0), Pivot = new(0.5f, 0), Position = new(side * TreeX, 10),
                Size = new(TreeHeight * 1.3f), Scale = default,
            };
            tree.Add(new Painting((canvas, look, box) => GreatTree.Paint(
                canvas, look, default, new(box.MidX, box.Bottom), TreeHeight), margin: 40, state: "small tree"));
            trees.Add(tree);
        }

        var apple = base.BuildHero(place);
        apple.Size = new(AppleSize);
        return apple;
    }

    /// <summary>
    /// The second tree is done at 1.75 s, so the closing wait ends the step at 2 s.
    /// </summary>
    protected override Sequence PlayStartAnims() => Appear(titleAt: 0.4f, titleSeconds: 0.6f, heroAt: 1)
        .Insert(1.3f, trees[0].Grow(1, 0.25f, Ease.OutBack))
        .Insert(1.5f, trees[1].Grow(1, 0.25f, Ease.OutBack))
        .Wait(0.25f);

    protected override Sequence PlayAcornsCreditAnimation() => Squeeze(Object.Sequence(), at: 0, until: 0.4f)
        .Call(ShowTotal, at: 0.9f)
        .Insert(0.9f, CenterUI.Grow(1.15f, 0.2f, Ease.OutCirc))
        .Insert(1.2f, CenterUI.Grow(1, 0.2f, Ease.OutCirc))
        .Insert(1.5f, RemoveEarned(seconds: 1));

    protected override Sequence PlayChapterProgressAnim()
    {
        // Filling runs from 0.75 s to 1.75 s, so the count changes just as the bar stops, and a
        // gift moves only after that.
        var show = Advance(countAt: 1.75f, fillAt: 0.75f, seconds: 1);
        return HasGift || GivesPackGift ? BarView.PresentGift(show, growSeconds: 0.15f) : show;
    }

    protected override void ShowWays()
    {
        base.ShowWays();
        VozazesButton.AddTo(this);
    }

    protected override Sequence Invite(SceneObject button) => Object.Sequence()
        .Append(button.Grow(1, 0.1f))
        .Append(button.ShakeScale(0.65f, strength: 0.1f, vibrato: 7))
        .Call(() => button.Punch(by: 0.18f, seconds: 0.9f, vibrato: 5), at: 1.2f);

    /// <summary>
    /// Left empty so that the button rests after the single punch in Invite.
    /// </summary>
    protected override void Pulse(SceneObject button)
    {
    }
}
