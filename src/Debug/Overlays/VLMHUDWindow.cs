using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>A text over the upper half of the game, which is kept up to date. The wheel stays free to play.</summary>
public sealed class VLMHUDWindow : MonoSingleton<VLMHUDWindow>
{
    /// <summary>
    /// How long the text stays before it is written anew, in seconds. That isn't done in every frame, since some of
    /// these texts hold all that the game knows.
    /// </summary>
    const double Pause = 0.25;

    SceneObject? sheet;
    Label title = null!;
    LongText info = null!;
    Func<string>? callback;
    double nextLook;

    /// <summary>What the window shows; null while it is closed.</summary>
    public string? Text => callback == null ? null : info.Text;

    public string? Title => callback == null ? null : title.Text;

    /// <summary>Whether the text lies above the panel, so that a tester can read it while that is open.</summary>
    public bool IsOverPanel
    {
        set => Object.Get<Raised>()!.Order = value ? Overlay.TextOverPanel : Overlay.Hud;
    }

    public static void SetupHUD(string title, Func<string> callback) => Instance?.Show(title, callback);

    public void CloseWindow()
    {
        callback = null;
        info.Text = "";
        sheet!.IsOn = false;
    }

    protected override void OnUpdate()
    {
        if (callback != null && Stage.Clock.RealNow >= nextLook)
            Look();
    }

    void Show(string text, Func<string> source)
    {
        sheet ??= Build();
        title.Text = text;
        callback = source;
        sheet.IsOn = true;
        Look();
    }

    void Look()
    {
        nextLook = Stage.Clock.RealNow + Pause;
        try
        {
            info.Text = callback!();
        }
        catch (Exception exception)
        {
            callback = () => exception.Message; // it would fail again each time
            Log.Error($"\"{title.Text}\" could not be written", exception);
        }
    }

    SceneObject Build()
    {
        const float head = 110, margin = 30;
        var felt = new SceneObject("HUD", Object, active: false) { AnchorMin = new(0, 0.5f), AnchorMax = new(1, 1) };
        felt.Add(new Painting(PaintFelt, state: "hud") { IsTouchable = true });

        var bar = new SceneObject("Bar", felt)
        {
            AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1), SizeDelta = new(-2 * margin, head),
        };
        var row = new Flow(bar, isColumn: false, gap: 16);
        row.Literal(out title, style: Theme.Skin.OnDark(44) with { Anchor = Side.Left })
            .Push(out _, Tone.Quiet, "", "Copy", () => ClipboardHelper.ClipBoard = info.Plain, 130, 72, 30)
            .Push(out _, Tone.Quiet, "", "Close", CloseWindow, 130, 72, 30);

        var view = new SceneObject("Text", felt).Fill(margin, head, margin, margin);
        view.Add(new Mask());
        var scroll = view.Add(new ScrollView());
        info = view.Add(new LongText(scroll, new(30, Theme.Skin.Chalk, Weight.Body) { Anchor = Side.Left }));
        return felt;
    }

    static void PaintFelt(SKCanvas canvas, Look look, SKRect box)
    {
        using var sheet = Shapes.Rectangle(box);
        canvas.Fill(sheet, look.Skin.Felt.Shade.Opacity(0.82f));
    }
}
