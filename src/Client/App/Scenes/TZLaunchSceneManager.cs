using System.Collections;
using Glyphora.Client.Features.Restore;

namespace Glyphora.Client;

/// <summary>
/// Shows the lobby, with an animated entrance when the game has just started, else with a short fade.
/// </summary>
public sealed class TZLaunchSceneManager : Component
{
    const float EntranceTime = 0.25f;
    const float GreetingTime = 2.5f;

    /// <summary>The products whose levels come from the data files.</summary>
    static readonly GameNames[] WithDataFiles =
    [
        GameNames.Glyphora, GameNames.Pellicot, GameNames.Quaverly, GameNames.Dobbleton, GameNames.Thistlewane,
        GameNames.Ushermoor,
    ];

    sealed class State
    {
        public bool ShowIntroAnimation;
    }

    Group lobby = null!;
    bool isReady;

    /// <summary>Whether the next lobby is shown with its entrance.</summary>
    public static bool ShowIntroAnimation
    {
        get => Stage.One<State>().ShowIntroAnimation;
        set => Stage.One<State>().ShowIntroAnimation = value;
    }

    // The panels that come in separately, from top to bottom.
    public required SceneObject TopRowPanel { get; init; }
    public required SceneObject TopLeftPanel { get; init; }
    public required SceneObject TopRightPanel { get; init; }
    public required SceneObject CenterLeftPanel { get; init; }
    public required SceneObject CenterMiddlePanel { get; init; }
    public required SceneObject CenterRightPanel { get; init; }
    public required SceneObject BottomSecondRowPanel { get; init; }
    public required SceneObject BottomRowPanel { get; init; }

    /// <summary>Tells a player who has installed the game again that their progress is back.</summary>
    public required SceneObject Greeting { get; init; }

    protected override void OnCreate() =>
        Bus.Hear(Notifications.OnDeferredReady, OnDeferredReady);

    protected override void OnStart()
    {
        lobby = Object.GetOrAdd<Group>();
        lobby.Alpha = 0;
        lobby.ReceivesTouches = false;

        if (App.Player.IsBack)
        {
            App.Player.IsBack = false;
            AsyncExecution.Instance.Async(TellOfTrust, 3);
            if (!RestoreProgressManager.IsRestored) // a popup tells who has asked for it
                Run(Greet());
        }

        TZAudioController.Instance?.Music.Play(MusicType.Menu, trackIndex: 0);
        if (WordApp.DeferredEventHasFired)
            OnDeferredReady();

        Run(ShowIntroAnimation ? Enter() : Appear());
        ShowIntroAnimation = false;
    }

    /// <summary>Called when the start is over, so that the word lists may load now.</summary>
    void OnDeferredReady()
    {
        if (isReady)
            return;

        isReady = true;
        if (WithDataFiles.Contains(App.Game))
            KLVDataParser.Instance.Initialize();
    }

    static void TellOfTrust() => Bus.Post(
        null, Notifications.TrustingServerData, new Dictionary<string, object?> { ["response"] = App.Player.Encode() });

    IEnumerator Appear()
    {
        yield return Object.Fade(to: 1, 0.15f);
        lobby.ReceivesTouches = true;
    }

    IEnumerator Enter()
    {
        lobby.ReceivesTouches = true;
        BottomSecondRowPanel.Scale = default;
        yield return Wait.Seconds(0.05);

        Object.Fade(to: 1, EntranceTime);
        Come(TopRowPanel, fromY: 160);
        Come(TopLeftPanel, fromX: -180);
        Come(TopRightPanel, fromX: 180);
        Come(CenterLeftPanel, fromX: -720);
        Come(CenterRightPanel, fromX: 720);
        Come(BottomRowPanel, fromY: -340);
        BottomSecondRowPanel.Grow(to: 1, EntranceTime, Ease.OutBack);

        // Each entry is alone in its slot, which the lobby moves.
        var entries = CenterMiddlePanel.Children.SelectMany(slot => slot.Children).Where(entry => entry.IsOn);
        foreach (var (index, entry) in entries.Index())
        {
            entry.Scale = default;
            entry.Grow(to: 1, 0.2f, Ease.OutBack).After(index * 0.04f);
        }
    }

    static void Come(SceneObject panel, float? fromX = null, float? fromY = null)
    {
        if (fromX is { } x)
            panel.MoveX(to: panel.X, EntranceTime, Ease.OutBack, from: x);
        if (fromY is { } y)
            panel.MoveY(to: panel.Y, EntranceTime, Ease.OutBack, from: y);
    }

    IEnumerator Greet()
    {
        Greeting.IsOn = true;
        yield return Greeting.Fade(to: 1, 0.35f, from: 0);
        yield return Wait.Seconds(GreetingTime - 0.35f);
        yield return Greeting.Fade(to: 0, 0.5f);
        Greeting.Destroy();
        TZWindowManager.Instance?.ShowAvailablePopups(entry: "OnScreenChanged");
    }
}
