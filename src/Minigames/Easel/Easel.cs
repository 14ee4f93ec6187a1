using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>
/// The easel on which the spelling games are played: the clue on paper in a wooden frame, the answer in a tray on the
/// ledge, enamel letters below and the hint beside them. It only tells of taps; each game decides what they do.
/// </summary>
public sealed class Easel
{
    const float Width = 1050, FrameWidth = 900, Paper = 44;

    readonly SceneObject legs, frame;

    public Easel(SceneObject field)
    {
        (legs, frame) = Stand(field);
        Clue = new SceneObject("Clue", frame).Fill(Paper, Paper, Paper, Paper);
        Tray = AnswerTray.Add(field);
        Tray.LeastWidth = FrameWidth + 80;
        Keyboard = Keyboard.Add(field);
        Hang(Tray.Object);
        Hang(Keyboard.Object);
        Mark = Mark.Add(frame);
        Mark.Object.Anchor = new(1, 1);
        Mark.Object.Position = new(-50, -60);
        Hint = HintButton.Add(field);
        Guide = new(field);
        field.Add(new Shaped(Arrange));
    }

    /// <summary>
    /// The place on the paper where the game shows its clue. Its height follows the window, from 300 to 670.
    /// </summary>
    public SceneObject Clue { get; }

    public AnswerTray Tray { get; }

    public Keyboard Keyboard { get; }

    public HintButton Hint { get; }

    public Mark Mark { get; }

    public Guide Guide { get; }

    /// <summary>Shows a new puzzle, and removes the mark and the lesson of the last one.</summary>
    /// <param name="letters">The letters of the keys, in their order.</param>
    /// <param name="answer">The lines of the answer.</param>
    public void Lay(IReadOnlyList<char> letters, params IReadOnlyList<string> answer)
    {
        Mark.Hide();
        Guide.End();
        Tray.Lay(answer);
        Keyboard.Lay(letters);
        Arrange(new(frame.Stage.Screen.Canvas.Y));
        Clue.Fade(1, 0.25f, from: 0);
        Clue.Grow(1, 0.3f, Ease.OutBack, from: 0.9f);
    }

    /// <summary>
    /// Shows whether the answer is right: by a tick and a wave through the tiles, or by a cross and a shake.
    /// </summary>
    public void ShowVerdict(bool isRight)
    {
        Guide.End();
        Mark.Show(isRight);
        if (isRight)
            Tray.Wave();
        else
            Tray.Refuse();
    }

    public IEnumerable<Vector2> NextTouch(bool toWin) => Tray.NextTouch(Keyboard, toWin);

    /// <summary>
    /// Builds the bare easel, for a game that puts other things on it. Both parts hang from the top of the field.
    /// </summary>
    internal static (SceneObject Legs, SceneObject Frame) Stand(SceneObject field)
    {
        var (legs, frame) = (Hang(new("Legs", field)), Hang(new("Frame", field)));
        legs.Add(new Painting(PaintLegs, margin: 40, state: "easel's legs"));
        frame.Add(new Painting(
            (canvas, look, box) => Client.Painters.Card.Paint(canvas, look, box, frame: 22, corner: 36), 70, "clue"));
        return (legs, frame);
    }

    /// <summary>The height of the field above the row with the hint and the lesson.</summary>
    internal static float Room(Shape shape) => shape.Height - MinigamesCheckpointSlider.Height - Foot(shape);

    /// <param name="top">How far the top of the frame is below the top of the field.</param>
    internal static void ArrangeFoot(Shape shape, SceneObject legs, float top, HintButton hint, Guide guide)
    {
        var foot = Foot(shape);
        var tips = top - shape.Pick(36, 70, 90);
        legs.Y = -tips;
        legs.Size = new(FrameWidth - 100, Room(shape) - tips + foot * 0.6f);
        hint.Object.Anchor = new(1, 0);
        hint.Object.Position = new(-104, foot / 2 + 14);
        guide.Slip.Y = foot / 2;
    }

    /// <summary>Paints a length of wood that stands on the ground.</summary>
    internal static void PaintPole(SKCanvas canvas, Look look, SKPoint top, SKPoint foot, float shade = 0)
    {
        using var shadow = Shapes.Oval(Geometry.BoxAround(foot, 110, 26));
        canvas.Fill(shadow, look.Skin.Shadow.Opacity(0.4f), blur: 12);
        using var line = Shapes.Polygon(top.Moved(-16, 8), top.Moved(16, 8), foot.Moved(20, -8), foot.Moved(-20, -8));
        using var thick = line.Thickened(8);
        using var pole = thick.Simplify();
        canvas.Fill(pole, Gradient.Down(pole.Bounds, look.Skin.Wood.Light, look.Skin.Wood.Deep));
        Grain.Along(canvas, pole, look.Skin.Wood, upright: true);
        canvas.EdgeInside(pole, look.Skin.Wood.Lip.Opacity(0.7f), y: 0, blur: 6, x: 8);
        canvas.Fill(pole, look.Skin.Wood.Line.Opacity(shade));
        canvas.Stroke(pole, look.Skin.Wood.Line.Opacity(0.6f), 2);
    }

    internal static void PaintLegs(SKCanvas canvas, Look look, SKRect box)
    {
        PaintPole(canvas, look, box.At(0.5f, 0.02f), box.At(0.5f, 0.9f), shade: 0.35f);
        PaintPole(canvas, look, box.At(0.44f, 0), box.At(0.04f, 1));
        PaintPole(canvas, look, box.At(0.56f, 0), box.At(0.96f, 1));
    }

    static float Foot(Shape shape) => shape.Pick(170, 230, 300);

    static SceneObject Hang(SceneObject thing)
    {
        thing.Anchor = thing.Pivot = new(0.5f, 1);
        return thing;
    }

    void Arrange(Shape shape)
    {
        var top = shape.Pick(56, 110, 190);
        var ledge = top + shape.Pick(390, 590, 760);
        frame.Y = -top;
        frame.Size = new(FrameWidth, ledge - top);
        Tray.Room = new(Width, shape.Pick(220, 290, 320));
        Tray.Object.Y = -ledge + 12;

        var keysTop = ledge + Tray.Object.Height + shape.Pick(10, 36, 60);
        Keyboard.Room = new(Width, Room(shape) - keysTop);
        Keyboard.Object.Y = -keysTop - (Keyboard.Room.Y - Keyboard.Object.Height) * 0.4f;
        ArrangeFoot(shape, legs, top, Hint, Guide);
    }
}
