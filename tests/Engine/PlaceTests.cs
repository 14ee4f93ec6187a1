/*
 * Checks where objects lie when they are anchored, given a new parent, turned or scaled, and how
 * their places map to pixels. The tests set up small trees with known numbers and compare
 * positions worked out by hand. Positions have their origin in the middle and y pointing up,
 * whereas pixels start in the top left corner with y pointing down.
 */
using System.Numerics;

namespace Glyphora.Engine.Tests;

public class PlaceTests
{
    readonly Stage stage = new();

    [Fact]
    public void Anchors_hold_to_the_parent_when_it_grows()
    {
        var parent = new SceneObject("parent") { Size = new(400, 200) };
        var corner = new SceneObject("corner", parent) { Anchor = new(1, 1), Position = new(-50, -30), Size = new(20) };
        var filling = new SceneObject("filling", parent).Fill(left: 10, top: 20, right: 30, bottom: 40);

        // The anchor is the parent's top right corner, (200, 100), so the position gives (150,
        // 70).
        Assert.Equal(new Vector2(150, 70), corner.LocalPosition);
        // The margins leave 400 - 10 - 30 = 360 by 200 - 20 - 40 = 140, and their imbalance shifts
        // the middle by (-10, 10).
        Assert.Equal(new Vector2(360, 140), filling.Size);
        Assert.Equal(new Vector2(-10, 10), filling.LocalPosition);

        parent.Size = new(800, 200);
        Assert.Equal(new Vector2(350, 70), corner.LocalPosition);
        Assert.Equal(new Vector2(760, 140), filling.Size);
    }

    [Fact]
    public void A_new_parent_leaves_it_where_it_is_on_the_screen()
    {
        var house = new SceneObject("house") { Position = new(100, 50), Rotation = 90, Scale = new(2) };
        var cat = new SceneObject("cat") { Position = new(300, 0), Rotation = 30, Scale = new(3, 1) };

        cat.MoveTo(house);
        // World positions are in larger units, so they are multiplied by WorldUnit before
        // comparing.
        Assert.Equal(300, cat.WorldPosition.X * SceneObject.WorldUnit, 0.01f);
        Assert.Equal(0, cat.WorldPosition.Y * SceneObject.WorldUnit, 0.01f);
        // To look the same inside the house, the cat takes 30 - 90 = -60 degrees and a scale of 3
        // / 2 = 1.5.
        Assert.Equal(-60, cat.Rotation, 0.01f);
        Assert.Equal(1.5f, cat.Scale.X, 0.01f);

        cat.Position = default;
        Assert.Equal(house.WorldPosition, cat.WorldPosition);
    }

    [Fact]
    public void Points_are_tested_through_turned_and_scaled_parents()
    {
        var parent = new SceneObject("parent") { Rotation = 90, Scale = new(2) };
        var child = new SceneObject("child", parent) { Size = new(100, 20) };
        // Turned and doubled, the child is 40 wide and 200 high, so 90 upwards is inside and 90
        // sideways is not.
        Assert.True(child.Covers(new(0, 90)));
        Assert.False(child.Covers(new(90, 0)));
    }

    [Fact]
    public void The_window_shows_1080_units_across_with_y_pointing_up()
    {
        Assert.Equal(new Vector2(-540, 960), stage.Screen.FromPixels(default));
        Assert.Equal(new Vector2(540, 960), stage.Screen.ToPixels(default));
    }

    [Fact]
    public void A_camera_knows_where_in_the_window_a_point_of_the_world_is()
    {
        var camera = new SceneObject("camera") { Position = new(300, 0) }.Add(new Camera { Zoom = 2 });
        var flower = new Vector2(4, 2.5f); // a hundred units to the right of the camera
        // The flower is (100, 250) units from the camera; zoomed twice that is (200, 500), hence
        // (540 + 200, 960 - 500).
        AssertNear(new(740, 460), camera.ToPixels(flower));
        AssertNear(flower, camera.FromPixels(new(740, 460)));

        static void AssertNear(Vector2 expected, Vector2 actual) =>
            Assert.Equal(0, Vector2.Distance(expected, actual), 0.001f);
    }
}
