using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// A short message that stands on the board's tray, since praise and golden apples rise below it. While one is shown,
/// others are refused.
/// </summary>
public sealed class TZGameplayMessage : MonoSingleton<TZGameplayMessage>
{
    const float FadeSeconds = 0.3f;
    const float LineHeight = 78, Margin = 44, Most = 960;

    /// <summary>Where a single line is too wide, two of them take no more height than a row of buttons.</summary>
    const float BrokenHeight = 112, BrokenMargin = 34;

    readonly SceneObject group;
    readonly Label text;
    readonly Momentary moment;
    float widest = Most;

    public TZGameplayMessage(SceneObject place)
    {
        group = new SceneObject("Message", place, active: false) { Pivot = new(0.5f, 0), Size = new(400, LineHeight) };
        group.Add(new Painting((canvas, look, box) =>
        {
            using var pill = Shapes.Pill(box);
            canvas.DropShadow(pill, look.Skin.Shadow.Opacity(0.5f), drop: 6, blur: 16);
            canvas.Fill(pill, Gradient.Down(box, look.Skin.Felt.Top, look.Skin.Felt.Bottom));
            canvas.Stroke(pill, look.Skin.Price.Light.Opacity(0.8f), 3);
        }, margin: 24, state: "message"));
        text = new SceneObject("Text", group).Fill(Margin, 0, Margin, 0).Add(new Label("", Theme.Skin.OnDark(42)));
        group.Add(new Group { Alpha = 0, ReceivesTouches = false });
        moment = place.Add(new Momentary(Moment.Message, group));
    }

    public bool IsMessageShowing => group.IsOn;

    public float Height => group.Height;

    /// <summary>Whether the text has several lines by itself, and so is too high for a row of buttons.</summary>
    public bool HasLines => text.Text.Contains('\n');

    /// <summary>How wide it may be. A text that is longer breaks into two lines.</summary>
    public float Widest
    {
        set
        {
            if (widest == Math.Min(value, Most))
                return;

            widest = Math.Min(value, Most);
            Resize();
        }
    }

    /// <param name="hold">How long the message stays, in seconds.</param>
    /// <param name="kind">A tip stays in sight while praise comes in the same place.</param>
    /// <returns>False while another one shows.</returns>
    public bool ShowMessage(string message, float hold, Moment kind = Moment.Message)
    {
        if (IsMessageShowing)
            return false;

        Write(message);
        moment.Kind = kind;
        group.IsOn = true;
        group.Grow(1, FadeSeconds, Ease.OutBack, from: 0.85f);
        group.Sequence()
            .Append(group.Fade(1, FadeSeconds, from: 0))
            .Wait(hold)
            .Append(group.Fade(0, FadeSeconds))
            .Then(() => group.IsOn = false);
        return true;
    }

    /// <summary>A message with time in it, which runs down while it shows.</summary>
    /// <param name="format">The time stands at {0}, as minutes and seconds.</param>
    public bool ShowCountdownMessage(string format, TimeSpan remaining, float hold)
    {
        if (!ShowMessage(At(0), hold))
            return false;

        group.Animate(0, hold, hold, seconds => Write(At(seconds)));
        return true;

        string At(float seconds)
        {
            var left = TimeSpan.FromSeconds(Math.Max(0, remaining.TotalSeconds - Math.Floor(seconds)));
            return string.Format(format, $"{left.Minutes:00}:{left.Seconds:00}");
        }
    }

    void Write(string message)
    {
        if (text.Text == message)
            return;

        text.Text = message;
        Resize();
    }

    void Resize()
    {
        var width = text.PreferredWidth + 2 * Margin;
        var isBroken = width > widest && widest < Most;
        var margin = isBroken ? BrokenMargin : Margin;
        text.Object.Fill(margin, 0, margin, 0);
        group.Size = isBroken
            ? new(widest, BrokenHeight)
            : new(Math.Min(width, Most), LineHeight + text.Text.Count('\n') * 52);
    }
}
