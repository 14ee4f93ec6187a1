using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client;

/// <summary>Makes the button beside it lead to a scene.</summary>
public sealed class ButtonGotoScene : MyButton
{
    public required SceneType Scene { get; init; }

    public FeatureAccessPoints AccessPoint { get; init; } = FeatureAccessPoints.game_lobby_play_button;

    /// <summary>Whoever plays a daily challenge gives it up.</summary>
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
