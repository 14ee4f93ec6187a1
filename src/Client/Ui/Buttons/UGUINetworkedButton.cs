namespace Glyphora.Client;

/// <summary>
/// Asks at each click whether there is a network, and only then lets the feature act. Meanwhile the button waits. It
/// stands beside any button; only one check runs at a time in the whole game.
/// </summary>
public sealed class UGUINetworkedButton : Component
{
    bool isWaiting;
    NetworkConnectivityPinger? asked;

    /// <summary>Doesn't ask; the feature listens to plain clicks.</summary>
    public bool BehaveAsNormalButton { get; init; }

    /// <summary>Shown while it waits.</summary>
    public SceneObject? WaitingDisplay { get; set; }

    public IReadOnlyList<SceneObject> HiddenWhileWaiting { get; init; } = [];

    /// <summary>Others that can't be used while this one waits.</summary>
    public IReadOnlyList<Button> SubButtonsToControl { get; init; } = [];

    /// <summary>
    /// Gets the answer: whether the network was reached. Who has turned to something else meanwhile isn't called back.
    /// </summary>
    public Action<bool>? OnConnectionClick { get; set; }

    /// <summary>Also for another button that shares the check.</summary>
    public void CheckConnectivity()
    {
        if (NetworkConnectivityPinger.Instance is not { OnPingDone: null } pinger)
            return;

        WaitingStatus(true);
        asked = pinger;
        asked.OnPingDone = Hear;
        asked.Ping();
    }

    /// <summary>For features that lock the button while they work.</summary>
    public void WaitingStatus(bool waiting)
    {
        isWaiting = waiting;
        Get<Button>()?.IsInteractable = !waiting;
        foreach (var other in SubButtonsToControl)
            other.IsInteractable = !waiting;
        WaitingDisplay?.IsOn = waiting;
        foreach (var thing in HiddenWhileWaiting)
            thing.IsOn = !waiting;
    }

    protected override void OnStart()
    {
        if (Get<Button>() is { } button && !BehaveAsNormalButton)
            button.Clicked += CheckConnectivity;
    }

    protected override void OnDisable()
    {
        Release();
        if (isWaiting)
            WaitingStatus(false);
    }

    void Hear(bool connected)
    {
        Release(); // first, so that a feature that fails here doesn't lock every such button
        WaitingStatus(false);
        if (Sight.Reaches(Object))
            OnConnectionClick?.Invoke(connected);
    }

    void Release()
    {
        asked?.OnPingDone -= Hear;
        asked = null;
    }
}
