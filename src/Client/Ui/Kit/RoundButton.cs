using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A round button with a picture or an icon, and perhaps a price or a number of tokens.</summary>
public sealed class RoundButton : PressedButton
{
    readonly Disc disc;

    public RoundButton() => disc = new(this);

    public string? Picture
    {
        get;
        set => Change(ref field, value);
    }

    public LineIcon? Icon { get; init; }

    /// <summary>The price on the lower edge; "" for none.</summary>
    public string Price
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>The picture before the price; "" for none, as before the word for free.</summary>
    public string PricePicture
    {
        get;
        set => Change(ref field, value);
    } = "coin";

    /// <summary>
    /// How wide the tag with the price may be, if it has no picture. A longer text gets smaller and takes two lines.
    /// </summary>
    public float WidestPrice { get; init; } = 400;

    /// <summary>The text of the badge on the upper right; "" for none.</summary>
    public string Badge
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override Painting Face => disc;

    protected override string AskedPrice => PricePicture != "" ? Price : ""; // else it says something else there

    protected override void OnCreate()
    {
        base.OnCreate();
        if (Icon == LineIcon.Back || Icon == LineIcon.Next)
            Clicked += Stage.Input.HearOnce; // a double click turns one page
    }

    sealed class Disc(RoundButton button) : Painting
    {
        const float Usable = 1, Unusable = 0.55f;

        protected override object State => (
            button.Picture, button.Icon, button.Price, button.PricePicture, button.Badge, button.Depth,
            button.State == WidgetState.Disabled);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 40, 60);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var (centre, radius) = (box.Centre, box.Width / 2);
            var tag = new SKPoint(centre.X, box.Bottom - 4);
            if (button.Icon is { } icon)
                Painters.RoundButton.Paint(canvas, look, centre, radius, icon, button.Depth);
            else
            {
                var face = Painters.RoundButton.Plate(canvas, look, centre, radius, button.Depth);
                var opacity = button.State == WidgetState.Disabled ? Unusable : Usable;
                if (button.Picture is { } picture)
                    Painters.RoundButton.Picture(
                        canvas, look, picture, face, radius, button.Price == "" ? null : tag.Y, opacity);
            }

            if (button.PricePicture == "" && button.Price != "")
                Painters.Badge.Note(canvas, look, tag, button.Price, most: button.WidestPrice);
            else if (button.Price != "")
                Painters.Badge.Price(canvas, look, tag, button.Price, button.PricePicture);
            var corner = new SKPoint(box.Right - radius * 0.22f, box.Top + radius * 0.26f);
            if (button.Badge != "")
                Painters.Badge.Count(canvas, look, corner, button.Badge);
        }
    }
}

/// <summary>The close button on a card's upper right corner.</summary>
public sealed class CloseButton : PressedButton
{
    readonly Painting face;

    public CloseButton() => face = new Cross(this);

    /// <summary>Whether the Escape key presses it, too.</summary>
    public bool HearsEscape { get; init; } = true;

    protected override Painting Face => face;

    protected override void OnCreate()
    {
        base.OnCreate();
        if (HearsEscape)
            Object.Add<EscapeKey>();
    }

    sealed class Cross(CloseButton button) : Painting
    {
        protected override object State => button.Depth;

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 20, 24);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Painters.CloseButton.Paint(canvas, look, box.Centre, (float)State);
    }
}
