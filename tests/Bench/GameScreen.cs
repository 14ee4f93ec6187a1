/*
 * Builds a fixed, crowded scene from the client's own painters and components, for DrawingFigures
 * to draw again and again. The constructor lays everything out once, mostly through Show, which
 * wraps a painter in an object of its own. Apart from the landscape, the scene changes through
 * Move, which takes a running time in seconds, shifts tiles and hands the time on to Swipe. Swipe
 * then sets its points and asks to be painted again.
 */
using System.Numerics;
using Glyphora.Client;
using Glyphora.Client.Painters;
using Glyphora.Engine;
using SkiaSharp;
using RoundButton = Glyphora.Client.RoundButton;

namespace Glyphora.Bench;

/// <summary>A level in play, as full as levels get.</summary>
sealed class GameScreen
{
    const int Tiles = 44, Letters = 7;
    const float WheelY = -520;

    readonly List<SceneObject> tiles = [];
    readonly Swipe swipe = new();

    public GameScreen()
    {
        Landscape = new SceneObject("landscape");
        Landscape.Add(new Landscape());
        Show("tray", new(0, 300), new(1050, 620), Tray.Paint, margin: 60);
        // Fills rows of nine, 110 apart. Tile 10, for example, is in column 1 of row 1, at (-330,
        // 430). The 44 tiles make four full rows and one of eight.
        for (var i = 0; i < Tiles; i++)
        {
            var letter = $"{(char)('A' + i % 20)}";
            tiles.Add(Show("tile", new(-440 + i % 9 * 110, 540 - i / 9 * 110), new(100), (canvas, look, box) =>
                Tile.Letter(canvas, look, box, letter), margin: 16, letter));
        }

        Show("wheel", new(0, WheelY), new(2 * LetterWheel.Radius), (canvas, look, box) =>
            LetterWheel.Plate(canvas, look, box.Centre), margin: 60);
        new SceneObject("swipe") { Y = WheelY }.Add(swipe);
        for (var i = 0; i < Letters; i++)
        {
            // The painter must capture locals made anew in each turn. A for loop has a single i
            // for all its lambdas, so one that ran after the loop would see 7.
            var letter = $"{(char)('A' + i)}";
            // Turns a point 234 from the centre by a seventh of a circle per letter. Swipe uses
            // the same radius and step.
            var place = Vector2.Transform(new(0, 234), Turn(i));
            var isLit = i % 2 == 1;
            var tile = Show("letter", place + new Vector2(0, WheelY), new(150), (canvas, look, box) =>
            {
                if (isLit)
                    LetterWheel.Light(canvas, look, box.Centre, 105);
                LetterWheel.Letter(canvas, look, box.Centre, letter, 105, isLit);
            }, margin: 10);
            // Gives each letter a tilt of its own, from -10 for the first to 8 for the last, so
            // that they are drawn rotated.
            tile.Rotation = i * 3 - 10;
        }

        for (var i = 0; i < 6; i++)
        {
            var amount = $"{i * 1037:N0}";
            Show("balance", new(-350 + i % 3 * 350, 880 - i / 3 * 90), new(230, 64), (canvas, look, box) =>
                Balance.Paint(canvas, look, box, "coin", amount), margin: 20);
        }

        var list = new SceneObject("list") { Y = 300, Size = new(900, 300) };
        list.Add(new Mask { Softness = new(0, 40), Radius = 30 });
        // The rows' places run from 200 to -200, which is more than the list's height of 300, so
        // the mask has something to cut off.
        for (var i = 0; i < 5; i++)
        {
            var row = new SceneObject("row", list) { Y = 200 - i * 100, Size = new(900, 90) };
            row.Add(new Sheet(SKColors.White.WithAlpha(60)) { Radius = 20 });
            row.Add(new Label($"Row {i}", Theme.Skin.Body));
            new SceneObject("clock", row) { X = 380, Size = new(80) }
                .Add(new Picture("bell"));
        }

        foreach (var x in new[] { -436, 436 })
        {
            foreach (var y in new[] { -295, 0, 295 })
            {
                new SceneObject("tool") { Position = new(x, WheelY + y), Size = new(136) }
                    .Add(new RoundButton { Picture = "light-bulb", Price = "120" });
            }
        }
    }

    /// <summary>The background, whose clouds and pollen never stand still.</summary>
    public SceneObject Landscape { get; }

    /// <summary>Half the tiles fly about and the swipe follows the finger.</summary>
    public void Move(float seconds)
    {
        // Adds to the position instead of setting it, by at most 4 along each axis in a call, so
        // the path depends on how often this is called. Adding i puts the tiles out of step.
        for (var i = 0; i < tiles.Count; i += 2)
            tiles[i].Position += new Vector2(MathF.Sin(seconds * 9 + i), MathF.Cos(seconds * 7 + i)) * 4;
        swipe.Move(seconds);
    }

    static Matrix3x2 Turn(int letter) => Matrix3x2.CreateRotation(letter * MathF.Tau / Letters);

    static SceneObject Show(
        string name, Vector2 at, Vector2 size, Action<SKCanvas, Look, SKRect> painter, float margin,
        object? state = null)
    {
        var thing = new SceneObject(name) { Position = at, Size = size };
        thing.Add(new Painting(painter, margin, state));
        return thing;
    }

    /// <summary>The line through the letters. It is painted anew in every frame, as it never stands still.</summary>
    sealed class Swipe : Graphic
    {
        /// <summary>
        /// All points are at the origin until the first Move, and isSwiping keeps Draw from
        /// painting them before that.
        /// </summary>
        readonly SKPoint[] points = new SKPoint[5];
        readonly SwipeLine thread = new(Theme.Look);
        bool isSwiping;

        public void Move(float seconds)
        {
            // Sets all points afresh, so that the last one's shift below doesn't add up over
            // frames but stays within 100 of its place on the circle.
            for (var i = 0; i < points.Length; i++)
                points[i] = Geometry.OnCircle(default, 234, i * MathF.Tau / Letters);
            isSwiping = true;
            points[^1].X += MathF.Sin(seconds * 5) * 100;
            Redraw();
        }

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            if (isSwiping)
                thread.Paint(canvas, points, atFinger: true);
        }
    }
}
