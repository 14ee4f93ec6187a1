using System.Collections;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>
/// A live event. Every few levels, a puzzle piece lies on a word. Nine different pieces complete a picture, which pays
/// coins.
/// </summary>
public sealed class PuzzleTimeFeature : Feature, ILevelCompleteEvent
{
    public override bool IsInProduct => Meta.SupportsEvents;

    bool ILevelCompleteEvent.OpensWindow => Puzzle is { RolledPiece: not null };

    static PuzzleCollectionHandler? Puzzle => PuzzleCollectionHandler.Instance;

    protected override void Register()
    {
        TavroEventsController.Add<PuzzleCollectionHandler>(
            PuzzleCollectionHandler.PUZZLE_COLLECTION_EVENT_ID,
            trackingName: "Puzzle Challenge",
            reminder: new("The Puzzle Challenge is live! Find all the pieces to earn a big prize!", "puzzle_cl_pnl"));
        Pictures.Add(PuzzleCollectionHandler.Icon, PuzzleArt.Token);
        GameFlow.Current.Events.Add(this);
        Reports.Current.OnReportingUser.Add(
            user => user["Lifetime Puzzles Completed"] = PuzzleCollectionHandler.LifetimePuzzlesCompleted);
        StoreClosing.Add(StoreCloseStep.PuzzlePiece, _ => OfferFreeCoins());

        var actions = PopupActions.Current.ConnectionlessPopupActions;
        actions[TZConnectionlessType.PUZZLE_TIME_STORE] = () =>
        {
            if (TZFlyoutManager.Instance?.CurrentWindow?.Get<TZPuzzlePieceCollectedPopup>() is { } popup)
                popup.OpenStore();
            else
                actions[TZConnectionlessType.STORE]();
        };

        Facts.Tell("puzzle pieces", () => Puzzle?.CollectedPiecesCount ?? 0);
        Facts.Tell("puzzle piece", () => Puzzle?.Board.Word is { } word ? [word] : Array.Empty<string>());
        Facts.Tell("puzzle", () => Puzzle?.CurrentPuzzleName);
        Facts.Tell("puzzles", () => PuzzleCollectionHandler.LifetimePuzzlesCompleted);
    }

    /// <summary>Shows the piece even if the event has no slot, and therefore no animation.</summary>
    IEnumerator? ILevelCompleteEvent.DoLevelCompleteEventProgressAnimation(
        TZLevelClearPopup popup, Action<Action> addOnPopupClose, bool skip) => Puzzle?.ShowRolledPiece(popup, null);

    IEnumerator? ILevelCompleteEvent.DoLevelCompleteEventWrapUpAnimation(TZLevelClearPopup popup, bool skip) => null;

    /// <summary>Offers free coins above the window after the level, which is still open.</summary>
    static bool OfferFreeCoins()
    {
        if (Puzzle is not { RolledPiece: not null })
            return false;

        // Otherwise the piece is already shown again.
        if (TZFlyoutManager.Instance?.IsWindowInQueue<TZPuzzlePieceCollectedPopup>() == null)
            AdsUIController.Instance?.TryShowPromptVideo(PurchaseProxy.CurrentPurchasePoint, showAsFlyout: true);
        return true;
    }
}
