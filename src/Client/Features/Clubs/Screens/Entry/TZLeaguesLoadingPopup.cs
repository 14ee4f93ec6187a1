using System.Collections;
using static Glyphora.Client.Features.Clubs.ClubKit;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// Opens the clubs: waits for their data and loads their scene. The popup stays open below the scene, so that other
/// popups wait until the player is back.
/// </summary>
public sealed class TZLeaguesLoadingPopup : Popup
{
    /// <summary>How long the popup shows at least, so that it has settled before the scene covers it.</summary>
    const double LeastSeconds = 0.4;

    /// <summary>A quick server brings the scene before that, when nobody could have read the hint.</summary>
    const float HintDelay = 0.7f;

    Label hintText = null!;
    SceneObject shields = null!;
    Routine? loading;
    bool hasData, hasSceneBegun;

    /// <summary>Called once, when the popup closes.</summary>
    public Action? OnLeaguesExitAction { get; set; }

    public static bool LoadingLeagues =>
        Stage.Current.Scenes.Find<TZLeaguesLoadingPopup>()?.loading is { IsOver: false };

    bool IsClosing => Get<VLMWindow>() is { IsClosing: true };

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "the_league_title_upper", "THE LEAGUE")
        .Row(row => shields = row
            .Art(out _, ClubArt.Emblem(2), 170).Art(out _, ClubArt.Emblem(0), 230).Art(out _, ClubArt.Emblem(1), 170)
            .Place, gap: 12)
        .Text(out hintText));

    protected override void OnStart()
    {
        SceneDictator.Instance.OnSceneUnloaded.Add(OnSceneUnloaded);
        Bus.Hear(Notifications.OnNetworkConnectivityResponse, OnNetworkConnectivityResponse);
    }

    protected override void OnEnable()
    {
        var hints = Meta.LeagueHints;
        var (key, text) = hints[Stage.Dice.Next(hints.Count)];
        hintText.Text = Texts.Say(key, text);

        Object.FindChild("Card")!.Fade(1, 0.2f, from: 0).After(HintDelay);
        Bus.Post(this, $"{LeaguesNotifyType.OnLoadingLeagues}");
        loading = Run(DelayLoadLeagues());
        Run(Hop());
    }

    protected override void OnDisable()
    {
        var exit = OnLeaguesExitAction;
        OnLeaguesExitAction = null;
        exit?.Invoke();
    }

    IEnumerator DelayLoadLeagues()
    {
        var settled = Wait.RealSeconds(LeastSeconds);
        yield return Wait.EndOfFrame;
        if (LeaguesManager.Instance is { } leagues && leagues.WaitFullDataUpdate())
        {
            Bus.Hear(LeaguesNotifyType.OnDataUpdate, OnDataUpdate);
            Bus.Hear(LeaguesNotifyType.OnError_Null_Response, OnError_Null_Response);
            Bus.Hear(LeaguesManager.DisplayLeaguesErrorPopup, DisplayLeaguesErrorPopup);
            if (leagues.RequestInitialData())
                yield return Wait.Until(() => hasData && leagues.InitialResponseSuccess);
        }

        yield return settled;
        yield return Wait.Until(() => IsClosing || Sight.Reaches(Object));
        if (IsClosing)
            yield break;

        if (LeaguesManager.Instance is { InitialResponseSuccess: true })
            yield return WaitLoadLeagues();
        else
            OnError_Null_Response(); // the server doesn't know the player yet
    }

    IEnumerator WaitLoadLeagues()
    {
        hasSceneBegun = true;
        CameraManagerUGUI.Instance.TakeCameraStateSnapshot();
        var name = Meta.GetThemedSceneName(SceneType.Leagues);
        Stage.Scenes.Add(name, LeaguesScene.Build);
        var load = Stage.Scenes.Load(name);
        yield return load;
        if (load.Scene == null || Get<TZFlyoutWindow>() != null)
            Close();
    }

    IEnumerator Hop()
    {
        for (var i = 0; loading is { IsOver: false }; i++)
        {
            shields.Children[i % shields.Children.Count].Punch(0.12f, 0.3f);
            yield return Wait.Seconds(0.2);
        }
    }

    void OnDataUpdate() => hasData = true;

    void OnNetworkConnectivityResponse()
    {
        if (!NetworkConnectivityPinger.Connected)
            OnError_Null_Response();
    }

    void DisplayLeaguesErrorPopup() => OnError_Null_Response();

    /// <summary>
    /// Tells the player that the connection was lost. Once the clubs' scene loads, the scene does that itself.
    /// </summary>
    void OnError_Null_Response()
    {
        if (hasSceneBegun || IsClosing)
            return;

        loading?.Stop();
        LeaguesUIManager.TellConnectionLost(TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true));
        Close();
    }

    /// <summary>Closes the popup when the player leaves the clubs, without showing it again.</summary>
    void OnSceneUnloaded(SceneType scene)
    {
        if (scene != SceneType.Leagues)
            return;

        Object.FindChild("Card")!.IsOn = false;
        Close();
    }
}
