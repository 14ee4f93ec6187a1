namespace Glyphora.Client;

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
