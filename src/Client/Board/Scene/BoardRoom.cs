using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// How much of the screen the board may take. It steps back for what appears above and below it, and stays there until
/// the level ends: words that came and went with every button would be hard to read.
/// </summary>
sealed class BoardRoom(WordRegionBase board)
{
    const float Seconds = 0.25f;

    /// <summary>A wide window gives it more than the canvas.</summary>
    const float Narrowest = 1000, Widest = 1500, Beside = 40;

    /// <summary>Between the tray and its neighbours: both have a lip.</summary>
    const float Clear = 10;

    /// <summary>What it gains above where nothing but the title stands there.</summary>
    const float Headroom = 80;

    Shape shape;
    (float Above, float Below) taken;
    Tween? moving;

    /// <summary>Where the tray ends, from the upper edge of the screen: y points up.</summary>
    public float TrayEdge => board.Object.Y - TrayHeight / 2;

    /// <summary>The tray's other edge.</summary>
    public float TrayTop => board.Object.Y + TrayHeight / 2;

    float TrayHeight => board.SafeArea.Height * board.Object.Scale.Y;

    /// <param name="above">How far things reach down from the upper edge; 0 for none.</param>
    /// <param name="below">How far they reach up from the middle of the preview's row; 0 for none.</param>
    /// <param name="hasCorners">What else stands in the upper rows has gone to the window's corners.</param>
    public void Fit(Shape now, float above, float below, bool hasCorners)
    {
        var needed = (Above: Math.Max(taken.Above, above), Below: Math.Max(taken.Below, below));
        var width = Math.Clamp(board.Object.Stage.Screen.View.X - 2 * Beside, Narrowest, Widest);
        var isSameWindow = now == shape && width == board.Object.Width;
        if (isSameWindow && needed == taken)
            return;

        var (place, isSeen) = (board.Object, isSameWindow && board.CellSize > 0);
        var (y, cell) = (place.Y, board.CellSize * place.Scale.Y);
        (shape, taken) = (now, needed);

        var (middle, half) = (shape.Pick(476, 612, 740), shape.Pick(470, 760, 1000) / 2);
        var top = Math.Max(middle - half - (hasCorners ? Headroom : 0), taken.Above + Clear + Tray.Margin);
        var preview = shape.Height - LevelPlace.PreviewY(shape);
        var bottom = Math.Min(middle + half, preview - taken.Below - Clear - Tray.Margin);
        moving?.Finish();
        (place.Size, place.Y) = (new(width, bottom - top), -(top + bottom) / 2);
        if (isSeen)
        {
            moving = place.Sequence()
                .Append(place.MoveY(place.Y, Seconds, Ease.OutCubic, from: y))
                .Join(place.Grow(1, Seconds, Ease.OutCubic, from: cell / board.CellSize));
            (place.Y, place.Scale) = (y, new(cell / board.CellSize));
        }
    }
}
