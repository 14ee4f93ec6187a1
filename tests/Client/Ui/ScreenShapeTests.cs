/*
 * Checks what follows the window's shape and how places are carried between the game's camera and
 * that of the popups. The fixture is given a headless host held here, so a test can resize the
 * window and let a frame pass for components to follow.
 */
using System.Numerics;
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

/// <summary>What depends on the window's shape, and on the camera through which it is seen.</summary>
public sealed class ScreenShapeTests : GameFixture
{
    readonly HeadlessHost host = new();

    protected override IHost Host => host;

    /// <summary>
    /// The scale grows from 1 at a square to 1.2 at 4:3 and then stays; 1.165 lies about halfway
    /// and gives 1.1. The kind is the known shape that fits the window best, so even a square
    /// counts as 4x3.
    /// </summary>
    [Theory]
    [InlineData(1000, 1000, 1, "4x3")]
    [InlineData(1165, 1000, 1.1f, "4x3")]
    [InlineData(1334, 1000, 1.2f, "4x3")]
    [InlineData(1600, 1000, 1.2f, "16x10")]
    [InlineData(1700, 1000, 1.2f, "17x10")]
    [InlineData(1778, 1000, 1.2f, "16x9")]
    public void Things_follow_the_shape_of_the_window(int width, int height, float scale, string kind)
    {
        var thing = new SceneObject("thing");
        thing.Add<ScaleBasedOnAspectRatio>();
        host.Size = new(width, height);
        Frames(1);
        Assert.Equal(scale, thing.Scale.X, 0.005f);

        var adjusted = thing.Add<Adjusted>();
        Frames(1);
        Assert.Equal(kind, adjusted.Kind);
    }

    [Fact]
    public void A_place_looks_the_same_through_both_cameras()
    {
        var popups = new SceneObject("Popups").Add<TZWindowManager>();
        // While there are no cameras to convert between, the position comes back unchanged.
        Assert.Equal(new(1, 2), ScreenCast.GetObjectPosition(ScreenCastMode.GameToPopup, new(1, 2)));

        var game = new SceneObject("Game") { X = 300 }.Add(new Camera());
        new SceneObject("Camera", popups.Object).Add(new Camera { Zoom = 2 });
        // The game camera stands at 300 pixels, which are 3 units, and the popup camera zooms by
        // 2: (4 - 3) / 2 = 0.5 and 2 / 2 = 1. The way back must give (4, 2) again.
        var there = ScreenCast.GetObjectPosition(ScreenCastMode.GameToPopup, new(4, 2));
        Assert.Equal(new Vector2(0.5f, 1), there);
        Assert.Equal(new Vector2(4, 2), ScreenCast.GetObjectPosition(ScreenCastMode.PopupToGame, there));

        var thing = new SceneObject("thing") { X = 300, Size = new(100) };
        Assert.True(thing.IsFullyVisibleFrom(game));
        // Moved by 540 the thing lies across the edge of the view: partly visible, but no longer
        // fully.
        thing.X += 540;
        Assert.Equal((false, true), (thing.IsFullyVisibleFrom(game), thing.IsVisibleFrom(game)));
        Assert.False(thing.IsVisibleFrom(null));
    }

    /// <summary>
    /// Records which of the shape methods was called, so that the choice made by the base class can
    /// be read.
    /// </summary>
    sealed class Adjusted : BasedOnResolution
    {
        public string Kind { get; private set; } = "";

        protected override void Apply17x10() => Kind = "17x10";

        protected override void Apply16x9() => Kind = "16x9";

        protected override void Apply16x10() => Kind = "16x10";

        protected override void Apply3x2() => Kind = "3x2";

        protected override void Apply4x3() => Kind = "4x3";
    }
}
