using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// A tip about a <see cref="LinePickup"/>. It waits for a moment between two words, and leaves with the next press.
/// </summary>
sealed class PickupTip
{
    /// <summary>The time that the pickup needs to appear.</summary>
    const float Delay = 0.8f;

    Routine? telling;
    DynamicToolTip? shown;

    static bool HasOther => Stage.Current.Scenes.Find<DynamicToolTip>() != null;

    public void Show(Cell cell, string text)
    {
        Close();
        telling = Stage.Current.Routines.Run(Tell(cell, text), cell.Object);
    }

    public void Close()
    {
        telling?.Stop();
        shown.Alive()?.DestroyMe();
    }

    IEnumerator Tell(Cell cell, string text)
    {
        var pointer = Stage.Current.Input.Pointer;
        yield return Wait.Seconds(Delay);
        yield return Wait.Until(() => !pointer.IsDown && Sight.IsQuiet && !HasOther);

        shown = UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>();
        if (shown != null)
            LevelScreen.Instance?.ShowTip(shown, cell, text, seconds: 0);
        var presses = pointer.Presses;
        yield return Wait.Until(() => pointer.Presses > presses || !Sight.IsClear && !Stage.Current.IsPaused);
        shown.Alive()?.Dismiss();
    }
}
