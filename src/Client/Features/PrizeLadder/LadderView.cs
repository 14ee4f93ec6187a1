using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.PrizeLadder.PrizeLadderEcon;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>Shows ten rungs with their price tags, and two pointers beside the next rung.</summary>
sealed class LadderView
{
    public const float Height = 900;

    const float PointerX = 240;

    readonly PrizeLadderStep[] prizeSteps;
    readonly SceneObject pointers;
    readonly Particles leaves;
    int groupNum;

    public LadderView(SceneObject place)
    {
        place.Add(new Painting(LadderPainter.Scene, margin: 6, state: "prize ladder"));
        prizeSteps = [.. Enumerable.Range(0, GroupSize).Select(step => new SceneObject("Step", place)
        {
            Y = LadderPainter.RungY(step), Size = new(176, 52),
        }.Add(new PrizeLadderStep()))];

        pointers = new("Pointers", place);
        foreach (var side in (int[])[-1, 1])
        {
            new SceneObject("Pointer", pointers) { X = side * PointerX, Size = new(62), Scale = new(-side, 1) }
                .Add(new Painting(LadderPainter.Pointer, margin: 28, state: "ladder pointer"));
        }

        var green = (Theme.Skin.Scenery ?? default).Flora.Leaves;
        leaves = new SceneObject("Leaves", place) { Y = 200 }.Add(new Particles(LadderPainter.Leaf)
        {
            Rate = 70, Duration = 0.35f, Area = new(620, 300), Life = (1.1f, 1.6f), Speed = (30, 110), Drag = 1.2f,
            Gravity = new(0, -620), Size = (34, 52), Sizes = [1, 1, 1, 0], Rotation = (0, 360), Spin = (-260, 260),
            Tints = [green.Middle, green.Light, Theme.Skin.Price.Light],
        });
    }

    /// <summary>Shows that part of the ladder in which the next rung is.</summary>
    public void SetTier(int tier)
    {
        groupNum = Math.Min(tier, NumTiers - 1) / GroupSize;
        var next = SetStepColors(tier);
        pointers.IsOn = next < GroupSize;
        pointers.Scale = Vector2.One;
        pointers.Y = LadderPainter.RungY(next);
    }

    /// <summary>
    /// Slides the pointers to the next rung while leaves fall. After the last rung in view, the pointers disappear.
    /// </summary>
    public Tween Slide(int tier, float seconds)
    {
        var next = SetStepColors(tier);
        prizeSteps[next - 1].Object.Punch(0.3f, 0.4f);
        leaves.Play();
        return next == GroupSize
            ? pointers.Grow(0, seconds)
            : pointers.MoveY(LadderPainter.RungY(next), seconds, Ease.OutSine);
    }

    /// <returns>
    /// The index of the next rung in view. If all of them are climbed, it is one more than the last index.
    /// </returns>
    int SetStepColors(int tier)
    {
        var next = tier - groupNum * GroupSize;
        foreach (var (index, step) in prizeSteps.Index())
            step.Setup(groupNum * GroupSize + index + 1, index - next);
        return next;
    }
}

/// <summary>The price tag on a rung, with a chest beside it if the rung has one.</summary>
sealed class PrizeLadderStep : Painting
{
    (int Coins, int State) shown;
    ChestFigure? chest;

    public PrizeLadderStep() => Margin = 44;

    protected override object State => shown;

    /// <param name="distance">How many rungs this one is above the next one to climb.</param>
    public void Setup(int tier, int distance)
    {
        Change(ref shown, (CoinsOf(tier), Math.Sign(distance)));
        chest?.Object.Destroy();
        chest = ChestOf(tier) is > 0 and var kind ? ChestFigure.Add(Object, kind - 1, width: 104) : null;
        chest?.Object.Position = new(146, -34);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        LadderPainter.PriceTag(canvas, look, box, shown.Coins, shown.State);
}

/// <summary>One of the three chests above the ladder, with the number of its rung.</summary>
sealed class PrizeLadderMilestoneChest
{
    const float Pale = 0.6f;

    readonly SceneObject glow, check;
    readonly Group inactive;

    public PrizeLadderMilestoneChest(SceneObject place, int kind)
    {
        glow = new("Glow", place) { Size = new(230) };
        glow.Add(new Painting(LadderPainter.Halo, state: "ladder halo"));
        var chest = ChestFigure.Add(place, kind - 1, width: 150).Object;
        chest.Y = -56;
        inactive = chest.Add(new Group { FadesAsOne = true });
        new SceneObject("Tier", place) { Y = -56, Size = new(120, 50) }
            .Add(new Label($"{ChestTiers[kind - 1]}", TextStyles.Prize(44)));
        check = new("Check", place) { Position = new(66, 36), Size = new(52) };
        check.Add(new Painting(LadderPainter.Check, margin: 6, state: "ladder check"));
    }

    public void SetInactive() => Show(Pale, glows: false, isChecked: false);

    public void SetReady() => Show(opacity: 1, glows: true, isChecked: false);

    public void SetComplete() => Show(opacity: 1, glows: true, isChecked: true);

    void Show(float opacity, bool glows, bool isChecked)
    {
        inactive.Alpha = opacity;
        glow.IsOn = glows;
        check.IsOn = isChecked;
    }
}
