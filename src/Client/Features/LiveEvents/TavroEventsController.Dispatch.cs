/*
 * Passes what happens in the game on to the event handlers. InitMonoSingleton subscribes to the
 * game flow, the purchases and the message bus, and OnLevelComing subscribes to each new board.
 * The callbacks reach the handlers through TellThose, which picks them by a condition; TellAll,
 * TellUnfinished and CountLevel are that call with fixed conditions. Two flags, isWordRegionLoaded
 * and isGameSceneReady, keep how far the present level has come, and LeaveLevel clears them.
 */
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Store;
using Report = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.LiveEvents;

// Listens to the game on behalf of all events, and tells their handlers what happens.
public sealed partial class TavroEventsController : IBoardGuest
{
    /// <summary>
    /// Asks the handlers again at each read, so the answer follows a pickup that has moved.
    /// </summary>
    IEnumerable<int> IBoardGuest.OccupiedLines => GetMovingItemsIndices();

    /// <summary>
    /// Whether events stand still, because a category pack is played. Its levels count for no event, and no event opens
    /// a popup there.
    /// </summary>
    internal static bool StandStill => LevelContext.Current.PackInPlay != null;

    // Questions to the handlers.

    public bool TryShowFtux() =>
        !StandStill && CurrentEventHandlers.ToArray().Any(each => Ask(each, it => it.TryShowFtux()));

    public GameLevel? CheckEventForGameLevel(GameLevel reference)
    {
        if (GameEventsManager.Instance is { IsAvailable: false } manager)
            manager.Announce(); // or the events would only be known with the first board
        // The query is lazy, so asking stops at the first handler that returns a level. If two
        // events have one, the order of CurrentEventHandlers decides. The result is null if none
        // has.
        return CurrentEventHandlers.Select(handler => Ask(handler, it => it.GetGameLevel(reference)))
            .FirstOrDefault(level => level != null);
    }

    /// <summary>The lines on which pickups of events lie.</summary>
    public List<int> GetMovingItemsIndices() =>
        [.. Those(handler => handler.GetMovingWordIndex() >= 0).Select(handler => handler.GetMovingWordIndex())];

    public bool ActivelyPlayingEventGameMode() =>
        handlers.Count > 0 && Those(handler => handler.ActivelyPlayingGameMode()).Count > 0;

    /// <summary>What the time in the present level counts as. Of several events, the first kind is taken.</summary>
    public GameModeForTracking? ModeForTracking => handlers.Select(handler => handler.ModeForTracking).Min();

    public string DebugGetLevel() => CurrentEventHandlers is [var first, ..]
        ? first.DebugGetLevel()
        : "no current event!";

    // What other features tell the registry.

    /// <summary>
    /// Lets events open popups in a level. Events that don't take part in the daily challenge wait for the next
    /// ordinary level.
    /// </summary>
    public void OnGameSceneBegan()
    {
        if (!Meta.CanShowGameSceneEventUpdates || StandStill)
            return;

        var isDaily = LevelContext.Current.IsPlayingDailyChallenge;
        TellThose(
            handler => !handler.IsChallengeCompleted() && (!isDaily || IsInDailyChallenge(handler)),
            handler => handler.OnGameSceneBegan());
    }

    public void OnMenuLoaded()
    {
        // Comes before the handlers are told, so that the flags no longer claim a loaded board
        // while they react to the menu.
        LeaveLevel();
        TellUnfinished(handler => handler.OnMenuLoaded());
    }

    /// <summary>
    /// The condition doesn't look at IsChallengeCompleted, so a finished event that supports apples
    /// is told too. GoldenApplesManager already calls this by subscription; a direct call for the
    /// same apples would count them twice.
    /// </summary>
    public void OnAppleAwarded(int amount) =>
        TellThose(handler => handler.SupportsGoldenApples(), handler => handler.OnAppleAwarded(amount));

    public void BreakWordStreak() => TellAll(handler => handler.BreakStreak());
    public void HackAddLevels(int levels) => TellAll(handler => handler.HackAddLevels(levels));
    public void OnDailyChallengeInit() => TellAll(handler => handler.OnDailyChallengeInit());
    public void OnDailyChallengeLevelComplete() => TellUnfinished(handler => handler.OnDailyChallengeLevelComplete());
    public void OnDailyChallengeRewardGranted() => TellUnfinished(handler => handler.OnDailyChallengeRewardGranted());
    public void ResetDCProgress() => TellThose(IsInDailyChallenge, handler => handler.ResetDCProgress());

    public void AppendDailyChallengeCompleteData(Report report) =>
        TellThose(IsInDailyChallenge, handler => handler.AppendDailyChallengeCompleteData(report));

