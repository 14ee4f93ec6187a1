using System.Collections;
using Glyphora.Client.Features.Lightning;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Jigsaw;

// The jigsaw's card in the list of events, and the two tips that explain the event to a new player.
public sealed partial class JigsawManager
{
    JigsawEventFTUXpopup? ftuxPopup;

    /// <summary>How many minutes after its end an event still has the card.</summary>
    public double EVENT_ENDED_COOLDOWN { get; set; } = 180;

    /// <summary>
    /// Whether the tips are being shown: from the first one until the player has opened the jigsaw from its card.
    /// </summary>
    public bool ShowingFTUX { get; private set; }

    public bool ShowEventCardAsEndedCompleted =>
        IsUnlock && (JustEnded is { Completed: true } || Joined is { Completed: true });

    public bool ShowEventCardAsEndedIncomplete => IsUnlock && JustEnded is { Completed: false };

    /// <summary>
    /// Whether the card shows the next event. If the player was away when the last event ended, that one stays active
    /// until the next begins.
    /// </summary>
    public bool UpcomingEventAvailable => IsUnlock && !IsActive && upcomingJigsawEvent != null && JustEnded == null;

    bool IGenericEvent.IsShowingTutorial => ShowingFTUX;

    bool IsTipDue => !MustKeepQuiet && !ShowingFTUX && IsEventStarted &&
        Joined is { Ftux: false, CollectedPiecesCount: > 1 };

    JigsawEndedProgress? JustEnded =>
        ActivatedJigsawEvent == null && jigsawEndedProgress?.IsEventEndedMoreThan(EVENT_ENDED_COOLDOWN) == false
            ? jigsawEndedProgress
            : null;

    public SceneObject? GetEventListPopupCard(Flow parent)
    {
        if (ShowEventCardAsEndedCompleted)
            return JigsawEventCard.Add(parent).ShowCompleted(ActivatedJigsawEvent, jigsawEndedProgress);
        if (IsEventStarted)
            return JigsawEventCard.Add(parent).ShowInProgress(ActivatedJigsawEvent!, Joined);
        if (ShowEventCardAsEndedIncomplete)
            return JigsawEventCard.Add(parent).ShowIncomplete(jigsawEndedProgress!);
        return UpcomingEventAvailable ? JigsawEventCard.Add(parent).ShowUpcoming(upcomingJigsawEvent!) : null;
    }

    public void OnGenericEventButtonClicked() => CloseTip();

    public void ShowEventCardFTUX()
    {
        ftuxPopup = TZFlyoutManager.Instance?.ShowUGUIMonolith<JigsawEventFTUXpopup>();
        ftuxPopup?.FtuxStep = 2;
    }

    public void CompleteFTUX()
    {
        CloseTip();
        ShowingFTUX = false;
        CurrentJigsawProgress?.Ftux = true;
    }

    IEnumerator ShowTipInAPause()
    {
        yield return Sight.Pause();
        TryShowFTUX();
    }

    /// <summary>
    /// Shows the first tip, unless the level is played against the clock: then the next begins with it.
    /// </summary>
    void TryShowFTUX()
    {
        if (!IsTipDue || !SceneDictator.IsInGameScene || LightningLevelsEventHandler.Instance?.IsLightningLevel == true)
            return;

        ShowingFTUX = true;
        ftuxPopup = TZWindowManager.Instance?.ShowUGUIMonolith<JigsawEventFTUXpopup>();
        ftuxPopup?.FtuxStep = 1;
    }

    void CloseTip()
    {
        ftuxPopup.Alive()?.Close();
        ftuxPopup = null;
    }
}
