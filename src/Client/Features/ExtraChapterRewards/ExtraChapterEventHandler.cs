using System.Globalization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.ExtraChapterRewards;

/// <summary>
/// The live event that pays more for chapters. A player joins it by finishing a chapter while it runs. From then on,
/// chapters pay more until the event ends.
/// </summary>
public sealed class ExtraChapterEventHandler : TZEventHandler
{
    public const string EXTRA_CHAPTER_EVENT_ID = "ExtraChapterRewards", Bookmark = "bookmark";

    const string ExtraChapterKey = "ExtraChapterEvent", RewardPopupShownToday = "ExtraChapterRewardPopupShown";
    const int LongestLine = 15;

    /// <summary>Whether the player has joined the event, but no popup has told them yet.</summary>
    bool showParticipationPopup;

    public static ExtraChapterEventHandler? Instance => TavroEventsController.Running<ExtraChapterEventHandler>();

    /// <summary>The factor by which chapters pay more, as the texts write it.</summary>
    public static string Multiplier => Econ.ExtraChapterEventMultiplier.ToString(Localization.Numbers);

    /// <summary>How many levels the player has done in the current chapter, and how many it has.</summary>
    public static (int Done, int All) Chapter => (
        Meta.PlayerLevel - KLVChapterManager.GetCurrentChapterFirstLevel(),
        KLVChapterManager.GetCurrentChapterLastLevel() + 1 - KLVChapterManager.GetCurrentChapterFirstLevel());

    public bool ParticipatingInEvent { get; private set; }

    public TimeSpan TimeRemaining => GetTimeLeft();

    /// <summary>The remaining time, such as "2d 4h 13m".</summary>
    public string TimeRemainingFormatted =>
        $"{TimeRemaining.Days}{Texts.Say("time_day", "d")} {TimeRemaining.Hours}h {TimeRemaining.Minutes}m";

    public bool IsRunning => TimeRemaining > TimeSpan.Zero;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// The day on which the event began. Events begin at midnight; one minute is added, so that the delay of a reply
    /// can't move this to the day before.
    /// </summary>
    string StartDay => Day(MyEvent.TimeStart.AddMinutes(1));

    public override void Init(GameEventV2 record)
    {
        base.Init(record);
        ParticipatingInEvent = CPlayerPrefs.GetString(ExtraChapterKey) == StartDay;
        if (!ParticipatingInEvent)
            CPlayerPrefs.DeleteKey(ExtraChapterKey);
        UpdateMultiplier();
    }

    public override void OnEventEnded() => Econ.ChapterClearedRewardMulitplier = 1;

    public override void OnGameSceneBegan()
    {
        if (InDailyChallenge)
            return;

        UpdateMultiplier();
        var today = Day(DateTimeCheat.Today);
        if (!IsRunning || !showParticipationPopup && CPlayerPrefs.GetString(RewardPopupShownToday) == today)
            return;

        var popup = Queue<TZExtraChapterRewardsPopup>();
        popup?.Init(ParticipatingInEvent);
        popup?.WhenSeen(() =>
        {
            showParticipationPopup = false;
            CPlayerPrefs.SetString(RewardPopupShownToday, today);
        });
    }

    /// <summary>
    /// Updates the factor before a chapter is paid, because the event may have ended during the level.
    /// </summary>
    public override void OnBeforeLevelComplete(int levelsProgressed) => UpdateMultiplier();

    /// <summary>
    /// Lets a player who has finished a chapter join the event. That chapter itself is paid as usual.
    /// </summary>
    public override void OnLevelComplete(int levelsProgressed)
    {
        if (InDailyChallenge || !IsRunning)
            return;

        if (ParticipatingInEvent)
            Meta.ShowUGUIFlyOut<TZExtraChapterEventProgressPopup>();
        else if (MainController.IsChapterComplete)
        {
            ParticipatingInEvent = showParticipationPopup = true;
            CPlayerPrefs.SetString(ExtraChapterKey, StartDay);
        }
    }

    public override string GetEventIcon() => Bookmark;
    public override string GetEventDisplayName() => Texts.Say("extra_chapter_reward_upper", "EXTRA CHAPTER REWARDS");
    public override string GetGameButtonText() => "";

    /// <summary>The event's name. If it is long, its last word gets a line of its own.</summary>
    public override string GetMainMenuButtonText()
    {
        var name = GetEventDisplayName();
        var space = name.LastIndexOf(' ');
        return name.Length > LongestLine && space > 0 && !name.Contains('\n')
            ? $"{name[..space]}\n{name[(space + 1)..]}"
            : name;
    }

    public override string GetHackPanelEventData() =>
        $"joined: {ParticipatingInEvent}, chapters pay {Econ.ChapterClearedRewardMulitplier}X";

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentProgressbar>().SetupSlider(
            ParticipatingInEvent
                ? string.Format(Texts.Say("x_chapter_rewards_upper", "{0}X CHAPTER REWARDS"), Multiplier)
                : Texts.Say("complete_a_chapter_upper", "COMPLETE A CHAPTER"),
            (float)Chapter.Done / Chapter.All);

    public override void OnMainMenuButtonPressed(bool connected) =>
        ShowPopup(FeatureAccessPoints.ecr_lobby_event_button);

    public override void OnGameButtonPressed(bool connected) => ShowPopup(
        InDailyChallenge ? FeatureAccessPoints.ecr_dc_event_button : FeatureAccessPoints.ecr_gameplay_event_button);

    public override void OnLevelCompleteButtonPressed(bool connected) =>
        Open<TZExtraChapterRewardsPopup>()?.Init(ParticipatingInEvent);

    void ShowPopup(FeatureAccessPoints from)
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = from;
        Open<TZExtraChapterRewardsPopup>()?.Init(ParticipatingInEvent);
    }

    void UpdateMultiplier() =>
        Econ.ChapterClearedRewardMulitplier = ParticipatingInEvent && IsRunning ? Econ.ExtraChapterEventMultiplier : 1;

    static string Day(DateTime time) => time.ToString("d", CultureInfo.InvariantCulture);
}
