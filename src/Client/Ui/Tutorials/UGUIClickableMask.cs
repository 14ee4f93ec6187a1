namespace Glyphora.Client;

/// <summary>
/// An invisible popup that fills the screen, and closes a tooltip or a notice at the next tap anywhere.
/// </summary>
public sealed class UGUIClickableMask : Popup, IPress
{
    /// <summary>What a tap does; null for nothing.</summary>
    public Action? OnClickAction { get; set; }

    /// <summary>Whether the tap also reaches what lies below, so that no word has to be swept twice.</summary>
    public bool LetsThrough { get; set; }

    public void OnPress(Pointer pointer)
    {
        if (!LetsThrough)
            return;

        Object.GetOrAdd<Group>().ReceivesTouches = false;
        OnButtonClick();
        Stage.Input.PassOn();
    }

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Unblocked });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        ui.Window.Add(new Sheet(default) { IsTouchable = true });
        ui.Window.Add<Button>().Clicked += OnButtonClick;
    }

    void OnButtonClick()
    {
        if (OnClickAction == null)
            return;

        OnClickAction();
        Close();
    }
}
