namespace Glyphora.Client;

/// <summary>
/// Checks at each click whether there is a network before the feature acts. Meanwhile the button is disabled. This is
/// added to the object of any button. Only one check runs at a time in the whole game.
/// </summary>
public sealed class UGUINetworkedButton : Component
{
    bool isWaiting;
    NetworkConnectivityPinger? asked;
    Action<bool>? clicked;

    /// <summary>Whether the button checks nothing, because the feature listens to normal clicks.</summary>
    public bool BehaveAsNormalButton { get; init; }

    /// <summary>An object that is shown during the check.</summary>
    public SceneObject? WaitingDisplay { get; set; }

    public IReadOnlyList<SceneObject> HiddenWhileWaiting { get; init; } = [];

    /// <summary>Other buttons that are disabled during the check.</summary>
    public IReadOnlyList<Button> SubButtonsToControl { get; init; } = [];

    /// <summary>
    /// Called with the result: whether the network was reached. If the button was hidden meanwhile, this isn't called.
    /// What counts is the action at the click, since the button may stand for something else when the result comes.
    /// </summary>
    public Action<bool>? OnConnectionClick { get; set; }

    /// <summary>Starts the check. Another button that shares it may call this, too.</summary>
    public void CheckConnectivity()
    {
        if (NetworkConnectivityPinger.Instance is not { OnPingDone: null } pinger)
            return;

        WaitingStatus(true);
        clicked = OnConnectionClick;
        asked = pinger;
        asked.OnPingDone = Hear;
        asked.Ping();
    }

    /// <summary>Disables the button while a feature works, or enables it again.</summary>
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
            clicked?.Invoke(connected);
    }

    void Release()
    {
        asked?.OnPingDone -= Hear;
        asked = null;
    }
}
