using System.Numerics;

namespace Glyphora.Client.Tests;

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
    }

    protected TZWindowManager Windows { get; }

    protected IReadOnlyList<string> Warnings => warnings;

    /// <summary>The names of all windows that can be seen.</summary>
    protected string Shown => string.Join(' ', Stage.Scenes.FindAll<VLMWindow>().Select(window => window.Object.Name));

    /// <summary>What a finger does to a button.</summary>
    protected void Tap(Component button) => Tap(button.Object.ToWorld.Translation);

    protected void Tap(Vector2 onCanvas)
    {
        var at = Stage.Screen.ToPixels(onCanvas);
        Stage.Input.Add(new(InputKind.Down, at, Pointer: 1));
        Frames(2);
        Stage.Input.Add(new(InputKind.Up, at, Pointer: 1));
        Frames(1);
    }

    protected class First : Popup
    {
        public override void Build(Ui ui) => ui.Card(card => card.Text(out _, "", "Hello"));
    }

    protected sealed class Second : First;

    protected sealed class Third : First;

    protected sealed class Kept : Popup
    {
        public override void Build(Ui ui) =>
            ui.Window.Add(new TZWindow { DontDestroyOnDisable = true, TapToCloseOnAwake = true });
    }
}
