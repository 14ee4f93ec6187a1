using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A text on paper, with a tail that points at what it is about. The bubble is as high as its text.</summary>
public sealed class SpeechBubble : TextPainting
{
    public SpeechBubble() => Margin = 50;

    /// <summary>Where the tail points, from the bubble's middle; y points up.</summary>
    public Vector2 Target
    {
        get;
        set => Change(ref field, Vector2.Round(value)); // what only breathes doesn't have it painted again
    }

    /// <summary>The width that the text needs in a single line.</summary>
    public float NeededWidth => Bubble.Width(Theme.Look, Text);

    /// <summary>The height that the text needs.</summary>
    public float NeededHeight => HeightIn(Object.Width);

    protected override object State => (Text, Target);

    /// <summary>The height that the text needs in a bubble of this width.</summary>
    public float HeightIn(float width) => Bubble.Height(Theme.Look, Text, width);

    /// <summary>Places a button on the side opposite the target.</summary>
    public void Hold(SceneObject button)
    {
        const float distance = 74;
        var isAbove = Target.Y < 0;
        button.Anchor = new(0.5f, isAbove ? 1 : 0);
        button.Position = new(0, isAbove ? distance : -distance);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Bubble.Paint(canvas, look, box, Text, box.Centre.Moved(Target.X, -Target.Y));
}
