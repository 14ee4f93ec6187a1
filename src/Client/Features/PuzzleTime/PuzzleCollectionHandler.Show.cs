/*
 * Plays what follows a finished level, as coroutines that wait for one another.
 * DoLevelCompleteEventProgressAnimation brings in the event's button, flies a taken piece to it,
 * then hands over to ShowRolledPiece, which can also be entered without a button. The stored
 * RolledPiece links the steps: it decides whether a popup opens, and its turning null ends the
 * wait.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;
using SkiaSharp;

namespace Glyphora.Client.Features.PuzzleTime;

// What happens after a level. The piece is chosen by then: it flies to the event's button, and a popup shows it to the
// player.
public sealed partial class PuzzleCollectionHandler
{
    public override IEnumerator DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        // Both counters are read before they are zeroed, as the steps below need the old values.
        // Laid but not taken (1 and 0) ends here; 0 and 0 skips the flight but still reaches
        // ShowRolledPiece.
        var wasLaid = PuzzleAvailableInCurLevel > 0;
        var wasTaken = PuzzleCollectedInCurLevel > 0;
        PuzzleAvailableInCurLevel = PuzzleCollectedInCurLevel = 0;
        if (button == null || wasLaid && !wasTaken)
            yield break;

        button.Appear(skip, delay: wasTaken ? 0.1f : 0);
        if (!skip)
            yield return Wait.Seconds(wasTaken ? 0.3 : 0.5);
        if (!skip && wasTaken && progress != null)
            yield return BringPiece(progress, button, popup);

        progress?.Object.Fade(0, skip ? 0 : 0.3f);
        yield return ShowRolledPiece(popup, button);
    }

    /// <summary>
    /// Shows the chosen piece, and lasts until the player has kept one. If none is chosen, nothing happens.
    /// </summary>
    public IEnumerator ShowRolledPiece(TZLevelClearPopup popup, TZEventButtonV2? button)
    {
        if (RolledPiece == null || !ShowPiecePopup())
            yield break;

        // The popup can change the count, so it is noted first. Going from 4 to 5 flies a piece to
        // the button, while staying at 4 flies a coin.
        var before = CollectedPiecesCount;
        yield return Wait.While(() => RolledPiece != null || TZFlyoutManager.Instance?.HasQueuedWindows() == true);
        Stage.Current.Routines.Run(Bring()); // the player can go on meanwhile

        IEnumerator Bring()
        {
            // Without a living button there is no flight, but the progress is still updated.
            if (button.Alive() is { } goal)
                yield return HandleAddToPuzzleBtnClick(goal, popup, isCoin: CollectedPiecesCount == before);
            // The event may have ended or been replaced during the flight, and only the running
            // handler may store progress.
            if (Instance == this)
                UpdateProgress();
        }
    }

    public bool ShowPiecePopup()
    {
        // False tells ShowRolledPiece that no popup opened, so it doesn't wait for a choice that
        // nobody can make.
        var popup = RolledPiece == null ? null : Meta.ShowUGUIFlyOut<TZPuzzlePieceCollectedPopup>();
        popup?.Setup(this);
        return popup != null;
    }

    IEnumerator BringPiece(TZEventButtonV2 progress, TZEventButtonV2 button, TZLevelClearPopup popup)
    {
        var icon = CreateIconObject(popup, progress.Icon.Size, isCoin: false);
        icon.Position = icon.PositionOn(progress.Icon);
        yield return Fly(icon, button, seconds: 0.3f);

        if (RolledPiece == null) // the finished picture has no room for another piece
        {
            icon.Get<Artwork>()!.Tint = new SKColor(255, 70, 70);
            TZAudioController.Play("Break");
            Punch(button);
        }

        icon.Fade(0, 0.2f).After(0.3f).Then(icon.Destroy);
    }

    static IEnumerator HandleAddToPuzzleBtnClick(TZEventButtonV2 button, TZLevelClearPopup popup, bool isCoin)
    {
        var icon = CreateIconObject(popup, new(240), isCoin);
        yield return Fly(icon, button, seconds: 0.65f);

        TZAudioController.Play("Dig");
        icon.Destroy();
        button.Refresh(null);
        yield return Punch(button);
    }

    static SceneObject CreateIconObject(TZLevelClearPopup popup, Vector2 size, bool isCoin)
    {
        var icon = new SceneObject("PuzzleTimeIcon", popup.Object) { Size = size };
        icon.Add(new Artwork { Name = isCoin ? "coin" : Icon });
        return icon;
    }

    static IEnumerator Fly(SceneObject icon, TZEventButtonV2 button, float seconds)
    {
        yield return icon.Grow(1.15f, 0.15f, Ease.OutBack);
        yield return Wait.Seconds(0.05);
        // Not awaited, so the icon changes size while it flies. An icon 240 wide and a button icon
        // 60 wide give a scale of 0.25.
        icon.Grow(button.Icon.Width / icon.Width, seconds);
        yield return icon.Fly(button.Icon, seconds, Ease.OutSine, Ease.InCirc);
    }

    static Tween Punch(TZEventButtonV2 button) => button.Object.Punch(0.25f, 0.35f, vibrato: 10);
}
