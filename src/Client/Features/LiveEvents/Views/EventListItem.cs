/*
 * Builds the row of one event and fills it from that event's handler. The constructor lays out the
 * fixed parts around an empty content area; InitWithEventHandler must follow before the row
 * updates or its button is pressed, as both use the handler. That method also hands the row to the
 * handler, which can call Load to place a view such as the progress bar.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>An event's row in the list: its picture, its name, what it has to show, and its time.</summary>
public sealed class EventListItem : Component
{
    public const float Height = 290;

    readonly Artwork picture;
    readonly Countdown timer;
    readonly Label titleText;
    readonly PushButton button;
    readonly SceneObject content;
    readonly Action chosen;
    TZEventHandler myHandler = null!;

    internal EventListItem(SceneObject row, Action chosen)
    {
        const float left = 230, right = 30;
        this.chosen = chosen;
        row.Add(new RowPlate());
        picture = new SceneObject("Art", row) { Anchor = new(0, 0.5f), X = left / 2, Size = new(180) }
            .Add(new Artwork());
        titleText = new SceneObject("Title", row).Fill(left, 0, right, 0)
            .Add(new Label("", Theme.Skin.Heading with { Anchor = Side.Left }) { Wraps = false, SmallestFit = 0.6f });
        content = new SceneObject("Content", row).Fill(left, 0, right, 0);
        var foot = new SceneObject("Foot", row).Fill(left, 0, right, 0);
        Band(titleText.Object, y: 98, height: 60);
        Band(content, y: 30, height: 64);
        Band(foot, y: -72, height: 96);
        new Flow(foot, isColumn: false, gap: 0)
            .Countdown(out timer)
            .Spread()
            .Push(out button, Tone.Primary, "", "", null, width: 258, height: 92, textSize: 38);
        timer.Object.Width = 342;
        button.AskForNetwork(Open);

        // Pins a band to the row's horizontal middle line and gives it a fixed height, while the
        // side insets from Fill remain. So y counts from that line: 98 for the title, -72 for the
        // foot.
        static void Band(SceneObject band, float y, float height)
        {
            band.AnchorMin = new(0, 0.5f);
            band.AnchorMax = new(1, 0.5f);
            band.SizeDelta = band.SizeDelta with { Y = height };
            band.Y = y;
        }
    }

    public void InitWithEventHandler(TZEventHandler handler)
    {
        myHandler = handler;
        picture.Name = handler.GetEventIcon() ?? "";
        titleText.Text = string.Format(App.GetGameEcon().TitleFormat, handler.GetEventDisplayName());
        button.Text = handler.EventContentItemButtonText();
        // Passed as a method, not as a value, so that the countdown can ask the handler for the
        // time anew.
        timer.Left = handler.GetTimeLeft;
        timer.Wording = TimerText;
        handler.LoadEventListItemContent(this);
    }

    /// <summary>Puts a view between the name and the time, for the handler to fill.</summary>
    public T Load<T>() where T : EventListItemContent, new()
    {
        // Build runs before the view is returned, so the handler can fill controls that exist by
        // then.
        var view = content.Add(new T());
        view.Build(new(content, isColumn: false, gap: 16));
        return view;
    }

    /// <summary>
    /// The registry no longer lists a completed event, but a row that was already made has to
    /// remove itself.
    /// </summary>
    protected override void OnUpdate()
    {
        if (myHandler.EventCompleted())
            Object.Destroy();
    }

    /// <summary>
    /// The handler's own text wins unless it is null or empty. An end on the last day that DateTime
    /// can hold counts as no end and shows a dash, whatever its time of day.
    /// </summary>
    string TimerText(TimeSpan left) =>
        myHandler.GetCustomizedEventListItemTimerText() is { Length: > 0 } own ? own
        : myHandler.GetTimeEnd().Date == DateTime.MaxValue.Date ? "-"
        : EventTime.InList(left);

    void Open(bool connected)
    {
        chosen();
        // Removing before adding keeps a second press from making the list come back twice;
        // removing an absent callback does nothing. It is attached before the handler is called,
        // so that it is in place when a popup closes.
        myHandler.OnMyPopupWasClosed_action -= TZEventsListPopup.ComeBack;
        myHandler.OnMyPopupWasClosed_action += TZEventsListPopup.ComeBack;
        if (SceneDictator.IsInGameScene)
            myHandler.OnGameButtonPressed(connected);
        else
            myHandler.OnMainMenuButtonPressed(connected);
    }
}

/// <summary>The part of a row that an event can fill. This class leaves it empty.</summary>
public class EventListItemContent : Component
{
    /// <summary>Adds the contents, from left to right.</summary>
    public virtual void Build(Flow row) { }

    public virtual void Setup(TZEventHandler handler) { }
}

public class EventListItemContentProgressbar : EventListItemContent
{
    /// <summary>
    /// Both controls are null until Build has run, so SetupSlider and SetupLevels may only be
    /// called after it.
    /// </summary>
    ProgressBar slider = null!;
    Label text = null!;

    public override void Build(Flow row)
    {
        row.Progress(out slider, width: 1);
        slider.Object.Add(new LayoutItem { Flexible = 1 });
        text = new SceneObject("Text", slider.Object).Fill(12, 0, 12, 0)
            .Add(new Label("", TextStyles.Prize(36)) { Wraps = false, SmallestFit = 0.6f });
    }

    /// <param name="value">How full the bar is, from 0 to 1.</param>
    public virtual void SetupSlider(string words, float value)
    {
        text.Text = words;
        slider.Fill = value;
    }

    /// <summary>Shows a number of levels, such as "3/20 LEVELS".</summary>
    public void SetupLevels(int done, int goal)
    {
        // Text and fill come from the same bar, so they agree. Going through SetupSlider lets an
        // override there apply to levels as well.
        var bar = EventBar.OfLevels(done, goal);
        SetupSlider(bar.Text, bar.Fill);
    }
}
