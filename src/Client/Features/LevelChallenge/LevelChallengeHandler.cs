/*
 * Joins the live event system to the state that Challenge stores. Init and OnDataUpdated pass the
 * server's record to one refresh method, which begins a new run when the timestamp differs from
 * the stored one. A finished level goes through HackAddLevels, which moves the count and decides a
 * win, while EndIfLost decides a loss when the menu or a game scene comes up. A won challenge
 * stays open until Collect pays it, and that state decides which popup a press on an event button
 * opens.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LevelChallenge.Challenge;

namespace Glyphora.Client.Features.LevelChallenge;

/// <summary>
/// The live event of the level challenge. It counts the levels, and decides when the challenge is won or lost.
/// </summary>
public sealed class LevelChallengeHandler : TZEventHandler, IPrizeEvent
{
    public const string LEVEL_CHALLENGE_EVENT_ID = "LevelChallenge", Picture = "chequered-flag";

    public static LevelChallengeHandler? Instance => TavroEventsController.Running<LevelChallengeHandler>();

    public override GameModeForTracking? ModeForTracking =>
        SceneDictator.IsInGameScene ? GameModeForTracking.LevelChallenge : null;

    /// <inheritdoc cref="Challenge.Collect"/>
    public bool Collect()
    {
        var isPaid = Challenge.Collect();
        // The base version is called on purpose past the override in this class, so a payment
        // doesn't move the stored progress time as a finished level does.
        if (isPaid)
            base.UpdateProgress();
        return isPaid;
    }

    public void PayWaitingPrize() => Collect();

    public bool Remembers(GameEventV2 run) => LevelChallengEventTimeStamp == $"{run.ServerTimestamp}";

    public override void Init(GameEventV2 record) => RefreshLevelChallengeInfo(record);
    public override void OnDataUpdated(GameEventV2 record) => RefreshLevelChallengeInfo(record);
    public override void ForgetRun() => DeletePlayerPrefs();
    public override void OnMenuLoaded() => EndIfLost();

    public override void OnGameSceneBegan()
    {
        // The order matters, because EndIfLost also writes state: in a daily challenge the first
        // test is enough, and no loss is recorded from here.
        if (InDailyChallenge || EndIfLost())
            return;

        if (IsWon)
            Queue<TZLevelChallengeCompletePopup>();
        else if (!LevelChallengePopupShown)
            Introduce<TZLevelChallengePopup>()?.WhenSeen(() => LevelChallengePopupShown = true);
    }

    public override void OnLevelComplete(int levelsProgressed) => HackAddLevels(1);

    public override void OnBoardLeft()
    {
        if (!IsWon && GetWinsRemaining() > 0)
            Meta.ShowUGUIFlyOut<TZLevelChallengeProgressPopup>();
    }

    public override void HackAddLevels(int levels)
    {
        if (IsWon)
            return;

        // The clamp makes the equality test below dependable. With 100 levels required and 98
        // done, adding 5 gives 100 and not 103, and a negative number of levels stops at 0.
        CompletedLevels = Math.Clamp(CompletedLevels + levels, 0, RequiredLevels);
        // Prizes are counted only once the goal is reached, and up to the present moment, so a
        // prize that ran out since the last count can't be won.
        IsWon = CompletedLevels == RequiredLevels && GetWinsRemaining() > 0;
        UpdateProgress();
    }

    public override void UpdateProgress(IDictionary? data = null)
    {
        LastProgressTimestampPref = ServerHandler.UnixServerTime;
        base.UpdateProgress();
    }

    public override bool IsChallengeCompleted() => ChallengeCompleted;
    public override bool EventCompleted() => ChallengeCompleted;
    public override bool IsRewardReadyToCollect() => IsPrizeWaiting;
    public override int LastProgressTimestamp() => LastProgressTimestampPref;

    public override bool IsEventEndedOffline()
    {
        var hasEnded = MyEvent.TimeExpire < DateTimeCheat.ServerNow;
        ChallengeCompleted |= hasEnded;
        return hasEnded;
    }

    public override string GetEventIcon() => Picture;
    public override string GetEventDisplayName() => Texts.Say("level_challenge_upper", "LEVEL CHALLENGE");
    public override string GetMainMenuButtonText() => GetEventDisplayName();
    public override string GetGameButtonText() => $"{CompletedLevels}/{RequiredLevels}";
    public override string GetHackPanelEventData() => $"{GetGameButtonText()} levels, {WinsRemaining} prizes left";

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentProgressbar>().SetupLevels(CompletedLevels, RequiredLevels);

    public override void OnMainMenuButtonPressed(bool connected) =>
        ShowLevelChallengePopup(FeatureAccessPoints.lc_lobby_event_button);

    public override void OnGameButtonPressed(bool connected) => ShowLevelChallengePopup(
        InDailyChallenge ? FeatureAccessPoints.lc_dc_event_button : FeatureAccessPoints.lc_gameplay_event_button);

    public override void OnLevelCompleteButtonPressed(bool connected) => ShowLevelChallengePopup(null);

    void ShowLevelChallengePopup(FeatureAccessPoints? from)
    {
        // The button on the level complete screen passes null, which leaves the last recorded
        // access point as it was.
        if (from is { } point)
            AmplitudePluginHelper.LastFeatureAccessPoint = point;
        if (IsRewardReadyToCollect())
            Open<TZLevelChallengeCompletePopup>();
        else
            Open<TZLevelChallengePopup>();
    }

    bool EndIfLost()
    {
        // A won challenge can't be lost here, however few prizes are left. Otherwise the count is
        // brought up to date first, which also finds prizes that went while the game was closed.
        if (IsWon || GetWinsRemaining() > 0)
            return false;

        ChallengeCompleted = true;
        base.UpdateProgress();
        return true;
    }

    void RefreshLevelChallengeInfo(GameEventV2 record)
    {
        if (record.Type != LEVEL_CHALLENGE_EVENT_ID)
        {
            Log.Note($"Attempting to update Handler with non-matching event type: {record}");
            return;
        }

        if (IsOtherRun(record))
            return;

        MyEvent = record;
        // Begin wipes the stored progress, so it may run only once for a run. When the same record
        // arrives again, its timestamp matches the stored text and the levels done so far are
        // kept.
        if (LevelChallengEventTimeStamp != $"{record.ServerTimestamp}")
            Begin($"{record.ServerTimestamp}", record.Economy);
    }
}
