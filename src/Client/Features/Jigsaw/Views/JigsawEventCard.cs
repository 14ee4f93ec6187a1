/*
 * Builds one card with all its parts and then puts it into one of four forms. Add creates the card
 * in a list, and the caller follows it with one Show method, which sets the texts, the bar and the
 * timer and ends in Show, where the theme and the button's action are stored. A click ends any
 * running tips, closes the list of events and invokes that action. While the tips are on, OnStart
 * has the manager show the one for the card.
 */
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// The jigsaw's card in the list of events. It has a form for an event that is still to come, one that runs, one that
/// was completed, and one that ended too early for the player.
/// </summary>
public sealed class JigsawEventCard : Component
{
    const float Height = 330, Left = 250, Width = 520;

    readonly Picture icon;
    readonly Label themeText, stateText, progressText;
    readonly ProgressBar progressBar;
    readonly Countdown timer;
    readonly PushButton viewEventButton;
    readonly SceneObject alert;
    /// <summary>
    /// What the view button does, set by Show. It is null for an event that is still to come, whose
    /// button is hidden.
    /// </summary>
    Action? open;

    JigsawEventCard(SceneObject card)
    {
        card.Add(new RowPlate());
        icon = new SceneObject("Icon", card) { Anchor = new(0, 0.5f), X = Left / 2, Size = new(210) }
            .Add(new Picture(JigsawManager.Icon));
        themeText = Line("Theme", 112, 60).Add(new Label("", Theme.Skin.Heading with { Anchor = Side.Left })
        {
            HasTags = false, Wraps = false, SmallestFit = 0.6f,
        });
        // State and progress bar share the same line, so a form uses one of them there: it hides
        // the bar, leaves the text empty or moves the text down.
        stateText = Line("State", 24, 60)
            .Add(new Label("", Theme.Skin.Body with { Anchor = Side.Left }) { Wraps = false });
        progressBar = Line("Progress", 24, 56).Add(new ProgressBar { Tone = Tone.Primary });
        progressText = new SceneObject("Count", progressBar.Object).Fill().Add(new Label("", TextStyles.Prize(40)));
        new Flow(Line("Foot", -88, 96), isColumn: false, gap: 0)
            .Countdown(out timer)
            .Spread()
            .Push(out viewEventButton, Tone.Primary, "jigsaw_view_upper", "VIEW", OnClickViewEvent, 230, 92, 42);
        timer.Wording = TimeText;
        timer.Object.Width = 230;
        alert = new("Alert", viewEventButton.Object, active: false)
        {
            Anchor = new(1, 1), Position = new(-10),
            Size = new(48)
        };
        alert.Add(new Painting((canvas, look, box) => Badge.Count(canvas, look, box.Centre, "!"), 16, "alert"));

        SceneObject Line(string name, float y, float height) =>
            new(name, card) { Anchor = new(0, 0.5f), Position = new(Left + Width / 2, y), Size = new(Width, height) };
    }

    /// <summary>
    /// The tip for the card points here. OnStart also takes it as the sign that this card can be
    /// opened.
    /// </summary>
    public SceneObject ViewButton => viewEventButton.Object;

    static JigsawManager? Manager => JigsawManager.Instance;

    public static JigsawEventCard Add(Flow list)
    {
        var card = list.Put("Jigsaw card", 0, Height);
        return card.Add(new JigsawEventCard(card));
    }

    /// <summary>
    /// Shows the two largest units: 29.5 hours give "1d 5h", 5.5 hours "5h 30m" and 90 seconds "1m
    /// 30s". Zero and negative spans fall through to the words for time being up.
    /// </summary>
    public static string TimeText(TimeSpan left) => left switch
    {
        { Days: > 0 } => string.Format(Texts.Say("jigsaw_days", "{0}d {1}h"), left.Days, left.Hours),
        { Hours: > 0 } => string.Format(Texts.Say("jigsaw_hours", "{0}h {1}m"), left.Hours, left.Minutes),
        { Ticks: > 0 } => string.Format(Texts.Say("jigsaw_minutes", "{0}m {1}s"), left.Minutes, left.Seconds),
        _ => EventTime.TimesUp,
    };

