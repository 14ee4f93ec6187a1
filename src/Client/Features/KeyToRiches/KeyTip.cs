using System.Collections;

namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>Shows tips about keys, one at a time. A tip waits until all popups are closed. A tap closes it.</summary>
sealed class KeyTip
{
    const float Seconds = 4, Width = 700;

    /// <summary>The time that the target of the tip needs to appear.</summary>
    const float Delay = 0.5f;

    Routine? waiting;
    DynamicToolTip? shown;

    /// <summary>Shows a tip about a key on the board.</summary>
    /// <param name="seen">Called when the player has the tip before them.</param>
    public void Show(Cell cell, string text, Action seen) =>
        Show(cell.Object, seen, tip => LevelScreen.Instance?.ShowTip(tip, cell, text, Seconds));

    /// <summary>Shows a tip about a button at the top of the screen.</summary>
    /// <param name="seen">Called when the player has the tip before them.</param>
    public void Show(SceneObject button, string text, Action seen) =>
        Show(button, seen, tip =>
        {
            tip.StandsBeside = true;
            tip.ShowToolTip(button, text, topToolTip: false, Seconds, Width);
        });

    public void Close()
    {
        waiting?.Stop();
        shown.Alive()?.DestroyMe();
    }

    void Show(SceneObject target, Action seen, Action<DynamicToolTip> show)
    {
        Close();
        waiting = Stage.Current.Routines.Run(ShowWhenAlone(seen, show), target);
    }

    IEnumerator ShowWhenAlone(Action seen, Action<DynamicToolTip> show)
    {
        yield return Wait.Seconds(Delay);
        yield return TZWindowManager.UntilAllAreClosed();

        if (MainController.Instance is not { IsGameComplete: false } ||
            UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>() is not { } tip)
        {
            yield break;
        }

        shown = tip;
        show(tip);
        seen();
        var mask = TZWindowManager.Instance?.ShowUGUIMonolith<UGUIClickableMask>();
        mask?.LetsThrough = true;
        mask?.OnClickAction = tip.Dismiss;
        tip.OnDestroyAction = () => mask.Alive()?.Get<VLMWindow>()?.Withdraw();
    }
}
