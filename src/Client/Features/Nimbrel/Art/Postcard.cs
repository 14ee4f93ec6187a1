using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>A landscape as a picture card. One that is still to be won is pale.</summary>
sealed class Postcard : Painting
{
    public Postcard() => Margin = 30;

    public int CollectionIndex
    {
        get;
        set => Change(ref field, value);
    } = NBRCollectionsManager.DEFAULT_BG_INDEX;

    public bool IsPale
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => (CollectionIndex, IsPale);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        NBRLandscape.PaintCard(canvas, look, box, CollectionIndex, IsPale);
}
