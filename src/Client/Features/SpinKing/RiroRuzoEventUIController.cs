using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>The level's spin piece: where it is laid, and what is stored of its way.</summary>
sealed class RiroRuzoEventUIController(RiroRuzoEventHandler spins)
{
    LinePickup? spinPiece;

    /// <summary>A stored piece keeps its line free even before it is laid again.</summary>
    public int OccupiedLine => spins.PlayingChallenge && IsStored ? Progress.SpinWordIndex : -1;

    public string? Word => spinPiece is { IsOnBoard: true } ? spinPiece.Line.Answer : null;

    static string Language => App.GetBehavior().MetaGameBehavior.GetCurrentLanguage();

    RiroRuzoProgress Progress => spins.ProgressData;

    bool IsStored => spins.IsSolvingInProgress && Progress.SavedLanguage == Language;

    /// <summary>The words stand: a new level gets its piece, a resumed one gets it back.</summary>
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

        laid.GoesWithCrossings = true;
        laid.Goal = () => spins.FlightTarget;
        laid.Moved += () => Store(() => Progress.SpinLetterIndex = laid.CellIndex);
        laid.Lost += () => Store(() => Progress.SpinLetterIndex = laid.Line.NumLetters);
        laid.Collected += () => Store(() => Progress.ObtainedSpinPiece = true);
        laid.Arrived += () => spins.UpdateProgress();
    }

    /// <summary>The piece, to be told of a turn. The event's end takes it off the board.</summary>
    public LinePickup? InPlay()
    {
        if (spins.IsEventExpired && spinPiece != null)
        {
            DestroySpinPiece();
            spins.UpdateProgress();
        }

        return spinPiece;
    }

    /// <summary>A bank that a purchase has filled has no use for the piece, nor for its pill.</summary>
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
            Store(() => Progress.SavedLanguage = Language); // what was collected waits for this level's end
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

        Progress.SaveToJSON();
        return laid;
    }

    void Store(Action change)
    {
        change();
        Progress.SaveToJSON();
    }
}
