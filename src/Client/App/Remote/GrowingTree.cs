/*
 * Paints the great tree in an orchard and, pinned over it as an object of its own, a leafy branch
 * that can move separately. Tree puts both into a flow and hands out the branch, which Grow later
 * takes and animates. Both painters use the same vista, so the branch's leaf colours suit the
 * scene.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A picture for a new version of the game: the great tree has a new branch on it.</summary>
static class GrowingTree
{
    const float Height = 352;

    static Vista Morning => OrchardView.Of(Season.Summer, Hour.Golden, sunX: 930);

    public static T Tree<T>(this T flow, out SceneObject branch) where T : Flow
    {
        flow.View(out var view, "growing tree", PaintView);
        branch = view.Pin("Branch", new(56, -16), new(310, 210));
        // Lies on the left edge, at the limb's thick end, so that turning and growing leave the
        // branch attached to the trunk.
        branch.Pivot = new(0, 0.3f);
        // The margin gives room to paint outside the box: the bark begins at x = -6.
        branch.Add(new Painting(PaintBranch, margin: 24, state: "new branch"));
        return flow;
    }

    public static void Grow(SceneObject branch)
    {
        branch.Turn(0, 1.1f, Ease.OutQuad, from: -24).After(0.3f);
        branch.Grow(1, 1.1f, Ease.OutBack, from: 0).After(0.3f).Then(() =>
        {
            var glints = branch.Pin("Glints", new(60, 40), default).Add(Glints.Make(speed: (60, 320), life: (0.5f, 1)));
            glints.Emit(14);
            branch.IsCalm = true;
            // Starts from 0, where the first turn ended, so the sway begins without a jump.
            branch.Turn(2.5f, 2, Ease.InOutSine, from: 0).Yoyo();
        });
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Morning, horizon: 0.62f, meadow: 0.78f, things: () =>
            GreatTree.Paint(canvas, look, Morning.Scenery, box.At(0.37f, 0.92f), Height));

    static void PaintBranch(SKCanvas canvas, Look look, SKRect box)
    {
        var tone = Morning.Flora.Leaves;
        // The fixed seed gives the same leaves at each painting; adding or reordering draws
        // rearranges them.
        var dice = new Random(4);
        using var bark = Shapes.Drawn(
            "M-6 134 C60 128 110 132 160 104 C200 82 236 62 280 56 C240 78 214 98 180 120 C130 152 60 150 -6 162 Z " +
            "M150 112 C176 132 210 142 240 140 C206 154 170 146 136 128 Z", box.At(0, 0));
        using var limb = bark.Simplify();
        canvas.Fill(limb, Gradient.Down(limb.Bounds, Palette.Hex("#D99C56"), Palette.Hex("#5A341E")));

        var leaves = new List<(float Light, SKPoint At, float Turn)>();
        foreach (var (x, y, reach, count) in ((float, float, float, int)[])[
            (150, 92, 38, 44), (214, 66, 50, 80), (268, 50, 40, 54), (232, 138, 34, 40), (96, 122, 24, 20)])
        {
            // A dark disc, smaller than the clump, fills gaps between leaves but leaves the rim
            // ragged.
            using var heart = Shapes.Circle(box.At(0, 0).Moved(x, y), reach * 0.86f);
            canvas.Fill(heart, tone.Dark);
            for (var i = 0; i < count; i++)
            {
                // The square root spreads leaves evenly over the disc; without it they would crowd
                // the centre.
                var away = Geometry.OnCircle(
                    default, reach * MathF.Sqrt(dice.NextSingle()), dice.NextSingle() * MathF.Tau);
                // Leaves to the upper right are lighter: at that rim about 0.9, give or take 0.1.
                var light = 0.42f + (away.X - away.Y) / reach * 0.34f + (dice.NextSingle() - 0.5f) * 0.2f;
                leaves.Add((Math.Clamp(light, 0, 1), box.At(0, 0).Moved(x + away.X, y + away.Y), dice.Next(360)));
            }
        }

        using var shape = Shapes.Drawn(GreatTree.Leaf);
        // Sorted across all clumps, so lighter leaves cover darker ones.
        foreach (var (light, at, turn) in leaves.OrderBy(leaf => leaf.Light))
        {
            canvas.Save();
            canvas.Translate(at);
            canvas.RotateDegrees(turn);
            canvas.Scale(11);
            // 0.25 is halfway from dark to middle, 0.75 halfway from middle to light.
            canvas.Fill(shape, light < 0.5f
                ? tone.Dark.Towards(tone.Middle, light * 2)
                : tone.Middle.Towards(tone.Light, light * 2 - 1));
            canvas.Restore();
        }

        look.Pictures.Show(canvas, "apple", box.At(0, 0).Moved(214, 92), 62, tilt: 6, shadow: 0.5f);
        Sparkle.Paint(canvas, box.At(0, 0).Moved(238, 70), 18);
    }
}
