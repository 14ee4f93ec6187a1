/*
 * Pays out a finished puzzle and leads on to the next one. OnStart fills the card from the event's
 * handler, and the button runs OnClicked_Collect, which takes the reward, plays the coins and then
 * closes or calls ShowNext. OnStart and OnClicked_Collect first test that Handler is a
 * PuzzleCollectionHandler, because the picture and the reward come from it.
 */
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>Shows the finished picture and pays its reward. Then the next picture opens.</summary>
public sealed class TZPuzzleCompletePopup : EventPopup
{
    PuzzleBoard board = null!;
    Artwork coin = null!;
    Label reward = null!;
    PushButton collectButton = null!;
    CloseButton closeButton = null!;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "puzzle_complete_upper", "PUZZLE COMPLETE!", Tone.Alert)
        .Close(out closeButton, Close)
        .Own("Board", new(PictureFrame.Size), place => board = PuzzleBoard.Add(place, hasSeams: false))
        .Row(height: 120, gap: 12, content: row =>
        {
            row.Art(out coin, "coin", 120).Number(out reward).Spread();
            AddTimer(row, out _);
        })
        .Primary(out collectButton, "collect_upper", "COLLECT", OnClicked_Collect));

    protected override void OnStart()
    {
        if (Handler is not PuzzleCollectionHandler puzzle)
            return;

        // Shows LastPuzzleName, whereas the progress popup shows CurrentPuzzleName. No piece
        // counts as covered here.
        board.Show(puzzle, puzzle.LastPuzzleName, isCovered: _ => false);
        reward.Text = $"{puzzle.CoinReward}";
        TZAudioController.Play("EventWon");
        Object.Sequence().Wait(0.3f).Call(() => Sparks.Burst(board.Object, reach: 4))
            .Append(coin.Object.Punch(0.3f, 0.5f));
    }

    void OnClicked_Collect()
    {
        // Switched off before the reward is taken, so that a second tap can't ask for it again.
        collectButton.IsInteractable = false;
        if (Handler is not PuzzleCollectionHandler puzzle || puzzle.CollectReward() is not { } coins)
        {
            Close();
            return;
        }

        // While the coins play, the callback below decides what follows, so the player can't close
        // the popup first.
        closeButton.IsInteractable = false;
        CoinGrid.Play(Object, coins, from: coin.Object, then: () =>
        {
            if (!puzzle.IsEventExpired)
                ShowNext(puzzle);
            else
                Close();
        });
    }

    void ShowNext(PuzzleCollectionHandler puzzle)
    {
        Handler = null; // the list of events opens after the next popup, not after this one
        Close();
        // Set before the popup opens, since TZPuzzleProgressPopup reads this flag in OnEnable to
        // announce a new puzzle, and then clears it.
        puzzle.IsStartingAnotherPuzzle = true;
        puzzle.OpenPopup();
    }
}
