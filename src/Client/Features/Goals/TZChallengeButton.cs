namespace Glyphora.Client.Features.Goals;

/// <summary>
/// The button that opens the goals during a level. It sparkles when a goal makes progress, and shakes when one is
/// reached.
/// </summary>
public sealed class TZChallengeButton(SceneObject place) : Component
{
    public const string Picture = "goals/list";

    readonly RoundButton button = place.Add(new RoundButton { Picture = Picture });
    bool hasShownCompletedThisScene;

    static TZChallengeController? Goals => TZChallengeController.Instance;

    protected override void OnCreate()
    {
        button.Clicked += Open;
        Goals?.OnAnyChallengeProgress.Add(OnProgress);
        GameFlow.Current.OnWindowStateChanged.Add(OnWindowStateChanged);
        Object.IsOn = Goals?.IsUnlocked == true;
    }

    protected override void OnStart() => UpdateBadge();

    static void Open()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = LevelContext.Current.IsPlayingDailyChallenge
            ? FeatureAccessPoints.goals_dc_goal_button
            : FeatureAccessPoints.goals_gameplay_goal_button;
        TZWindowManager.Instance?.ShowUGUIMonolith<TZChallengeWindow>();
    }

    void OnWindowStateChanged(bool anyWindow) => UpdateBadge();

    void OnProgress(ChallengeProgress progress)
    {
        UpdateBadge();
        if (!progress.IsCompleted || hasShownCompletedThisScene)
        {
            Sparks.Burst(Object, reach: 0.4f);
            return;
        }

        hasShownCompletedThisScene = true;
        Object.ShakeRotation(0.7f, strength: 50, vibrato: 20);
    }

    void UpdateBadge() =>
        button.Badge = Goals?.TaskList.Count(task => task.IsComplete) is > 0 and var waiting ? $"{waiting}" : "";
}
