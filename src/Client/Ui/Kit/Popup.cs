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

    /// <summary>How a popup of this type is made. It comes and goes as all do, unless it says otherwise.</summary>
    public static Template Template<T>() where T : Popup, new() => new(typeof(T).Name, window =>
    {
        window.Fill();
        window.Add(new T()).Build(new(window));
        if (window.Find<WindowTransitionTween>(evenInactive: true) == null)
            window.Add<WindowTransitionTween>();
    });
}
