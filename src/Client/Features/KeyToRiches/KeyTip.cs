using System.Collections;

namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>A few words about keys, one tip at a time. It waits for popups to go, and a tap sends it away.</summary>
sealed class KeyTip
{
    const float Seconds = 4, Width = 700;

    /// <summary>What it points at has to have come first.</summary>
    const float Delay = 0.5f;

    Routine? waiting;
    DynamicToolTip? shown;

    public void Show(SceneObject target, string text, bool above)
    {
        Close();
        waiting = Stage.Current.Routines.Run(ShowWhenAlone(target, text, above), target);
    }

    public void Close()
    {
        waiting?.Stop();
        shown.Alive()?.DestroyMe();
    }

    IEnumerator ShowWhenAlone(SceneObject target, string text, bool above)
    {
        yield return Wait.Seconds(Delay);
        yield return TZWindowManager.UntilAllAreClosed();

        if (MainController.Instance is not { IsGameComplete: false } ||
            UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>() is not { } tip)
        {
            yield break;
        }

        shown = tip;
        tip.ShowToolTip(target, text, above, Seconds, Width);
        var mask = TZWindowManager.Instance?.ShowUGUIMonolith<UGUIClickableMask>();
        mask?.LetsThrough = true;
        mask?.OnClickAction = tip.Dismiss;
        tip.OnDestroyAction = () => mask.Alive()?.Get<VLMWindow>()?.Withdraw();
    }
}
