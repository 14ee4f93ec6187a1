using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>The picture in its frame, with a paper cover over each piece that is missing.</summary>
public sealed class PuzzleBoard : Painting
{
    readonly List<SceneObject> covers = [];
    PuzzleCollectionHandler? handler;
    string name = "";

    /// <summary>The picture has come, or changed.</summary>
    public event Action? Loaded;

    /// <summary>Null while its file is missing.</summary>
    public SKImage? Picture { get; private set; }

    public bool HasSeams { get; init; } = true;

    public float CellSize => Object.Width / PuzzleArt.Side;

    public static PuzzleBoard Add(SceneObject place, bool hasSeams = true)
    {
        var board = PictureFrame.Around(place).Add(new PuzzleBoard { HasSeams = hasSeams, Margin = 2 });
        for (var i = 0; i < PuzzleCollectionHandler.Pieces; i++)
        {
            var (index, cell) = (i, board.CellSize);
            var cover = new SceneObject($"Cover{i}", board.Object, active: false) { Size = new(cell) };
            cover.Position = new Vector2(i % PuzzleArt.Side - 1, 1 - i / PuzzleArt.Side) * cell;
            cover.Add(
                new Painting((canvas, look, box) => PuzzleArt.Cover(canvas, look, box, index), cell / 3, ("paper", i)));
            board.covers.Add(cover);
        }

        return board;
    }

    public SceneObject CoverOf(int piece) => covers[piece];

    public void Show(PuzzleCollectionHandler puzzle, string pictureName, Func<int, bool> isCovered)
    {
        handler?.PictureArrived -= TakeArrival;
        (handler, name) = (puzzle, pictureName);
        handler.PictureArrived += TakeArrival;
        Load();
        foreach (var (piece, cover) in covers.Index())
            cover.IsOn = isCovered(piece);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        PuzzleArt.Whole(canvas, look, box, Picture, HasSeams);

    protected override void OnDestroy()
    {
        base.OnDestroy();
        handler?.PictureArrived -= TakeArrival;
        Picture?.Dispose();
    }

    /// <summary>Once: a file that is no picture would else be asked for again and again.</summary>
    void TakeArrival()
    {
        handler!.PictureArrived -= TakeArrival;
        if (Picture == null && !IsDestroyed)
            Load();
    }

    void Load()
    {
        Picture?.Dispose();
        Picture = handler!.LoadPicture(name);
        Repaint();
        Loaded?.Invoke();
    }
}
