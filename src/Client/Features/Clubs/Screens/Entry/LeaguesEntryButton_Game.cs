namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// The button that opens the clubs during a level. It takes the place of the milestones once these are over.
/// </summary>
public sealed class LeaguesEntryButton_Game(SceneObject place) : FrameSkipper
{
    readonly RoundButton button = place.Add(new RoundButton());

    /// <summary>Adds this component beside the button, so that it goes on running while the button is hidden.</summary>
    public static void Build(SceneObject place) => place.Parent!.Add(new LeaguesEntryButton_Game(place));

    protected override void OnCreate()
    {
        place.Add(new UGUINetworkedButton { OnConnectionClick = OnConnectionClick });
        CheckActive();
    }

    protected override void UpdateLogic() => CheckActive();

    static void OnConnectionClick(bool connected)
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = LevelContext.Current.IsPlayingDailyChallenge
            ? FeatureAccessPoints.leagues_dc_league_button
            : FeatureAccessPoints.leagues_gameplay_leagues_button;
        LeaguesEntryButton.OnConnectionClick(connected, spot: null);
    }

    void CheckActive()
    {
        place.IsOn = LeaguesEntryButton.CanBeOpened;
        button.Picture = LeaguesEntryButton.Picture;
        button.Badge = LeaguesEntryButton.HasPrize ? "!" : "";
    }
}
