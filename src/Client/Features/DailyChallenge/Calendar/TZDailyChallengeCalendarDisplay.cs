/*
 * Fills the month grid with results, keeps one day chosen and reports each choice through
 * DayChosen. Refreshes and taps both end in Choose, which marks the day, writes the heading and
 * raises the event, so a listener must subscribe before the first refresh to hear of it. A
 * separate routine points a tooltip at an earlier day with a missing star. That routine and the
 * popup's screen-wide button are ended together by OnCloseTooltip, which runs on a tap on a day,
 * on disabling and before a new tooltip.
 */
using System.Collections;
using System.Globalization;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Shows this month as a sheet of paper, on which the player chooses a day. The two cards below show that day.
/// </summary>
public sealed class TZDailyChallengeCalendarDisplay : UGUICalendarDisplay<TZDailyChallengeCalendarDayDisplay>
{
    const float Margin = 30, HeadHeight = 76, WeekHeight = 44, TooltipDelay = 3, TooltipSeconds = 5;

    Routine? pointing;
    DynamicToolTip? tooltip;

    public event Action<DateTime>? DayChosen;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;

    TZDailyChallengeV2Popup? Popup => Object.FindAbove<TZDailyChallengeV2Popup>();

    public static TZDailyChallengeCalendarDisplay Add(SceneObject board)
    {
        board.Add(new Painting(PaintBoard, margin: 64, state: "calendar"));
        var head = Strip(board, "Month", top: 18, HeadHeight);
        var week = Strip(board, "Week", top: 20 + HeadHeight, WeekHeight);
        foreach (var (index, name) in Texts.Say("weekdays_upper", "SUN MON TUE WED THU FRI SAT").Split(' ').Index())
        {
            // Each name is centred in a seventh of the width: the first at 0.07, the fourth at
            // 0.5. A translation must therefore keep seven names separated by spaces.
            new SceneObject(name, week) { Anchor = new((index + 0.5f) / 7, 0.5f), Size = new(120, WeekHeight) }
                .Add(new Label(name, Theme.Skin.Note with { Size = 30 }) { Wraps = false });
        }

        return board.Add(new TZDailyChallengeCalendarDisplay
        {
            MonthText = head.Add(new Label("", Theme.Skin.Alert.Label(52)) { Wraps = false }),
            DayGrid = new SceneObject("Days", board).Fill(Margin, 18 + HeadHeight + WeekHeight, Margin, Margin),
        });
    }

    /// <summary>Shows the results of this month. While a challenge runs, no new month begins.</summary>
    /// <param name="chosen">The day to choose. Today is chosen instead of a future day or one of another month.</param>
    public void RefreshDailyChallengeCalendar(DateTime chosen)
    {
        var today = Manager.Status.Today;
        Setup(today.Month, today.Year, selectToday: true);
        foreach (var day in Days)
            day.Show(Manager.MonthHistory[day.Date.Day]);
        // The match is exact, so the chosen date must have no time of day. On the 14th, a choice
        // of the 20th falls back to index 13, which is today, since the days are in order from the
        // 1st.
        Choose(Days.FirstOrDefault(day => day.Date == chosen && chosen <= today) ?? Days.ElementAt(today.Day - 1));
    }

    /// <summary>Points, after some seconds, at the last day on which a star is missing.</summary>
    public void HandleTooltipShowing()
    {
        OnCloseTooltip();
        pointing = Run(ShowTooltip());
    }

    /// <summary>
    /// Can be called at any time: it stops a routine that is still waiting as well as one whose
    /// tooltip is showing. The screen button is released only if a tooltip was alive, since it may
    /// be serving something else.
    /// </summary>
    public void OnCloseTooltip()
    {
        pointing?.Stop();
        if (tooltip.Alive() is { } shown)
        {
            shown.DestroyMe();
            Popup?.DisableScreenButton();
        }

        tooltip = null;
    }

    protected override void OnDayClicked(TZDailyChallengeCalendarDayDisplay day)
    {
        OnCloseTooltip();
        Choose(day);
    }

    protected override void OnDisable() => OnCloseTooltip();

    /// <summary>
    /// Y is the centre of the strip measured down from the board's top edge, so a top of 18 and a
    /// height of 76 give -56.
    /// </summary>
    static SceneObject Strip(SceneObject board, string name, float top, float height) => new(name, board)
    {
        AnchorMin = new(0, 1), AnchorMax = new(1, 1), SizeDelta = new(-2 * Margin, height), Y = -top - height / 2,
    };

    /// <summary>Paints the sheet, with a red head and the two rings by which it hangs.</summary>
    static void PaintBoard(SKCanvas canvas, Look look, SKRect box)
    {
        const float corner = 44;
        Painters.Card.Paint(canvas, look, box, corner: corner);
        var paper = box.Shrunk(Painters.Card.Frame);
        using var sheet = Shapes.Rounded(paper, corner - Painters.Card.Frame);
        using var head = Shapes.Rectangle(paper with { Bottom = paper.Top + HeadHeight });
        // Clipping to the sheet gives the square head the paper's rounded upper corners.
        canvas.Within(sheet, () => Surfaces.Enamel(canvas, look.Skin.Alert, head));
        foreach (var x in new[] { 0.14f, 0.86f })
        {
            var top = box.At(x, 0);
            using var hole = Shapes.Circle(top.Moved(0, 52), 16);
            // The ring reaches from 18 above the box to 58 below its top. Its lower end covers
            // part of the hole, so it is painted after it, and its upper end needs the margin
            // given to the painting.
            using var ring = Shapes.Pill(Geometry.BoxAround(top.Moved(0, 20), 20, 76));
            canvas.Fill(hole, look.Skin.Alert.Lip);
            canvas.Stroke(ring, look.Skin.Price.Lip, 4);
            Surfaces.Enamel(canvas, look.Skin.Price, ring);
        }
    }

    void Choose(TZDailyChallengeCalendarDayDisplay day)
    {
        // The base method is called by name because this class's own OnDayClicked calls Choose and
        // would loop forever.
        base.OnDayClicked(day);
        MonthText.Text = string.Format(CultureInfo.InvariantCulture, Texts.Say("month_and_day", "{0} {1}"),
            TZDailyChallengeManagerHelper.NameOfMonth(day.Date.Month), day.Date.Day);
        DayChosen?.Invoke(day.Date);
    }

    IEnumerator ShowTooltip()
    {
        yield return Wait.Until(() => Sight.Reaches(Object)); // a gift may lie over the calendar
        yield return Wait.Seconds(TooltipDelay);
        var today = Manager.Status.TodayOnCalendar;
        // The distance counts back from today, and anything but a negative number ends the
        // routine. On the 14th, a distance of -3 gives index 10 below, which is the 11th.
        if (Manager.MonthHistory.GetMatchingDayDistance(today) is not (< 0 and var distance))
            yield break;

        tooltip = UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>();
        tooltip?.ShowToolTip(Days.ElementAt(today - 1 + distance).Object,
            Texts.Say("tap_to_replay_previous_challenges", "Tap to replay previous challenges!"),
            displayDuration: TooltipSeconds, width: 1000, viewportSettings: new(0.5f, 0.5f, 0.025f, 0.95f));
        Popup?.EnableScreenButton(OnCloseTooltip, below: true);
        yield return Wait.Seconds(TooltipSeconds);
        // Reached when the tooltip's time runs out by itself, so that the invisible button doesn't
        // stay on. After an earlier close the routine has been stopped.
        Popup?.DisableScreenButton();
    }
}
