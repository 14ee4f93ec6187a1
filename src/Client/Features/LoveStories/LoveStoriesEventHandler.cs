using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;
using static Glyphora.Client.Features.LoveStories.LoveStoriesPuzzleAssetsConfig;

namespace Glyphora.Client.Features.LoveStories;

/// <summary>A piece of a story that the player has won but not seen yet. The story already contains it.</summary>
public sealed record WonPiece(string ID, bool IsDuplicate);

/// <summary>
/// The live event of the love stories. The player begins each level with three hearts and loses one for each wrong
/// word. A level that ends with a heart left gives a piece of the story.
/// </summary>
public sealed class LoveStoriesEventHandler : TZEventHandler, IPrizeEvent
{
    public const string EVENT_ID = "LoveStories", FirstOpenPieceIndex = "6";
    public const int PuzzlePieceCount = 9, HeartMax = 3;

    static readonly string[] PieceIds = [.. Enumerable.Range(0, PuzzlePieceCount).Select(piece => $"{piece}")];

    bool isPlaying;
    int lastProgress;
    string textBeforeAward = "";
    WonPiece? unseen;

    sealed class Last
    {
        public LoveStoriesEventHandler? Handler;
    }

    /// <summary>
    /// The handler of the last event, even if that is over. <see cref="IsEventValid"/> tells whether it still runs.
    /// </summary>
    public static LoveStoriesEventHandler? Instance => Stage.One<Last>().Handler;

    public static bool IsFeatureUnlocked => Meta.IsEventsDisplayable;

    public LoveStoriesEcon Econ { get; private set; } = LoveStoriesEcon.Read();

    public LoveStoriesProgress ProgressData { get; private set; } = new();

    /// <summary>The current story; null if the player has collected all of them.</summary>
    public LoveStoriesProgress.PuzzleProgress? Story { get; private set; }

    /// <summary>The story whose reward waits, or else one that has begun.</summary>
    LoveStoriesProgress.PuzzleProgress? LastBegun =>
        ProgressData.WorkingPieces.Where(story => !story.CollectedReward).MaxBy(story => story.Completed);

    int Timestamp => LoveStoriesProgress.TimestampOf(MyEvent.TimeStart);

    bool HasSlot => InLevel?.GetSlotIndexForEvent(EVENT_ID) >= 0;

    public bool HasCollectedAllRewards() =>
        AllAssets.All(story => ProgressData.GetProgress(story.ID)?.CollectedReward == true);

    public int GetRewarededPuzzlesCount() => ProgressData.WorkingPieces.Count(story => story.CollectedReward);

    public bool IsPuzzleCompleted() =>
        Story is { } story && (story.Completed |= PieceIds.All(story.FinishedPieces.ContainsKey));

    /// <summary>Whether the player has won a piece. The one with which each story begins doesn't count.</summary>
    public bool CanShowProgress() => Story?.FinishedPieces.Values.Sum() > 1;

    public int GetCurrentRewardAmount() => Econ.BaseCoinReward +
        Econ.DuplicateRewardIncrement * (Story?.FinishedPieces.Values.Sum(copies => Math.Max(copies - 1, 0)) ?? 0);

    public static string GetRandomPieceId(params string[] except)
    {
        string[] pool = [.. PieceIds.Except([FirstOpenPieceIndex, .. except])];
        return pool[Stage.Current.Dice.Next(pool.Length)];
    }

    public WonPiece AddPiece(string pieceID)
    {
        var copies = Story!.FinishedPieces[pieceID] = Story.FinishedPieces.GetValueOrDefault(pieceID) + 1;
        IsPuzzleCompleted();
        return new(pieceID, IsDuplicate: copies > 1);
    }

    /// <summary>Takes coins to replace a duplicate by another piece, in one save.</summary>
    /// <returns>
    /// Null if the player has too few coins, the story has no such duplicate, or the event is over.
    /// </returns>
    public WonPiece? Redraw(string pieceID)
    {
        if (IsEventExpired || !(Story?.FinishedPieces.GetValueOrDefault(pieceID) > 1) ||
            Econ.RedrawCost > 0 && !CurrencyController.DebitBalance(Econ.RedrawCost, "Love Stories Redraw"))
            return null;

        Story.FinishedPieces[pieceID]--;
        var drawn = AddPiece(GetRandomPieceId(pieceID));
        UpdateProgress();
        return drawn;
    }

