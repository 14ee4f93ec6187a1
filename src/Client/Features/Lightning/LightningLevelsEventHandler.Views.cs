using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.Lightning;

// What the player sees of the event: its texts, its buttons, its popup, and its animation after a level.
public partial class LightningLevelsEventHandler
{
    /// <summary>The remaining time, such as "1:05".</summary>
    protected string CountdownText => $"{SecondsLeft / 60}:{SecondsLeft % 60:00}";

    /// <summary>How many levels are won and how many are needed: "3/10", or "3 / 10" if spaced.</summary>
    public string GetLightningEventProgress(bool spaced = false) => Say(CacheOverallEventProgress, spaced);

    // The progress as it will be if the current level is won.
    public string GetNextLightningEventProgress(bool spaced = false) => Say(PointsCollected + 1, spaced);
    public float GetNextEventProgressValue() => (PointsCollected + 1f) / PointsRequired;

    public override string GetEventIcon() => Storm.Bolt;
    public override string GetEventDisplayName() => Texts.Say("lightning_upper", "LIGHTNING");
    public override string GetGameButtonText() => IsLightningPeriod ? CountdownText : GetLightningEventProgress();
    public override string GetRoundButtonText() => NeedsRoundButton() ? CountdownText : GetLightningEventProgress();

    public override string GetMainMenuButtonText() =>
        CacheOverallEventProgress == PointsCollected && IsRewardReadyToCollect() ? Texts.Say("reward_upper", "REWARD")
        : PointsCollected > 0 ? GetLightningEventProgress()
        : GetEventDisplayName();

    public override bool OccupiesButtonPosition() => IsLightningPeriod;

    /// <summary>Whether the event needs the round button for its clock, because it has no pill.</summary>
    public override bool NeedsRoundButton() => Controller is { IsStriking: true, EventProgressUI: null };

    public override bool ShowEventUI(LayoutType layout, DisplayContext context) =>
        !InDailyChallenge && (layout, context) switch
        {
            (LayoutType.EventProgress, DisplayContext.Game) => !RewardReady && (IsReady() || IsPlayingLightningLevel()),
            (LayoutType.EventProgress, DisplayContext.LevelComplete) => isLevelClearSuccessful,
            _ => !EventCompleted(),
        };

    public override void LoadEventListItemContent(EventListItem loader) => loader
        .Load<EventListItemContentProgressbar>().SetupSlider(GetLightningEventProgress(), GetEventProgressValue());

    public override void OnGameSceneBegan()
    {
        if (!IsExcluded)
            ShowLightningPopup(firstTime: true, forceOpen: false);
    }

    public override void OnMainMenuButtonPressed(bool connected) =>
        OnPressed(FeatureAccessPoints.lightninglevels_lobby_event_button);

    public override void OnGameButtonPressed(bool connected)
    {
        OnPressed(FeatureAccessPoints.lightninglevels_gameplay_event_button, forceOpen: false);
        if (!IsRewardReadyToCollect())
            return;

        // Rewards aren't collected in the middle of a level.
        OnMyPopupWasClosed_action = null;
        TZEventButton_Game.Instance?.ShowToolTip(
            Texts.Say("lightning_reward_waits", "Your reward is waiting on the home screen!"), EventType);
    }

    public override void OnLevelCompleteButtonPressed(bool connected) => OnPressed(from: null);

    public override void OnWindowsStateChange(bool anyActiveOrQueuedWindows) => Controller?.UpdateTimer();

    // There may have been no animation after the level: the event may have had no slot, or the player has left earlier.
    public override void OnWordRegionLoaded() => CatchUp();
    public override void OnMenuLoaded() => CatchUp();

    /// <param name="firstTime">Whether the popup comes by itself, which it does only once in a run.</param>
    /// <param name="forceOpen">Whether to open the popup even if the player only has to collect the reward.</param>
    public void ShowLightningPopup(bool firstTime, bool forceOpen)
    {
        if (firstTime && EventProgress.HasSeenPopup || !forceOpen && RewardReady)
            return;

        if ((firstTime ? Introduce<TZLightningLevelsPopup>() : Open<TZLightningLevelsPopup>()) is not { } popup)
            return;

        popup.Setup(this);
        popup.WhenSeen(() => EventProgress.HasSeenPopup = true);
    }

    public override EventStep LevelStep => new(
        "coin",
        new(GetEventProgressValue(), GetLightningEventProgress(spaced: true)),
        new(GetNextEventProgressValue(), GetNextLightningEventProgress(spaced: true)));

    public void ShowLightningProgressInGamePopup() =>
        Meta.ShowUGUIMonolith<TZEventProgressFlyInAwayPopup>()?.SetUp(this, onClose: null);

    /// <summary>Lets a bolt fly from the pill of the won level to the event's button.</summary>
    public override IEnumerator DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        if (CacheOverallEventProgress >= PointsCollected)
            yield break;

        button?.Appear(skip, delay: 0.1f);
        if (skip || button == null || progress == null)
        {
            progress?.CanvasGroup.Alpha = 0;
            CatchUp();
            yield break;
        }

        button.NotifBadgeIcon.IsOn = false;
        yield return Wait.Seconds(0.3);

        var bolt = new SceneObject("Bolt", progress.Object) { Size = progress.Icon.Size };
        bolt.Position = bolt.PositionOn(progress.Icon);
        bolt.Add(new Artwork { Name = Storm.Bolt });
        bolt.Add(new Raised());
        yield return bolt.Sequence()
            .Append(bolt.Grow(1.15f, 0.15f, Ease.OutBack))
            .Wait(0.05f)
            .Append(bolt.Fly(button.Icon, 0.3f, Ease.OutSine, easeY: Ease.InCirc))
            .Join(bolt.Grow(1, 0.3f));

        bolt.Destroy();
        TZAudioController.Play("Dig");
        progress.Object.Fade(0, 0.5f);
        CatchUp();
        Sparks.Burst(button.Icon);
        yield return button.Object.Punch(0.25f, 0.2f, vibrato: 10);
    }

    /// <summary>
    /// Shows the effects of a lightning level. Each such level is explained once, even if the player leaves and comes
    /// back.
    /// </summary>
    protected virtual void ShowLightningUI() => Controller?.ShowLightningEffects(
        LevelProgress.IsLevelTooltipShown ? null : () => LevelProgress.IsLevelTooltipShown = true);

    protected virtual void ShowWin(TZEventButtonProgressLightningLevels pill)
    {
        WordRegion.Instance?.AddLevelCompleteBlocker(LevelCompleteBlockerType.EVENT_POINT_GAIN_V1, pill);
        pill.DoCompleteAnimation();
        pill.DoCompleteEfx();
    }

    string Say(int done, bool spaced) => spaced ? $"{done} / {PointsRequired}" : $"{done}/{PointsRequired}";

    void OnPressed(FeatureAccessPoints? from, bool forceOpen = true)
    {
        if (EventCompleted())
            return;

        ShowLightningPopup(firstTime: false, forceOpen);
        if (from is { } point)
            AmplitudePluginHelper.LastFeatureAccessPoint = point;
    }

    void CatchUp()
    {
        if (CacheOverallEventProgress == PointsCollected)
            return;

        CacheOverallEventProgress = PointsCollected;
        isLevelClearSuccessful = false;
        UpdateProgress();
    }
}
