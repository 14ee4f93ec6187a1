using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.Goals;

/// <summary>
/// Reminds the player of the goals during a level. If a reward waits, a bubble points at the goals' button; otherwise,
/// a notice shows the goal that is nearest. A tap opens the list of goals. The reminder closes when any other window
/// opens.
/// </summary>
public sealed class TZChallengeFlyout : Popup
{
    const float Hidden = 333, BubbleWidth = 410, BubbleHeight = 84, BelowMedal = 60, BesideMedal = 78;

    /// <summary>How far the bubble may lie over the board's frame.</summary>
    const float OverFrame = 20;

    SceneObject progressFlyout = null!, completeFlyout = null!;
    SpeechBubble bubble = null!;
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

        completeFlyout = new SceneObject("Rewards", ui.Window)
        {
            Anchor = new(0.5f, 1), Size = new(BubbleWidth, BubbleHeight),
        };
        bubble = completeFlyout.Add(new SpeechBubble
        {
            Text = Texts.Say("rewards_avail", "Rewards Available!"), IsTouchable = true,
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
        if (completeFlyout.IsOn && LevelScreen.Instance is { } level && level.Find(LevelEntry.Goals) is { } medal)
            PointAt(completeFlyout.PositionOn(medal), level.RoomAboveBoard);
    }

    /// <summary>
    /// Places the bubble between the button and the board, or beside the button if there is too little room.
    /// </summary>
    void PointAt(Vector2 medal, float room)
    {
        var isInCorner = Corners.Beside(Stage.Screen) > BubbleWidth / 2;
        var isBelow = !isInCorner && room + OverFrame >= BelowMedal - LevelPlace.Round / 2 + BubbleHeight;
        completeFlyout.Position = medal - (isBelow
            ? new Vector2((BubbleWidth - LevelPlace.Round) / 2, BelowMedal + BubbleHeight / 2)
            : new Vector2(BesideMedal + BubbleWidth / 2, 0));
        bubble.Target = medal - completeFlyout.Position - new Vector2(0, isBelow ? LevelPlace.Round / 2 : 0);
    }

    IEnumerator ProgressAnim()
    {
        var tasks = TZChallengeController.Instance!.OpenTasks.ToList();
        tasks.Shuffle();
        var nearest = tasks.MaxBy(task => task.Percent)!;
        var info = TZChallengeDefinition.GetInfoForType(nearest.Subject);
        picture.Name = info.Image;
        progressText.Text = $"{info.DisplayName} {nearest.ProgressText}";

        var top = progressFlyout.Y;
        progressFlyout.IsOn = true;
        progressFlyout.Y = top + Hidden;
        yield return progressFlyout.MoveY(top, 0.2f).After(0.3f);
        yield return progressFlyout.MoveY(top + Hidden, 0.2f).After(2.8f);
        yield return Wait.Seconds(0.3);
        Close();
    }

    /// <summary>
    /// Shows the bubble, unless the goals' button is hidden at the moment. It goes as soon as the player begins to
    /// play.
    /// </summary>
    IEnumerator DoCompleteFlyout()
    {
        if (LevelScreen.Instance?.Find(LevelEntry.Goals) != null)
        {
            completeFlyout.IsOn = true;
            completeFlyout.Scale = default;
            yield return completeFlyout.Grow(1, 0.2f, Ease.OutBack).After(0.05f);
            var reading = Wait.Seconds(5);
            yield return Wait.Until(() => reading.IsOver || Stage.Input.Pointer.IsDragging);
            yield return completeFlyout.Grow(0, 0.1f);
        }

        Close();
    }

    void OpenList()
    {
        TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeWindow>();
        Close();
    }
}
