using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Draws a letter in a style that can change. Equal letters in the same style share one picture.</summary>
sealed class LetterPicture : Painting
{
    public delegate void Painter(SKCanvas canvas, Look look, SKRect box, string letter);

    Painter painter;

    public LetterPicture(Painter painter, float margin)
    {
        this.painter = painter;
        Margin = margin;
    }

    public string Letter
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override object State => (painter.Method, Letter);

    public void Wear(Painter other) => Change(ref painter, other);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => painter(canvas, look, box, Letter);
}
