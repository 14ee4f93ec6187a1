/*
 * Places jigsaw pieces on letters of words that aren't shown yet, and sends them to the event
 * button when they are collected. An entry stays in puzzlePieceCells from ShowPuzzlePieces until
 * its piece has arrived, and IsTaken separates lying pieces from flying ones. Collect reports a
 * piece to JigsawManager at once, while the button's text follows only when the piece reaches it.
 * The button is locked as long as pieces are flying, and the last one to arrive releases it.
 */
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// Manages the pieces on the board. The player collects a piece by finding its word, or by a hint that reveals the
/// letter on which it lies.
/// </summary>
public sealed class JigsawUIController : MonoSingleton<JigsawUIController>
{
    readonly List<PuzzlePieceCell> puzzlePieceCells = [];

    sealed record PuzzlePieceCell(LineWord Word, int CellIndex, int PieceIndex, JigsawPuzzlePieceCell PuzzlePiece)
    {
        /// <summary>
        /// Set once by Collect. From then on the piece no longer counts as lying, so the same word
        /// or hint can't collect it twice.
        /// </summary>
        public bool IsTaken { get; set; }
    }

    /// <summary>The words that have a piece on them.</summary>
    public IEnumerable<string> Words => Lying.Select(cell => cell.Word.Answer);

    /// <summary>
    /// FindAll builds a new list on each call, so callers may change puzzlePieceCells or IsTaken
    /// while they loop over the result.
    /// </summary>
    List<PuzzlePieceCell> Lying => puzzlePieceCells.FindAll(cell => !cell.IsTaken && !cell.PuzzlePiece.IsDestroyed);

    static GenericEventButton? EventButton => GenericEventsManager.Instance?.EventButton;

    public void ShowPuzzlePieces(OrderedDictionary<int, JigsawPuzzlePieceConfig> pieces, JigsawProgress progress)
    {
        foreach (var (piece, place) in pieces)
        {
            // Skips pieces that are collected or already lie on the board, so repeated calls add
            // no duplicates, and places whose word is shown or whose indices match no line or
            // cell.
            if (progress.IsPieceCollected(piece) || Lying.Any(cell => cell.PieceIndex == piece) ||
                WordRegion.Instance?.Lines.ElementAtOrDefault(place.WordIndex) is not { IsShown: false } line ||
                line.Cells.ElementAtOrDefault(place.CellIndex) is not { } letter)
            {
                continue;
            }

            var type = JigsawPuzzleLayout.GetPuzzlePieceLayoutType(piece, progress.TotalPieces);
            // Lying is read anew for each piece, so the colours of those placed earlier in this
            // loop are avoided too.
            var view = JigsawPuzzlePieceCell.On(letter, piece, type, Lying.Select(cell => cell.PuzzlePiece.Color));
            puzzlePieceCells.Add(new(line, place.CellIndex, piece, view));
        }
    }

    /// <summary>
    /// Takes all pieces on the word, whereas a hint takes only the one on the revealed letter.
    /// </summary>
    public void OnWordSubmitted(string submitWord) => Collect(cell => cell.Word.Answer == submitWord);

    public void OnHintUsed(string submitWord, int cellIndex) =>
        Collect(cell => cell.Word.Answer == submitWord && cell.CellIndex == cellIndex);

    public void DestroyPuzzlePiecesOnEventEnded()
    {
        // Has to be asked before RemoveAll, which clears the entries that tell whether a flight
        // has locked the button.
        if (puzzlePieceCells.Any(cell => cell.IsTaken))
            ReleaseButton();
        RemoveAll();
    }

    /// <summary>Also removes the pieces that are flying, since they aren't part of the scene any more.</summary>
    protected override void OnDestroy() => RemoveAll();

    static void ReleaseButton()
    {
        EventButton?.Interactable = true;
        EventButton?.SetBackBtnUI();
    }

    void RemoveAll()
    {
        puzzlePieceCells.ForEach(cell => cell.PuzzlePiece.Alive()?.Object.Destroy());
        puzzlePieceCells.Clear();
    }

    void Collect(Predicate<PuzzlePieceCell> isMeant)
    {
        foreach (var cell in Lying.FindAll(isMeant))
        {
            cell.IsTaken = true;
            JigsawManager.Instance?.JigsawPuzzleCollected(cell.PieceIndex);
            if (EventButton is { } button)
                PuzzlePieceCollectAnimation(cell, button);
        }
    }

    void PuzzlePieceCollectAnimation(PuzzlePieceCell cell, GenericEventButton button)
    {
        var piece = cell.PuzzlePiece.Object;
        button.Interactable = false;
        // Moves the piece to another parent, so this has to come before the positions below are
        // read.
        cell.PuzzlePiece.TakeOff();
        TZAudioController.Play("PickupTaken");

        // The midpoint between piece and button, shifted by 70 to the side so that the path is
        // curved.
        var bend = (piece.Position + piece.PositionOn(button.Face)) / 2 + new Vector2(70, 0);
        // The piece grows until 0.2, moves to the bend until 0.5 and flies to the button from 0.4
        // to 0.9; the overlap rounds the turn. It shrinks away from 0.75 to 0.9, just as the
        // progress appears.
        piece.Sequence()
            .Append(piece.Grow(button.Face.Height * 0.9f / piece.Height, 0.2f))
            .Insert(0.2f, piece.Move(bend, 0.3f, Ease.InSine))
            .Insert(0.4f, piece.Fly(button.Face, 0.5f, Ease.OutSine))
            .Insert(0.75f, piece.Grow(0, 0.15f))
            .Call(() => ShowProgress(button), at: 0.9f)
            .Wait(1)
            .Then(() => Arrive(cell));
    }

    static void ShowProgress(GenericEventButton button)
    {
        // The event or the button may have gone during the flight, so both are checked on arrival.
        if (JigsawManager.Instance?.CurrentJigsawProgress is not { } progress || button.IsDestroyed)
            return;

        Sparks.Burst(button.Face);
        button.SetToEventBtnUI(JigsawManager.Icon, Texts.Say("jigsaw_upper", "JIGSAW"),
            $"{progress.CollectedPiecesCount} / {progress.TotalPieces}");
    }

    void Arrive(PuzzlePieceCell cell)
    {
        cell.PuzzlePiece.Object.Destroy();
        // Removed before the check, so that only other flying pieces count. With two in flight,
        // the first arrival returns early and the second releases the button.
        puzzlePieceCells.Remove(cell);
        if (puzzlePieceCells.Any(other => other.IsTaken))
            return; // until the last piece has arrived, the button can't be tapped and a tip would point at it in vain

        ReleaseButton();
        JigsawManager.Instance?.OnPuzzlePieceCollected();
    }
}
