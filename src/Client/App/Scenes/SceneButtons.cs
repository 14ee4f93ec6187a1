using Glyphora.Client.Ui;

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
            GameNeighbours.Current.DailyChallenge?.Leave();
        AmplitudePluginHelper.LastFeatureAccessPoint = AccessPoint;
        App.GetBehavior().MetaGameBehavior.LoadScene(Scene);
    }
}

/// <summary>What the back key would do in a scene where no window wants it.</summary>
public sealed class BackButtonSceneController : Component
{
    protected override void OnEnable() => DeviceKeypressManager.AddBackAction(HandleBackAction);

    protected override void OnDisable() => DeviceKeypressManager.RemoveBackAction(HandleBackAction);

    void HandleBackAction()
    {
        if (TZWindowManager.Instance?.HasQueuedWindows() == true)
        {
            DeviceKeypressManager.AddBackAction(HandleBackAction); // the window first
            return;
        }

        switch (SceneDictator.GetActiveSceneType())
        {
            case SceneType.Lobby:
                App.Quit();
                break;
            case SceneType.Game:
                App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Lobby);
                break;
        }
    }
}
