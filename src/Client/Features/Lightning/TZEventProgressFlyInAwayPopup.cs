/*
 * Plays one turn for each queued event: the notice slides in, the bar fills, the number changes,
 * and the notice slides out. SetUp fills the queue and holds up the end of the level; OnStart runs
 * ShowPopup, which works through the queue and then calls Close to lift the blocker. The turns
 * share one set of labels and pictures, which SetUpUI refills while the notice is away.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// A notice that shows the progress of events, one after the other. The end of the level waits for it.
/// </summary>
public sealed class TZEventProgressFlyInAwayPopup : Popup
{
    const float Away = 480;
    const LevelCompleteBlockerType Blocker = LevelCompleteBlockerType.EVENT_PROGRESS_FLYAWAY;

    readonly Queue<EventProgressPopupData> eventsProgressPopupData = [];
    SceneObject flyout = null!;
    Label titleText = null!, textProgress = null!;
    Artwork eventIconImage = null!, rewardIconImage = null!;
    ProgressBar progressSlider = null!;
    /// <summary>
    /// The state that the current turn ends with. SetUpUI sets it; the bar and CountUp read it
    /// later.
    /// </summary>
    EventBar end = new(0, "");
    Routine? showing;

    sealed record EventProgressPopupData(TZEventHandler EventHandler, Action? OnClose);

    public override void Build(Ui ui) => ui.Flyout(out flyout, notice => notice.Row(row => row
        .Art(out eventIconImage, Storm.Bolt, 120)
        .Column(middle => middle.Heading(out titleText).Progress(out progressSlider, tone: Tone.Primary), 10, 480)
        .Art(out rewardIconImage, "coin", 110)));

    /// <summary>Adds an event to those that the notice will show, unless it is already waiting.</summary>
    /// <param name="onClose">Called after the event was shown.</param>
    public void SetUp(TZEventHandler handler, Action? onClose)
    {
        // Compares only with waiting events. The one being shown has left the queue, so it can be
        // added again. For a duplicate, onClose is dropped.
        if (eventsProgressPopupData.Any(turn => turn.EventHandler == handler))
            return;

        WordRegion.Instance?.AddLevelCompleteBlocker(Blocker, this);
        eventsProgressPopupData.Enqueue(new(handler, onClose));
    }

    public override void Close()
    {
        showing?.Stop();
        WordRegion.Instance?.RemoveLevelCompleteBlocker(Blocker);
        base.Close();
    }

    /// <summary>
    /// Lays the text over the bar, so it needs the progressSlider that Build sets.
    /// </summary>
    protected override void OnCreate() => textProgress = new SceneObject("Progress", progressSlider.Object).Fill()
        .Add(new Label("", TextStyles.Prize(38)) { Wraps = false });

    protected override void OnStart() => showing = Run(ShowPopup());

    IEnumerator ShowPopup()
    {
        // Taken once, before anything moves, because each turn starts and ends 480 away from this
        // place.
        var rest = flyout.Y;
        // The queue is looked at anew after each turn, so an event added meanwhile still gets its
        // own.
        while (eventsProgressPopupData.TryDequeue(out var turn))
        {
            SetUpUI(turn.EventHandler);
            yield return flyout.MoveY(rest, 0.5f, from: rest + Away);
            yield return progressSlider.FillTo(end.Fill, 1);
            // Nothing waits for this sequence. It takes 0.2 + 0.1 + 0.1 + 0.1 = 0.5 seconds, so it
            // has ended when the notice leaves after 0.6. A longer one would run into the slide.
            textProgress.Object.Sequence()
                .Append(textProgress.Object.Grow(1.2f, 0.2f))
                .Wait(0.1f)
                .Call(CountUp)
                .Wait(0.1f)
                .Append(textProgress.Object.Grow(1, 0.1f, Ease.InBack));
            yield return Wait.Seconds(0.6);
            yield return flyout.MoveY(rest + Away, 0.5f);
            yield return Wait.Seconds(0.2);
            turn.OnClose?.Invoke();
        }

        Close();
    }

    void CountUp()
    {
        textProgress.Text = end.Text;
        TZAudioController.Play("Progress Update");
    }

    void SetUpUI(TZEventHandler handler)
    {
        if (handler.LevelStep is not { } step)
            return;

        titleText.Text = handler.GetEventDisplayName();
        eventIconImage.Name = handler.GetEventIcon() ?? "";
        rewardIconImage.Name = step.Prize;
        // Starts from the state before the level; the state after it is kept for the animation.
        progressSlider.Fill = step.Before.Fill;
        textProgress.Text = step.Before.Text;
        end = step.After;
    }
}
