using static Glyphora.Client.Features.PuzzleTime.Stored;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>
/// The piece on the board. Each change is stored: where the piece lies, and whether the player has won or lost it.
/// </summary>
public sealed class PuzzleCollectionUIController(PuzzleCollectionHandler handler)
{
    const string WordKey = "puzzle_word_index", LetterKey = "puzzle_letter_index", LanguageKey = "puzzle_saved_lang";
    const string ObtainedKey = "puzzle_piece_obtained", AvailableKey = "puzzle_piece_lost";

    LinePickup? piece;

    public int PuzzleWordIndex { get => Number(WordKey, -1); private set => Set(WordKey, value); }
    public int PuzzleLetterIndex { get => Number(LetterKey); private set => Set(LetterKey, value); }
    public bool ObtainedPuzzlePiece { get => Flag(ObtainedKey); private set => Set(ObtainedKey, value); }

    /// <summary>Whether the piece can still be won. The stored name says the opposite.</summary>
    public bool IsPuzzlePieceAvailable { get => Flag(AvailableKey, true); private set => Set(AvailableKey, value); }

    /// <summary>The word that takes the piece; null while none lies on the board.</summary>
    public string? Word => piece is { IsOnBoard: true } ? piece.Line.Answer : null;

    string SavedLanguage { get => Text(LanguageKey, Language); set => Set(LanguageKey, value); }

    static string Language => LevelContext.Current.Language;

    static Artwork Picture => new() { Name = PuzzleCollectionHandler.Icon };

    public static void ResetUIProgress() => Delete(WordKey, LetterKey, ObtainedKey, AvailableKey, LanguageKey);

    public void UpdatePuzzleCollectionUI()
    {
        if (!LeavesWithEvent() && handler.PlayingChallenge && Word == null && WordRegion.Instance is { } board)
            InitializePuzzlePiece(board);
    }

    public void OnPreprocessPlayerTurn(string? word)
    {
        if (!handler.IsEventExpired)
            piece?.OnPreprocessPlayerTurn(word);
    }

    public void OnWordFound(string word)
    {
        if (LeavesWithEvent() || !handler.PlayingChallenge)
            return;

        if (Word == null)
            handler.IsFTUX = false;
        piece?.OnValidWordSubmitted(word);
    }

    public void OnHintUsed(Cell cell)
    {
        if (!LeavesWithEvent())
            piece?.OnHintIncompleteWord(cell);
    }

    public void ShowToolTip()
    {
        if (piece is { IsOnBoard: true })
        {
            piece.Explain(
                Texts.Say("puzzle_piece_tip", "Find this word before the puzzle piece hops away!"),
                Texts.Say("puzzle_piece_last_tip", "Last chance! Any other word pushes the piece off."));
        }
    }

    public void ClearUIProgress() => piece?.Remove();

    public void ResetPuzzleLevelUI()
    {
        PuzzleWordIndex = -1;
        PuzzleLetterIndex = 0;
        ObtainedPuzzlePiece = false;
        IsPuzzlePieceAvailable = true;
    }

    /// <summary>
    /// Lays the piece of a level. If the player comes back to a level, the piece is where it was. If they have changed
    /// the language, it lies on another word.
    /// </summary>
    void InitializePuzzlePiece(WordRegion board)
    {
        handler.IsNewCycle = false;
        var isSameLevel = handler.IsSolvingInProgress();
        if (isSameLevel && ObtainedPuzzlePiece)
            handler.PuzzleAvailableInCurLevel = handler.PuzzleCollectedInCurLevel = 1;
        else if (isSameLevel && SavedLanguage == Language)
            ShowPuzzlePiece(
                IsPuzzlePieceAvailable ? LinePickup.Lay(board, PuzzleWordIndex, PuzzleLetterIndex, Picture) : null);
        else
        {
            ResetPuzzleLevelUI();
            SavedLanguage = Language;
            if (LinePickup.LayAnywhere(board, Picture) is not { } laid)
                return; // the next level tries again

            handler.SaveEventProgress();
            ShowPuzzlePiece(laid);
        }
    }

    void ShowPuzzlePiece(LinePickup? laid)
    {
        piece = laid;
        if (laid == null)
            return;

        laid.Goal = () => handler.FlightTarget;
        laid.Moved += () => OnPlaced(laid);
        laid.Lost += OnLost;
        laid.Collected += OnCollected;
        laid.Arrived += OnCollectedPuzzlePiece;
        handler.PuzzleAvailableInCurLevel = 1;
        OnPlaced(laid);
        if (handler.IsFTUX)
            ShowToolTip();
    }

    void OnPlaced(LinePickup laid) => (PuzzleWordIndex, PuzzleLetterIndex) = (laid.LineIndex, laid.CellIndex);

    void OnLost() => IsPuzzlePieceAvailable = handler.EarnedPuzzlePiece = false;

    void OnCollected()
    {
        handler.IsFTUX = false;
        ObtainedPuzzlePiece = true;
        handler.OnPuzzlePieceCollected?.Invoke();
        handler.UpdateProgress(); // lets the round button show this event before the piece arrives there
    }

    /// <summary>
    /// Counts the piece when it has reached the event's button. After the last word, the level may already have counted
    /// it.
    /// </summary>
    void OnCollectedPuzzlePiece()
    {
        if (!ObtainedPuzzlePiece)
            return;

        handler.PuzzleCollectedInCurLevel = 1;
        handler.UpdateProgress();
    }

    bool LeavesWithEvent()
    {
        if (!handler.IsEventExpired)
            return false;

        ClearUIProgress();
        handler.UpdateProgress();
        return true;
    }
}
