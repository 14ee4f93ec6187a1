using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.Goals;

/// <summary>
/// A reminder during play: a bubble at the medal when a reward waits, or a notice of the nearest goal. A tap opens the
/// list; any other window sends it away.
/// </summary>
public sealed class TZChallengeFlyout : Popup
{
    const float Hidden = 333, BubbleWidth = 430, BubbleHeight = 84, BesideMedal = 78;

    SceneObject progressFlyout = null!, completeFlyout = null!;
    Artwork picture = null!;
    Label progressText = null!;
    bool isComplete;

    public override void Build(Ui ui)
    {
        ui.Flyout(out progressFlyout, notice =>
        {
            notice.Layout.Padding = new(40, 18, 40, 18);
            notice.Row(gap: 18, height: 76, content: row => row.Art(out picture, "", 76).Literal(out progressText));
        });
        progressFlyout.Get<Painting>()!.IsTouchable = true;
        progressFlyout.Add<Button>().Clicked += OpenList;

        // It stays in the medal's row, clear of the board.
        completeFlyout = new SceneObject("Rewards", ui.Window)
        {
            Pivot = new(1, 0.5f), Size = new(BubbleWidth, BubbleHeight),
        };
        completeFlyout.Add(new SpeechBubble
        {
            Text = Texts.Say("rewards_avail", "Rewards Available!"), Target = new(BubbleWidth, 0), IsTouchable = true,
        });
        completeFlyout.Add<Button>().Clicked += OpenList;
        progressFlyout.IsOn = completeFlyout.IsOn = false;
    }

    public void PlayCompleteFlyout()
    {
        isComplete = true;
        TZAudioController.Play("Challenge Complete");
    }

    public void PlayProgressFlyout() => isComplete = false;

    protected override void OnStart()
    {
        MainController.Instance?.OnBeforeLevelComplete.Add(_ => Close());
        Run(isComplete ? DoCompleteFlyout() : ProgressAnim());
    }

    protected override void OnUpdate()
    {
        if (TZWindowManager.Instance?.GetActiveAndQueuedWindowCount() > 1)
            Close();
        if (completeFlyout.IsOn && LevelScreen.Instance?.Find(LevelEntry.Goals) is { } medal)
            completeFlyout.Position = completeFlyout.PositionOn(medal) - new Vector2(BesideMedal, 0);
    }

    IEnumerator ProgressAnim()
    {
        var tasks = TZChallengeController.Instance!.OpenTasks.ToList();
        tasks.Shuffle();
        var nearest = tasks.MaxBy(task => task.Percent)!;
        var info = TZChallengeDefinition.GetInfoForType(nearest.Subject);
        (picture.Name, progressText.Text) = (info.Image, $"{info.DisplayName} {nearest.ProgressText}");

        var top = progressFlyout.Y;
        (progressFlyout.IsOn, progressFlyout.Y) = (true, top + Hidden);
        yield return progressFlyout.MoveY(top, 0.2f).After(0.3f);
        yield return progressFlyout.MoveY(top + Hidden, 0.2f).After(2.8f);
        yield return Wait.Seconds(0.3);
        Close();
    }

    /// <summary>Without the medal, which steps back for other things, it has nothing to point at.</summary>
    IEnumerator DoCompleteFlyout()
    {
        if (LevelScreen.Instance?.Find(LevelEntry.Goals) != null)
        {
            (completeFlyout.IsOn, completeFlyout.Scale) = (true, default);
            yield return completeFlyout.Grow(1, 0.2f, Ease.OutBack).After(0.05f);
            yield return completeFlyout.Grow(0, 0.1f).After(5);
        }

        Close();
    }

    void OpenList()
    {
        TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeWindow>();
        Close();
    }
}
