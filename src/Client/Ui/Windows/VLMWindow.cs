namespace Glyphora.Client;

/// <summary>
/// Stands on the root object of every popup and tells the manager of its area when the popup has closed. The classes
/// below add nothing; they only mark the different areas.
/// </summary>
public class VLMWindow : Component
{
    /// <summary>Whether the window is kept after it was closed, for the next time that it is asked for.</summary>
    public bool DontDestroyOnDisable { get; set; }

    /// <summary>Whether a tap anywhere closes the window.</summary>
    public bool TapToCloseOnAwake { get; init; }

    public bool BackButtonCanClose { get; set; } = true;

    /// <summary>Called once when this popup appears, see <see cref="Popup.WhenSeen"/>.</summary>
    public Action? ActionOnShow { get; set; }

    /// <summary>Called once after this popup has closed.</summary>
    public Action? ActionOnClose { get; set; }

    /// <summary>Whether the window was told to close, and hasn't been shown again.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>
    /// Whether the manager has already gone on to other windows. The end of this window then tells it nothing new.
    /// </summary>
    internal bool IsForgotten { get; set; }

    /// <summary>
    /// Closes the window with its animation. Always close windows by this. A window that hasn't appeared yet stays.
    /// </summary>
    /// <param name="setDestroyOnDisableState">Whether the next argument counts.</param>
    public static void CloseWindow(
        SceneObject window, bool setDestroyOnDisableState = false, bool dontDestroyOnDisable = false)
    {
        if (!window.IsActive || window.IsDestroyed)
            return;

        if (window.Get<VLMWindow>() is { } component)
        {
            if (setDestroyOnDisableState)
                component.DontDestroyOnDisable = dontDestroyOnDisable;
            if (component.IsClosing)
                return;
            component.IsClosing = true;
            TZAudioController.Play(ButtonClip.Back);
        }
        else
            Log.Warning($"{window.Name} does not have an VMLWindow (or derived) component!");

        var transitions = window.FindAll<WindowTransitionTween>().ToList();
        if (transitions.Count == 0)
            window.IsOn = false;
        for (var i = 0; i < transitions.Count; i++)
            transitions[i].TweenOffScreenAndDisable(i == 0 ? () => window.IsOn = false : null);
    }

    public void CloseWindow() => CloseWindow(Object);

    /// <summary>Closes a window that is no longer needed. One that hasn't appeared yet never comes.</summary>
    public void Withdraw()
    {
        if (Object.IsActive)
            CloseWindow();
        else
            Object.Destroy();
    }

    public void HandleBackButtonClose() => CloseWindow();

    /// <summary>Called by the manager when the window is shown.</summary>
    public void Setup(VLMWindowSetting? settings)
    {
        IsClosing = IsForgotten = false; // a window that was kept is shown again
        BackButtonCanClose = settings?.BackButtonCanClose ?? BackButtonCanClose;
        if (BackButtonCanClose)
            DeviceKeypressManager.AddBackAction(HandleBackButtonClose);
    }

    public void DoOnCloseAction()
    {
        var action = ActionOnClose;
        ActionOnClose = null;
        if (action != null)
            Log.Try(action, $"What should follow {Object.Name} failed");
    }

    public void SetupTapToClose()
    {
        Object.Add(new Sheet(default) { IsTouchable = true });
        Object.GetOrAdd<Button>().Clicked += CloseWindow;
    }

    protected override void OnCreate()
    {
        if (TapToCloseOnAwake)
            SetupTapToClose();
        Object.Add(new EscapeKey(FindWayOut));
    }

    protected override void OnEnable()
    {
        IsClosing = IsForgotten = false;
        var action = ActionOnShow;
        ActionOnShow = null;
        if (action != null)
            Log.Try(action, $"What should be noted when {Object.Name} appears failed");
    }

    protected override void OnDisable()
    {
        if (!IsClosing && !IsDestroyed) // otherwise its scene was unloaded
            Log.Warning($"VLMWindow::CloseWindow(GameObject) Not Called! on {Object.Name}");

        IsClosing = true;
        if (BackButtonCanClose)
            DeviceKeypressManager.RemoveBackAction(HandleBackButtonClose);
        DoOnCloseAction();
        Bus.Post(this, Notifications.OnTZWindowClosed);
        if (!DontDestroyOnDisable)
            Object.Destroy();
    }

    /// <summary>
    /// The button that the Escape key presses in a popup that shows no cross and names no other way out: the quiet one,
    /// or the only one.
    /// </summary>
    Button? FindWayOut()
    {
        if (!BackButtonCanClose || IsClosing || Object.Find<CloseButton>() != null)
            return null;

        var buttons = Object.FindAll<PushButton>().Where(button => button.IsUsable).ToList();
        return buttons.FindAll(button => button.Tone == Tone.Quiet) is [var quiet] ? quiet
            : buttons.FindAll(button => button.Tone != Tone.Price) is [var only] ? only
            : null;
    }
}

/// <summary>What a window wants around it. Without one, the game behind it is dimmed.</summary>
public sealed class VLMWindowSetting : Component
{
    public TZWindowBackgroundType BackgroundType { get; init; } = TZWindowBackgroundType.Darken;

    public bool BackButtonCanClose { get; init; } = true;
}

public sealed class TZWindow : VLMWindow;

public sealed class TZFlyoutWindow : VLMWindow;

public sealed class TZStoreWindow : VLMWindow;

public sealed class CategoriesWindow : VLMWindow;

public sealed class LibraryWindow : VLMWindow;

public sealed class Tournaments2Window : VLMWindow;

public sealed class KLVPetsWindow : VLMWindow;

public sealed class LeaguesWindow : VLMWindow;

public sealed class LeaguesFlyoutWindow : VLMWindow;

public sealed class MinigamesWindow : VLMWindow;
