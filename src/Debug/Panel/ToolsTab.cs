/*
 * Builds a scrolling page of four cards for testers: time, shortcuts, feature settings and mock-up
 * pictures. Build is the way in and creates the cards from top to bottom, leaving the rows of
 * three of them to helpers. Some buttons carry an action of their own. The time buttons and Hide
 * Tab get null instead, and a component added to the button's object does their work.
 */
namespace Glyphora.Debug;

/// <summary>What helps a tester in any feature.</summary>
static class ToolsTab
{
    public static void Build(SceneObject place, DebugPanel panel)
    {
        var cards = Bench.Scroll(place).Content;
        AddTimeButtons(Bench.Card(cards, "Time"));

        var shortcuts = Bench.Card(cards, "Shortcuts");
        Bench.Button(shortcuts, "Add Debug", SRDebuggerShortcuts.AddDebug);
        Bench.Button(shortcuts, "Show Debug Panel", SRDebuggerShortcuts.ShowDebugPanel);
        Bench.Button(shortcuts, "All Reel Cheats", SRDebuggerShortcuts.ToggleAllReelCheats);
        AddTabButton(shortcuts);

        Bench.Button(Bench.Card(cards, "Feature Settings"), "Settings and Experiments", () =>
        {
            VLMHUDWindow.SetupHUD("Feature Settings", SettingsHandler.Instance.GetDebugInfo);
            panel.Hide();
        });

        AddMocks(Bench.Card(cards, "Mock-ups"), panel);
    }

    static void AddTimeButtons(SceneObject rows)
    {
        // A click handler alone couldn't tell when a hold ends, so the component listens to press
        // and release. Holding Speed Up sets the clock to 8, and letting go brings it back to 1.
        foreach (var (text, effect) in new[]
        {
            ("Speed Up", TimeEffect.SpeedUp), ("Slow Down", TimeEffect.SlowDown), ("Pause", TimeEffect.Pause),
        })
            Bench.Button(rows, text, null).Object.Add(new UIButtonEventSpeedUpTIme { TimeEffect = effect });
    }

    /// <summary>Hides the ladybird, for those who want to see the game as players do.</summary>
    static void AddTabButton(SceneObject rows)
    {
        var button = Bench.Button(rows, "Hide Tab", null).Object;
        var mark = new SceneObject("StrikeThrough", button).Fill(left: 20, right: 20, top: 32, bottom: 32);
        mark.Add(new Sheet(Theme.Skin.Alert.Deep) { Radius = 3 });
        button.Add(new HideVLMDebug
        {
            StrikeThrough = mark,
            Tell = message => DebugMessageDisplay.DisplayMessage(message, 3),
        });
    }

    static void AddMocks(SceneObject rows, DebugPanel panel)
    {
        // The folder name is shown in a text with markup, so it is escaped first.
        var folder = Markup.Escape(VLM_MocksViewer.Folder);
        if (VLM_MocksViewer.Files.Count == 0)
            Bench.Value(rows, "None", $"Pictures in {folder} can be laid over the game.");
        foreach (var file in VLM_MocksViewer.Files)
        {
            Bench.Button(rows, Path.GetFileNameWithoutExtension(file), () =>
            {
                // If no window comes back, the picture isn't shown, but the panel still hides.
                DebugWindowManager.Instance.ShowWindow<VLM_MocksViewer>()?.Show(file);
                panel.Hide();
            });
        }
    }
}
