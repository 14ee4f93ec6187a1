namespace Glyphora.Debug;

/// <summary>What testers do often.</summary>
public static class SRDebuggerShortcuts
{
    enum PinnedCheats
    {
        None = 0,
        BestOfReelCheats = 1,
        AllReelCheats = 2,
    }

    sealed class State
    {
        public PinnedCheats Pinned;
    }

    /// <summary>Starts the panel where that hasn't happened.</summary>
    public static void AddDebug()
    {
        if (Stage.Current.Scenes.Find<SRDebugger_Instantiator>() == null)
            new SceneObject("SRDebugger Instantiator (Added Manually)").Add<SRDebugger_Instantiator>();
    }

    public static void ShowDebugPanel() => DebugPanel.Instance?.Toggle();

    /// <summary>Pins all results that the reels can be made to show, or takes them away.</summary>
    public static void ToggleAllReelCheats()
    {
        var (state, panel) = (Stage.One<State>(), DebugPanel.Instance);
        if (state.Pinned != PinnedCheats.None)
        {
            state.Pinned = PinnedCheats.None;
            panel?.GoBack();
            return;
        }

        Log.Note("Pinning All Reel Cheats");
        state.Pinned = PinnedCheats.AllReelCheats;
        panel?.Show(SROptions_ReelCheats.Instance);
        foreach (var option in SROptions_ReelCheats.Instance.Options.Where(option => option.Group == "Reel Results"))
            panel?.TogglePin(option);
    }
}
