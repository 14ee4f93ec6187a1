/*
 * Draws small scenes and checks the resulting pixels. A test builds SceneObjects on the stage made
 * in the constructor, takes a Shot of it, and reads colours by canvas coordinates, which start in
 * the middle with y pointing up. Bounds tells how far the drawn part reaches. The tests about
 * window size and redrawing call stage.Frame themselves, because they need a canvas of their own
 * or the number of frames that were really drawn. Ranges instead of exact values leave room for
 * smoothing at edges.
 */
using Glyphora.Engine.Spare;
using SkiaSharp;

namespace Glyphora.Engine.Tests;

public class CanvasTests
{
    readonly HeadlessHost host = new();
    readonly Stage stage;

    public CanvasTests() => stage = new(host);

    [Fact]
    public void A_picture_keeps_its_proportions()
    {
        // Whatever is loaded becomes a plain white square of 64 by 64. In a box of 400 by 100 it
        // can only grow to 100 by 100 without being stretched.
        Stage.Resources.Finish = (_, _, _) => Plain(SKColors.White);
        new SceneObject("thing") { Size = new(400, 100) }.Add(new Picture("white"));
        using var shot = new Shot(stage);
        Assert.Equal(100, shot.Bounds.Width, 2f);
        Assert.Equal(100, shot.Bounds.Height, 2f);
    }

    [Fact]
    public void A_missing_picture_is_told_once_and_can_be_seen()
    {
        var told = new List<string>();
        Log.Written += (_, text, _) => told.Add(text);
        // Two objects of different size ask for the same missing picture, so the single message
        // can't come from there being only one user.
        for (var i = 0; i < 2; i++)
            new SceneObject("thing") { Size = new(100 + i) }.Add(new Picture("no such thing"));

        using var shot = new Shot(stage);
        Assert.Contains("no such thing", Assert.Single(told));
        Assert.Equal(SKColors.Magenta, shot[25, 25]);
    }

    [Fact]
    public void A_mask_cuts_what_is_below_it_and_fades_it_at_soft_edges()
    {
        var window = new SceneObject("window") { Size = new(400) };
        var mask = window.Add(new Mask());
        new SceneObject("content", window) { Size = new(800) }.Add(new Sheet(SKColors.White));
        // Content of 800 is cut to the 400 of the mask. The bounds name the outermost lit pixels,
        // so 400 pixels run from -200 to 199.
        using (var sharp = new Shot(stage))
            Assert.Equal(new SKRect(-200, -199, 199, 200), sharp.Bounds);

        mask.Radius = 100;
        using (var round = new Shot(stage))
        {
            // The corner's circle has its centre at (100, 100), and (190, 190) is about 127 away,
            // beyond the radius of 100. The point (190, 0) lies by a straight side and stays.
            Assert.Equal(SKColors.Black, round[190, 190]);
            Assert.Equal(SKColors.White, round[190, 0]);
        }

        mask.Radius = 0;
        mask.Softness = new(0, 100);
        using var soft = new Shot(stage);
        // The lower and upper edges fade over 100 units. At y 150, 50 units from the edge, half of
        // 255 is left, while the sides with softness 0 stay sharp.
        Assert.InRange(soft[0, 150].Red, 120, 135);
        Assert.Equal(SKColors.White, soft[-199, 0]);
    }

    [Fact]
    public void A_line_runs_from_one_colour_to_the_other_and_is_as_faint_at_its_joints_as_elsewhere()
    {
        var line = new SceneObject("line").Add(new Polyline { Width = 40, Start = SKColors.Red, End = SKColors.Blue });
        line.Set([new(-300, 0), new(0, 0), new(0, 300)]);
        using (var full = new Shot(stage))
        {
            Assert.InRange(full[-300, 0].Red, 250, 255);
            Assert.InRange(full[0, 300].Blue, 250, 255);
            // The line comes from the left and turns up, so this point is outside the bend. It is
            // about 14 from the joint, within half the width of 20, and only a round joint covers
            // it.
            Assert.NotEqual(SKColors.Black, full[10, -10]); // round outside the corner
        }

        line.Object.Add(new Group { Alpha = 0.5f });
        using var faint = new Shot(stage);
        var joint = faint[0, 0];
        // Both parts are 300 long, so the joint is half red and half blue, together about 255, and
        // 127 at half opacity. Parts that were blended one over the other would come out brighter
        // here.
        Assert.InRange(joint.Red + joint.Blue, 120, 135);
    }

