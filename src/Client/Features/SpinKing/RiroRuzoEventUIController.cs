using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>Lays the level's spin on the board, and stores where it lies and whether it was collected.</summary>
sealed class RiroRuzoEventUIController(RiroRuzoEventHandler spins)
{
    LinePickup? spinPiece;

    /// <summary>
    /// The line of the stored spin. Other features have to leave it free even before the spin is laid again.
    /// </summary>
    public int OccupiedLine => spins.PlayingChallenge && IsStored ? Progress.SpinWordIndex : -1;

    public string? Word => spinPiece is { IsOnBoard: true } ? spinPiece.Line.Answer : null;

    static string Language => App.GetBehavior().MetaGameBehavior.GetCurrentLanguage();

    RiroRuzoProgress Progress => spins.ProgressData;

    bool IsStored => spins.IsSolvingInProgress && Progress.SavedLanguage == Language;

    /// <summary>
    /// Called when the words are on the board. A new level gets a spin. If the player comes back to a level, its spin
    /// is laid again.
    /// </summary>
    public void UpdateSpinCollectionUI()
    {
        spinPiece = null;
        if (spins.IsEventExpired || !spins.PlayingChallenge || WordRegion.Instance is not { } board)
            return;

        var picture = new Artwork { Name = RiroRuzoEventHandler.Picture };
        if (!IsStored)
            spinPiece = InitializeSpinPieceInfo(board, picture);
        else if (!Progress.ObtainedSpinPiece)
            spinPiece = LinePickup.Lay(board, Progress.SpinWordIndex, Progress.SpinLetterIndex, picture);
        if (spinPiece is not { } laid)
            return;

        laid.Goal = () => spins.FlightTarget;
        laid.Moved += () => Progress.SpinLetterIndex = laid.CellIndex;
        laid.Lost += () => Progress.SpinLetterIndex = laid.Line.NumLetters;
        laid.Collected += () => Progress.ObtainedSpinPiece = true;
        laid.Arrived += () => spins.UpdateProgress();
    }

    /// <summary>
    /// The spin on the board, which has to hear of the player's turns. When the event is over, it is removed.
    /// </summary>
    public LinePickup? InPlay()
    {
        if (spins.IsEventExpired && spinPiece != null)
        {
            DestroySpinPiece();
            spins.UpdateProgress();
        }

        return spinPiece;
    }

    /// <summary>Removes the spin and its pill if a purchase has filled the bank.</summary>
    public void UpdateUI()
    {
        if (spins.IsActive && !spins.IsBankedSpinsMax)
            return;

        EventButtonPanel.InLevel?.GetEventButton(spins.EventType)?.Object.IsOn = false;
        DestroySpinPiece();
    }

    public void DestroySpinPiece()
    {
        spinPiece?.Remove();
        spinPiece = null;
    }

    LinePickup? InitializeSpinPieceInfo(WordRegion board, Graphic picture)
    {
        if (Progress.SavedLanguage != Language && Progress.ObtainedSpinPiece)
        {
            // The collected spin goes into the bank at the end of the level.
            Progress.SavedLanguage = Language;
            return null;
        }

        Progress.SavedLanguage = Language;
        Progress.ResetLevelPieceData();
        var laid = LinePickup.LayAnywhere(board, picture, suits: line => !line.Cells[0].IsShown);
        if (laid != null)
        {
            (Progress.SpinWordIndex, Progress.SpinLetterIndex) = (laid.LineIndex, laid.CellIndex);
            Progress.LastLevel = PlayingLevel.GetCurrentPlayerLevelNumber();
        }

        return laid;
    }
}
