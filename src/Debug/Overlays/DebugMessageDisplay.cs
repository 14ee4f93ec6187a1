using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>
/// A slip of paper at the lower edge with a short notice. A newer one takes its place, a tap takes it away.
/// </summary>
public sealed class DebugMessageDisplay : MonoSingletonSelfGenerating<DebugMessageDisplay>, ILasting
{
    const float FadeSeconds = 0.25f, Margin = 36;

    Label message = null!;
    Group fade = null!;
    SceneObject slip = null!;

    /// <summary>What the slip says now; null while there is none.</summary>
    public string? Text => slip.IsOn ? message.Text : null;

    public static void DisplayMessage(string message, float displayTime) => Instance.ShowMessage(message, displayTime);

    public void HideMessage() => Fade(to: 0);

    protected override void OnCreate()
    {
        Object.Fill();
        Object.Add(new Raised { Order = Overlay.Notice });
        slip = new("Notice", Object, active: false) { Anchor = new(0.5f, 0), Pivot = new(0.5f, 0), Y = 60 };
        slip.Add(new Painting(PaintSlip, margin: 40, state: "slip"));
        slip.Add(new ColumnLayout { Padding = Margin });
        slip.Add(new Fit());
        fade = slip.Add<Group>();
        slip.Add(new Engine.Button()).Clicked += HideMessage;

        var text = new SceneObject("Text", slip);
        message = text.Add(new Label("", Theme.Skin.Body with { Size = 36 }));
        text.Add(new Fit { Most = new(880, float.PositiveInfinity) });
    }

    void ShowMessage(string text, float displayTime)
    {
        message.Text = text;
        slip.IsOn = true;
        Fade(to: 1);
        Run(HideLater(displayTime));
    }

    IEnumerator HideLater(float displayTime)
    {
        yield return Wait.RealSeconds(displayTime);
        HideMessage();
    }

    /// <summary>Fades the slip in or out. What was still to happen to the last message is stopped first.</summary>
    void Fade(float to)
    {
        StopRoutines();
        slip.StopTweens();
        slip.Animate(1 - to, to, FadeSeconds, alpha => fade.Alpha = alpha, Ease.Linear).InRealTime()
            .Then(() => slip.IsOn = to > 0);
    }

    static void PaintSlip(SKCanvas canvas, Look look, SKRect box)
    {
        using var paper = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 24);
        Surfaces.Paper(canvas, look, paper);
    }
}
