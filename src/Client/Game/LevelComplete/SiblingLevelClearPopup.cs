namespace Glyphora.Client;

/// <summary>
/// The window after a level of Glyphora's sibling products. In some products, it has a button that leads to a special
/// scene. After a daily challenge it has no bar, and its button collects the reward.
/// </summary>
public abstract class SiblingLevelClearPopup(LevelCompletePopup host) : TZLevelClearPopup(host)
{
    protected static bool IsChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    protected override LevelBar? Bar => IsChallenge ? null : base.Bar;

    protected override string NextStep => IsChallenge ? Texts.Say("collect_upper", "COLLECT") : base.NextStep;

    protected override void ShowWays()
    {
        base.ShowWays();
        if (!IsChallenge && Stage.Scenes.Knows(Meta.GetSceneNameFromSceneType(SceneType.Special)))
            AddVozazesButton();
    }

    void AddVozazesButton()
    {
        var place = new SceneObject("Vozazes", Object)
        {
            Anchor = new(0.5f, 1), Y = LevelPlace.TopRowY, Size = new(LobbyPlace.Disc), Scale = default,
        };
        place.Add(new RoundButton { Picture = "basket" }).Clicked += OnClickVozazes;
        place.Grow(1, 0.3f, Ease.OutBack);
    }

    void OnClickVozazes()
    {
        CloseAndGoToScene(SceneType.Special);
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.twn_level_clear_vozaze_button;
    }
}
