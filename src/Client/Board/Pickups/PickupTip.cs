using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// A tip about a <see cref="LinePickup"/>. It waits for a moment between two words, and leaves with the next press once
/// the player has seen it.
/// </summary>
sealed class PickupTip
{
    /// <summary>The time that the pickup needs to appear.</summary>
    const float Delay = 0.8f;

    /// <summary>A press that comes sooner was meant for something else, as by who clicks twice.</summary>
    const double SecondsToSee = 0.8;

    Routine? telling;
    DynamicToolTip? shown;

    static bool HasOther => Momentary.IsAnySeen || Stage.Current.Scenes.Find<DynamicToolTip>() != null;

    /// <param name="seconds">How long it stays if nobody presses anything; 0 for ever.</param>
    public void Show(Cell cell, string text, float seconds = 0)
    {
        Close();
        telling = Stage.Current.Routines.Run(Tell(cell, text, seconds), cell.Object);
    }

    public void Close()
    {
        telling?.Stop();
        shown.Alive()?.DestroyMe();
    }

    IEnumerator Tell(Cell cell, string text, float seconds)
    {
        var pointer = Stage.Current.Input.Pointer;
        yield return Wait.Seconds(Delay);
        yield return Wait.Until(() => !pointer.IsDown && Sight.IsQuiet && !HasOther);

        shown = UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>();
        if (shown != null)
            LevelScreen.Instance?.ShowTip(shown, cell, text, seconds);
        var (start, presses) = (Stage.Current.Clock.RealNow, 0);
        yield return Wait.Until(IsOver);
        shown.Alive()?.Dismiss();

        bool IsOver()
        {
            if (Stage.Current.Clock.RealNow - start < SecondsToSee)
                presses = pointer.Presses;
            return pointer.Presses > presses || !Sight.IsClear && !Stage.Current.IsPaused;
        }
    }
}