    public void AppendLeaguesRolloverData(Report report) => TellAll(each => each.AppendLeaguesRolloverData(report));

    // What the registry hears as a guest of the board.

    LineWord? IBoardGuest.ChooseLineForHint(IReadOnlyList<LineWord> lines, LineWord? line, bool isPickerHint)
    {
        // The handlers share one variable: each gets the line that the one before it has left, and
        // the last to change it wins. If none does, the given line comes back, even if it is null.
        TellAll(handler => handler.OnHintForceMyEventLineWord(lines, ref line, isPickerHint));
        return line;
    }

    void IBoardGuest.OnHintCompletedWord(string word) => TellAll(handler => handler.OnSubmitWordWithHints(word));
    void IBoardGuest.OnHintRevealedLetter(string word, Cell cell) => TellAll(it => it.OnHintIncompleteWord(word, cell));
    void IBoardGuest.OnAnyHintUsed(bool wasFree) => TellAll(handler => handler.OnAnyHintUsed(wasFree));

    protected override void InitMonoSingleton()
    {
        Object.Add(new FrameSkipper { Logic = CheckListed });
        var flow = GameFlow.Current;
        flow.Guests.Add(this);
        flow.OnLeavingScene.Add(_ => LeaveLevel());
        flow.OnLevelComing.Add(OnLevelComing);
        flow.OnGameSceneBegan.Add(_ => OnGameSceneInit());
        flow.OnLevelSolved.Add(_ => CountLevel(handler => handler.OnBeforeLevelComplete(1)));
        // Uses TellAll and not CountLevel, so finished events can add to the report, and so can
        // events that stand still in a category pack.
        flow.OnReportingLevel.Add(report => TellAll(handler => handler.AppendLevelCompleteData(report)));
        flow.OnLevelCounted.Add(_ => CountLevel(handler => handler.OnLevelComplete(1)));
        flow.OnBoardLeft.Add(level =>
        {
            if (level.IsCounted) // unlike a daily challenge
                CountLevel(handler => handler.OnBoardLeft());
        });
        flow.OnWindowStateChanged.Add(any => TellAll(handler => handler.OnWindowsStateChange(any)));
        flow.OnReportingGemsSpent.Add(spend => TellAll(handler => handler.AppendGemSpentTracking(spend.Properties)));
        GoldenApplesManager.OnAppleAwarded.Add(OnAppleAwarded);
        Reports.Current.OnReportingClubDay.Add(AppendLeaguesRolloverData);

        var purchases = PurchasesHandler.Current;
        purchases.OnProcessPurchase.Add(OnProcessPurchase);
        purchases.OnPurchaseCompleted.Add(purchase => TellUnfinished(handler => handler.OnPurchaseCompleted(purchase)));
        purchases.OnPurchaseFailure.Add(purchase => TellUnfinished(handler => handler.OnPurchaseFailure(purchase)));

        Bus.Hear(EventNotifications.OnGameEventDataReceived, OnGameEventDataReceived);
        Bus.Hear(EventNotifications.OnGameEventDataPutResponse, OnGameEventDataPutResponse);
        Bus.Hear(LeaguesNotifyType.OnMyProfileUpdate, OnMyProfileUpdate);
        Bus.Hear(Notifications.OnVideoResponse, OnVideoResponse);
        Bus.Hear(Notifications.OnFacebookPluginUpdate, OnFacebookPluginUpdate);
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        if (Meta.SupportsSpins) // A slot machine would post these. No product has one today.
        {
            // The message names are taken from the method names, so renaming one of these methods
            // also changes the message it hears.
            Bus.Hear(nameof(OnSpinStarted), OnSpinStarted);
            Bus.Hear(nameof(OnSpinEnded), OnSpinEnded);
            Bus.Hear(nameof(OnReelStopped), OnReelStopped);
            Bus.Hear(nameof(OnAllReelsStopped), OnAllReelsStopped);
            Bus.Hear(nameof(OnSpinAmountUpdate), OnSpinAmountUpdate);
            Bus.Hear(nameof(OnSpinBetUpdate), OnSpinBetUpdate);
        }
    }

