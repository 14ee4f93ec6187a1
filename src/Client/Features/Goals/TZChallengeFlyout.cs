using System.Collections;
using System.Numerics;

namespace Glyphora.Client.Features.Goals;

/// <summary>
/// Reminds the player of the goals during a level. A bubble at their button tells that a reward waits, or else a notice
/// slides in and names the goal that is nearest. Both go when any other window opens, when a tip explains something,
/// when a hint asks for a letter, and when the level ends. A tap opens the list of goals.
/// </summary>
public sealed class TZChallengeFlyout : Popup
{
    const float Height = 84, BelowMedal = 70;

    /// <summary>How far the bubble may lie over the board's frame.</summary>
    const float OverFrame = 20;

    /// <summary>How far the notice slides.</summary>
    const float Away = 333;

    SceneObject progressFlyout = null!;
    Label progressText = null!;
    SpeechBubble completeFlyout = null!;
    Momentary moment = null!;
    Func<IEnumerator> display = null!;

    public override void Build(Ui ui)
    {
        ui.SlimFlyout(out progressFlyout, row => row.Text(out progressText));
        progressFlyout.IsOn = false;
        progressFlyout.Add(new Sheet(default) { IsTouchable = true });
        progressFlyout.Add<Button>().Clicked += OpenList;

        var stand = new SceneObject("Stand", ui.Window).Fill();
        var place = new SceneObject("Bubble", stand, active: false) { Anchor = new(0.5f, 1) };
        moment = stand.Add(new Momentary(Moment.Bubble, place));
        completeFlyout = place.Add(new SpeechBubble
        {
            Text = Texts.Say("rewards_avail", "Rewards Available!"), IsTouchable = true,
        });
        place.Size = new(completeFlyout.NeededWidth, Height);
        place.Add<Button>().Clicked += OpenList;
    }

    public void PlayCompleteFlyout()
    {
        display = ShowReward;
        TZAudioController.Play("Challenge Complete");
    }

    public void PlayProgressFlyout()
    {
        var tasks = TZChallengeController.Instance!.OpenTasks.ToList();
        tasks.Shuffle();
        var nearest = tasks.MaxBy(task => task.Percent)!;
        var name = TZChallengeDefinition.GetInfoForType(nearest.Subject).DisplayName;
        progressText.Text = $"{name} {nearest.ProgressText}";
        display = ShowNearest;
    }

    protected override void OnStart()
    {
        MainController.Instance?.OnBeforeLevelComplete.Add(_ => Close());
        Run(Show());

        IEnumerator Show()
        {
            yield return display();
            Close();
        }
    }

    protected override void OnUpdate()
    {
        if (TZWindowManager.Instance?.GetActiveAndQueuedWindowCount() > 1 || WordRegion.Instance?.Picking != null ||
            Stage.Scenes.Find<DynamicToolTip>() != null)
            Close();
        if (completeFlyout.Object.IsOn && LevelScreen.Instance is { } level &&
            level.Find(LevelEntry.Goals) is { } medal)
            PointAt(medal, level);
    }

    /// <summary>Shows the bubble, unless the goals' button is hidden at the moment.</summary>
    IEnumerator ShowReward()
    {
        if (LevelScreen.Instance?.Find(LevelEntry.Goals) == null)
            yield break;

        var bubble = completeFlyout.Object;
        bubble.IsOn = true;
        bubble.Scale = default;
        yield return bubble.Grow(1, 0.1f).After(0.05f);
        yield return moment.Stay(5);
        yield return bubble.Grow(0, 0.1f);
    }

    IEnumerator ShowNearest()
    {
        var rest = progressFlyout.Y;
        progressFlyout.Y = rest + Away;
        progressFlyout.IsOn = true;
        yield return progressFlyout.MoveY(rest, 0.2f).After(0.3f);
        yield return Wait.Seconds(2.8);
        yield return progressFlyout.MoveY(rest + Away, 0.2f);
    }

    /// <summary>
    /// Places the bubble below the button, between it and the board or beside the board. Without room there, it takes
    /// the title's place, since beside the button are the events' pills.
    /// </summary>
    void PointAt(SceneObject button, LevelScreen level)
    {
        var place = completeFlyout.Object;
        var medal = place.PositionOn(button);
        var left = (place.Width - LevelPlace.Round) / 2; // its right edge is the button's
        var isBelow = level.RoomAboveBoard + OverFrame >= BelowMedal - LevelPlace.Round / 2 + Height;
        if (Corners.Beside(Stage.Screen) > place.Width / 2)
        {
            var (x, tray) = (button.AtWorld(default).X, level.TrayBeside(button));
            left = Math.Min(left, x - tray - place.Width / 2 ?? left);
            isBelow = tray != null && x - left + place.Width / 2 <= Stage.Screen.View.X / 2;
        }

        place.Position = isBelow
            ? medal - new Vector2(left, BelowMedal + Height / 2)
            : new(LevelPlace.TitleX, LevelPlace.TopRowY);
        completeFlyout.Target = medal - place.Position - new Vector2(0, isBelow ? LevelPlace.Round / 2 : 0);
    }

    void OpenList()
    {
        TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeWindow>();
        Close();
    }
}
