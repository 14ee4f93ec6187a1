using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Lightning;

public enum LightningEvents { LightningWords, LightningLevels }

/// <summary>
/// A lightning level as it is seen: dusk, and bolts round the tray. The clock is the handler's; this says when it
/// runs, which is while the board can be played.
/// </summary>
public sealed class LightningLevelsUIController : MonoSingleton<LightningLevelsUIController>
{
    FrameSkipper frameSkipper = null!;
    BoltFrame? bolts;
    TZLightningProgressPopup? lightningStrikeFlyout;

    /// <summary>From the start of a lightning level to its last word, or until its time is up.</summary>
    public bool IsStriking => bolts != null;

    /// <summary>The pill with the clock. There is none when other events hold both places.</summary>
    public TZEventButtonProgressLightningLevels? EventProgressUI =>
        EventButtonPanel.InLevel?.GetEventButton(LightningLevelsEventHandler.LIGHTNING_LEVELS_EVENT_ID)
            as TZEventButtonProgressLightningLevels;

    public bool IsAppPaused => Stage.IsPaused || InAppPurchasesManager.InPurchaseIntent;

    static LightningLevelsEventHandler? Handler => LightningLevelsEventHandler.Instance;

    Landscape? Sky => Object.Scene?.Ground.Find<Landscape>();

    /// <param name="firstTime">Explains the clock, too.</param>
    public void ShowLightningEffects(bool firstTime)
    {
        if (IsStriking || WordRegion.Instance is not { } board)
            return;

        // On the tray and below the words, so that no bolt can ever cross a cell.
        bolts = BoltFrame.Around(board.SafeArea);
        bolts.Object.Fade(1, 0.4f, from: 0);
        Sky?.TurnTo(Sky.Scenery.Hour == Hour.Dusk ? Hour.Moonlit : Hour.Dusk);
        if (firstTime)
            ShowFTUX();
        else
            PlayLightningSFX();
        frameSkipper.Logic = UpdateTimer;
        TavroEventsController.OnEventHandlerProgress(null); // the clock takes its place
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

    /// <summary>The level goes on as an ordinary one.</summary>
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
        ShowOrHideLightningEffects(
            !isCovered || TZWindowManager.Instance?.ShowingWindow<TZLightningLevelsFTUXFlyoutV2>() == true);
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

    /// <summary>What follows the last word, an advertisement even, isn't the player's time.</summary>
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

    void ShowFTUX() => TZWindowManager.Instance?.ShowUGUIMonolith<TZLightningLevelsFTUXFlyoutV2>()
        .ShowFTUX(EventProgressUI?.Object ?? TZEventButton_Game.Instance?.EventButton.Object, onClose: null);
}
