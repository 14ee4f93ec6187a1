using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Decides how much of the screen the board may take. It shrinks when something appears above or below it, and stays
/// small until the level ends or the window gets another shape: a board that changed its size with every button would
/// be hard to read.
/// </summary>
sealed class BoardRoom(WordRegionBase board)
{
    const float Seconds = 0.25f;

    /// <summary>
    /// The limits of the board's width, and the margin beside it. In a wide window the board may be wider than the
    /// canvas.
    /// </summary>
    const float Narrowest = 1000, Widest = 1500, Beside = 40;

    /// <summary>The gap between the tray and what stands above or below it.</summary>
    const float Clear = 10;

    /// <summary>How much higher the board may reach where only the title stands above it.</summary>
    const float Headroom = 80;

    Shape shape;
    (float Above, float Below) taken;
    float rest;
    Tween? moving;

    /// <summary>The tray's lower edge, measured from the top of the screen. Y points up, so this is negative.</summary>
    public float TrayEdge => board.Object.Y - TrayHeight / 2;

    /// <summary>The tray's upper edge, measured in the same way.</summary>
    public float TrayTop => board.Object.Y + TrayHeight / 2;

    /// <summary>The same without the board's motions, such as its rise after the last word.</summary>
    public float RestingTop => rest + TrayHeight / 2;

    public float TrayWidth => board.SafeArea.Width * board.Object.Scale.X;

    float TrayHeight => board.SafeArea.Height * board.Object.Scale.Y;

    /// <param name="above">How far things reach down from the upper edge; 0 for none.</param>
    /// <param name="below">How far they reach up from the middle of the preview's row; 0 for none.</param>
    /// <param name="hasCorners">
    /// Whether everything in the upper rows except the title stands in the window's corners.
    /// </param>
    public void Fit(Shape now, float above, float below, bool hasCorners)
    {
        var width = Math.Clamp(board.Object.Stage.Screen.View.X - 2 * Beside, Narrowest, Widest);
        var isSameWindow = now == shape && width == board.Object.Width;
        var needed = isSameWindow
            ? (Math.Max(taken.Above, above), Math.Max(taken.Below, below))
            : (above, below);
        if (isSameWindow && needed == taken)
            return;

        var place = board.Object;
        var isSeen = isSameWindow && board.CellSize > 0;
        var y = place.Y;
        var cell = board.CellSize * place.Scale.Y;
        shape = now;
        taken = needed;

        var (middle, half) = (shape.Pick(476, 612, 740), shape.Pick(470, 760, 1000) / 2);
        var top = Math.Max(middle - half - (hasCorners ? Headroom : 0), taken.Above + Clear + Tray.Margin);
        var preview = shape.Height - LevelPlace.PreviewY(shape);
        var bottom = Math.Min(middle + half, preview - taken.Below - Clear - Tray.Margin);
        moving?.Finish();
        place.Size = new(width, bottom - top);
        place.Y = rest = -(top + bottom) / 2;
        if (isSeen)
        {
            moving = place.Sequence()
                .Append(place.MoveY(place.Y, Seconds, Ease.OutCubic, from: y))
                .Join(place.Grow(1, Seconds, Ease.OutCubic, from: cell / board.CellSize));
            place.Y = y;
            place.Scale = new(cell / board.CellSize);
        }
    }
}
