/*
 * Runs the weekend event from the server's record to the paid award. Init and OnDataUpdated both
 * lead to RefreshWeekendInfo, which stores the target and the award and resets the count for a new
 * run. Finished levels arrive through GainLevelComplete, and Collect pays once the target is
 * reached. Count, run and paid mark live in the player's record, while target, award, seen mark
 * and time of last progress live in Stage.Settings. RefreshWeekendInfo has to set MyEvent before
 * the members that read it can be used.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.WildWeekend;

/// <summary>
/// The live event of the wild weekend. It counts the levels that the player finishes. The count is stored in the
/// player's record.
/// </summary>
public sealed class WildWeekendHandler : TZEventHandler, IPrizeEvent
{
    public const string WILD_WEEKEND_EVENT_ID = "WildWordWeekend", Picture = "camping";

    const string WILD_WEEKEND_EVENT_TRACKING_ID = "Wild Weekend Complete";
    const string LevelsKey = "wild_lvlQty", AwardKey = "wild_award", SeenKey = "wild_seen";
    const string LastProgressKey = "wild_lst_prog_ts";
    const int DefaultLevels = 50, DefaultAward = 200;

    public static WildWeekendHandler? Instance => TavroEventsController.Running<WildWeekendHandler>();

    /// <summary>
    /// Governs counting levels and introducing the event. Collect doesn't ask for it, so an award
    /// that was earned in time can still be paid after the end.
    /// </summary>
    public bool IsAvailable => !HasCollected && MyEvent.TimeEnd > DateTimeCheat.ServerNow;

    public bool HasCollected => Properties.WWWEventCollected;

    /// <summary>The levels that count. Whoever collects late has played more.</summary>
    public int GetLevelsComplete => GetLevelsTotal > 0
        ? Math.Min(Properties.WWWEventProgress, GetLevelsTotal)
        : Properties.WWWEventProgress;

    /// <summary>
    /// Is -1 until RefreshWeekendInfo has stored a target, and GetLevelsComplete then leaves the
    /// count uncapped. With a target of 20, a count of 23 reads as 20.
    /// </summary>
    public int GetLevelsTotal => Stage.Settings.GetInt(LevelsKey, -1);

    public bool CheckComplete => IsAvailable && GetLevelsComplete >= GetLevelsTotal;

    /// <summary>
    /// The coins in "rew_v2" win over the stored award if they are above 0: 500 there beats a
    /// stored 200, while 0 or a missing amount gives 200.
    /// </summary>
    public int GetRewardValue => Positive(
        MyEvent.Economy.Part("rew_v2").Amount("coins", 0), or: Stage.Settings.GetInt(AwardKey, -1));

    /// <summary>
    /// The bar moves by one level: with 7 of 20 done, from 7 to 8.
    /// </summary>
    public override EventStep LevelStep => new(
        "gift",
        EventBar.OfLevels(GetLevelsComplete, GetLevelsTotal),
        EventBar.OfLevels(GetLevelsComplete + 1, GetLevelsTotal));

    static PlayerProperties Properties => App.Player.Properties;

    static bool SavedHasSeenFirstTime => Stage.Settings.GetInt(SeenKey) == 1;

    /// <summary>Pays the award and marks it as paid, in one save.</summary>
    /// <returns>The coins that were paid; 0 if the award isn't due, or was paid before.</returns>
    public int Collect()
    {
        // Makes repeated calls harmless to the balance: the second one finds the paid mark and
        // returns 0. PayWaitingPrize relies on this and calls without checking anything itself.
        if (HasCollected || GetLevelsComplete < GetLevelsTotal)
            return 0;

        HandleCollectAction();
        CurrencyController.CreditBeforeShow(GetRewardValue, WILD_WEEKEND_EVENT_TRACKING_ID);
        // Calls the base method, because the override would also set the time of last progress,
        // and a payment isn't progress.
        base.UpdateProgress();
        return GetRewardValue;
    }

    public void PayWaitingPrize() => Collect();

    /// <summary>
    /// Holds until RefreshWeekendInfo takes over a run with another timestamp.
    /// </summary>
    public bool Remembers(GameEventV2 run) => Properties.WWWServerTimestamp == run.ServerTimestamp;

    public override void Init(GameEventV2 record) => RefreshWeekendInfo(record);
    public override void OnDataUpdated(GameEventV2 record) => RefreshWeekendInfo(record);

    public override void OnGameSceneBegan()
    {
        // The seen mark is set by the popup's OnStart, not here, so a popup that never got to
        // start is introduced again.
        if (!SavedHasSeenFirstTime && IsAvailable)
            Introduce<WildWeekendPopup>()?.Setup(this);
    }

    public override void OnLevelComplete(int levelsProgressed) => GainLevelComplete(levelsProgressed);
    public override void HackAddLevels(int levels) => GainLevelComplete(levels);

    public override void UpdateProgress(IDictionary? data = null)
    {
        // Only progress comes through this override, so the stored time is that of the last
        // counted levels.
        Stage.Settings.SetInt(LastProgressKey, ServerHandler.UnixServerTime);
        base.UpdateProgress();
    }

    public override void HandleAdvertisedSeen() => Stage.Settings.SetInt(SeenKey, 1);

    /// <summary>
    /// Only sets the mark; the coins come from Collect. Once the mark is set, Collect pays nothing,
    /// so Collect checks it first and sets it itself.
    /// </summary>
    public override void HandleCollectAction() => Properties.WWWEventCollected = true;

    /// <summary>
    /// Completed means collected here. A reached target with an unpaid award shows up in
    /// IsRewardReadyToCollect instead.
    /// </summary>
    public override bool IsChallengeCompleted() => HasCollected;
    public override bool EventCompleted() => HasCollected;
    public override bool IsRewardReadyToCollect() => CheckComplete;
    /// <summary>
    /// Compares with TimeExpire, whereas IsAvailable goes by TimeEnd.
    /// </summary>
    public override bool IsEventEndedOffline() => MyEvent.TimeExpire < DateTimeCheat.ServerNow;
    public override int LastProgressTimestamp() => Stage.Settings.GetInt(LastProgressKey);

    public override string GetEventIcon() => Picture;
    public override string GetEventDisplayName() => Texts.Say("wild_word_event_upper", "WILD WORD EVENT");
    public override string GetGameButtonText() => $"{GetLevelsComplete}/{GetLevelsTotal}";

    /// <summary>
    /// With a target of 20, the text is the event's name at 0 levels, "7/20" at 7, and the reward
    /// once CheckComplete holds.
    /// </summary>
    public override string GetMainMenuButtonText() =>
        CheckComplete ? Texts.Say("reward_upper", "REWARD")
        : GetLevelsComplete == 0 ? Texts.Say("wild_words_upper", "WILD WORDS")
        : GetGameButtonText();

    public override string GetHackPanelEventData() => $"{GetGameButtonText()} levels for {GetRewardValue} coins";

    public override bool ShowEventUI(LayoutType layout, DisplayContext context) =>
        layout != LayoutType.EventProgress && !EventCompleted();

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentProgressbar>().SetupLevels(GetLevelsComplete, GetLevelsTotal);

    public override void OnMainMenuButtonPressed(bool connected) =>
        SetupAndShowPopup(FeatureAccessPoints.www_lobby_event_button);

    public override void OnGameButtonPressed(bool connected) => SetupAndShowPopup(
        InDailyChallenge ? FeatureAccessPoints.www_dc_event_button : FeatureAccessPoints.www_gameplay_event_button);

    public override void OnLevelCompleteButtonPressed(bool connected) => Open<WildWeekendPopup>()?.Setup(this);

    public override IEnumerator DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        button?.Appear(skip, delay: 0.1f);
        // The button has appeared by now even if the animation is skipped; only the counting up is
        // left out.
        if (button == null || skip || !IsAvailable)
            yield break;

        // The stored count already includes the finished level, so the label starts one lower:
        // with 8 of 20 stored it shows 7/20 and then 8/20. Math.Max avoids showing -1.
        button.Label.Text = $"{Math.Max(GetLevelsComplete - 1, 0)}/{GetLevelsTotal}";
        yield return Wait.Seconds(0.3);
        button.Cheer();
        TZAudioController.Play("WildWordProgress");
        yield return Wait.Seconds(0.3);
        button.Label.Text = GetMainMenuButtonText();
        yield return Wait.Seconds(0.5);
    }

    void SetupAndShowPopup(FeatureAccessPoints from)
    {
        // Set before the popup opens, so that the way in is known by then.
        AmplitudePluginHelper.LastFeatureAccessPoint = from;
        Open<WildWeekendPopup>()?.Setup(this);
    }

    /// <summary>Takes over the server's data. A new run starts from nothing and is announced again.</summary>
    void RefreshWeekendInfo(GameEventV2 record)
    {
        if (record.Type != WILD_WEEKEND_EVENT_ID)
        {
            Log.Error($"Attempting to update WildWeekendHandler with non-matching event type: {record}");
            return;
        }

        // Must come before MyEvent is replaced, so that a rejected record leaves the event and the
        // stored values as they were.
        if (IsOtherRun(record))
            return;

        MyEvent = record;
        // The same run may arrive many times and keeps its count. Another timestamp starts over,
        // and clearing SeenKey lets OnGameSceneBegan introduce the event again.
        if (record.ServerTimestamp != Properties.WWWServerTimestamp)
        {
            Properties.WWWServerTimestamp = record.ServerTimestamp;
            Properties.WWWEventProgress = 0;
            Properties.WWWEventCollected = false;
            Stage.Settings.SetInt(SeenKey, 0);
            Stage.Settings.SetInt(LastProgressKey, 0);
        }

        // Written on every update, not just for a new run, so the target can change midway. An
        // amount that is missing, 0 or negative becomes the default, which keeps the stored target
        // above 0.
        Stage.Settings.SetInt(LevelsKey, Positive(record.Economy.Amount("levels", 0), or: DefaultLevels));
        Stage.Settings.SetInt(AwardKey, Positive(record.Economy.Amount("award", 0), or: DefaultAward));
    }

    void GainLevelComplete(int levels)
    {
        if (!IsAvailable)
            return;

        // Adds to the capped count: with a target of 20 and 22 stored, one more level gives 21.
        // Math.Max matters for a negative number from HackAddLevels: 2 levels and -5 give 0.
        Properties.WWWEventProgress = Math.Max(GetLevelsComplete + levels, 0);
        UpdateProgress();
    }

    static int Positive(int number, int or) => number > 0 ? number : or;
}
