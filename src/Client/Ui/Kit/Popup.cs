namespace Glyphora.Client;

/// <summary>
/// A popup: its parts, the template that furnishes them, and what its buttons do. It is asked for by its type, from
/// the window manager of its area: <c>TZWindowManager.Instance?.ShowUGUIMonolith&lt;TZMessagePopup&gt;()</c>.
/// </summary>
public abstract class Popup : Component
{
    /// <summary>
    /// Says what is in the popup, from top to bottom. It runs once for each copy, before anything wakes, so that
    /// whoever asked for the popup can set it up at once.
    /// </summary>
    public abstract void Build(Ui ui);

    public virtual void Close() => VLMWindow.CloseWindow(Object);

    /// <summary>It comes and goes as all popups do, unless it says otherwise.</summary>
    internal static Template Template<T>(Action<T, Ui> build) where T : Popup, new() => new(typeof(T).Name, window =>
    {
        window.Fill();
        build(window.Add(new T()), new(window));
        if (window.Find<WindowTransitionTween>(evenInactive: true) == null)
            window.Add<WindowTransitionTween>();
    });
}
