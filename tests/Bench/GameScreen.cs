using System.Numerics;
using Glyphora.Engine;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>As many things, of the same sizes and kinds, as a level in play has.</summary>
sealed class GameScreen
{
    const int Tiles = 44, Letters = 7;

    static readonly TextStyle Ink = new(84, new(0x3B, 0x2A, 0x20));
    static readonly TextStyle Chalk = new(42, SKColors.White) { Edge = new(0, 40, 40, 150), EdgeWidth = 2, Drop = 3 };

    readonly List<SceneObject> tiles = [];
    readonly Vector2[] swipe = new Vector2[40];
    readonly Polyline line = new() { Width = 22, Start = SKColors.Orange, End = SKColors.OrangeRed };
    readonly SceneObject clouds;

    public GameScreen()
    {
        var view = Stage.Current.Screen.Canvas;
        Add("sky", default, view).Add(new Painted(Sky));
        clouds = Add("clouds", new(0, 500), new(1300, 400));
        clouds.Add(new Painted((canvas, box) => Disc(canvas, box, SKColors.White.WithAlpha(90))) { Drifts = true });
        Add("land", new(0, -300), new(1080, 1300)).Add(
            new Painted((canvas, box) => Disc(canvas, SKRect.Inflate(box, 300, 0), SKColors.SeaGreen)));

        Add("tray", new(0, 300), new(1050, 700)).Add(new Painted(Plate, margin: 40));
        for (var i = 0; i < Tiles; i++)
        {
            var tile = Add("tile", new(-440 + i % 9 * 110, 560 - i / 9 * 110), new(100));
            var letter = $"{(char)('A' + i % 20)}";
            tile.Add(new Painted((canvas, box) =>
            {
                Plate(canvas, box);
                new Lettering().WriteLetter(canvas, letter, new(box.MidX, box.MidY), Ink);
            }, margin: 16, key: letter));
            tiles.Add(tile);
        }

        Add("wheel", new(0, -520), new(700)).Add(
            new Painted((canvas, box) => Disc(canvas, box, SKColors.Linen), margin: 40));
        Add("swipe", new(0, -520), default).Add(line);
        for (var i = 0; i < Letters; i++)
        {
            var place = Vector2.Transform(new(0, 234), Matrix3x2.CreateRotation(i * MathF.Tau / Letters));
            var letter = Add("letter", place - new Vector2(0, 520), new(150));
            letter.Rotation = i * 3 - 10;
            letter.Add(new Label($"{(char)('A' + i)}", Ink with { Size = 126 }));
        }

        for (var i = 0; i < 12; i++)
        {
            var balance = Add("balance", new(-440 + i % 4 * 290, 880 - i / 4 * 90), new(200, 70));
            balance.Add(new Painted(Plate, margin: 10, key: "balance"));
            new SceneObject("coin", balance) { Position = new(-80, 0), Size = new(70) }.Add(new Picture("fox"));
            new SceneObject("amount", balance) { Size = new(180, 60) }.Add(new Label($"{i * 137:N0}", Chalk));
        }
    }

    /// <summary>Half the tiles fly about, the clouds drift and the swipe follows the finger.</summary>
    public void Move(float seconds)
    {
        clouds.X = seconds * 6;
        for (var i = 0; i < tiles.Count; i += 2)
            tiles[i].Position += new Vector2(MathF.Sin(seconds * 9 + i), MathF.Cos(seconds * 7 + i)) * 4;

        for (var i = 0; i < swipe.Length; i++)
            swipe[i] = new Vector2(MathF.Sin(i * 0.1f + seconds), MathF.Cos(i * 0.13f)) * 234;
        line.Set(swipe);
    }

    static SceneObject Add(string name, Vector2 at, Vector2 size) => new(name) { Position = at, Size = size };

    static void Plate(SKCanvas canvas, SKRect box)
    {
        using var shadow = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Black.WithAlpha(90), MaskFilter = shadow };
        canvas.DrawRoundRect(box, 20, 20, paint);
        (paint.MaskFilter, paint.Color) = (null, SKColors.Cornsilk);
        canvas.DrawRoundRect(box, 20, 20, paint);
    }

    static void Disc(SKCanvas canvas, SKRect box, SKColor color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawOval(box, paint);
    }

    static void Sky(SKCanvas canvas, SKRect box)
    {
        using var gradient = SKShader.CreateLinearGradient(
            default, new(0, box.Height), [SKColors.Teal, SKColors.Wheat], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = gradient };
        canvas.DrawRect(box, paint);
    }
}
