using System.Globalization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.ExtraChapterRewards;

/// <summary>Remembers that the player has joined a run, and keeps the chapters' multiplier on until it ends.</summary>
public sealed class ExtraChapterEventHandler : TZEventHandler
{
    public const string EXTRA_CHAPTER_EVENT_ID = "ExtraChapterRewards", Bookmark = "bookmark";

    const string ExtraChapterKey = "ExtraChapterEvent", RewardPopupShownToday = "ExtraChapterRewardPopupShown";
    const int LongestLine = 15;

    /// <summary>The player has joined, and hasn't been told yet.</summary>
    bool showParticipationPopup;

    public static ExtraChapterEventHandler? Instance => TavroEventsController.Running<ExtraChapterEventHandler>();

    /// <summary>What the event grants, as the texts say it.</summary>
    public static string Multiplier => Econ.ExtraChapterEventMultiplier.ToString(Localization.Numbers);

    /// <summary>The levels of the player's chapter.</summary>
    public static (int Done, int All) Chapter => (
        Meta.PlayerLevel - KLVChapterManager.GetCurrentChapterFirstLevel(),
        KLVChapterManager.GetCurrentChapterLastLevel() + 1 - KLVChapterManager.GetCurrentChapterFirstLevel());

    public bool ParticipatingInEvent { get; private set; }

    public TimeSpan TimeRemaining => GetTimeLeft();

    /// <summary>"2d 4h 13m".</summary>
    public string TimeRemainingFormatted =>
        $"{TimeRemaining.Days}{Texts.Say("time_day", "d")} {TimeRemaining.Hours}h {TimeRemaining.Minutes}m";

    public bool IsRunning => TimeRemaining > TimeSpan.Zero;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>Runs begin at midnight, which a reply's delay must not move into the day before.</summary>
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

        Queue<TZExtraChapterRewardsPopup>()?.Init(ParticipatingInEvent);
        showParticipationPopup = false;
        CPlayerPrefs.SetString(RewardPopupShownToday, today);
        CPlayerPrefs.Save();
    }

    /// <summary>A chapter is about to be paid, and the event may have ended during the level.</summary>
    public override void OnBeforeLevelComplete(int levelsProgressed) => UpdateMultiplier();

    /// <summary>The chapter by which the player joins is paid as usual.</summary>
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
            CPlayerPrefs.Save();
        }
    }

    public override string GetEventIcon() => Bookmark;
    public override string GetEventDisplayName() => Texts.Say("extra_chapter_reward_upper", "EXTRA CHAPTER REWARDS");
    public override string GetGameButtonText() => "";

    /// <summary>A long name breaks before its last word.</summary>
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
