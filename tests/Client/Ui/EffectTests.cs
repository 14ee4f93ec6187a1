/*
 * Puts visual effects into a scene, lets time pass and looks at what is drawn. Place makes the
 * carrier of an effect, which stands in the middle of the canvas. At and Lights then read single
 * pixels, where black means that nothing is drawn, while Picture tells whether two shots are the
 * same. The tests of the shake and of the gradient spinner read the objects' values instead, since
 * those are exact.
 */
using System.Numerics;
using Glyphora.Client.Spare;
using SkiaSharp;

namespace Glyphora.Client.Tests;

public sealed class EffectTests : GameFixture
{
    [Fact]
    public void Rays_go_out_all_around()
    {
        var rays = Place(400).Add(new UIRadialRays { RayCount = 4, InnerGlowRadius = 0.2f });
        foreach (var turn in new[] { 0, 45 })
        {
            rays.Rotation = turn;
            // Four rays lie 90 degrees apart, so at turn 0 the even steps (0, 90, 180, 270) are
            // lit and at turn 45 the odd ones. The query is lazy: the shots are taken in the
            // comparison below, while this rotation holds.
            var lit = Enumerable.Range(0, 8).Select(step => Lights(step * 45, radius: 150));
            Assert.Equal(Enumerable.Range(0, 8).Select(step => step % 2 == turn / 45), lit);
            Assert.True(Lights(degrees: 20, radius: 20)); // the heart glows between them, too
        }

        // The rays are still turned by 45, so one points this way, but 210 is beyond the 200 that
        // half of the size allows.
        Assert.False(Lights(45, 210));
        rays.Object.Destroy();
        Place(400).Add(new BasicRay());
        Assert.NotEqual(SKColors.Black, At(0, -190));
        Assert.Equal(SKColors.Black, At(150, -190)); // narrow at its source
        Assert.NotEqual(SKColors.Black, At(150, 170));
    }

    [Fact]
    public void A_picture_wobbles_only_when_it_shall()
    {
        var wave = Place(400).Add(new WavyImage("fox") { WaveStrength = 0 });
        var still = Picture();
        Seconds(0.5);
        Assert.Equal(still, Picture());
        wave.WaveStrength = 0.2f;
        Seconds(0.5);
        var bent = Picture();
        Assert.NotEqual(still, bent);
        Seconds(0.5);
        Assert.NotEqual(bent, Picture());
        // Without segments the picture stands still although its strength stays at 0.2.
        wave.WaveSegments = 0;
        still = Picture();
        Assert.NotEqual(bent, still);
        Seconds(0.5);
        Assert.Equal(still, Picture());
    }

    [Fact]
    public void A_gliding_picture_comes_round_again()
    {
        var stars = Place(400).Add(new TextureScrollUV("fox") { ScrollSpeed = new(0.5f, 0.25f) });
        var start = Picture();
        Seconds(1);
        Assert.NotEqual(start, Picture());
        stars.SynchronizeUVs();
        Assert.Equal(start, Picture());
    }

    [Fact]
    public void A_gradient_turns_on_from_half_a_turn()
    {
        var sheet = Place(100).Add(new GradientSheet(new(SKColors.Red, SKColors.Blue, Angle: 175)));
        sheet.Object.Add<UIGradientSpinner>();
        // Stops at the first change, so the check sees a single step: 175 goes on to 185, which is
        // written as -175. The limit of 80 frames ends the loop if the angle never changes.
        for (var i = 0; sheet.Colors.Angle == 175 && i < 80; i++)
            Frames(1);
        Assert.Equal(-175, sheet.Colors.Angle);
    }

    [Fact]
    public void A_shake_leaves_things_where_they_were()
    {
        var thing = Place(100);
        var ends = 0;
        var shake = thing.Add(new ShakeEffect
        {
            ShakePosition = true, ShakeRotate = true, RotationMagnitude = 20, StartDelay = 0.5f,
        });
        shake.PositionFinished += () => ends++;
        shake.RotationFinished += () => ends++;
        // The delay is 0.5 seconds: at 0.4 the thing still rests, at 0.7 it shakes, and at 1.6
        // both parts are over and have told so.
        Seconds(0.4);
        Assert.Equal((Vector2.Zero, 0), (thing.Position, thing.Rotation));
        Seconds(0.3);
        Assert.True(thing.Position != default && thing.Rotation != 0);
        Seconds(0.9);
        Assert.Equal((Vector2.Zero, 0, 2), (thing.Position, thing.Rotation, ends));

        shake.ShakeNow();
        Seconds(0.5);
        // Switching it off in the middle of a shake puts it back at rest, too, but isn't told as
        // an end, so the count stays at 2.
        thing.IsOn = false;
        Assert.Equal((Vector2.Zero, 0, 2), (thing.Position, thing.Rotation, ends));
    }

    [Fact]
    public void A_glint_runs_over_a_sign()
    {
        Place(400).Add(new LoopSpriteShineMat { Radius = 40 });
        Seconds(0.5);
        var bright = Picture();
        Seconds(0.1);
        Assert.NotEqual(bright, Picture());
    }

    [Fact]
    public void A_picture_can_stand_askew()
    {
        var straight = Place(1);
        // The picture is one unit large, so the scale makes it 300 wide, from x 0 to 300 and y 0
        // to -300.
        straight.Scale = new(300);
        straight.Add(new RawImageSkew("fox"));
        var plain = Picture();
        straight.Destroy();
        var skewed = Place(1);
        skewed.Scale = new(300);
        skewed.Add(new RawImageSkew("fox") { SkewAmount = new(0.2f, 0) });
        Assert.NotEqual(plain, Picture());
        Assert.NotEqual(SKColors.Black, At(150, -150)); // it fills its unit, from the middle to the lower right
    }

    static SceneObject Place(float size) => new("Effect") { Size = new(size) };

    bool Lights(float degrees, float radius)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return At(cos * radius, sin * radius) != SKColors.Black;
    }

    /// <summary>
    /// Takes canvas coordinates, with the origin in the middle and y upwards, while pixels count
    /// from the top left: (0, -190) is pixel (540, 1150). Each call takes a new shot.
    /// </summary>
    SKColor At(float x, float y)
    {
        using var picture = SKBitmap.FromImage(Stage.Screen.Shot(new(1080, 1920)));
        return picture.GetPixel((int)(540 + x), (int)(960 - y));
    }

    /// <summary>
    /// A hash of a shot at a quarter of the width and height; the same string means the same
    /// pixels.
    /// </summary>
    string Picture()
    {
        using var picture = SKBitmap.FromImage(Stage.Screen.Shot(new(270, 480)));
        return Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(picture.GetPixelSpan()));
    }
}
