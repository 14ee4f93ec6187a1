/*
 * Builds a list row of two sheets that hang from its top edge: a head that stays put, and an
 * inside that unfolds below it. A tap on the head runs Turn, which folds or opens the paper
 * through Swing. Swing measures the answer and animates from the present openness, and Show
 * applies each step to the inside, the shade, the sign and the height of the row. Opened follows
 * the opening motion, when the row has its full length and a listener can scroll to it.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.Support;

/// <summary>A folded paper with a question on it. A tap opens the paper, which has the answer inside.</summary>
sealed class PaperRow : Component
{
    const float HeadHeight = 124, Margin = 38, SignSize = 96;
    const float OpenSeconds = 0.45f, FoldSeconds = 0.2f;

    /// <summary>How much of the inside lies behind the head, so that no gap shows between them.</summary>
    const float Tuck = 18;

    readonly SceneObject inside, sign;
    readonly Label answer;
    readonly Group shade;
    Tween? motion;
    /// <summary>
    /// How far the paper is shown open: 0 is folded, 1 is open, and Ease.OutBack briefly overshoots
    /// 1. The next motion starts from here, so a reversal midway doesn't jump.
    /// </summary>
    float openness;

    PaperRow(SceneObject row, string question, string text)
    {
        // Its top lies at 18 - 124 = -106, which is 18 above the head's lower edge. The height of
        // 1 lasts only until Swing measures the answer.
        inside = Hang(row, "Inside", Tuck - HeadHeight, 1);
        inside.IsOn = false;
        inside.Add(new Painting(PaintInside, margin: 20, state: "inside"));
        answer = new SceneObject("Answer", inside).Fill(Margin, Tuck + 20, Margin, 30)
            .Add(new Label(text, Theme.Skin.Body with { Size = 38, Anchor = Side.Left }));
        var dark = new SceneObject("Shade", inside).Fill();
        dark.Add(new Sheet(Theme.Skin.Shadow));
        shade = dark.Add(new Group { Alpha = 0 });

        var head = Hang(row, "Head", 0, HeadHeight);
        head.Add(new Painting(PaintHead, margin: 20, state: "folded paper"));
        new SceneObject("Question", head).Fill(Margin, 8, SignSize, 8)
            .Add(new Label(question, Theme.Skin.Heading with { Anchor = Side.Left }));
        sign = new SceneObject("Sign", head) { Anchor = new(1, 0.5f), X = -SignSize / 2, Size = new(44) };
        sign.Add(new Painting(PaintSign, state: "fold sign"));
        head.Add(new Button()).Clicked += Turn;
    }

    /// <summary>Raised when the paper has opened. Its lower end may be out of view then.</summary>
    public event Action? Opened;

    public bool IsOpen { get; private set; }

    public static PaperRow Add(Flow list, string question, string answer)
    {
        var row = list.Put("Paper", 0, HeadHeight);
        return row.Add(new PaperRow(row, question, answer));
    }

    public void Fold()
    {
        if (IsOpen)
            Swing(to: 0, FoldSeconds, Ease.InQuad);
    }

    /// <summary>
    /// Hangs a sheet from the row's top edge across the full width, so the row can grow downwards
    /// without moving it.
    /// </summary>
    static SceneObject Hang(SceneObject row, string name, float y, float height) => new(name, row)
    {
        AnchorMin = new(0, 1), AnchorMax = Vector2.One, Pivot = new(0.5f, 1), SizeDelta = new(0, height), Y = y,
    };

    void Turn()
    {
        Stage.Input.HearOnce(); // a double click opens it, and doesn't fold it again
        Sound.Play("PageTurn");
        if (IsOpen)
            Fold();
        else
            Swing(to: 1, OpenSeconds, Ease.OutBack).Then(() => Opened?.Invoke());
    }

    Tween Swing(float to, float seconds, Ease ease)
    {
        // Set as the motion starts, so a tap before its end already turns the paper back.
        IsOpen = to > 0;
        // The inside's height less the answer's is the sum of the margins given to Fill, 38 + 30 =
        // 68, whatever the present height. An answer 300 high thus gives an inside of 368, however
        // often it is measured.
        inside.Height = answer.PreferredHeight + inside.Height - answer.Object.Height;
        // Two motions at once would both drive Show.
        motion?.Stop();
        return motion = Object.Animate(openness, to, seconds, Show, ease).InRealTime();
    }

    void Show(float part)
    {
        openness = part;
        inside.IsOn = part > 0;
        inside.Scale = new(1, part);
        shade.Alpha = 0.4f * (1 - part);
        sign.Rotation = 180 * part;
        // With an inside of 368 the row grows from 124 to 124 + 350 = 474, as the 18 behind the
        // head add no length. An inside shorter than those 18 adds nothing.
        Object.Height = HeadHeight + Math.Max(0, inside.Height - Tuck) * part;
    }

    /// <summary>Paints the folded paper, with the edges of its layers below it.</summary>
    static void PaintHead(SKCanvas canvas, Look look, SKRect box)
    {
        var paper = look.Skin.Paper;
        var face = box with { Bottom = box.Bottom - 10 };
        // Lowest first, so that each sheet covers the one below it but for a strip of 5. The face
        // ends 10 above the box's lower edge, which leaves room for the lowest.
        foreach (var layer in new[] { 10, 5, 0 })
        {
            using var sheet = Shapes.Rounded(face.Moved(0, layer), 10);
            if (layer == 10)
                canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.3f), drop: 3, blur: 10);
            canvas.Fill(sheet, Gradient.Down(face, Palette.White, paper.Top));
            canvas.Stroke(sheet, paper.Edge, 2.5f);
        }
    }

    static void PaintInside(SKCanvas canvas, Look look, SKRect box)
    {
        var paper = look.Skin.Paper;
        using var sheet = Shapes.Rounded(box.Shrunk(6), 10);
        using var fold = Shapes.Rectangle(box with { Bottom = box.Top + 64 });
        canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.3f), drop: 3, blur: 10);
        canvas.Fill(sheet, paper.Top);
        canvas.Within(sheet, () => canvas.Fill(fold, Gradient.Down(
            fold.Bounds, paper.Shade.Opacity(0.4f), paper.Shade.Opacity(0))));
        canvas.Stroke(sheet, paper.Edge, 2.5f);
    }

    static void PaintSign(SKCanvas canvas, Look look, SKRect box) =>
        LineIcon.Down.Paint(canvas, box.Centre, box.Width, look.Skin.Info.Deep);
}
