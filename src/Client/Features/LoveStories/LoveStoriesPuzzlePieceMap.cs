using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.LoveStories;

/// <summary>
/// Shows the picture of a story in a frame. Sealed letters hide the pieces that the player hasn't won.
/// </summary>
public sealed class LoveStoriesPuzzlePieceMap : Painting
{
    const int Side = 3;

    readonly List<LovePiece> puzzlePieces = [];

    protected override object? State => Assets;

    LoveStoriesPuzzleAssets? Assets { get; set => Change(ref field, value); }

    public static LoveStoriesPuzzlePieceMap Add(SceneObject place)
    {
        var map = PictureFrame.Around(place, LoveArt.RoseFelt).Add(new LoveStoriesPuzzlePieceMap());
        var cell = map.Object.Width / Side;
        for (var i = 0; i < LoveStoriesEventHandler.PuzzlePieceCount; i++)
        {
            var position = new Vector2(i % Side - 1, 1 - i / Side) * cell;
            map.puzzlePieces.Add(new(new($"Piece{i}", map.Object) { Position = position, Size = new(cell) }));
        }

        return map;
    }

    public SceneObject GetPieceTransform(string pieceID) => puzzlePieces[int.Parse(pieceID)].Place;

    /// <summary>Shows a story as it was before a certain piece was won.</summary>
    /// <param name="progress">Null for a story that the player hasn't begun.</param>
    public void SetUpExcept(
        LoveStoriesPuzzleAssets? assets, LoveStoriesProgress.PuzzleProgress? progress, string? exceptPieceID = null)
    {
        Assets = progress == null ? null : assets;
        foreach (var (i, piece) in puzzlePieces.Index())
            piece.Reset(isOpen: progress?.FinishedPieces.GetValueOrDefault($"{i}") > ($"{i}" == exceptPieceID ? 1 : 0));
    }

    /// <summary>Opens the letter over a piece. If it was open already, its place blinks.</summary>
    public void Show(WonPiece won) => puzzlePieces[int.Parse(won.ID)].Show(won.IsDuplicate);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var picture = Assets?.LoadPicture();
        if (picture != null)
            Pictures.ShowPainting(canvas, picture, picture.Info.Rect, box);
    }
}

/// <summary>The letter over one ninth of a picture.</summary>
public sealed class LovePiece
{
    readonly SceneObject cover, frame;

    public LovePiece(SceneObject place)
    {
        Place = place;
        cover = new("Letter", place) { Size = place.Size };
        cover.Add(new Painting(LoveArt.Cover, margin: 2, state: "sealed letter"));
        frame = new("Duplicate", place, active: false) { Size = place.Size, IsCalm = true };
        frame.Add(new Painting(LoveArt.Frame, margin: 30, state: "duplicate's frame"));
    }

    public SceneObject Place { get; }

    public void Reset(bool isOpen)
    {
        cover.StopTweens();
        frame.StopTweens();
        cover.IsOn = !isOpen;
        cover.Scale = Vector2.One;
        cover.GetOrAdd<Group>().Alpha = 1;
        frame.IsOn = false;
    }

    public void Show(bool duplicate)
    {
        Place.SiblingIndex = Place.Parent!.Children.Count - 1;
        if (duplicate)
        {
            frame.IsOn = true;
            frame.Fade(1, 0.8f, from: 0).Yoyo();
            return;
        }

        Sparks.Burst(Place, reach: 2.5f);
        cover.Grow(1.35f, 0.5f);
        cover.Fade(0, 0.5f).Then(() => cover.IsOn = false);
    }
}
