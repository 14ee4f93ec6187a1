namespace Glyphora.Minigames;

/// <summary>A window of the fair. The back key does the same as the button that leads on.</summary>
public abstract class MinigamesPopupWindow : Popup
{
    protected static MinigameManager Host => MinigameManager.Instance!;

    public abstract void OnBackKey();

    /// <summary>
    /// Lets the game disappear while this window is open. This must be called before the window gets its frame.
    /// </summary>
    protected static Ui Alone(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Exclusive, BackButtonCanClose = false, // it is asked by OnBackKey
        });
        return ui;
    }

    /// <summary>Closes the window and goes on. Further calls do nothing.</summary>
    protected void Leave(Action then)
    {
        if (Get<VLMWindow>()!.IsClosing)
            return;

        Close();
        Object.GetOrAdd<Group>().ReceivesTouches = false;
        then();
    }
}

/// <summary>Opens the fair's windows, and stops the game while one is open.</summary>
/// <param name="play">The place of the game and its bar.</param>
public sealed class MinigamesUIController(SceneObject play) : Component
{
    const float FadeSeconds = 0.2f;

    Tween? fading;

    static MinigameManager Host => MinigameManager.Instance!;

    static MinigamesWindowManager? Windows => MinigamesWindowManager.Instance;

    public static W? Show<W>(bool showNext = false) where W : Popup, new() => Windows?.ShowUGUIMonolith<W>(showNext);

    public static void ShowCheckpoint() => Show<MinigamesCheckpoint_Window>();

    public static void ShowRankup() => Show<MinigamesRankup_Window>();

    public static void ShowContinue() => Show<MinigamesContinue_Window>();

    public static void ShowGameOver() => Show<MinigamesGameOver_Window>();

    /// <summary>Shows a message with one button.</summary>
    public static void ShowMessage(string title, string message, string answer, Action answered) =>
        Show<TZMessagePopup>(showNext: true)?.SetupMessage(
            title, message, [true, false], [answer, ""], buttonCallbacks:
            [
                () =>
                {
                    answered();
                    return true;
                },
            ]);

    protected override void OnStart()
    {
        Windows!.OnWindowOpened += isExclusive =>
        {
            Hold();
            if (isExclusive)
                Host.ToggleExclusivePopup(true);
        };
        Windows.OnWindowClosed += () => Host.ToggleExclusivePopup(false);
        Host.TogglePopupWindow += MakeRoom;
        Stage.Input.Back.Add(OnBackKey);
        MinigameAudioController.StartMusic(Host.CurrentMinigame.DeeplinkIndex);
    }

    protected override void OnUpdate() => Hold();

    protected override void OnDestroy()
    {
        Stage.Input.Back.Remove(OnBackKey);
        Stage.Frozen = null;
    }

    void Hold()
    {
        Stage.Frozen = Host.IsWaiting ? Host.Game.Object.Parent : null;
        play.GetOrAdd<Group>().ReceivesTouches = !Host.IsWaiting;
    }

    void MakeRoom(bool forWindow)
    {
        fading?.Stop();
        fading = play.Fade(forWindow ? 0 : 1, FadeSeconds);
    }

    bool OnBackKey()
    {
        if (App.GetBehavior().MetaGameBehavior.GetOverlayedSceneType() == SceneType.Store)
            return false;

        var window = Windows?.CurrentWindow;
        if (window == null)
            MinigamesCheckpointSlider.Instance?.OnPauseButton();
        else if (window.IsActive && window.Get<VLMWindow>() is { IsClosing: false })
        {
            window.Get<MinigamesPopupWindow>()?.OnBackKey();
            window.Get<TZMessagePopup>()?.HandleBackPressed();
        }

        return true;
    }
}
