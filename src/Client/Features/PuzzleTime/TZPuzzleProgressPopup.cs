/*
 * Shows how far the current picture has come and uncovers the pieces found since the last look.
 * OnEnable does the work each time the popup is enabled: it passes the handler's new pieces to
 * UpdatePuzzleBoard, then sets the reward and the text. It also uses up NewPuzzlePieces and
 * IsStartingAnotherPuzzle on the handler, so each takes effect in one opening.
 */
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>Shows the picture with the pieces that the player has. New pieces appear from under their covers.</summary>
public sealed class TZPuzzleProgressPopup : EventPopup
{
    const int Pieces = PuzzleCollectionHandler.Pieces;
    const float RevealSeconds = 2;

    PuzzleBoard board = null!;
    Label reward = null!, description = null!;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "puzzle_time_upper", "PUZZLE TIME")
            .Close(out _, Close)
            .Own("Board", new(PictureFrame.Size), place => board = PuzzleBoard.Add(place))
            .Row(height: 96, gap: 12, content: row =>
            {
                row.Art(out _, "coin", 96).Number(out reward, size: 76).Spread();
                AddTimer(row, out var timer);
                timer.Ended += () => description.Text = Over;
            })
            .Text(out description, "puzzle_update_desc", "Find puzzle pieces in levels to complete this puzzle!");
        AddPlay(card, out _);
    });

    protected override void OnEnable()
    {
        if (Handler is not PuzzleCollectionHandler puzzle)
            return;

        UpdatePuzzleBoard(puzzle);
        reward.Text = $"{puzzle.CoinReward}";
        if (puzzle.IsStartingAnotherPuzzle)
            description.Text = Texts.Say("puzzle_complete_body", "A new puzzle! Play levels to find the pieces.");
        // Cleared after the text is set, so the next opening doesn't announce the same puzzle as
        // new.
        puzzle.IsStartingAnotherPuzzle = false;
    }

    protected override void GoToLevel()
    {
        if (App.Player.Level != 3) // in this level, a lesson leads the way
            base.GoToLevel();
    }

    void UpdatePuzzleBoard(PuzzleCollectionHandler puzzle)
    {
        // Taken and emptied together, so that these pieces aren't revealed again next time.
        var fresh = puzzle.NewPuzzlePieces;
        puzzle.NewPuzzlePieces = [];
        // New pieces start out covered although the player has them, since the fade below needs a
        // cover to remove.
        board.Show(puzzle, puzzle.CurrentPuzzleName, piece => !puzzle.Has(piece) || fresh.Contains(piece));
        // Indices outside 0 to Pieces - 1 are dropped before CoverOf is asked for them.
        foreach (var cover in fresh.Where(piece => piece is >= 0 and < Pieces).Select(board.CoverOf))
            cover.Fade(0, RevealSeconds).Then(() => cover.IsOn = false);
    }
}
