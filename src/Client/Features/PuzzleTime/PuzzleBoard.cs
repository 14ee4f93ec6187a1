using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>Shows the picture in its frame. Paper covers the pieces that are missing.</summary>
public sealed class PuzzleBoard : Painting
{
    readonly List<SceneObject> covers = [];
    PuzzleCollectionHandler? handler;
    string name = "";

    /// <summary>Raised when the picture has arrived or changed.</summary>
    public event Action? Loaded;

    /// <summary>The picture; null while its file is missing.</summary>
    public SKImage? Picture { get; private set; }

    public bool HasSeams { get; init; } = true;

    public float CellSize => Object.Width / PuzzleArt.Side;

    public static PuzzleBoard Add(SceneObject place, bool hasSeams = true)
    {
        var board = PictureFrame.Around(place).Add(new PuzzleBoard { HasSeams = hasSeams, Margin = 2 });
        for (var i = 0; i < PuzzleCollectionHandler.Pieces; i++)
        {
            var index = i;
            var cell = board.CellSize;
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
        handler = puzzle;
        name = pictureName;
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

    /// <summary>
    /// Loads the picture when its file has arrived. This is tried only once, because a file that isn't a picture would
    /// be requested again and again.
    /// </summary>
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
