using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Adds pictures, prizes and progress bars to a popup.</summary>
public static class Prizes
{
    /// <summary>A picture that stands for what the popup is about.</summary>
    public static T Art<T>(this T flow, out Artwork art, string picture, float height = 280) where T : Flow
    {
        art = flow.Put("Art", height, height).Add(new Artwork { Name = picture });
        return flow;
    }

    /// <summary>A picture with its number below.</summary>
    public static T Prize<T>(
        this T flow, out Prize prize, string picture = "coin", string amount = "", float size = 200)
        where T : Flow
    {
        prize = flow.Put("Prize", size * 1.3f, size * 1.55f).Add(new Prize { Picture = picture, Text = amount });
        return flow;
    }

    /// <summary>Adds a progress bar.</summary>
    /// <param name="steps">Marks that divide the bar; 1 is none.</param>
    public static T Progress<T>(
        this T flow, out ProgressBar bar, int steps = 1, Tone tone = Tone.Price, float width = 0)
        where T : Flow
    {
        bar = flow.Put("Progress", width, 52).Add(new ProgressBar { Steps = steps, Tone = tone });
        return flow;
    }

    /// <summary>Adds a bar for a score with the prizes on the way.</summary>
    public static T PrizeBar<T>(this T flow, out PrizeBar bar, params BarPrize[] prizes) where T : Flow
    {
        var place = flow.Put("Prizes", 0, Client.PrizeBar.Height);
        bar = place.Add(new PrizeBar(place) { Prizes = prizes });
        return flow;
    }
}

/// <summary>A picture by name, with its shadow: "coin", "trophy", "chest/closed", "chest/open".</summary>
public sealed class Artwork : Painting
{
    public Artwork() => Margin = 16;

    public string Name
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>Whether there is a glow behind the picture, for a dark one on dark ground.</summary>
    public bool Glows { get; init; }

    protected override object State => (Name, Glows);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var size = Math.Min(box.Width, box.Height);
        if (Glows)
            Backdrop.Halo(canvas, look, box.Centre, size * 0.6f);
        if (Name != "")
            look.Pictures.Show(canvas, Name, box.Centre, size);
    }
}

/// <summary>A picture with its number below, as chests and offers show what is in them.</summary>
public sealed class Prize : TextPainting
{
    public Prize() => Margin = 40;

    public string Picture
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>Whether there is a glow behind the prize, for prizes that float over the dusk.</summary>
    public bool Glows
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => (Picture, Text, Glows);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var size = Math.Min(box.Width / 1.3f, box.Height / 1.55f);
        var centre = new SKPoint(box.MidX, box.Top + size / 2);
        if (Glows)
            Backdrop.Halo(canvas, look, centre, size * 0.72f);
        look.Pictures.Show(canvas, Picture, centre, size);
        look.Letters.Write(
            canvas, Text, new(box.MidX, box.Top + size * 1.25f), TextStyles.Prize(size * 0.42f), box.Width);
    }
}

/// <summary>A progress bar.</summary>
public sealed class ProgressBar : Painting
{
    public ProgressBar() => Margin = 4;

    public int Steps
    {
        get;
        set => Change(ref field, value);
    } = 1;

    public Tone Tone { get; init; } = Tone.Price;

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set => Change(ref field, Math.Clamp(value, 0, 1));
    }

    public Tween FillTo(float to, float seconds, Ease ease = Ease.OutQuad) =>
        Object.Animate(Fill, to, seconds, value => Fill = value, ease);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Painters.ProgressBar.Paint(canvas, look, box, Fill, look.Skin.Enamel(Tone), Steps);
}
