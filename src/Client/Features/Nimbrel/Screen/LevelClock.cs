using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The time that is left in the level, on a wooden sign.</summary>
public sealed class LevelClock : Component
{
    const float Width = 248, Height = 92;

    /// <summary>How many seconds before the end the clock begins to throb.</summary>
    const int Late = 10;

    const float CountSeconds = 1, LeaveSeconds = 0.7f;

    readonly Sign sign;
    readonly Label extraTimeText;
    int shown;
    Tween? animExtraTime;

    LevelClock(SceneObject place)
    {
        sign = place.Add(new Sign());
        var extra = new SceneObject("Extra time", place, active: false) { Y = -84, Size = new(Width, 70) };
        extraTimeText = extra.Add(new Label("", TextStyles.Prize(58)) { Wraps = false });
    }

    /// <summary>Adds the clock at the middle of its parent.</summary>
    internal static LevelClock Add(SceneObject parent)
    {
        var place = new SceneObject("Clock", parent) { Size = new(Width, Height) };
        return place.Add(new LevelClock(place));
    }

    /// <param name="seconds">
    /// The seconds that are left. They fall below zero if the player has stopped the clock.
    /// </param>
    public static string TimeFormat(int seconds)
    {
        var left = Math.Max(0, seconds);
        return $"{left / 60:00}:{left % 60:00}";
    }

    public void Show(int seconds)
    {
        if (animExtraTime is { IsOver: false } || seconds == shown)
            return;

        if (seconds is > 0 and <= Late && seconds == shown - 1)
        {
            Object.Punch(by: 0.09f, seconds: 0.35f);
            TZAudioController.Play("SpellBeeTimerCountdown");
        }

        Write(seconds);
    }

    /// <summary>Counts up to the time that is left now, while the added seconds rise and fade.</summary>
    public void AddExtraTime(int remaining, int extra)
    {
        animExtraTime?.Stop();
        animExtraTime = Object.Animate(remaining - extra, remaining, CountSeconds, seconds => Write((int)seconds));

        var text = extraTimeText.Object;
        extraTimeText.Text = $"+{extra}";
        text.IsOn = true;
        text.Grow(1, 0.3f, Ease.OutBack, from: 0.4f);
        text.Sequence().Append(text.Fade(1, 0)).Wait(0.5f).Append(text.Fade(0, 1)).Call(() => text.IsOn = false);
    }

    /// <summary>Removes the clock, because the player has stopped it.</summary>
    public void Leave()
    {
        Object.Rise(Height, LeaveSeconds, Ease.InBack);
        Object.Fade(0, LeaveSeconds, Ease.InExpo).Then(() => Object.IsOn = false);
    }

    void Write(int seconds)
    {
        shown = seconds;
        sign.Text = TimeFormat(seconds);
        sign.IsLate = seconds <= NBRPowerupsUI.STOP_TIMER_REMINDER_SECONDS;
    }

    /// <summary>A board with two nails.</summary>
    sealed class Sign : TextPainting
    {
        const float Corner = 24, Nail = 6;

        public bool IsLate
        {
            get;
            set => Change(ref field, value);
        }

        protected override object State => (Text, IsLate);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 30, 34);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            using var board = Shapes.Rounded(box, Corner);
            canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.45f), drop: 10, blur: 20);
            canvas.DropShadow(board, look.Skin.Wood.Lip, drop: 7, blur: 0);
            Surfaces.WoodBoard(canvas, look, board);
            foreach (var x in new[] { 0.075f, 0.925f })
            {
                using var nail = Shapes.Circle(box.At(x, 0.5f), Nail);
                Surfaces.Brass(canvas, look, nail);
            }

            var tone = IsLate ? look.Skin.Alert : look.Skin.Info;
            look.Letters.Write(canvas, Text, box.Centre.Moved(0, 2), tone.Label(60), room: box.Width - 56);
        }
    }
}