    /// <summary>Pays the reward of the finished story and begins the next story, in one save.</summary>
    /// <returns>The coins that were paid; null if there is no reward to collect.</returns>
    public int? CollectReward()
    {
        if (!IsRewardReadyToCollect())
            return null;

        var coins = GetCurrentRewardAmount();
        CurrencyController.CreditBeforeShow(coins, "Love Stories");
        Story!.CollectedReward = true;
        unseen = null;
        UpdatePuzzleID();
        UpdateProgress();
        return coins;
    }

    public void PayWaitingPrize() => CollectReward();

    public bool Remembers(GameEventV2 run) => LoveStoriesProgress.HasBegun(run.TimeStart);

    public void AddHeart() => ChangeHearts(+1);

    /// <summary>Queues the popup. It shows the piece that was won last, if the player hasn't seen that yet.</summary>
    public void ShowPopup() => Present(Queue<TZLoveStoriesPopup>());

    /// <summary>Opens the popup at once, above whatever is open.</summary>
    public void OpenPopup() => Present(Open<TZLoveStoriesPopup>());

    /// <summary>Shows a piece after all notices that wait, such as an offer of free coins.</summary>
    public void ShowPieceGetPopup(WonPiece piece) => Own(Meta.ShowUGUIFlyOut<TZLoveStoriesPopup>())?.Init(piece);

    public void OpenStoryList() => Open<TZLoveStoriesPuzzlePopup>();

    // How the event begins and ends.

    public override void Init(GameEventV2 record)
    {
        base.Init(record);
        Stage.One<Last>().Handler = this;
        ProgressData.LoadFromJSON();
        if ((ProgressData.EventId, ProgressData.EventTimestamp) != (record.Id, Timestamp))
        {
            Story = LastBegun;
            IPrizeEvent.Settle(this); // the run before may have gone while the game was closed
            ResetEventProgress();
        }

        UpdatePuzzleID();
        ProgressData.Keep();
        if (IsEventExpired)
            IPrizeEvent.Settle(this);
    }

    public override void OnDataUpdated(GameEventV2 record)
    {
        if (record.Type == EVENT_ID)
            Econ = LoveStoriesEcon.Read();
    }

    /// <summary>
    /// True while the event runs. The server's list never contains this event, and mustn't end it by that.
    /// </summary>
    public override bool IsEventLocal() => !IsEventExpired;

    public override bool IsEventValid() => !EventCompleted();
    public override bool EventCompleted() => IsEventExpired || HasCollectedAllRewards();
    public override bool IsChallengeCompleted() => HasCollectedAllRewards();
    public override bool IsRewardReadyToCollect() => IsPuzzleCompleted() && !Story!.CollectedReward;
    public override bool ActivelyPlayingGameMode() => !EventCompleted() && !InCategoryPack;

    public override void ForgetRun()
    {
        ResetEventProgress();
        ProgressData.Keep();
    }

    // What happens in levels.

    /// <summary>
    /// Resets the state for each new board. For the board of a daily challenge, nothing else is called.
    /// </summary>
    public override void OnWordRegionLoaded() => isPlaying = false;

    public override void OnGameSceneInit()
    {
        isPlaying = ActivelyPlayingGameMode() && !InDailyChallenge && WordRegion.Instance != null;
        if (!isPlaying)
            return;

        if (ProgressData.PlayingLevel != App.Player.Level)
        {
            ProgressData.LeftHearts = HeartMax;
            ProgressData.PlayingLevel = App.Player.Level;
        }

        UpdateProgress();
    }

    public override void OnGameSceneBegan()
    {
        if (!EventCompleted() && (unseen != null || IsRewardReadyToCollect()))
            ShowPopup();
    }

    public override void OnMenuLoaded()
    {
        if (!EventCompleted())
            ShowPopup();
    }

    public override void OnInvalidWordSubmitted()
    {
        if (isPlaying && ProgressData.LeftHearts > 0 && !IsEventExpired)
            ChangeHearts(-1);
    }

    public override void AppendLevelCompleteData(Dictionary<string, object?> report)
    {
        if (IsEventValid())
            report["Love Story Piece Earned"] = ProgressData.LeftHearts > 0;
    }

    /// <summary>Gives a piece if a heart is left, or if the story is finished already.</summary>
    public override void OnLevelComplete(int levelsProgressed)
    {
        isPlaying = false;
        textBeforeAward = GetMainMenuButtonText();
        var wins = ActivelyPlayingGameMode() && (ProgressData.LeftHearts > 0 || IsPuzzleCompleted());
        unseen = wins ? AddPiece(GetRandomPieceId()) : null;
    }

