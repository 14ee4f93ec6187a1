namespace Glyphora.Client;

/// <summary>Handles the back key in a scene while no window does.</summary>
public sealed class BackButtonSceneController : Component
{
    protected override void OnEnable() => DeviceKeypressManager.AddBackAction(HandleBackAction);

    protected override void OnDisable() => DeviceKeypressManager.RemoveBackAction(HandleBackAction);

    void HandleBackAction()
    {
        if (TZWindowManager.Instance?.HasQueuedWindows() == true)
        {
            DeviceKeypressManager.AddBackAction(HandleBackAction); // the window is closed first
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
