using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// A short message that slides in from above and disappears after a moment, or as soon as the player does something
/// else.
/// </summary>
public class TZMessageFlyout : Popup
{
    const float Way = 440; // from beyond the window's edge to its place

    SceneObject flyoutParent = null!;
    Label flyoutText = null!;
    float displayDuration = 3, seen, hidden;
    Action? onStartAction;
    bool showing;

    public override void Build(Ui ui)
    {
        ui.Flyout(out flyoutParent, notice => notice.Text(out flyoutText));
        seen = flyoutParent.Y;
        flyoutParent.Y = hidden = seen + Way;
    }

    /// <summary>
    /// Lets the message come from below. So it hides neither an open card's title nor what arrives at the balances.
    /// </summary>
    public void RiseFromBelow()
    {
        const float edge = 16;
        flyoutParent.Anchor = flyoutParent.Pivot = new(0.5f, 0);
        seen = edge;
        flyoutParent.Y = hidden = edge - Way;
    }

    public void SetupMessage(string message, float displaySeconds = 3, Action? startAction = null)
    {
        flyoutText.Text = message;
        displayDuration = displaySeconds;
        onStartAction = startAction;
    }

    protected override void OnCreate()
    {
        flyoutParent.Add<Button>().Pressed += Close;
        MainController.Instance?.OnBeforeLevelComplete.Add(_ => Close());
    }

    protected override void OnStart()
    {
        onStartAction?.Invoke();
        Run(Display());
    }

    protected override void OnUpdate()
    {
        if (TZWindowManager.Instance?.GetActiveAndQueuedWindowCount() > 1 || showing && Stage.Input.Pointer.IsDown)
            Close();
    }

    IEnumerator Display()
    {
        yield return Wait.Seconds(0.3);
        yield return flyoutParent.MoveY(seen, seconds: 0.2f);
        showing = true;
        yield return Wait.Seconds(displayDuration);
        yield return flyoutParent.MoveY(hidden, seconds: 0.2f);
        yield return Wait.Seconds(0.3);
        Close();
    }
}
