using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A letter in one of its looks. Equal letters share their picture.</summary>
sealed class LetterPicture : Painting
{
    public delegate void Painter(SKCanvas canvas, Look look, SKRect box, string letter);

    Painter painter;

    public LetterPicture(Painter painter, float margin) => (this.painter, Margin) = (painter, margin);

    public string Letter
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override object State => (painter.Method, Letter);

    public void Wear(Painter other) => Change(ref painter, other);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => painter(canvas, look, box, Letter);
}
