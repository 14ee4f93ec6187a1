/*
 * Counts how many pictures the stage draws in a second of 60 frames, depending on what has changed
 * and what can be seen. Pictures makes a change before each frame and returns how far Screen.Drawn
 * has risen, while Counter graphics tell whether they were drawn themselves.
 */
using SkiaSharp;

namespace Glyphora.Engine.Tests;

/// <summary>Nothing is drawn for nothing.</summary>
public class PaceTests
{
    readonly Stage stage = new(new HeadlessHost());

    [Fact]
    public void What_is_calm_gets_every_third_picture_and_its_last_one()
    {
        var thing = new SceneObject("thing") { Size = new(100) };
        thing.Add(new Painted((canvas, _) => canvas.DrawColor(SKColors.White)));
        Assert.Equal(60, Pictures(() => thing.X++));

        thing.IsCalm = true;
        Assert.Equal(20, Pictures(() => thing.X++));
        // A last change with nothing after it must still be shown: 60 idle frames then bring
        // exactly one picture.
        thing.X++;
        Assert.Equal(1, Pictures(() => { }));
    }

    /// <summary>
    /// The window is 1080 units wide, so the first cover just fills it; the others are too narrow,
    /// see-through or turned, and leave something below visible.
    /// </summary>
    [Theory]
    [InlineData(1080, 1f, 0, true)]
    [InlineData(1000, 1f, 0, false)]
    [InlineData(1080, 0.9f, 0, false)]
    [InlineData(1080, 1f, 5, false)]
    public void Only_a_whole_cover_spares_what_lies_below_it(float width, float alpha, float angle, bool spares)
    {
        var below = new SceneObject("below").Add(new Counter());
        var window = new SceneObject("window");
        window.Add(new Group { Alpha = alpha });
        var cover = new SceneObject("cover", window) { Size = new(width, 1920), Rotation = angle }.Add(new Counter());
        cover.Object.Add(new Opaque());
        var above = new SceneObject("above", below.Object).Add(new Counter());
        above.Object.Add(new Raised());

        // Changes hidden under the cover count as calm, 60 / 3 = 20 pictures, and the hidden
        // object isn't drawn in them.
        Assert.Equal(spares ? 20 : 60, Pictures(() => below.Object.X++));
        Assert.Equal(spares ? 0 : 60, below.Drawn);
        // The raised object is a child of the hidden one, yet it is drawn in each picture, as the
        // cover is.
        Assert.Equal((stage.Screen.Drawn, stage.Screen.Drawn), (cover.Drawn, above.Drawn));
        Assert.Equal(60, Pictures(() => above.Object.X++));

        window.Destroy();
        Assert.Equal(60, Pictures(() => below.Object.X++));
    }

    int Pictures(Action eachFrame)
    {
        var before = stage.Screen.Drawn;
        for (var i = 0; i < 60; i++)
        {
            eachFrame();
            stage.Frame(1 / 60.0);
        }

        return stage.Screen.Drawn - before;
    }

    sealed class Counter : Graphic
    {
        public int Drawn { get; private set; }

        public override void Draw(SKCanvas canvas, SKRect box, float opacity) => Drawn++;
    }
}