    /// <summary>
    /// A player without progress sees 0 of all pieces and no alert, since comparing null with null
    /// gives false. With 5 pieces collected and 3 revealed the alert is on, as 2 wait to be put in.
    /// </summary>
    public SceneObject ShowInProgress(JigsawEventData run, JigsawProgress? progress)
    {
        UpdateProgress(progress?.CollectedPiecesCount ?? 0, run.TotalPieces);
        alert.IsOn = progress?.RevealedPiecesCount < progress?.CollectedPiecesCount;
        timer.Left = () => run.EndDateTime - JigsawManager.CurrentTime;
        return Show(run, () => Manager?.OnCardOpened(run));
    }

    /// <summary>
    /// At least one argument must be given, and the run wins if both are. A run opens the popup
    /// with the finished picture, while an ended record opens the event popup.
    /// </summary>
    public SceneObject ShowCompleted(JigsawEventData? run, JigsawEndedProgress? ended)
    {
        stateText.Text = Texts.Say("jigsaw_completed_upper", "COMPLETED!");
        progressBar.Object.IsOn = timer.Object.IsOn = false;
        return Show((JigsawRecord?)run ?? ended!, run == null
            ? () => JigsawEventPopup.Open()?.Init(ended!)
            : () => Manager?.ShowEventCompletePopup(doFullRevealAnimation: false));
    }

    /// <summary>
    /// The bar keeps its line, so the state text moves down to the hidden timer's place. It spans
    /// 250 to 530 there and ends before the button, which begins at 540.
    /// </summary>
    public SceneObject ShowIncomplete(JigsawEndedProgress ended)
    {
        UpdateProgress(ended.CollectedPieces.Count, ended.TotalPieces);
        timer.Object.IsOn = false;
        stateText.Text = EventTime.TimesUp;
        stateText.Object.Y = -88;
        stateText.Object.Width = 280;
        stateText.Object.X = Left + 140;
        return Show(ended, () => JigsawEventPopup.Open()?.Init(ended));
    }

    public SceneObject ShowUpcoming(JigsawEventData run)
    {
        stateText.Text = Texts.Say("jigsaw_starts_in", "The next jigsaw starts in");
        icon.IsGrey = true;
        progressBar.Object.IsOn = false;
        // At least one second is left on the timer, so a card that is still shown after the start
        // does not say that time is up.
        timer.Left = () =>
            TimeSpan.FromSeconds(Math.Max(1, (run.StartDateTime - JigsawManager.CurrentTime).TotalSeconds));
        return Show(run, null);
    }

    protected override void OnStart()
    {
        if (ViewButton.IsOn && Manager?.ShowingFTUX == true)
            Object.Sequence().Wait(0.7f).Call(ShowTip);
    }

    void ShowTip()
    {
        if (Manager is { ShowingFTUX: true } manager) // the player may already have opened the event
            manager.ShowEventCardFTUX();
    }

    SceneObject Show(JigsawRecord record, Action? view)
    {
        themeText.Text = JigsawRecord.Say(record.Theme).ToUpperInvariant();
        open = view;
        ViewButton.IsOn = view != null;
        return Object;
    }

    /// <summary>
    /// The cast keeps the fraction, so 12 of 30 fills 0.4 of the bar. A total of 0 leaves it empty
    /// instead of dividing by zero.
    /// </summary>
    void UpdateProgress(int collected, int total)
    {
        progressText.Text = $"{collected}/{total}";
        progressBar.Fill = total > 0 ? (float)collected / total : 0;
    }

    void OnClickViewEvent()
    {
        if (Manager is { ShowingFTUX: true } manager)
            manager.CompleteFTUX();
        TZWindowManager.Instance?.IsWindowInQueue<GenericEventsPopup>()?.Close();
        open?.Invoke();
    }
}
