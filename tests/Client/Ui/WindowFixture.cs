using Glyphora.Client.Ui;

namespace Glyphora.Client.Tests.Ui;

/// <summary>A scene with the main window manager, and popups to show in it.</summary>
public class WindowFixture : GameFixture
{
    /// <summary>Until a popup that was asked for stands still, and until a closed one has gone.</summary>
    protected const double Opening = 0.55, Closing = 0.25;

    readonly List<string> warnings = [];

    public WindowFixture()
    {
        Log.Written += (level, text, _) =>
        {
            if (level == LogLevel.Warning)
                warnings.Add(text);
        };
        Windows = new SceneObject("Popups").Add<TZWindowManager>();
        Stage.One<Templates>().Add("Windows",
            Popup.Template<First>(), Popup.Template<Second>(), Popup.Template<Third>(), Popup.Template<Kept>());
    }

    protected TZWindowManager Windows { get; }

    protected IReadOnlyList<string> Warnings => warnings;

    /// <summary>The names of all windows that can be seen.</summary>
    protected string Shown => string.Join(' ', Stage.Scenes.FindAll<VLMWindow>().Select(window => window.Object.Name));

    protected class First : Popup
    {
        public override void Build(Glyphora.Client.Ui.Ui ui) => ui.Card(card => card.Text(out _, "", "Hello"));
    }

    protected sealed class Second : First;

    protected sealed class Third : First;

    protected sealed class Kept : Popup
    {
        public override void Build(Glyphora.Client.Ui.Ui ui) =>
            ui.Window.Add(new TZWindow { DontDestroyOnDisable = true, TapToCloseOnAwake = true });
    }
}
