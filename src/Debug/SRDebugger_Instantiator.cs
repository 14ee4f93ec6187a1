namespace Glyphora.Debug;

/// <summary>Starts the tester's panel, and hears the keys that open and close it.</summary>
public sealed partial class SRDebugger_Instantiator : Component
{
    protected override void OnCreate()
    {
        if (DebugPanel.Instance != null)
            return; // the managers are made anew now and then, but the panel outlives them

        Overlay.Add<DebugPanel>(Overlay.Panel);
        Overlay.Add<VLMHUDWindow>(Overlay.Hud);
        Overlay.Add<DebugTab>(Overlay.Tab);
        Overlay.Add<DebugBanner>(Overlay.Tab);
        Overlay.Add<VLMDateTimeDisplay>(Overlay.Tab);
        Stage.Input.Preview = Hear;
        Stage.Input.DragThreshold *= Math.Max(1, Stage.Host.DisplayScale);
    }

    static bool Hear(Key key)
    {
        var panel = DebugPanel.Instance;
        if (key == Key.F1)
            panel?.Toggle();
        else if (key == Key.Back && panel is { IsOpen: true })
            panel.Hide();
        else if (key == Key.F12)
            SaveScreenshot(1);
        else
            return false;

        return true;
    }
}
