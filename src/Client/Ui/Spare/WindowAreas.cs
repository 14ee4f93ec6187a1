namespace Glyphora.Client.Spare;

public static class WindowAreas
{
    /// <summary>The camera that shows the game; null if there is none.</summary>
    public static Camera? GameplayCamera => Stage.Current.Scenes.FindAll<Camera>()
        .FirstOrDefault(camera => camera.Object.FindAbove<TZWindowManager>() == null);

    /// <summary>The camera that shows the popups; null if there is none.</summary>
    public static Camera? MonolithPopupCamera => TZWindowManager.Instance?.Object.Find<Camera>();
}
