using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Lets the player choose something on the board. Everything else goes dark, a sentence says what to choose, and the
/// tool that began it turns into a close button.
/// </summary>
public sealed class BoardPicking : Component
{
    const float FadeSeconds = 0.2f, Darkness = 0.8f;
    const float AboveTray = 100, BelowTray = 130, BetweenTrayAndFoot = 24;
    const float PromptHeight = 150, AroundPrompt = 8;

    readonly SceneObject dim, close;
    readonly Label prompt;
    (WordRegion Board, SceneObject Parent, int Index)? lifted;
    SceneObject? tool;

    BoardPicking(SceneObject place, Action leave)
    {
        dim = new SceneObject("Dim", place).CoverScreen();
        dim.Add(new Sheet(Theme.Skin.Shadow.Opacity(Darkness)) { IsTouchable = true });
        var words = new SceneObject("Prompt", place) { Size = new(760, PromptHeight) };
        words.Add(new Painting(PaintShade, margin: 200, state: "shade"));
        prompt = words.Add(new Label("", Theme.Skin.OnDark(56)));
        close = new SceneObject("Close", place) { Size = new(96) };
        close.Add(new CloseButton()).Clicked += leave;
        Foot = new(new SceneObject("Answers", place, active: false) { Size = new(880, 132) }, isColumn: false, gap: 48);
    }

    /// <summary>A row below the board for buttons. It is switched off until its owner needs it.</summary>
    public Flow Foot { get; }

    public bool IsOpen => lifted != null;

    public string Prompt
    {
        get => prompt.Text;
        set => prompt.Text = value;
    }

    /// <param name="leave">What the close button does.</param>
    public static BoardPicking Add(SceneObject overlay, Action leave)
    {
        var place = new SceneObject("Picking", overlay, active: false).Fill();
        return place.Add(new BoardPicking(place, leave));
    }

    /// <param name="picked">Takes every tap on a cell.</param>
    public void Open(WordRegion board, LevelEntry from, Action<LineWord, Cell> picked)
    {
        Object.IsOn = true;
        lifted ??= (board, board.Object.Parent!, board.Object.SiblingIndex);
        tool = LevelScreen.Instance?.Find(from);
        board.Object.MoveTo(Object);
        board.Picking = picked;
        board.Behind.Fade(0, FadeSeconds); // the rays of a word streak
        dim.Fade(1, FadeSeconds, from: 0);
        prompt.Object.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
        OnLateUpdate();
    }

    public void Close()
    {
        if (lifted is not var (board, parent, index))
            return;

        lifted = null;
        board.Picking = null;
        board.Behind.Fade(1, FadeSeconds);
        board.Object.MoveTo(parent);
        board.Object.SiblingIndex = index;
        foreach (var cell in board.Lines.SelectMany(line => line.Cells))
            cell.ToggleRevealDefGlow(off: true);
        Object.IsOn = false;
    }

    /// <summary>Keeps the sentence and the buttons beside the board when the window changes its size.</summary>
    protected override void OnLateUpdate()
    {
        if (lifted is not var (board, _, _))
            return;

        var tray = board.SafeArea;
        var middle = prompt.Object.PositionOn(tray).Y;
        var half = tray.Height * board.Object.Scale.Y / 2;

        // Above a tall board in a low window, the sentence shrinks to the room that is left there.
        var above = Object.Height / 2 - middle - half;
        prompt.Object.Height = Math.Min(PromptHeight, above - 2 * AroundPrompt);
        prompt.Object.Y = middle + half + Math.Min(AboveTray, above / 2);

        // Below a tall board, the buttons shrink to the room that is left above the wheel's letters.
        var shape = new Shape(Stage.Screen.Canvas.Y);
        var wheel = LevelPlace.WheelY(shape) + LevelPlace.WheelRadius(shape) - shape.Height / 2;
        var room = middle - half - wheel;
        var scale = Math.Min(1, (room - BetweenTrayAndFoot) / Foot.Place.Height);
        Foot.Place.Scale = new(scale);
        Foot.Place.Y = Math.Max(middle - half - BelowTray, wheel + Foot.Place.Height * scale / 2);
        if (tool != null)
            close.Position = close.PositionOn(tool);
    }

    /// <summary>
    /// A dark cloud behind the sentence. In a low window the sentence lies over the balances, which would shine
    /// through.
    /// </summary>
    static void PaintShade(SKCanvas canvas, Look look, SKRect box)
    {
        using var cloud = Shapes.Pill(SKRect.Inflate(box, 90, 36));
        canvas.Fill(cloud, look.Skin.Shadow.Opacity(0.9f), blur: 60);
    }
}
