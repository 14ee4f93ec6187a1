using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Shows an animal on a stamp in a wooden frame. The frame of a month's animal is golden, and a locked animal is a
/// silhouette.
/// </summary>
public sealed class TZDailyChallengeZooTile : PressedButton, IText
{
    /// <summary>The size in which the tile is painted, before it is scaled.</summary>
    const float Size = 200, Rim = 13, Tooth = 15;

    /// <summary>The least size at which a name can be read. A smaller tile has no name, and larger figures.</summary>
    const float SmallestWithName = 140;

    readonly Painting face;

    public TZDailyChallengeZooTile() => face = new(Paint, margin: 24) { IsTouchable = true };

    /// <summary>The animal; null if no more animals come.</summary>
    public ZooTile? Tile { get; private set => Change(ref field, value); }

    public bool IsUnlocked { get; private set => Change(ref field, value); }

    public string Text => Tile == null ? Texts.Say("coming_soon_upper", "COMING SOON")
        : IsUnlocked ? Tile.UpperName
        : $"{Tile.RequiredStars}";

    protected override Painting Face => face;

    /// <param name="lockCompValue">The player's stars that count for this animal.</param>
    public void Setup(ZooTile? tile, int lockCompValue, bool isMonthTileInCollection = false)
    {
        Tile = tile;
        IsInteractable = IsUnlocked = tile != null && (isMonthTileInCollection || lockCompValue >= tile.RequiredStars);
    }

    static SKPath Stamp(SKRect box)
    {
        using var paper = Shapes.Rectangle(box);
        var teeth = (int)(box.Width / Tooth);
        using var holes = Shapes.Circles(
            from tooth in Enumerable.Range(0, teeth + 1)
            let along = (float)tooth / teeth
            from at in new[] { box.At(along, 0), box.At(along, 1), box.At(0, along), box.At(1, along) }
            select (at, Tooth * 0.3f));
        return paper.Op(holes, SKPathOp.Difference);
    }

    void Paint(SKCanvas canvas, Look look, SKRect box) => canvas.Scaled(
        box.Centre, Math.Min(box.Width, box.Height) / Size,
        () => PaintTile(
            canvas, look, Geometry.BoxAround(box.Centre, Size, Size),
            isSmall: Math.Min(box.Width, box.Height) < SmallestWithName));

    void PaintTile(SKCanvas canvas, Look look, SKRect box, bool isSmall)
    {
        var skin = look.Skin;
        using var outline = Shapes.Rounded(box, 22);
        using var backing = Shapes.Rounded(box.Shrunk(Rim), 10);
        canvas.DropShadow(outline, skin.Shadow.Opacity(0.5f), drop: 7, blur: 12);
        if (Tile is { IsOfMonth: true })
            Surfaces.Enamel(canvas, skin.Price, outline);
        else
            Surfaces.WoodFrame(canvas, look, box, 22, Rim);
        canvas.Fill(backing, skin.Wood.Lip.Darker(0.25f));

        var paper = box.Shrunk(Rim + 4);
        using var stamp = Stamp(paper);
        canvas.Fill(stamp, Gradient.Down(paper, skin.Paper.Top, skin.Paper.Bottom));
        var hasName = !isSmall || !IsUnlocked;
        var line = new SKPoint(box.MidX, paper.Bottom - 21);
        var style = new TextStyle(isSmall ? 42 : 30, skin.Ink);
        PaintAnimal(canvas, look, paper.Shrunk(10) with { Bottom = paper.Bottom - (hasName ? 40 : 10) });
        if (Tile != null && !IsUnlocked)
        {
            line.X += 16;
            var star = line.Moved(-look.Letters.Width(Text, style) / 2 - 19, -1);
            ChallengeStar.PaintSmall(canvas, look, star, 12, isLit: true, skin.Price);
            Badge.Locked(canvas, look, box.At(0.9f, 0.1f));
        }

        if (hasName)
            look.Letters.Write(
                canvas, Text, line, Text.Length > 8 ? style with { Size = 24 } : style, paper.Width - 22);
    }

    void PaintAnimal(SKCanvas canvas, Look look, SKRect view)
    {
        using var pane = Shapes.Rounded(view, 6);
        if (Tile == null || !IsUnlocked)
        {
            canvas.Fill(pane, look.Skin.Paper.Shade.Opacity(0.3f));
            using var ink = SKColorFilter.CreateBlendMode(look.Skin.SoftInk, SKBlendMode.SrcIn);
            using var silhouette = new SKPaint { ColorFilter = ink };
            canvas.SaveLayer(silhouette);
            look.Pictures.Show(canvas, Tile?.Picture ?? "zoo/paws", view.Centre, view.Height * 0.92f, shadow: 0);
            canvas.Restore();
            return;
        }

        // Each animal has its own colours of sky and ground, so that a row of them doesn't look monotonous.
        var hue = Tile.Name.Sum(letter => letter) % 5;
        var sky = SKColor.FromHsl(new[] { 195, 42, 165, 18, 215 }[hue], 70, 80);
        using var ground = Shapes.Oval(Geometry.BoxAround(view.At(0.3f + hue * 0.1f, 1.1f), 260, 90));
        canvas.Fill(pane, Gradient.Down(view, sky, sky.Towards(Palette.White, 0.7f)));
        canvas.Within(pane, () => canvas.Fill(ground, SKColor.FromHsl(75 + hue * 10, 42, 62)));
        look.Pictures.Show(canvas, Tile.Picture, view.Centre, view.Height * 1.02f);
    }
}