    [Fact]
    public void A_mesh_mixes_the_colours_of_its_corners()
    {
        var mesh = new SceneObject("mesh").Add(new Mesh());
        mesh.Set([new(-100, 0), new(100, 0), new(0, 100)], [SKColors.Red, SKColors.Blue, SKColors.Black]);
        using var shot = new Shot(stage);
        // Close to the red corner the mix is about 89% red, 9% blue and 2% black, which gives a
        // red of about 227.
        Assert.True(shot[-80, 2].Red > 200);
        Assert.True(shot[80, 2].Blue > 200);
    }

    [Fact]
    public void Blur_softens_what_lies_behind_and_leaves_the_rest()
    {
        // White covers everything left of x 0, so the edge runs through the middle of the glass,
        // which reaches 200 to each side. At y 300 the glass has ended and the edge must be sharp.
        new SceneObject("half") { Size = new(500, 1000), X = -250 }.Add(new Sheet(SKColors.White));
        new SceneObject("glass") { Size = new(400) }.Add(new Blur());
        using var shot = new Shot(stage);
        Assert.InRange(shot[0, 0].Red, 100, 155);
        Assert.Equal(SKColors.White, shot[-3, 300]);
        Assert.Equal(SKColors.Black, shot[3, 300]);
    }

    [Fact]
    public void Blur_looks_again_when_the_window_has_another_size()
    {
        new SceneObject("right half") { Size = new(540, 1920), X = 270 }.Add(new Sheet(SKColors.White));
        new SceneObject("glass") { Size = new(1080, 1920) }.Add(new Blur());
        Assert.Equal(SKColors.White, RightEdge(1080));
        // The same scene at half the size: a blur that kept its old picture of what lies behind
        // would read from the wrong place.
        Assert.Equal(SKColors.White, RightEdge(540));

        SKColor RightEdge(int width)
        {
            // The host gets a canvas of its own for each size, always 16:9, so the scene fills it
            // and the right edge shows the white half.
            using var window = SKSurface.Create(new SKImageInfo(width, width * 16 / 9));
            (host.Size, host.Canvas) = (new(width, width * 16 / 9), window.Canvas);
            stage.Frame(0.02);
            using var pixels = window.PeekPixels();
            return pixels.GetPixelColor(width - 10, width / 2);
        }
    }

    [Fact]
    public void A_fade_that_goes_too_far_stays_opaque()
    {
        var flag = new SceneObject("flag").Add(new Mesh());
        flag.Set([new(-100, 0), new(100, 0), new(0, 100)], [SKColors.Red, SKColors.Red, SKColors.Red]);
        // 1.05 * 255 is about 267, more than a byte holds. Cut to its low bits it would be 11,
        // almost invisible, so the value has to be limited first.
        flag.Object.Add(new Group { Alpha = 1.05f });
        using var shot = new Shot(stage);
        Assert.Equal(SKColors.Red, shot[0, 20]);
    }

    [Fact]
    public void Whatever_changes_the_picture_has_it_drawn_again()
    {
        var camera = new SceneObject("camera").Add(new Camera());
        var thing = new SceneObject("thing") { Size = new(100) };
        var picture = thing.Add(new Picture("fox"));
        var group = thing.Add(new Group { Alpha = 0.5f });
        var raised = thing.Add(new Raised());
        // The changes add up on the same objects. Each must differ from the state left by those
        // before it, or there would be nothing to draw.
        Action[] changes =
        [
            () => thing.X++,
            () => thing.Layer++,
            () => camera.Zoom++,
            () => camera.Layers = 1,
            () => picture.IsGrey = true,
            () => group.FadesAsOne = true,
            () => group.IgnoresParents = true,
            () => raised.Enabled = false,
        ];

        stage.Frame(0.02);
        for (var i = 0; i < changes.Length; i++)
        {
            changes[i]();
            stage.Frame(0.02);
            stage.Frame(0.02); // the same again, and not drawn
            // The first frame counts as 1, so after the change at index 0 the number is 2. The
            // repeated frame must not raise it.
            Assert.Equal(i + 2, stage.Screen.Drawn);
        }
    }

    /// <summary>
    /// The image doesn't depend on the surface, which is disposed on return. The caller receives
    /// it.
    /// </summary>
    static SKImage Plain(SKColor color)
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        surface.Canvas.Clear(color);
        return surface.Snapshot();
    }
}
