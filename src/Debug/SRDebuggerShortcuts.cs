namespace Glyphora.Debug;

/// <summary>What testers do often.</summary>
public static class SRDebuggerShortcuts
{
    /// <summary>Starts the panel where that hasn't happened.</summary>
    public static void AddDebug()
    {
        if (Stage.Current.Scenes.Find<SRDebugger_Instantiator>() == null)
            new SceneObject("SRDebugger Instantiator (Added Manually)").Add<SRDebugger_Instantiator>();
    }

    public static void ShowDebugPanel() => DebugPanel.Instance?.Toggle();

    /// <summary>
    /// Pins all that the reels can be made to show, so that a tester can choose between two spins; then takes it away.
    /// </summary>
    public static void ToggleAllReelCheats()
    {
        var (panel, reels) = (DebugPanel.Instance!, OptionPages.Get<Reels>().Options);
        panel.Show(SROptions_ReelCheats.Instance);
        if (reels.Any(panel.IsPinned))
        {
            panel.GoBack();
            return;
        }

        Log.Note("Pinning All Reel Cheats");
        foreach (var reel in reels)
            panel.TogglePin(reel);
    }
}