    void OnLevelComing(WordRegion board)
    {
        // The flags of the last level are cleared before Announce, which can make new events
        // known; their handlers must not take the old board for a loaded one. The subscriptions
        // below belong to this board alone and are made anew for the next.
        LeaveLevel();
        GameEventsManager.Instance?.Announce();
        board.OnLevelLoaded.Add(_ => OnWordRegionLoaded());
        board.OnPreprocessPlayerTurn.Add(turn =>
            TellAll(handler => handler.OnPreprocessPlayerTurn(turn.IsHint, turn.Word, turn.Line, turn.Cell)));
        // The condition ignores the handler: for an extra word it is false for all of them, and
        // OnExtraWordFound reports that word instead.
        board.OnValidWordSubmitted.Add(found =>
            TellThose(_ => !found.IsExtra, handler => handler.OnValidWordSubmitted(found.Word)));
        board.OnExtraWordFound.Add(word => TellAll(handler => handler.OnExtraWordFound(word)));
        board.OnInvalidWordSubmitted.Add(_ => TellAll(handler => handler.OnInvalidWordSubmitted()));
    }

    void OnWordRegionLoaded()
    {
        isWordRegionLoaded = true;
        TellUnfinished(handler => handler.OnWordRegionLoaded());
        // Comes after the handlers, so that the buttons show what they have just changed.
        EventButtonPanel.InLevel?.ForceDisplayUpdate();
    }

    void OnGameSceneInit()
    {
        isGameSceneReady = true;
        // Finished events are told here as well, unlike in OnWordRegionLoaded.
        TellAll(handler => handler.OnGameSceneInit());
        EventButtonPanel.InLevel?.ForceDisplayUpdate();
    }

    void LeaveLevel() => isWordRegionLoaded = isGameSceneReady = false;

    void OnProcessPurchase(ref PurchaseModel purchase)
    {
        // A lambda can't capture a ref parameter, so the handlers work on this local, each on what
        // the one before it has left. Without the assignment at the end, a replaced purchase would
        // be lost to the caller.
        var changed = purchase;
        TellUnfinished(handler => handler.OnProcessPurchase(ref changed));
        purchase = changed;
    }

    void AppendAmplitudeUserProperties(Report user) => TellAll(handler => handler.AppendAmplitudeUserProperties(user));


    void OnGameEventDataPutResponse() => TellForRecords((handler, record) => handler.OnDataUpdated(record));
    void OnMyProfileUpdate() => TellForRecords((handler, _) => handler.OnProfileUpdated());
    void OnFacebookPluginUpdate() => TellAll(handler => handler.OnFacebookPluginUpdate());
    void OnLocalize() => TellAll(handler => handler.OnLanguageChanged());

    /// <summary>
    /// A value that doesn't parse counts as a failure, as does missing data. The boolean true
    /// becomes "True", which parses, since case doesn't matter.
    /// </summary>
    void OnVideoResponse(Notification message) => TellAll(handler =>
        handler.OnVideoResponse(bool.TryParse($"{message.Data?["success"]}", out var success) && success));

    void OnSpinStarted() => TellAll(handler => handler.OnSpinStarted());
    void OnSpinEnded() => TellAll(handler => handler.OnSpinEnded());
    void OnReelStopped(Notification message) => TellAll(handler => handler.OnReelStopped(message));
    void OnAllReelsStopped() => TellAll(handler => handler.OnAllReelsStopped());
    void OnSpinAmountUpdate() => TellAll(handler => handler.OnSpinAmountUpdate());
    void OnSpinBetUpdate() => TellAll(handler => handler.OnSpinBetUpdate());

    /// <summary>
    /// The base handler answers false to this while a challenge is played, so an event takes part
    /// only if it overrides ShouldShowInDailyChallenge.
    /// </summary>
    static bool IsInDailyChallenge(TZEventHandler handler) => handler.ShouldShowInDailyChallenge(true);

    void TellAll(Action<TZEventHandler> what) => TellThose(_ => true, what);

    void TellUnfinished(Action<TZEventHandler> what) => TellThose(handler => !handler.IsChallengeCompleted(), what);

    /// <summary>
    /// While a category pack is played, the condition is false for every handler, so a level solved
    /// there is counted by none.
    /// </summary>
    void CountLevel(Action<TZEventHandler> what) =>
        TellThose(handler => !StandStill && !handler.IsChallengeCompleted(), what);

    /// <summary>
    /// Picks the handlers first and calls them afterwards, so what one handler does when told
    /// doesn't change which others were picked.
    /// </summary>
    void TellThose(Func<TZEventHandler, bool> that, Action<TZEventHandler> what) =>
        Those(that).ForEach(handler => Tell(handler, what));

    /// <summary>
    /// Goes by records, so a handler is called once for each record of its type: twice for two runs
    /// of one type, and not at all without a record. What it does must bear repetition.
    /// </summary>
    void TellForRecords(Action<TZEventHandler, GameEventV2> what)
    {
        // Loops over a copy, because a handler may cause a change to the records, and changing a
        // list during its own loop throws.
        foreach (var record in Records.ToArray())
            TellThose(handler => handler.EventType == record.Type, handler => what(handler, record));
    }
}
