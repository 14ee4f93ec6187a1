using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.Goals;

/// <summary>
/// Reminds the player of the goals during a level. A bubble at their button tells that a reward waits, or else names
/// the goal that is nearest. It goes as soon as the player begins to play, when any other window opens, and when a hint
/// asks for a letter. A tap on it opens the list of goals.
/// </summary>
public sealed class TZChallengeFlyout : Popup
{
    const float Height = 84, BelowMedal = 60, BesideMedal = 78;

    /// <summary>How far the bubble may lie over the board's frame.</summary>
    const float OverFrame = 20;

    SpeechBubble bubble = null!;
    double seconds;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Unblocked });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        var place = new SceneObject("Bubble", ui.Window, active: false) { Anchor = new(0.5f, 1), Size = new(0, Height) };
        bubble = place.Add(new SpeechBubble { IsTouchable = true });
        place.Add<Button>().Clicked += OpenList;
    }

    public void PlayCompleteFlyout()
    {
        Say(Texts.Say("rewards_avail", "Rewards Available!"), 5);
        TZAudioController.Play("Challenge Complete");
    }

    public void PlayProgressFlyout()
    {
        var tasks = TZChallengeController.Instance!.OpenTasks.ToList();
        tasks.Shuffle();
        var nearest = tasks.MaxBy(task => task.Percent)!;
        Say($"{TZChallengeDefinition.GetInfoForType(nearest.Subject).DisplayName} {nearest.ProgressText}", 2.8);
    }

    protected override void OnStart()
    {
        MainController.Instance?.OnBeforeLevelComplete.Add(_ => Close());
        Run(Show());
    }

    protected override void OnUpdate()
    {
        if (TZWindowManager.Instance?.GetActiveAndQueuedWindowCount() > 1 || WordRegion.Instance?.Picking != null)
            Close();
        if (bubble.Object.IsOn && LevelScreen.Instance is { } level && level.Find(LevelEntry.Goals) is { } medal)
            PointAt(bubble.Object.PositionOn(medal), level.RoomAboveBoard);
    }

    void Say(string text, double time)
    {
        (bubble.Text, seconds) = (text, time);
        bubble.Object.Width = bubble.NeededWidth;
    }

    /// <summary>Shows the bubble, unless the goals' button is hidden at the moment.</summary>
    IEnumerator Show()
    {
        if (LevelScreen.Instance?.Find(LevelEntry.Goals) != null)
        {
            bubble.Object.IsOn = true;
            bubble.Object.Scale = default;
            yield return bubble.Object.Grow(1, 0.2f, Ease.OutBack).After(0.05f);
            var reading = Wait.Seconds(seconds);
            yield return Wait.Until(() => reading.IsOver || Stage.Input.Pointer.IsDragging);
            yield return bubble.Object.Grow(0, 0.1f);
        }

        Close();
    }

    /// <summary>
    /// Places the bubble between the button and the board, or beside the button if there is too little room.
    /// </summary>
    void PointAt(Vector2 medal, float room)
    {
        var place = bubble.Object;
        var isInCorner = Corners.Beside(Stage.Screen) > place.Width / 2;
        var isBelow = !isInCorner && room + OverFrame >= BelowMedal - LevelPlace.Round / 2 + Height;
        place.Position = medal - (isBelow
            ? new Vector2((place.Width - LevelPlace.Round) / 2, BelowMedal + Height / 2)
            : new Vector2(BesideMedal + place.Width / 2, 0));
        bubble.Target = medal - place.Position - new Vector2(0, isBelow ? LevelPlace.Round / 2 : 0);
    }

    void OpenList()
    {
        TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeWindow>();
        Close();
    }
}
