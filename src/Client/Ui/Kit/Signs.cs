using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Adds clocks and tags.</summary>
public static class Signs
{
    /// <summary>Adds a clock for a remaining time.</summary>
    public static T Clock<T>(this T flow, out ClockPill clock) where T : Flow
    {
        clock = flow.Put("Clock", 230, 56).Add(new ClockPill());
        return flow;
    }

    /// <summary>Adds a clock that counts a remaining time down.</summary>
    /// <param name="left">Null if the end is set later, by <see cref="Countdown.Left"/>.</param>
    public static T Countdown<T>(
        this T flow, out Countdown countdown, Func<TimeSpan>? left = null, Action? ended = null) where T : Flow
    {
        flow.Clock(out var pill);
        countdown = pill.Object.Add(new Countdown { Left = left });
        countdown.Ended += ended;
        return flow;
    }

    /// <summary>Adds a tag with a few words to the upper edge of a button or card: "−40%", "BEST VALUE".</summary>
    public static TagSign Tag(this SceneObject thing, string text, float x = 0)
    {
        var tag = new SceneObject("Tag", thing) { Anchor = new(0.5f, 1), X = x, Size = new(10, 44) };
        tag.Add(new LayoutItem { IsIgnored = true });
        return tag.Add(new TagSign { Text = text });
    }
}

/// <summary>
/// A number in a glass pill. The picture lies over its left end, and a green plus leads to the store.
/// </summary>
public sealed class BalancePill : TextPainting
{
    public const float Height = 66;

    public string Picture { get; init; } = "coin";

    public bool CanAdd
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The strength of a flash: 1 when something arrives, then falling to 0.</summary>
    public float Pulse
    {
        get;
        set => Change(ref field, value);
    }

    protected override object? State => Pulse > 0 ? null : (Picture, Text, CanAdd);

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 40, 34);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Balance.Paint(canvas, look, box, Picture, Text, CanAdd, Pulse);
}

public sealed class ClockPill : TextPainting
{
    /// <summary>Whether the last minute has begun. The clock changes its colour then.</summary>
    public bool IsLate
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => (Text, IsLate);

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 60, 6);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Badge.Clock(canvas, look, box.Centre, Text, IsLate);
}

/// <summary>A short ribbon over an upper edge.</summary>
public sealed class TagSign : TextPainting
{
    public Tone Tone { get; init; } = Tone.Alert;

    protected override object State => (Text, Tone);

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 260, 20);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Painters.Tag.Paint(canvas, look, box.Centre, Text, look.Skin.Enamel(Tone));
}

/// <summary>A number on the corner of something; "" for none.</summary>
public sealed class CountBadge : TextPainting
{
    public CountBadge() => Margin = 40;

    public static CountBadge On(SceneObject thing) =>
        new SceneObject("Badge", thing) { Anchor = new(1), Position = new(-14), Size = new(50) }.Add(new CountBadge());

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (Text != "")
            Badge.Count(canvas, look, box.Centre, Text);
    }
}
