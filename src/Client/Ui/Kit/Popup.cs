namespace Glyphora.Client;

/// <summary>
/// A popup with its content and the actions of its buttons. Ask the window manager of its area for it by its type:
/// <c>TZWindowManager.Instance?.ShowUGUIMonolith&lt;TZMessagePopup&gt;()</c>.
/// </summary>
public abstract class Popup : Component
{
    /// <summary>
    /// Adds the content of the popup, from top to bottom. It runs once for each copy, before the popup becomes active,
    /// so that the caller can set it up at once.
    /// </summary>
    public abstract void Build(Ui ui);

    public virtual void Close() => VLMWindow.CloseWindow(Object);

    /// <summary>
    /// Notes that the player has seen this popup, as soon as it appears. What comes only once is marked so, since a
    /// popup that still waits can vanish with its scene.
    /// </summary>
    public void WhenSeen(Action note)
    {
        if (IsWorking)
            note();
        else
            Get<VLMWindow>()!.ActionOnShow = note;
    }

    /// <summary>
    /// The template for this popup. It appears and disappears like all popups, unless it says otherwise.
    /// </summary>
    internal static Template Template<T>(Action<T, Ui> build) where T : Popup, new() => new(typeof(T).Name, window =>
    {
        window.Fill();
        build(window.Add(new T()), new(window));
        if (window.Find<WindowTransitionTween>(evenInactive: true) == null)
            window.Add(new WindowTransitionTween { IsSurprise = true });
    });
}
