using System.Collections;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Links;

/// <summary>
/// Acts on links, one at a time, decides about the first scene, and starts the session. This happens when the game
/// starts, when the player comes back to it, and when a link arrives.
/// </summary>
public sealed class DeeplinkDelegate : MonoSingleton<DeeplinkDelegate>
{
    bool isAsyncing;

    sealed class Following
    {
        public readonly Happening<DeeplinkPayload> Begun = new("a link is followed");
    }

    /// <summary>Raised when a link is followed. Features do what it asks of them.</summary>
    public static Happening<DeeplinkPayload> OnLinkFollowed => Stage.One<Following>().Begun;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static Bootstrapper? Gate => Bootstrapper.Instance;

    /// <summary>Shows something as soon as the player is in the lobby or in a level.</summary>
    public static void WhenSettled(Action show)
    {
        Stage.Current.Routines.Run(Waiting());

        IEnumerator Waiting()
        {
            yield return Wait.Until(() =>
                !CUtils.IsLoadingScene && Meta.GetActiveSceneType() is SceneType.Lobby or SceneType.Game);
            show();
        }
    }

    public void QueryDeeplinkComponent()
    {
        if (!isAsyncing)
            Run(DoDeeplinkLogic());
        isAsyncing = true;
    }

    protected override void OnStart() => QueryDeeplinkComponent();

    protected override void OnPause(bool paused)
    {
        if (!paused)
            QueryDeeplinkComponent();
    }

    IEnumerator DoDeeplinkLogic()
    {
        yield return Wait.Seconds(0.1);
        if (!AmplitudePlugin.Initialized)
            yield return Wait.Until(() => AmplitudePlugin.Initialized);
        isAsyncing = false;
        if (Stage.IsPaused) // the player has left again at once
        {
            Gate?.HandleNoDeeplink();
            yield break;
        }

        var link = DeeplinkComponent.Instance?.DequeueAction() ?? DeeplinkPayload.None;
        Lead(link);
        Log.Try(() => Follow(link), "A link could not be followed");

        TrackingComponent.TrackSession(sessionEnded: false, quitButton: false);
        TrackingComponent.TrackLogin(
            link.Label, link.NotificationType, link.ContentType, DeeplinkPlugin.GetMoreGamesReferal(),
            link.ConsecutiveDay, link.CalendarDay);
        TrackingComponent.TrackNotificationsReceived(DeeplinkPlugin.GetReceivedNotification());
    }

    /// <summary>Leads the player to the level or to the lobby, if the link asks for that.</summary>
    void Lead(DeeplinkPayload link)
    {
        if (link.Scene != "")
        {
            Gate?.HandleDeeplinkMainGame();
            Run(GoTo(SceneType.Game));
        }
        else if (link.HasLobby)
        {
            Gate?.HandleDeeplinkLobby();
            Run(GoTo(SceneType.Lobby));
        }
        else
            Gate?.HandleNoDeeplink();
    }

    /// <summary>
    /// Opens a scene while the game is running. During the start, the <see cref="Bootstrapper"/> opens the first scene
    /// instead. Players who are already in the scene stay there.
    /// </summary>
    static IEnumerator GoTo(SceneType scene)
    {
        yield return Wait.While(IsPlayerBusy);
        var isAtStart = Meta.GetActiveSceneType() == SceneType.Bootstrap || App.IsAppRelaunchInProgress;
        if (!isAtStart && (Meta.GetActiveSceneType() != scene || Meta.OverlaySceneShowing))
            Meta.LoadScene(scene);
    }

    static bool IsPlayerBusy() =>
        Meta.GetActiveSceneType() == SceneType.Minigame || InAppPurchasesManager.InPurchaseIntent ||
        Stage.Current.Cover != null || CUtils.IsLoadingScene;

    static void Follow(DeeplinkPayload link)
    {
        if (link.OpenUrl is { } page)
        {
            TrackingComponent.LeaveFor(AppPauseIntent.PromotionalURL);
            SharePlugin.OpenURL(page.AbsoluteUri);
        }

        if (link is { Gift: { } gift, IsOurs: true })
            LinkGifts.Current.Pay(gift);
        else if (link.Gift is { } promised)
            LinkGifts.Current.Ask(promised);

        OnLinkFollowed.Raise(link);
    }
}
