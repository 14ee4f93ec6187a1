using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client.Spare;

/// <summary>A button that leads to a scene.</summary>
public sealed class ButtonGotoScene : MyButton
{
    public required SceneType Scene { get; init; }

    public FeatureAccessPoints AccessPoint { get; init; } = FeatureAccessPoints.game_lobby_play_button;

    /// <summary>Whether the button also leaves a daily challenge that is being played.</summary>
    public bool AbortDailyChallenge { get; init; }

    protected override void OnButtonClick()
    {
        base.OnButtonClick();
        if (AbortDailyChallenge)
            TZDailyChallengeManager.Instance?.Leave();
        AmplitudePluginHelper.LastFeatureAccessPoint = AccessPoint;
        App.GetBehavior().MetaGameBehavior.LoadScene(Scene);
    }
}
