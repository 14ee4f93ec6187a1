namespace Glyphora.Debug;

/// <summary>What testers do often.</summary>
public static class SRDebuggerShortcuts
{
    /// <summary>Starts the tester's panel if it isn't there yet.</summary>
    public static void AddDebug()
    {
        if (Stage.Current.Scenes.Find<SRDebugger_Instantiator>() == null)
            new SceneObject("SRDebugger Instantiator (Added Manually)").Add<SRDebugger_Instantiator>();
    }

    public static void ShowDebugPanel() => DebugPanel.Instance?.Toggle();

    /// <summary>
    /// Pins a button for each result that the reels can show, so that a tester can choose between two spins. A second
    /// call takes the buttons away.
    /// </summary>
    public static void ToggleAllReelCheats()
    {
        var panel = DebugPanel.Instance!;
        var reels = OptionPages.Get<Reels>().Options;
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
