using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Lightning;

public enum LightningEvents { LightningWords, LightningLevels }

/// <summary>
/// Shows the effects of a lightning level: a darker sky, and bolts around the board. It also stops the event's clock
/// whenever the board can't be played.
/// </summary>
public sealed class LightningLevelsUIController : MonoSingleton<LightningLevelsUIController>
{
    FrameSkipper frameSkipper = null!;
    BoltFrame? bolts;
    TZLightningProgressPopup? lightningStrikeFlyout;
    bool wasAnnounced;

    /// <summary>
    /// Whether a lightning level is being played. This ends with its last word, or when the time is up.
    /// </summary>
    public bool IsStriking => bolts != null;

    /// <summary>The pill that shows the clock; null if other events have taken both places.</summary>
    public TZEventButtonProgressLightningLevels? EventProgressUI =>
        EventButtonPanel.InLevel?.GetEventButton(LightningLevelsEventHandler.LIGHTNING_LEVELS_EVENT_ID)
            as TZEventButtonProgressLightningLevels;

    public bool IsAppPaused => Stage.IsPaused || InAppPurchasesManager.InPurchaseIntent;

    static LightningLevelsEventHandler? Handler => LightningLevelsEventHandler.Instance;

    Landscape? Sky => Object.Scene?.Ground.Find<Landscape>();

    /// <param name="announced">
    /// Called when the player has the level's announcement before them. Null if they know of it already.
    /// </param>
    public void ShowLightningEffects(Action? announced)
    {
        if (IsStriking || WordRegion.Instance is not { } board)
            return;

        // The bolts lie on the tray and below the words, so that they never cross a cell.
        bolts = BoltFrame.Around(board.SafeArea);
        bolts.Object.Fade(1, 0.4f, from: 0);
        Sky?.TurnTo(Sky.Scenery.Hour == Hour.Dusk ? Hour.Moonlit : Hour.Dusk);
        if (announced != null)
            ShowFTUX(announced);
        else
            PlayLightningSFX();
        frameSkipper.Logic = UpdateTimer;
        TavroEventsController.OnEventHandlerProgress(null); // shows the clock's pill
        UpdateTimer();
    }

    public void ShowOrHideLightningEffects(bool show) => bolts?.Object.IsOn = show;

    public void DestroyLightningEffects()
    {
        frameSkipper.Logic = null;
        if (bolts?.Object is { } last)
            last.Fade(0, 0.3f).Then(last.Destroy);
        bolts = null;
        lightningStrikeFlyout.Alive()?.ClosePopup();
        lightningStrikeFlyout = null;
    }

    /// <summary>Lets the player go on with the level as an ordinary one.</summary>
    public void ResetAll()
    {
        DestroyLightningEffects();
        Sky?.TurnTo(null);
        Handler?.ResetTimer();
        Handler?.UpdateProgress();
    }

    public void UpdateTimer()
    {
        if (!IsStriking)
            return;

        if (Handler is not { InExpireInterval: false } handler || handler.GetLightningElapsed() <= TimeSpan.Zero)
        {
            TZAudioController.Play("LightningGone");
            ResetAll();
            return;
        }

        var isCovered = !Sight.IsClear || IsAppPaused;
        if (isCovered)
            handler.PauseTimer();
        else
            handler.ResumeTimer();

        // The announcement leaves the effects in sight, also while its darkness fades.
        var isAnnounced = TZWindowManager.Instance?.ShowingWindow<TZLightningLevelsFTUXFlyoutV2>() == true;
        ShowOrHideLightningEffects(!isCovered || isAnnounced || wasAnnounced);
        wasAnnounced = isAnnounced;
    }

    public void ShowLightningStrikeFlyout()
    {
        lightningStrikeFlyout.Alive()?.ClosePopup();
        lightningStrikeFlyout = App.GetBehavior().MetaGameBehavior.ShowUGUIFlyOut<TZLightningProgressPopup>();
        lightningStrikeFlyout?.Setup(LightningEvents.LightningLevels);
        PlayLightningSFX();
    }

    public static void PlayLightningSFX() => Sound.Play("LightningSoundEffect");

    protected override void InitMonoSingleton()
    {
        frameSkipper = Object.Add<FrameSkipper>();
        Stage.Quitting += StopClock;
        Bus.Hear(EventNotifications.OnGameEventButtonUpdate, OnGameEventButtonUpdate);
    }

    /// <summary>
    /// Stops the clock right after the last word. What follows, such as an advertisement, mustn't cost the player any
    /// time.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (IsStriking && WordRegion.Instance is { IsLevelCompletionFlowInProgress: true })
            Handler?.OnLastWord();
    }

    protected override void OnPause(bool paused) => UpdateTimer();

    protected override void OnDestroy()
    {
        Stage.Quitting -= StopClock;
        StopClock();
    }

    void StopClock()
    {
        if (IsStriking)
            Handler?.PauseTimer();
    }

    void OnGameEventButtonUpdate()
    {
        if (Handler?.NeedsRoundButton() == true)
            TZEventButton_Game.Instance?.UpdateButtonTextTimer(TZEventButtonProgressLightningLevels.RefreshSeconds);
    }

    void ShowFTUX(Action seen)
    {
        MainController.Instance?.HasIntroduced = true; // the event's own window waits for the next level
        var popup = TZWindowManager.Instance?.ShowUGUIMonolith<TZLightningLevelsFTUXFlyoutV2>();
        popup?.ShowFTUX(EventProgressUI?.Object ?? TZEventButton_Game.Instance?.EventButton.Object, onClose: null);
        popup?.WhenSeen(seen);
    }
}
