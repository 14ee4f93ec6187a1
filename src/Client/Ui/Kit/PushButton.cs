using Glyphora.Client.Painters;
using SkiaSharp;
using Button = Glyphora.Engine.Button;

namespace Glyphora.Client;

/// <summary>A button that moves down and makes a sound when it is pressed, whatever it looks like.</summary>
public abstract class PressedButton : Button
{
    const float DownSeconds = 0.08f;
    const float UpSeconds = 0.2f;
    const int Steps = 4;

    /// <summary>So long a price has to stand there, in seconds, before anybody can have read it.</summary>
    const double ReadingSeconds = 0.7;

    float depth;
    string price = "";
    double pricedAt;
    Tween? motion;

    /// <summary>Whether the button makes no sound, because its action makes one, such as closing a popup.</summary>
    public bool IsSilent { get; init; }

    /// <summary>
    /// Whether the price has only just come or changed. The button doesn't sell yet: a quick click was meant for what
    /// stood there before.
    /// </summary>
    public bool HasNewPrice => price != "" && Stage.Clock.RealNow - pricedAt < ReadingSeconds;

    /// <summary>What the button takes from the player's balance, as it is written there; "" for nothing.</summary>
    protected virtual string AskedPrice => "";

    /// <summary>
    /// How far the button is pressed, from 0 to 1. It has only a few steps, so that its pictures can be kept.
    /// </summary>
    protected internal float Depth => MathF.Round(Math.Clamp(depth, 0, 1) * Steps) / Steps;

    /// <summary>The picture of the button.</summary>
    protected abstract Painting Face { get; }

    public override void OnClick(Pointer pointer)
    {
        if (!HasNewPrice)
            base.OnClick(pointer);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ReadPrice();
        pricedAt = Stage.Clock.RealNow;
    }

    protected override void OnCreate()
    {
        Object.Add(Face);
        StateChanged += Follow;
        Object.Add(new MultiGraphicButton
        {
            ScalingTransforms = [Object],
            PressedScale = new(0.96f),
            ScaleTransitionType = ScaleTransitionType.Animated,
        });
        if (!IsSilent)
            Object.Add<TZButtonSound>();
    }

    /// <summary>Sets a value that the face shows, and repaints it if that is something else.</summary>
    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Face.Repaint();
        if (IsWorking)
            ReadPrice();
    }

    void ReadPrice()
    {
        if (price == AskedPrice)
            return;

        price = AskedPrice;
        pricedAt = Stage.Clock.RealNow;
    }

    void Follow(WidgetState state)
    {
        var (goal, seconds, ease) = state == WidgetState.Pressed
            ? (1f, DownSeconds, Ease.OutQuad)
            : (0, UpSeconds, Ease.OutBack);
        motion?.Stop();
        motion = goal == depth ? null : Object.Animate(depth, goal, seconds, Sink, ease).InRealTime();
        Face.Repaint();
    }

    void Sink(float to)
    {
        depth = to;
        Face.Repaint();
    }
}

/// <summary>An enamel plate with a label, and perhaps a picture before it.</summary>
public sealed class PushButton : PressedButton, IText
{
    readonly Plate plate;

    public PushButton() => plate = new(this);

    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>The picture before the text, such as "coin" before a price.</summary>
    public string? Picture
    {
        get;
        set => Change(ref field, value);
    }

    public Tone Tone
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The size of the text.</summary>
    public float TextSize
    {
        get;
        set => Change(ref field, value);
    } = 48;

    /// <summary>Whether a turning wheel is shown instead of the text.</summary>
    public bool IsWaiting
    {
        get;
        set => Change(ref field, value);
    }

    protected override Painting Face => plate;

    protected override string AskedPrice => Tone == Tone.Price && IsMoney(Picture) ? Text : "";

    /// <summary>Whether the text after a picture is a price. After a sun, it says where the button leads.</summary>
    static bool IsMoney(string? picture) =>
        picture == Currency.Coins.Picture || picture == Currency.GoldenApples.Picture ||
        picture == Currency.Gems.Picture;

    sealed class Plate(PushButton button) : Painting
    {
        protected override object State => (Label, Picture, button.Tone, button.TextSize, IsEnabled, button.Depth);

        /// <summary>The text as it is shown. A main button has capitals.</summary>
        string Label => button.IsWaiting ? ""
            : button.Tone == Tone.Primary ? button.Text.ToUpperInvariant() : button.Text;

        string? Picture => button.IsWaiting ? null : button.Picture;

        bool IsEnabled => button.State != WidgetState.Disabled;

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 24, 34);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) => Painters.Button.Paint(
            canvas, look, box, Label, look.Skin.Enamel(button.Tone), button.TextSize,
            button.Depth, IsEnabled, Picture);
    }
}

/// <summary>Replaces a button's text while something is being looked up.</summary>
sealed class WaitingWheel(PushButton button) : Painting
{
    const float Width = 8;

    protected override object State => "waiting";

    protected override void OnEnable()
    {
        base.OnEnable();
        button.IsWaiting = true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        button.IsWaiting = false;
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var arc = Shapes.Build(path => path.AddArc(box.Shrunk(Width / 2), 0, 270));
        canvas.Stroke(arc, look.Skin.Disabled.Letters, Width);
    }
}
