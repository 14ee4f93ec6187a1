using Glyphora.Client.Features.ChapterGift;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// After a level of Thistlewane: two trees spring up beside the apple, and a gift rides the bar of the chapter. Nothing
/// flies here, and nothing is skipped.
/// </summary>
public sealed class TWNLevelClearPopup(LevelCompletePopup host) : SiblingLevelClearPopup(host)
{
    const float TreeX = 262, TreeHeight = 208, AppleSize = 232;

    readonly List<SceneObject> trees = [];

    protected override bool CanSkip => false;

    protected override LevelBar? Bar => IsChallenge || LevelContext.Current.PackInPlay != null
        ? base.Bar
        : LevelBar.OfChapter(FinishedLevel) with { Gift = ChapterGiftFeature.LastGift };

    protected override string NextStep => HasGift ? Texts.Say("collect_upper", "COLLECT") : base.NextStep;

    bool HasGift => LevelCompletePopup.IsChapterCleared;

    protected override SceneObject BuildHero(SceneObject place)
    {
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

    protected override Sequence PlayStartAnims() => base.PlayStartAnims()
        .Insert(0.35f, trees[0].Grow(1, 0.35f, Ease.OutBack))
        .Insert(0.55f, trees[1].Grow(1, 0.35f, Ease.OutBack));

    protected override Sequence PlayAcornsCreditAnimation(CurrencyStatView total, int earned, int owned) =>
        Object.Sequence().Call(() => total.Text.Set(owned)).Append(total.Object.Punch(by: 0.15f, seconds: 0.4f));

    protected override Sequence PlayChapterProgressAnim() =>
        HasGift ? BarView.PresentGift(base.PlayChapterProgressAnim()) : base.PlayChapterProgressAnim();
}
