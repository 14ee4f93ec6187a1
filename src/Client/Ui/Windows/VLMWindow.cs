namespace Glyphora.Client;

/// <summary>
/// Stands on the root of every popup and tells the manager of its area when the popup has closed. The classes below
/// add nothing: they tell the areas apart.
/// </summary>
public class VLMWindow : Component
{
    /// <summary>Kept after it closed, for the next time that it is asked for.</summary>
    public bool DontDestroyOnDisable { get; set; }

    /// <summary>A tap anywhere closes it.</summary>
    public bool TapToCloseOnAwake { get; init; }

    public bool BackButtonCanClose { get; set; } = true;

    /// <summary>What goes on after this popup. It runs once.</summary>
    public Action? ActionOnClose { get; set; }

    /// <summary>From the call that closes it until it is shown again.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>Its manager has turned to other windows already, so that its end is no news.</summary>
    internal bool IsForgotten { get; set; }

    /// <summary>
    /// The one proper way to close a window: it leaves by its animation. One that hasn't appeared yet stays.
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

    /// <summary>What it is about has passed: it leaves, and one that hasn't appeared yet never comes.</summary>
    public void Withdraw()
    {
        if (Object.IsActive)
            CloseWindow();
        else
            Object.Destroy();
    }

    public void HandleBackButtonClose() => CloseWindow();

    /// <summary>The manager calls it when the window's turn has come.</summary>
    public void Setup(VLMWindowSetting? settings)
    {
        IsClosing = IsForgotten = false; // a kept one comes back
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
    }

    protected override void OnEnable() => IsClosing = IsForgotten = false;

    protected override void OnDisable()
    {
        if (!IsClosing && !IsDestroyed) // else it goes with its scene
            Log.Warning($"VLMWindow::CloseWindow(GameObject) Not Called! on {Object.Name}");

        IsClosing = true;
        if (BackButtonCanClose)
            DeviceKeypressManager.RemoveBackAction(HandleBackButtonClose);
        DoOnCloseAction();
        NotificationCenter.DefaultCenter.PostNotification(this, Notifications.OnTZWindowClosed);
        if (!DontDestroyOnDisable)
            Object.Destroy();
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
