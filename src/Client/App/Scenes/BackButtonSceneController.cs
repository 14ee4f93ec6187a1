namespace Glyphora.Client;

/// <summary>
/// Leaves the scene when a phone's back key is pressed. This never happens here, because
/// <see cref="DeviceKeypressManager.AddBackAction"/> has no effect; the Escape key is handled by
/// <see cref="EscapeKey"/>.
/// </summary>
public sealed class BackButtonSceneController : Component
{
    protected override void OnEnable() => DeviceKeypressManager.AddBackAction(HandleBackAction);

    protected override void OnDisable() => DeviceKeypressManager.RemoveBackAction(HandleBackAction);

    void HandleBackAction()
    {
        if (TZWindowManager.Instance?.HasQueuedWindows() == true)
        {
            DeviceKeypressManager.AddBackAction(HandleBackAction); // the key closes the window first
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
