using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// Shows a jigsaw's picture in a wooden frame, with the seams between its pieces. Missing pieces are covered with felt.
/// </summary>
public sealed class JigsawFrame : Component
{
    const float Rim = 26;

    /// <summary>The picture shimmers through the felt, so that the player can guess what it will be.</summary>
    const float FeltOpacity = 0.76f;

    /// <summary>
    /// The size with the frame. The picture's own size can be divided into whole units for both ways to cut it.
    /// </summary>
    public static readonly Vector2 Size = new(750 + 2 * Rim, 882 + 2 * Rim);

    readonly SceneObject covers, sparks;
    readonly Painting picture, seams;
    JigsawRecord? record;
    SKImage? texture;
    int pieces = 30;

    JigsawFrame(SceneObject place)
    {
        Layer("Shadow", 0).Add(new Painting(PaintShadow, margin: 40, state: "jigsaw's shadow"));
        picture = Layer("Picture", Rim).Add(new Painting(PaintPicture));
        seams = Layer("Seams", Rim).Add(new Painting(PaintSeams));
        covers = Layer("Covers", Rim);
        covers.Add(new Group { Alpha = FeltOpacity });
        Layer("Frame", 0).Add(new Painting(PaintFrame, margin: 4, state: "jigsaw's frame"));
        sparks = Layer("Sparks", 0);

        SceneObject Layer(string name, float inset) => new(name, place) { Size = Size - new Vector2(2 * inset) };
    }

    public SceneObject Seams => seams.Object;

    public bool IsGrey
    {
        get;
        set
        {
            field = value;
            picture.Repaint();
        }
    }

    public static JigsawFrame Add(Flow flow)
    {
        var place = flow.Put("Jigsaw", Size.X, Size.Y);
        return place.Add(new JigsawFrame(place));
    }

    /// <summary>
    /// Shows a jigsaw. If its picture is missing, it is downloaded and shown as soon as it has arrived.
    /// </summary>
    public void Show(JigsawRecord shown, int totalPieces)
    {
        record = shown;
        pieces = totalPieces;
        texture = shown.GetTexture();
        if (texture == null)
            shown.Download();
        picture.Repaint();
        seams.Repaint();
        foreach (var cover in covers.Children.ToList())
            cover.DestroyNow();
    }

    /// <summary>Covers a piece with felt.</summary>
    public SceneObject Cover(int piece)
    {
        var whole = Geometry.BoxAround(default, covers.Width, covers.Height);
        var (cell, sides) = Cut(whole, piece);
        var cover = new SceneObject($"Cover {piece}", covers)
        {
            Position = new(cell.MidX, -cell.MidY), Size = new(cell.Width, cell.Height),
        };
        cover.Add(new Painting(PaintCover, MathF.Ceiling(cell.Width * PuzzlePiece.Reach + 4), ("cover", sides)));
        return cover;

        void PaintCover(SKCanvas canvas, Look look, SKRect box)
        {
            using var outline = PuzzlePiece.Outline(box, sides);
            PuzzlePiece.Felt(canvas, look, outline);
            if (sides.Top == Joint.Ear || sides.Bottom == Joint.Ear) // so that neighbours differ a little
                canvas.Fill(outline, look.Skin.Felt.Shade.Opacity(0.14f));
        }
    }

    /// <summary>Lets the felt rise and disappear in a burst of colours.</summary>
    public void Uncover(SceneObject cover, float seconds)
    {
        const float life = 0.8f;
        cover.SiblingIndex = covers.Children.Count - 1;
        cover.Grow(1.25f, seconds, Ease.OutQuad);
        cover.Fade(0, seconds).Then(cover.Destroy);

        var burst = new SceneObject("Burst", sparks) { Position = cover.Position };
        burst.Add(new Particles(PaintSpark)
        {
            Life = (0.4f, life), Speed = (240, 620), Drag = 4, Size = (20, 40), Sizes = [1, 1, 0], Spin = (-300, 300),
            Tints = [.. JigsawPuzzlePieceCell.ColorCodes, SKColors.White],
        }).Emit(22);
        burst.Sequence().Wait(life).Call(burst.Destroy);
    }

    protected override void OnUpdate()
    {
        // Looking for the picture reads the disk, so this isn't done in every frame.
        if (texture == null && Stage.Clock.Frame % 15 == 0 && (texture = record?.GetTexture()) != null)
            picture.Repaint();
    }

    (SKRect Cell, PuzzleSides Sides) Cut(SKRect whole, int piece)
    {
        var (across, lines) = JigsawPuzzleLayout.GridOf(pieces);
        var type = JigsawPuzzleLayout.GetPuzzlePieceLayoutType(piece, pieces);
        return (PuzzlePiece.Cell(whole, piece - 1, across, lines), JigsawPuzzleLayout.ShapeOf(type).Sides);
    }

    void PaintPicture(SKCanvas canvas, Look look, SKRect box)
    {
        using var grey = SKColorFilter.CreateColorMatrix(
            [0.3f, 0.59f, 0.11f, 0, 0, 0.3f, 0.59f, 0.11f, 0, 0, 0.3f, 0.59f, 0.11f, 0, 0, 0, 0, 0, 1, 0]);
        using var paint =
            new SKPaint { Color = look.Skin.Paper.Inset.WithAlpha(255), ColorFilter = IsGrey ? grey : null };
        canvas.DrawRect(box, paint);
        if (texture != null)
            Pictures.ShowPainting(canvas, texture, texture.Info.Rect, box, paint);
    }

    void PaintSeams(SKCanvas canvas, Look look, SKRect box)
    {
        // The outlines of every other piece contain all seams.
        var (across, lines) = JigsawPuzzleLayout.GridOf(pieces);
        foreach (var piece in Enumerable.Range(0, across * lines).Where(i => (i / across + i % across) % 2 == 0))
        {
            var (cell, sides) = Cut(box, piece + 1);
            using var outline = PuzzlePiece.Outline(cell, sides);
            PuzzlePiece.Seam(canvas, outline);
        }
    }

    static void PaintShadow(SKCanvas canvas, Look look, SKRect box)
    {
        using var outline = Shapes.Rounded(box, Rim);
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.4f), drop: 12, blur: 20);
        canvas.DropShadow(outline, look.Skin.Wood.Lip, drop: 7, blur: 0);
    }

    static void PaintFrame(SKCanvas canvas, Look look, SKRect box)
    {
        Surfaces.WoodFrame(canvas, look, box, radius: Rim + 6, rim: Rim);
        using var opening = Shapes.Rounded(box.Shrunk(Rim + 2), 4);
        canvas.Stroke(opening, look.Skin.Wood.Line.Opacity(0.7f), 3);
    }

    static void PaintSpark(SKCanvas canvas, SKRect box)
    {
        using var star = Shapes.Star(box.Centre, box.Width / 2);
        canvas.Fill(star, SKColors.White);
    }
}
