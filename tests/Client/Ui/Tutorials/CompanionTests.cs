/*
 * Checks that what is tied to a target follows it: a card through KeepBeside, and a PointingHand
 * that also changes its side. Both tests move the target or the window, let frames pass and
 * compare places in world coordinates, whose origin is the middle of the screen.
 */
using System.Numerics;

namespace Glyphora.Client.Tests;

/// <summary>What points at something that moves, above all since the window gets another shape.</summary>
public class CompanionTests : GameFixture
{
    /// <summary>
    /// A field's initializer runs before the base constructor, so the host is there as soon as the
    /// fixture asks for it.
    /// </summary>
    readonly HeadlessHost host = new();

    protected override IHost Host => host;

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1080, 1440)]
    [InlineData(1080, 2520)]
    public void A_card_stands_beside_its_button_in_the_very_frame_in_which_the_window_changes(int width, int height)
    {
        var screen = new SceneObject("Screen");
        screen.Add(new Shaped(shape => screen.Size = new(Stage.Screen.View.X, shape.Height)));
        var row = new SceneObject("Row", screen)
        {
            AnchorMin = new(0, 1), AnchorMax = new(1, 1), SizeDelta = new(0, 100),
        };
        row.Add(new RowLayout { Alignment = new(1, 0.5f) }); // its last button is in the window's corner
        var button = new SceneObject("Button", row) { Size = new(100) };

        // The window's scale of 0.5 shows that places are converted: the 300 that the card keeps
        // below its button are 150 in the world.
        var card = new SceneObject("Card", new("Window") { Position = new(30, 40), Scale = new(0.5f) });
        card.KeepBeside(button, at => card.Position = at - new Vector2(0, 300));
        var bubble = new SceneObject("Bubble", card) { Size = new(100) };
        bubble.Rise(by: 200, seconds: 1);
        Frames(2);

        host.Size = new(width, height);
        // A single frame, so the card may not lag behind the button by even one.
        Frames(1);
        // The row is centred on the upper edge, so the button's middle is 50 in from the side but
        // not down from the top.
        var corner = new Vector2(Stage.Screen.View.X / 2 - 50, Stage.Screen.Canvas.Y / 2);
        AssertNear(corner, button.AtWorld(default));
        AssertNear(corner - new Vector2(0, 150), card.AtWorld(default));
        Seconds(1);
        // The bubble has risen by 200 in the card's units, which is 100 in the world: -150 + 100 =
        // -50.
        AssertNear(corner - new Vector2(0, 50), bubble.AtWorld(default));

        var other = new SceneObject("Other") { Position = new(-100, 50) };
        // A second call replaces the first target. Once that one is destroyed, the card stays
        // where it last was.
        card.KeepBeside(other, at => card.Position = at);
        other.X = -200;
        Frames(1);
        AssertNear(new(-200, 50), card.AtWorld(default));
        other.Destroy();
        Frames(2);
        AssertNear(new(-200, 50), card.AtWorld(default));
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_hand_changes_sides_with_its_target()
    {
        var target = new SceneObject("Target") { Y = 400, Size = new(100) };
        var hand = PointingHand.Add(new("Above"), target, comesFromBelow: () => target.Y > 0);
        var picture = hand.Find<Artwork>()!;
        foreach (var (y, name, side) in new[] { (400, "hand", -1), (-400, "hand-down", 1) })
        {
            target.Y = y;
            Frames(1);
            var ways = new List<float>();
            for (var frame = 0; frame < 60; frame++)
            {
                Frames(1);
                // The side turns the distance positive, whether the hand is below its target (-1)
                // or above it (1).
                ways.Add(side * (picture.Object.AtWorld(default).Y - y));
            }

            Assert.Equal(name, picture.Name);
            // The target's edge is 50 from its middle, so the picture's middle swings between 75
            // and 109 from that edge.
            Assert.Equal(125, ways.Min(), 1f); // the fingertip touches the edge
            Assert.Equal(159, ways.Max(), 1f);
        }
    }

    static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.5f, $"{actual} isn't {expected}.");
}
