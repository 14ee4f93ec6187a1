/*
 * Fills a grid with one month out of 42 cells, six rows of seven, that are made once and used
 * again. Setup creates the cells when they are missing, then gives each its place and either a
 * date or the hidden state. PrevMonth and NextMonth step from the stored month and pass through
 * Setup again. A click on a cell comes back through OnDayClicked, which leaves that cell as the
 * one chosen among the visible ones.
 */
using System.Globalization;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Shows a month as a grid of days. Weeks begin on Sunday, and share the height of the grid.</summary>
public abstract class UGUICalendarDisplay<TDay> : Component where TDay : UGUICalendarDayDisplay, new()
{
    const int WeeksToDisplay = 6, DaysInGrid = WeeksToDisplay * 7;

    readonly List<TDay> instantiatedDays = [];
    DateTime currentMonth;

    public required SceneObject DayGrid { get; init; }
    public required Label MonthText { get; init; }

    protected IEnumerable<TDay> Days => instantiatedDays.Where(day => !day.IsPlaceholder);

    public virtual void Setup(int month, int year, bool selectToday)
    {
        InstantiateDayPrefabs();
        currentMonth = new(year, month, 1);
        MonthText.Text = $"{TZDailyChallengeManagerHelper.NameOfMonth(month)} {year}";

        var first = (int)currentMonth.DayOfWeek;
        var days = DateTime.DaysInMonth(year, month);
        // A float, so that the divisions by it below keep their fractions. A month of 31 days that
        // begins on a Saturday needs ceil((6 + 31) / 7) = 6 rows; a February of 28 days that
        // begins on a Sunday needs 4.
        var weeks = MathF.Ceiling((first + days) / 7f);
        foreach (var (index, cell) in instantiatedDays.Index())
        {
            var (row, column) = Math.DivRem(index, 7);
            // Anchors rise from the bottom, so row 0 takes the top: with 5 weeks it spans 0.8 to
            // 1. Rows past the last week land below 0, but their cells are hidden.
            cell.Object.AnchorMin = new(column / 7f, 1 - (row + 1) / weeks);
            cell.Object.AnchorMax = new((column + 1) / 7f, 1 - row / weeks);
            cell.Object.SizeDelta = new(-8);
            cell.Object.Position = default;
            if (index < first || index >= first + days)
                cell.SetupAsInactive();
            else
                cell.Setup(currentMonth.AddDays(index - first), selectToday);
        }
    }

    /// <summary>
    /// The stored month is always day 1, so the step can't be cut short by a shorter month, and the
    /// year rolls over with it.
    /// </summary>
    public void PrevMonth() => Show(currentMonth.AddMonths(-1));

    public void NextMonth() => Show(currentMonth.AddMonths(1));

    protected virtual void OnDayClicked(TDay day)
    {
        foreach (var other in Days)
            other.IsChosen = other == day;
    }

    void Show(DateTime month) => Setup(month.Month, month.Year, selectToday: true);

    void InstantiateDayPrefabs()
    {
        while (instantiatedDays.Count < DaysInGrid)
        {
            var name = string.Create(CultureInfo.InvariantCulture, $"{instantiatedDays.Count:00}_instanced");
            var day = new SceneObject(name, DayGrid).Add(new TDay());
            // Each pass has its own variable, so the handler keeps its own cell. It is attached
            // once, since cells outlive a change of month.
            day.Clicked += () => OnDayClicked(day);
            instantiatedDays.Add(day);
        }
    }
}

public enum DayTense { Past, Present, Future }

/// <summary>A cell in the grid of a month. Cells before the first and after the last day stay hidden.</summary>
public abstract class UGUICalendarDayDisplay : PressedButton, IText
{
    /// <summary>
    /// Read from the object's own switch, so turning a cell off for another reason would also drop
    /// it from Days.
    /// </summary>
    public bool IsPlaceholder => !Object.IsOn;
    public DateTime Date { get; private set => Change(ref field, value); }
    public DayTense Tense { get; private set => Change(ref field, value); }
    public bool IsChosen { get; set => Change(ref field, value); }
    public string Text => $"{Date.Day}";

    public void SetupAsInactive() => Object.IsOn = false;

    public void Setup(DateTime date, bool selectCurrentDate)
    {
        // Read once, so that the choice and the tense agree even if midnight passes in between.
        var today = DateTimeCheat.Today;
        Object.IsOn = true;
        Date = date;
        IsChosen = selectCurrentDate && date == today;
        Tense = date < today ? DayTense.Past : date == today ? DayTense.Present : DayTense.Future;
    }
}