    public override IEnumerator DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        if (unseen == null || button == null)
            yield break;

        button.Appear(skip, delay: 0.1f);
        if (!skip && progress != null)
        {
            button.Label.Text = textBeforeAward;
            button.NotifBadgeIcon.IsOn = false;
            yield return Wait.Seconds(0.3);
            yield return PlayPointCollectionSequence(button, progress, popup);
        }

        progress?.Object.Fade(0, skip ? 0 : 0.3f);
    }

    // The event's buttons.

    /// <summary>
    /// Decides whether the event gets the round button. It wants that only if it has no pill, and then shows the hearts
    /// there.
    /// </summary>
    public override int LastProgressTimestamp() => HasSlot ? 0 : lastProgress;

    public override void UpdateProgress(IDictionary? data = null)
    {
        lastProgress = ServerHandler.UnixServerTime;
        base.UpdateProgress(data);
    }

    public override string GetEventIcon() => isPlaying && InLevel != null && !HasSlot ? LoveArt.Heart : LoveArt.Letter;
    public override string GetEventDisplayName() => Texts.Say("love_stories_upper", "LOVE STORIES");
    public override string GetGameButtonText() => GetMainMenuButtonText();

    public override string GetRoundButtonText() =>
        GetEventIcon() == LoveArt.Heart ? $"×{ProgressData.LeftHearts}" : PiecesText();

    public override string GetMainMenuButtonText() =>
        CanShowProgress() ? PiecesText()
        : Story != null ? GetEventDisplayName()
        : Texts.Say("complete_upper", "COMPLETE");

    public override string GetHackPanelEventData() => Json.Write(ProgressData);

    public override bool ShowEventUI(LayoutType layout, DisplayContext context) => ActivelyPlayingGameMode() &&
        (layout, context, ProgressData.LeftHearts) is not (LayoutType.EventProgress, DisplayContext.LevelComplete, < 1);

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentLoveStories>().SetupSlider(
            IsPuzzleCompleted() ? Texts.Say("love_stories_completed", "COMPLETED!") : PiecesText(),
            (float)(Story?.FinishedPieces.Count ?? 0) / PuzzlePieceCount);

    public override void OnMainMenuButtonPressed(bool connected)
    {
        if (!EventCompleted())
            OpenPopup();
    }

    public override void OnGameButtonPressed(bool connected) => OnMainMenuButtonPressed(connected);
    public override void OnLevelCompleteButtonPressed(bool connected) => OnMainMenuButtonPressed(connected);

    static IEnumerator PlayPointCollectionSequence(
        TZEventButtonV2 button, TZEventButtonV2 progress, TZLevelClearPopup popup)
    {
        var heart = new SceneObject("Heart", popup.Object) { Size = progress.Icon.Size };
        heart.Add(new Artwork { Name = LoveArt.Heart });
        heart.Position = heart.PositionOn(progress.Icon);
        heart.Grow(button.Icon.Width / heart.Width, 0.3f);
        yield return heart.Fly(button.Icon, 0.3f, Ease.OutSine, Ease.OutCubic);

        heart.Destroy();
        button.Refresh(null);
        button.Cheer();
        TZAudioController.Play("Plop");
        yield return Wait.Seconds(0.3);
    }

    string PiecesText() => $"{Story?.FinishedPieces.Count ?? 0}/{PuzzlePieceCount}";

    void Present(TZLoveStoriesPopup? popup)
    {
        if (popup == null || unseen == null)
            return;

        popup.Init(unseen);
        unseen = null;
    }

    void ChangeHearts(int by)
    {
        ProgressData.LeftHearts += by;
        TZAudioController.Play(by > 0 ? "HeartMends" : "HeartCracks");
        UpdateProgress(new Dictionary<string, object?> { ["playAnimation"] = true, ["addHeart"] = by > 0 });
    }

    void ResetEventProgress()
    {
        ProgressData.Delete();
        ProgressData = new() { EventId = MyEvent.Id, EventTimestamp = Timestamp };
        Story = null;
        unseen = null;
    }

    /// <summary>Chooses the current story: one whose reward waits, else one that has begun, else a new one.</summary>
    void UpdatePuzzleID()
    {
        var begun = ProgressData.WorkingPieces;
        Story = LastBegun;
        if (Story == null && GetRandomAssets(begun.Select(story => story.ID)) is { } next)
            begun.Add(Story = new(next.ID));
    }
}

public sealed class EventListItemContentLoveStories : EventListItemContentProgressbar;
