/*
 * Add makes the strip switched off, and Show gives it content and turns it on; Show can be called
 * again to change what it advertises.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client.Features.Ads;

/// <summary>A paper strip on felt, with a small picture and one line. A tap opens its card.</summary>
public sealed class BannerView : Painting, IText
{
    CardContent? content;

    public string Text => content?.Title ?? "";

    public static BannerView Add(SceneObject parent, BannerPosition position, Action<CardContent> open)
    {
        var strip = new SceneObject("Banner", parent, active: false);
        var view = strip.Add(new BannerView());
        BannerAdsCameraController.FillStrip(strip, position);
        // One above the strip's ground, and below an open AdCard.
        strip.Add(new Raised { Order = BannerAdsCameraController.Order + 1 });
        // Reads the content at the time of the tap, so the card matches what was shown last. It
        // can't be null, as the strip is off until Show has set it.
        strip.Add(new Button()).Clicked += () => open(view.content!);
        return view;
    }

    public void Show(CardContent next)
    {
        Change(ref content, next);
        Object.IsOn = true;
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (content != null)
            AdArt.Banner(canvas, look, box, content);
    }
}
