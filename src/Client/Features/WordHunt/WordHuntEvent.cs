/*
 * Runs one hunt, from the event's record to its reward. Init reads the wanted words and the stored
 * progress, and OnGameSceneInit works out which missing words the current level holds. A word that
 * the player finds first goes into Progress.LevelCache. Only OnLevelComplete moves it to
 * Progress.Collected, from which Missing, PointsCollected and EventComplete are derived. When
 * nothing is missing any more, CollectReward pays. HuntShow and WordHuntPopup read this state to
 * draw it, so a find is recorded before its animation starts.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.WordHunt;

/// <summary>
/// The live event of the word hunt. It counts the wanted words that the player finds. If none has come for some levels,
/// it brings a level that has one.
/// </summary>
public sealed class WordHuntEvent : TZEventHandler, IPrizeEvent
{
    public const string WORD_HUNT_EVENT_ID = "WordHunt", Picture = "hunt/glass";

    /// <summary>
    /// The field is "Word Hunt Word Collected" in full. Both the level report and the daily
    /// challenge report use it.
    /// </summary>
    const string EVENT_TRACKING_ID = "Word Hunt", CollectedField = $"{EVENT_TRACKING_ID} Word Collected";

    /// <summary>The setting for the time of the last progress, which the wild weekend uses, too.</summary>
    const string LastProgressKey = "wild_lst_prog_ts";

    /// <summary>The wanted words of this level, on its board or as extra words.</summary>
    List<string> currLevelEventWordsTotal = [];

    /// <summary>
    /// Kept until the level is complete, so that asking again for the same level doesn't build
    /// another one.
    /// </summary>
    GameLevel? generatedLevel;
    bool wordCollectedInDC;

    /// <summary>How many words of this level the pill counts. A word that is found has to reach it first.</summary>
    int counted;

    public static WordHuntEvent? Instance => TavroEventsController.Running<WordHuntEvent>();

    /// <summary>Whether there are words to hunt in the player's language.</summary>
    public static bool IsInLanguage => Meta.GetCurrentLanguage() == "en";

    /// <summary>
    /// Null until Init has run, as is Progress. Nearly every other member reads one of the two, so
    /// Init has to come first.
    /// </summary>
    public Hunt Hunt { get; private set; } = null!;

    public WordHuntProgress Progress { get; private set; } = null!;

    /// <summary>How many wanted words the last level had, and how many of them the player has found.</summary>
    public (int Found, int Total) LastCatch { get; private set; }

    /// <summary>
    /// Held in this object only and not in Progress. The popup sets it, and OnGameSceneInit reads
    /// it so as not to open the popup for an ended hunt again.
    /// </summary>
    public bool ShownExpiredUI { get; set; }

    /// <summary>
    /// Says that all words are found, while EventCompleted says that the reward is paid. Between
    /// the two, the reward is waiting.
    /// </summary>
    public bool EventComplete => !Missing.Any();

    public bool IsLevelContainEventWord => IsHunting && currLevelEventWordsTotal.Count > 0;

    /// <summary>
    /// Counts only words that the hunt asks for: with 12 words of which 9 are missing, it is 3.
    /// Finds of the level being played aren't in it until that level is complete.
    /// </summary>
    public override int PointsCollected => PointsRequired - Missing.Count();

    public override int PointsRequired => Hunt.Words.Count;

    static bool IsPlainLevel => !InDailyChallenge && !InCategoryPack;

    bool IsHunting => !IsEventExpired && !EventComplete;

    /// <summary>
    /// Worked out anew at each use, so it follows Progress.Collected at once. A word that is only
    /// in LevelCache is still missing here.
    /// </summary>
    IEnumerable<string> Missing => Hunt.Words.Except(Progress.Collected);

    /// <summary>Pays the reward and marks it as paid, in one save.</summary>
    /// <returns>The coins that were paid; 0 if the reward isn't due.</returns>
    public int CollectReward()
    {
        // The first check keeps the reward from being paid twice, and the second from being paid
        // early. Callers such as PayWaitingPrize can therefore call without a check of their own.
        if (EventCompleted() || !EventComplete)
            return 0;

        if (Hunt.Reward == GameEventRewardType.Coins)
            CurrencyController.CreditBeforeShow(Hunt.RewardCoins, $"{EVENT_TRACKING_ID} Complete");
        else
            Log.Error($"not sure how to process reward of {Hunt.Reward}");
        // Also set if there was no reward to pay, so that the event counts as completed. Hunt.Of
        // gives such a hunt 0 coins, and 0 is returned.
        Progress.RewCollected = true;
        UpdateProgress();
        return Hunt.RewardCoins;
    }

    public void PayWaitingPrize() => CollectReward();

    public bool Remembers(GameEventV2 run) => WordHuntProgress.Stored?.Id == run.Id;

    public override void Init(GameEventV2 record)
    {
        // Hunt and Progress have to be set before CheckFtux, which reads Progress and hands this
        // object to the popup.
        MyEvent = record;
        Hunt = Hunt.Of(record.Economy);
        Progress = WordHuntProgress.Of(record.Id);
        if (App.Player.Level == App.GetGameEcon().EventsUnlockLevel && SceneDictator.IsInGameScene && IsEventValid())
            CheckFtux();
    }

    public override bool IsEventValid() => IsInLanguage;

    /// <summary>
    /// With a limit of 5 and the last find in level 40, levels 41 to 45 stay as they are, and level
    /// 46 is the first to be replaced (46 - 40 &gt; 5). Null keeps the reference level. If
    /// BuildLevel finds nothing, null isn't kept, and the next call tries again.
    /// </summary>
    public override GameLevel? GetGameLevel(GameLevel reference) =>
        IsHunting && App.Player.Level - Progress.LastColAt > Hunt.LevelsBeforeGenerate
            ? generatedLevel ??= Hunt.BuildLevel([.. Missing], reference)
            : null;

    public override void OnGameSceneInit()
    {
        // Cleared before the checks below, so that a daily challenge or a category pack doesn't
        // inherit the words of the last level.
        currLevelEventWordsTotal = [];
        LastCatch = default;
        wordCollectedInDC = false;
        if (!IsPlainLevel || EventCompleted() || WordRegion.Instance is not { } board)
            return;

        if (IsEventExpired && !ShownExpiredUI)
            ShowPopup();

        currLevelEventWordsTotal = GetEventWordsAvailableInLevel(board);
        // Words found earlier in this level count at once, because no magnifying glass will fly
        // for them again.
        counted = Progress.LevelCache.Count;
        foreach (var line in WantedLines())
        {
            // Words already on the board keep their colour after the hunt has ended, but hidden
            // ones are marked only while there is something to win.
            if (line.IsShown)
                HuntShow.ColorAllVisibleTiles(line, Hunt.Tint);
            else if (IsHunting)
                HuntShow.DecorateSelectedTiles(line, Hunt.Tint);
        }
    }

    public override void OnGameSceneBegan() => CheckFtux();
    public override void OnMenuLoaded() => currLevelEventWordsTotal = [];
    public override void OnExtraWordFound(string word) => OnValidWordSubmission(word, isExtraWord: true);

    public override void OnValidWordSubmitted(string word)
    {
        OnValidWordSubmission(word, isExtraWord: false);
        // The submitted word itself may come up again here, but OnValidWordSubmission drops what
        // is already in LevelCache. The board can't be null inside the loop, since WantedLines is
        // empty without one.
        foreach (var line in WantedLines().Where(line => WordRegion.Instance!.IsFullWith(word, line)))
            OnValidWordSubmission(line.Answer, isExtraWord: false); // on a crossword, other words can complete it
    }

    public override void OnLevelComplete(int levelsProgressed)
    {
        generatedLevel = null;
        LastCatch = default;
        if (!IsPlainLevel)
            return;

        if (!IsEventExpired)
        {
            // Taken before the lists are cleared, because the pill and the animation after the
            // level read it. With 3 wanted words of which 2 were found, it is (2, 3). After the
            // hunt has ended, it stays (0, 0), and the finds of the level are dropped.
            LastCatch = (Progress.LevelCache.Count, currLevelEventWordsTotal.Union(Progress.LevelCache).Count());
            // The new words are copied to a list first, since the query reads the same list that
            // AddRange extends.
            Progress.Collected.AddRange([.. Progress.LevelCache.Except(Progress.Collected)]);
        }

        Progress.LevelCache.Clear();
        currLevelEventWordsTotal = [];
        if (LastCatch.Found > 0)
            UpdateProgress();
    }

    /// <summary>Lets the pill count what has reached it.</summary>
    public void CountCatch()
    {
        // Called when the glass has landed on the pill. Until then, GetGameButtonText shows the
        // old number although the word is already stored.
        counted = Progress.LevelCache.Count;
        UpdateProgress();
    }

    public override void UpdateProgress(IDictionary? data = null)
    {
        Stage.Settings.SetInt(LastProgressKey, ServerHandler.UnixServerTime);
        base.UpdateProgress();
    }

    /// <summary>
    /// LastColAt is the player's level at the last find, so this is true if a word was found in the
    /// level that the player is at now.
    /// </summary>
    public override void AppendLevelCompleteData(Dictionary<string, object?> report) =>
        report[CollectedField] = Progress.LastColAt == App.Player.Level;

    public override void AppendDailyChallengeCompleteData(Dictionary<string, object?> report)
    {
        report[CollectedField] = wordCollectedInDC;
        wordCollectedInDC = false;
    }

    public override void ResetDCProgress() => wordCollectedInDC = false;

    public override bool EventCompleted() => Progress.RewCollected;
    public override bool IsChallengeCompleted() => EventCompleted();
    public override bool IsRewardReadyToCollect() => EventComplete;
    public override int LastProgressTimestamp() => Stage.Settings.GetInt(LastProgressKey);

    public override string GetEventIcon() => Picture;
    public override string GetEventDisplayName() => "WORD HUNT";
    public override string GetGameButtonText() => $"{counted}/{currLevelEventWordsTotal.Count}";
    public override string GetRoundButtonText() => HuntText;

    /// <summary>How many of the hunt's words are found, in all levels.</summary>
    string HuntText => $"{PointsCollected}/{PointsRequired}";

    /// <summary>
    /// The order matters: a finished hunt shows the reward text whatever its count, and the bare
    /// name appears only before the first word is collected.
    /// </summary>
    public override string GetMainMenuButtonText() =>
        EventComplete ? Texts.Say("reward_upper", "REWARD")
        : PointsCollected == 0 ? GetEventDisplayName()
        : HuntText;

    public override string GetHackPanelEventData() =>
        $"{Hunt.Theme}: {HuntText}, last in level {Progress.LastColAt}; missing {WordText.Join(Missing)}";

    public override bool ShouldShowInDailyChallenge(bool isPlaying) => true;

    /// <summary>
    /// After a level, OnLevelComplete has emptied the level's word list, so the pill goes by
    /// LastCatch there. During play, it needs a wanted word in the level and a hunt that still
    /// runs. Other places show the event until its reward is paid.
    /// </summary>
    public override bool ShowEventUI(LayoutType layout, DisplayContext context) =>
        IsPlainLevel && (layout, context) switch
        {
            (LayoutType.EventProgress, DisplayContext.LevelComplete) => LastCatch.Found > 0,
            (LayoutType.EventProgress, DisplayContext.Game) => IsLevelContainEventWord,
            _ => !EventCompleted(),
        };

    /// <summary>
    /// The cast keeps the fraction: 3 of 12 gives 0.25, where whole numbers would give 0. A hunt
    /// without words gives 0 instead of a division by zero.
    /// </summary>
    public override void LoadEventListItemContent(EventListItem loader) => loader
        .Load<EventListItemContentWordHunt>()
        .SetupSlider(HuntText, PointsRequired > 0 ? (float)PointsCollected / PointsRequired : 0);

    public override void OnMainMenuButtonPressed(bool connected) =>
        ShowPopup(FeatureAccessPoints.wh_lobby_event_button);

    public override void OnGameButtonPressed(bool connected) => ShowPopup(FeatureAccessPoints.wh_gameplay_event_button);
    public override void OnLevelCompleteButtonPressed(bool connected) => ShowPopup();

    public override IEnumerator? DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        // A level without wanted words has no catch to show, so only the button fades in. Null
        // means that there is no animation to wait for.
        if (!skip && LastCatch.Total == 0)
            return HuntShow.ShowButton(button);

        button?.Appear(skip, delay: 0.1f);
        if (skip)
            progress?.Object.IsOn = false;
        return skip || button == null || progress == null ? null : HuntShow.Collect(this, button, progress);
    }

    /// <summary>For testers.</summary>
    public void HackCollectSmallestWord()
    {
        // MinBy gives null when no word is missing, which ends the method here, too.
        if (!CompanyDevices.Instance.CompanyDevice || Missing.MinBy(word => word.Length) is not { } word)
            return;

        // Goes straight to Collected without LevelCache, so the word counts at once and not only
        // after the level.
        Progress.Collected.Add(word);
        Progress.LastColAt = App.Player.Level;
        wordCollectedInDC = InDailyChallenge;
        UpdateProgress();
        if (Stage.Current.Scenes.FindAll<WordHuntPopup>().FirstOrDefault() is { } popup)
            popup.Setup(this);
        else if (EventComplete)
            ShowPopup();
    }

    /// <summary>For testers.</summary>
    public void SetRequiredWordsAsCurrentExtraWords() => Hunt = Hunt with
    {
        Words = WordText.Split(PlayingLevel.GetLevelForPlayerLevel(checkLevelSkip: true).ExtraWords),
    };

    /// <summary>
    /// The wanted words of the level that the player has found or can still find. A word that was already shown when
    /// the hunt began can't be found any more.
    /// </summary>
    List<string> GetEventWordsAvailableInLevel(WordRegion board) =>
    [
        .. board.Lines.Where(line => !line.IsShown).Select(line => line.Answer).Concat(board.ExtraWords)
            .Intersect(Missing).Union(Progress.LevelCache),
    ];

    /// <summary>
    /// Covers lines of the board only. A wanted extra word has no line, so it is never coloured or
    /// marked.
    /// </summary>
    IEnumerable<LineWord> WantedLines() =>
        WordRegion.Instance?.Lines.Where(line => currLevelEventWordsTotal.Contains(line.Answer)) ?? [];

    void OnValidWordSubmission(string word, bool isExtraWord)
    {
        // Missing still contains a word that was found in this level, so LevelCache has to be
        // checked as well, or a repeated word would count twice.
        if (!IsPlainLevel || IsEventExpired || !Missing.Contains(word) || Progress.LevelCache.Contains(word))
            return;

        Progress.LevelCache.Add(word);
        Progress.LastColAt = App.Player.Level;
        UpdateProgress();
        HuntShow.Announce(this);
        // An extra word has no cells on the board, so its glass starts from the text preview
        // instead.
        if (isExtraWord)
            HuntShow.HighlightEventExtraWordFound(this);
        else if (WordRegion.Instance?.Lines.FirstOrDefault(line => line.Answer == word) is { } line)
            HuntShow.HighlightWordFound(this, line);
    }

    void CheckFtux()
    {
        if (Progress.FtuxShown || IsEventExpired || !IsPlainLevel || Introduce<WordHuntPopup>() is not { } popup)
            return;

        // The flag is set when the popup is seen, not when it is asked for. An introduction that
        // didn't come up is thus tried again at the next call.
        popup.WhenSeen(() => Progress.FtuxShown = true);
        popup.Setup(this);
    }

    void ShowPopup(FeatureAccessPoints? from = null)
    {
        if (from != null)
            AmplitudePluginHelper.LastFeatureAccessPoint = from.Value;
        Open<WordHuntPopup>()?.Setup(this);
    }
}

/// <summary>
/// Adds nothing to the progress bar. It is the type by which LoadEventListItemContent loads its
/// row.
/// </summary>
public sealed class EventListItemContentWordHunt : EventListItemContentProgressbar;
