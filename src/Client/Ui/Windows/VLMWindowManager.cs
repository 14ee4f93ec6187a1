using System.Collections;
using System.Diagnostics;

namespace Glyphora.Client;

/// <summary>
/// Shows the popups of one area of the screen, one at a time, in the order in which they were asked for. The one that
/// is shown stays at the head of the queue until it has closed.
/// </summary>
/// <typeparam name="TManager">The manager's own class.</typeparam>
/// <typeparam name="TWindow">The windows that it listens to.</typeparam>
public abstract partial class VLMWindowManager<TManager, TWindow>
    : MonoSingleton<TManager>, IWindowManager, IClosesOnRelaunch
    where TManager : VLMWindowManager<TManager, TWindow>
    where TWindow : VLMWindow, new()
{
    /// <summary>
    /// The time for setting up and painting a window, in seconds. It passes even while the game's own time stands
    /// still.
    /// </summary>
    const double ActivationDelay = 0.15;

    readonly List<SceneObject> uguiWindowQueue = [];
    readonly Dictionary<Type, SceneObject> windows = [];
    SceneObject? currentWindow;
    TZWindowBackgroundHandler backgroundHandler = null!;

    /// <summary>
    /// Raised when a window is shown, with true if it covers the screen, so that nobody need draw behind it.
    /// </summary>
    public event Action<bool>? OnWindowOpened;

    public event Action? OnWindowClosed;

    public SceneObject? CurrentWindow => currentWindow.Alive();

    public bool IsCovering => HasQueuedWindows() &&
        GetCurrentWindowSetting()?.BackgroundType != TZWindowBackgroundType.Unblocked;

    public virtual Type MyWindowType => typeof(TWindow);

    /// <summary>
    /// Whether the next window has to wait until the player has finished, or is back from a scene above.
    /// </summary>
    protected virtual bool IsPlayerBusy => !Sight.HasInFront(Object);

    /// <summary>
    /// Asks for a popup. Set up at once what this returns: it appears a moment later, or when the popups before it
    /// have closed. Asking again for one that is still there gives the same one.
    /// </summary>
    /// <param name="showNext">
    /// Whether the popup comes right after the one that is shown now, before all others that wait.
    /// </param>
    public W ShowUGUIMonolith<W>(bool showNext = false) where W : Popup, new()
    {
        var window = GetWindow<W>();
        Enqueue(window.Object, showNext);
        if (CurrentWindow == null)
        {
            ShowNextWindow();
            WindowStateChanged(true);
        }

        return window;
    }

    /// <summary>Returns the popup without showing it. It is created if necessary.</summary>
    public W GetWindow<W>() where W : Popup, new()
    {
        var known = windows.GetValueOrDefault(typeof(W)).Alive();
        var window = known?.Get<VLMWindow>();
        if (known != null && window is not { IsClosing: true, DontDestroyOnDisable: false })
        {
            if (window is { IsClosing: true })
                known.IsOn = false; // its closing animation ends here, and it can be shown again
            return known.Get<W>()!;
        }

        var made = Stage.One<Templates>().ForPopup<W>().Instantiate(Object, active: false);
        made.Layer = Object.Layer;
        BringIntoArea(made);
        windows[typeof(W)] = made;
        return made.Get<W>()!;
    }

    /// <summary>The popup of this type that is shown or waits, or null.</summary>
    public W? IsWindowInQueue<W>() where W : Component =>
        uguiWindowQueue.Select(As<W>).FirstOrDefault(popup => popup != null);

    public bool ShowingWindow<W>() where W : Component => As<W>(CurrentWindow) != null;

    public VLMWindowSetting? GetCurrentWindowSetting() => CurrentWindow?.Get<VLMWindowSetting>();

    /// <summary>Whether any window is shown or waits.</summary>
    public bool HasQueuedWindows() => uguiWindowQueue.Count > 0;

    public int GetActiveAndQueuedWindowCount() => uguiWindowQueue.Count;

    public void CloseCurrentWindow()
    {
        if (CurrentWindow is { } window)
            VLMWindow.CloseWindow(window);
    }

    /// <summary>Removes all waiting windows and closes the current one.</summary>
    /// <param name="forceKill">Whether to close the window at once, without its closing animation.</param>
    public void CloseAllWindows(bool forceKill)
    {
        if (uguiWindowQueue.Count > 0)
        {
            var names = uguiWindowQueue.Select(window => $"{window.Alive()?.Name ?? "null"}, ");
            Log.Note($"<color=#ffef00> [VLM-WINDMAN] Purging Window queue: {string.Concat(names)}</color>");
        }

        var last = CurrentWindow;
        uguiWindowQueue.Clear();
        currentWindow = null;
        if (last?.Get<VLMWindow>() is { } window)
            window.IsForgotten = true;
        if (last is { IsActive: true } && !forceKill)
            VLMWindow.CloseWindow(last);
        else
            last?.DestroyNow();

        Rest();
    }

    void IClosesOnRelaunch.CloseForRelaunch() => CloseAllWindows(forceKill: true);

    protected override void InitMonoSingleton()
    {
        Object.Fill();
        backgroundHandler = new SceneObject("Background", Object).Fill().Add<TZWindowBackgroundHandler>();
        Bus.Hear(Notifications.OnTZWindowClosed, OnTZWindowClosed);
    }

    /// <summary>Called with true when the first window comes, and with false when the last one has gone.</summary>
    protected virtual void WindowStateChanged(bool anyActiveOrQueuedWindows)
    {
    }

    protected void OnTZWindowClosed(Notification notification)
    {
        if (notification.Sender is not VLMWindow window || window.GetType() != MyWindowType)
            return;

        AddOp($"window closed {window.Object.Name}", ColorOnWindowClosed);
        if (uguiWindowQueue.Count == 0 || window.IsForgotten)
            return;

        uguiWindowQueue.RemoveAt(0);
        currentWindow = null;
        foreach (var listener in Delegate.EnumerateInvocationList(OnWindowClosed))
            Log.Try(listener, $"A listener failed after {window.Object.Name} closed");
        if (CurrentWindow == null) // otherwise a listener has shown the next one
            ShowNextWindow();
    }

    /// <summary>The window's popup if it has exactly this type.</summary>
    static W? As<W>(SceneObject? window) where W : Component =>
        window.Alive()?.Components.OfType<W>().FirstOrDefault(popup => popup.GetType() == typeof(W));

    /// <summary>
    /// Adds the window component of this area to a popup, because one template can serve several areas.
    /// </summary>
    void BringIntoArea(SceneObject popup)
    {
        if (popup.Get<VLMWindow>() is { } window && window.GetType() != MyWindowType)
        {
            Log.Warning($"{popup.Name} had a {window.GetType().Name} instead of a {MyWindowType.Name}");
            window.Remove();
        }

        if (popup.Get<VLMWindow>() == null)
            popup.Add<TWindow>();
    }

    void Enqueue(SceneObject window, bool showNext)
    {
        // If the same window is just closing, it is queued after itself.
        var isLeaving = window == CurrentWindow && window.Get<VLMWindow>()!.IsClosing;
        if (uguiWindowQueue.LastIndexOf(window) >= (isLeaving ? 1 : 0))
            return;

        if (showNext)
        {
            uguiWindowQueue.Insert(CurrentWindow == null ? 0 : 1, window);
            return;
        }

        AddOp($"enqueueing {window.Name}", ColorEnqueue);
        uguiWindowQueue.Add(window);
    }

    /// <summary>Shows the next window that still exists. Without one, the area comes to rest.</summary>
    void ShowNextWindow()
    {
        foreach (var dead in uguiWindowQueue.Where(window => window.IsDestroyed))
            dead.Get<VLMWindow>()?.IsForgotten = true;
        uguiWindowQueue.RemoveAll(window => window.IsDestroyed);

        currentWindow = uguiWindowQueue.FirstOrDefault();
        if (currentWindow != null)
        {
            Stage.Routines.Run(ShowWindow(currentWindow));
            return;
        }

        Rest();
    }

    void Rest()
    {
        // The player may have closed a popup before it showed its coins. Another that is open may still show its own.
        if (!Stage.Scenes.FindAll<IWindowManager>().Any(area => area.IsCovering))
            CurrencyController.CountUnseen();
        WindowStateChanged(false);
        backgroundHandler.CloseBackgrounds();
    }

    IEnumerator ShowWindow(SceneObject window)
    {
        while (IsPlayerBusy)
            yield return null;
        if (IsDestroyed || currentWindow != window)
            yield break;

        AddOp("show window...", ColorShowWindow);
        Stage.Routines.Run(Activate(window));
        Stage.Routines.Run(Paint(window));

        var setting = window.Get<VLMWindowSetting>();
        window.Get<VLMWindow>()?.Setup(setting);
        AddOp($"activating {window.Name}", ColorActivating);

        var isExclusive =
            setting?.BackgroundType is TZWindowBackgroundType.Exclusive or TZWindowBackgroundType.BlurExclusive;
        foreach (var listener in Delegate.EnumerateInvocationList(OnWindowOpened))
            Log.Try(() => listener(isExclusive), $"A listener failed when {window.Name} opened");
        backgroundHandler.HandleWindowShowing(setting);
    }

    IEnumerator Activate(SceneObject window)
    {
        yield return Wait.RealSeconds(ActivationDelay);
        if (IsDestroyed || currentWindow != window)
            yield break;

        if (window.IsDestroyed)
            ShowNextWindow();
        else
        {
            window.IsOn = true;
            TZAudioController.Play(ButtonClip.Forward);
        }
    }

    /// <summary>Paints the window before it appears, so that it moves smoothly when it does.</summary>
    static IEnumerator Paint(SceneObject window)
    {
        const int milliseconds = 8; // of each frame

        yield return null; // the caller has set it up by then
        if (window.IsDestroyed)
            yield break;

        window.Stage.Layouts.ArrangeNow(window);
        var watch = Stopwatch.StartNew();
        foreach (var painting in window.Children.SelectMany(child => child.FindAll<Painted>()).ToList())
        {
            if (watch.ElapsedMilliseconds >= milliseconds)
            {
                yield return null;
                watch.Restart();
            }

            if (window.IsDestroyed || window.IsActive)
                yield break;
            painting.Bake();
        }
    }
}
