namespace Glyphora.Client;

/// <summary>
/// The button after a level that leads to a product's special scene. Where there is none, the button is left out.
/// </summary>
public static class VozazesButton
{
    public static void AddTo(TZLevelClearPopup window)
    {
        var scene = App.GetBehavior().MetaGameBehavior.GetSceneNameFromSceneType(SceneType.Special);
        if (LevelContext.Current.IsPlayingDailyChallenge || !Stage.Current.Scenes.Knows(scene))
            return;

        var place = new SceneObject("Vozazes", window.Object)
        {
            Anchor = new(0.5f, 1), Y = LevelPlace.TopRowY, Size = new(LobbyPlace.Disc), Scale = default,
        };
        place.Add(new RoundButton { Picture = "basket" }).Clicked += () =>
        {
            window.CloseAndGoToScene(SceneType.Special);
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.twn_level_clear_vozaze_button;
        };
        place.Grow(1, 0.3f, Ease.OutBack);
    }
}
