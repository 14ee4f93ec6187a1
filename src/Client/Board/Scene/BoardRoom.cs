using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// How much of the screen the board may take. It steps back for what appears above and below it, and stays there until
/// the level ends: words that came and went with every button would be hard to read.
/// </summary>
sealed class BoardRoom(WordRegionBase board)
{
    const float Width = 1000, Seconds = 0.25f;

    /// <summary>Between the tray and its neighbours: both have a lip.</summary>
    const float Clear = 10;

    Shape shape;
    (float Above, float Below) taken;
    Tween? moving;

    /// <summary>Where the tray begins, from the upper edge of the screen: y points up.</summary>
    public float TrayTop => board.Object.Y + TrayHeight / 2;

    /// <summary>And where it ends.</summary>
    public float TrayEdge => board.Object.Y - TrayHeight / 2;

    float TrayHeight => board.SafeArea.Height * board.Object.Scale.Y;

    /// <param name="above">How far things reach down from the upper edge; 0 for none.</param>
    /// <param name="below">How far they reach up from the middle of the preview's row; 0 for none.</param>
    public void Fit(Shape now, float above, float below)
    {
        var needed = (Above: Math.Max(taken.Above, above), Below: Math.Max(taken.Below, below));
        if (now == shape && needed == taken)
            return;

        var (place, isSeen) = (board.Object, now == shape && board.CellSize > 0);
        var (y, cell) = (place.Y, board.CellSize * place.Scale.Y);
        (shape, taken) = (now, needed);

        var (middle, half) = (shape.Pick(476, 612, 740), shape.Pick(470, 760, 1000) / 2);
        var top = Math.Max(middle - half, taken.Above + Clear + Tray.Margin);
        var preview = shape.Height - LevelPlace.PreviewY(shape);
        var bottom = Math.Min(middle + half, preview - taken.Below - Clear - Tray.Margin);
        moving?.Finish();
        (place.Size, place.Y) = (new(Width, bottom - top), -(top + bottom) / 2);
        if (isSeen)
        {
            moving = place.Sequence()
                .Append(place.MoveY(place.Y, Seconds, Ease.OutCubic, from: y))
                .Join(place.Grow(1, Seconds, Ease.OutCubic, from: cell / board.CellSize));
            (place.Y, place.Scale) = (y, new(cell / board.CellSize));
        }
    }
}
