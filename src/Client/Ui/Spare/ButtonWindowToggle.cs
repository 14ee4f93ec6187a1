namespace Glyphora.Client.Spare;

/// <summary>A button that opens a popup, perhaps instead of the one that contains it.</summary>
public sealed class ButtonWindowToggle : MyButton
{
    public required TZWindowPool ToggleWindow { get; init; }

    /// <summary>The window that contains the button.</summary>
    public SceneObject? SelfWindow { get; init; }

    /// <summary>Whether to close this window, so that the other popup comes next.</summary>
    public bool CloseSelf { get; init; }

    protected override void OnButtonClick()
    {
        PopupActions.Current.Open(ToggleWindow, showNext: SelfWindow != null && CloseSelf);
        if (CloseSelf && SelfWindow != null)
            VLMWindow.CloseWindow(SelfWindow);
        base.OnButtonClick();
    }
}
