/*
 * Draws a picture from the mocks folder half transparent over the whole area, with a bar below for
 * opacity and closing. Show decodes a file and hands it to SetImage, which keeps it and asks for a
 * repaint; Paint then draws whatever is held. The slider changes only the alpha of the group
 * around the picture, so the bar stays fully visible.
 */
using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>Lays a designer's picture over the game, to compare the two.</summary>
public sealed class VLM_MocksViewer : Component
{
    Group fade = null!;
    Painted currentMock = null!;
    SKImage? image;

    /// <summary>Where testers put the pictures.</summary>
    public static string Folder => Path.Combine(Stage.DataFolder, "mocks");

    /// <summary>
    /// Read from disk at each call, and empty if the folder doesn't exist. The extensions are
    /// compared by case, so "a.png" is listed and "a.PNG" is not.
    /// </summary>
    public static IReadOnlyList<string> Files => Directory.Exists(Folder)
        ? [.. Directory.GetFiles(Folder).Where(file => Path.GetExtension(file) is ".png" or ".jpg").Order()]
        : [];

    public SKImage? GetImage() => image;

    /// <summary>
    /// The viewer owns the image from here on and disposes it when the next one comes or the viewer
    /// is destroyed. Null takes the picture away.
    /// </summary>
    public void SetImage(SKImage? texture)
    {
        image?.Dispose();
        image = texture;
        currentMock.Repaint();
    }

    public void Show(string file)
    {
        // Decoded before anything is replaced, so a file that fails leaves the present picture in
        // place.
        if (SKImage.FromEncodedData(file) is { } picture)
            SetImage(picture);
        else
            DebugMessageDisplay.DisplayMessage($"{Markup.Escape(Path.GetFileName(file))} is no picture.", 3);
    }

    public void OnOpacitySliderChanged(float value) => fade.Alpha = value;

    protected override void OnCreate()
    {
        Object.Fill();
        var mock = new SceneObject("Mock", Object).Fill();
        currentMock = mock.Add(new Painted(Paint));
        fade = mock.Add(new Group { Alpha = 0.5f, ReceivesTouches = false });

        var bar = new SceneObject("Bar", Object) { Anchor = new(0.5f, 0), Y = 50, Size = new(700, 80) };
        bar.Add(new Sheet(Theme.Skin.Felt.Shade.WithAlpha(200)) { Radius = 40 });
        var track = new SceneObject("Opacity", bar) { X = -60, Size = new(460, 60) };
        new SceneObject("Line", track) { Size = new(460, 6) }.Add(new Sheet(Theme.Skin.Chalk));
        var knob = new SceneObject("Knob", track) { Size = new(44) };
        knob.Add(new Sheet(Theme.Skin.Price.Deep) { Radius = 22 });
        var slider = track.Add(new Slider { Knob = knob });
        // Starts the knob at the group's own alpha, 0.5, so that the two agree before the first
        // move.
        slider.Value = fade.Alpha;
        slider.Moved += OnOpacitySliderChanged;
        var close = new SceneObject("CloseMock", bar) { Anchor = new(1, 0.5f), X = -50, Size = new(60) };
        // Only switches the window off: picture and opacity are still there when
        // DebugWindowManager.ShowWindow switches it on again.
        close.Add(new CloseButton()).Clicked += () => Object.IsOn = false;
    }

    protected override void OnDestroy() => image?.Dispose();

    void Paint(SKCanvas canvas, SKRect box)
    {
        // Stretched to the box, so a picture of another aspect ratio is distorted.
        if (image != null)
            canvas.DrawImage(image, box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
