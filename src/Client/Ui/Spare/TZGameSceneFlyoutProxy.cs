namespace Glyphora.Client.Spare;

/// <summary>Waits in the game scene's queue for a flyout, and calls back when its turn comes.</summary>
public sealed class TZGameSceneFlyoutProxy : Component
{
    Action? onShowCallback;

    public void SetCallback(Action theCallback) => onShowCallback = theCallback;

    public void Close() => Object.IsOn = false;

    protected override void OnEnable() => onShowCallback?.Invoke();
}
