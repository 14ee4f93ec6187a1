/*
 * Paints the title in the current skin's enamel for the tone; the state holds both text and tone,
 * because the picture depends on both.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A card's title, folded over its upper edge.</summary>
public sealed class Ribbon : TextPainting
{
    public Tone Tone { get; init; }

    protected override object State => (Text, Tone);

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 100, 48);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Painters.Ribbon.Paint(canvas, look, box, Text, look.Skin.Enamel(Tone));
}
