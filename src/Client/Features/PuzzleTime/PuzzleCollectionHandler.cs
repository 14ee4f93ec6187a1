/*
 * Carries the event from level to level. Init restores the stored run and takes the server's data;
 * when a board loads, Board lays or restores a piece if PlayingChallenge allows it, and the turns,
 * words and hints of the level are passed on to Board. OnLevelComplete then counts the level and,
 * if the piece was won, advances the picture. The stored eventProgress links a piece to its level
 * and holds the gap to the next, while the two counters tell the buttons and the closing animation
 * how the level went.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.PuzzleTime;

/// <summary>
/// The live event of the puzzle. It decides which levels get a piece on their board, and which piece the player wins.
/// </summary>
public sealed partial class PuzzleCollectionHandler : TZEventHandler, IPrizeEvent
{
    public const string PUZZLE_COLLECTION_EVENT_ID = "PuzzleCollection", Icon = "puzzle-time";

    readonly PuzzleCollectionV2_EventProgress eventProgress = new();

    public PuzzleCollectionHandler() => Board = new(this);

    /// <summary>
    /// Null while the event isn't running. Code that may outlive the event compares this with
    /// itself before it stores progress.
    /// </summary>
    public static PuzzleCollectionHandler? Instance => TavroEventsController.Running<PuzzleCollectionHandler>();

    public PuzzleCollectionUIController Board { get; }

    /// <summary>
    /// Invoked when the word takes the piece, before the piece has reached the button.
    /// </summary>
    public Action? OnPuzzlePieceCollected { get; set; }

    // The two numbers on the pill, each of which is 0 or 1.
    public int PuzzleAvailableInCurLevel { get; set; }
    public int PuzzleCollectedInCurLevel { get; set; }

    /// <summary>Whether the current level has a piece, or should get one.</summary>
    public bool PlayingChallenge =>
        !InDailyChallenge && !InCategoryPack && SceneDictator.IsInGameScene && IsNewPuzzlePieceReady();

    public override GameModeForTracking? ModeForTracking =>
        PlayingChallenge ? GameModeForTracking.PuzzleChallenge : null;

    /// <summary>
    /// The comparison is strict because the piece's own level counts too. With an interval of 3 and
    /// a piece in level 10, finishing levels 10 to 13 brings LevelsLapsed to 4, so level 14 gets
    /// the next one. The last condition keeps this true inside level 10, where LevelsLapsed is 0,
    /// so that a reload can restore the piece.
    /// </summary>
    public bool IsNewPuzzlePieceReady() =>
        eventProgress.LevelsLapsed < 0 || eventProgress.LevelsLapsed > eventProgress.LevelInterval ||
        IsSolvingInProgress();

    /// <summary>Whether the player is still in the level that got the last piece.</summary>
    public bool IsSolvingInProgress() =>
        IsCurrentGameModeEqualsPuzzleLastMode() &&
        PlayingLevel.GetCurrentPlayerLevelNumber() == eventProgress.LastLevel;

    /// <summary>
    /// A level number alone isn't enough, since another mode or pack can have the same one.
    /// </summary>
    public bool IsCurrentGameModeEqualsPuzzleLastMode() =>
        PlayingLevel.CurrentGameplayMode == eventProgress.LastMode && PackId == eventProgress.LastModeSecondaryId;

    static string PackId => $"{LevelContext.Current.PackId}";

    /// <summary>
    /// Drawn once for each piece and then stored. Drawing at each check would make the gap change
    /// from one check to the next.
    /// </summary>
    public static int GetLevelInterval() => RandomSet.SingleInRange(
        PuzzleCollectionEcon.Current.MinLevelInterval, PuzzleCollectionEcon.Current.MaxLevelInterval);

    /// <summary>Stores that the current level has got a piece.</summary>
    public void SaveEventProgress()
    {
        // The board calls this only once a piece has been laid. If none could be laid,
        // LevelsLapsed stays high and the next level tries again.
        eventProgress.LastLevel = PlayingLevel.GetCurrentPlayerLevelNumber();
        eventProgress.LevelsLapsed = 0;
        eventProgress.LastMode = PlayingLevel.CurrentGameplayMode;
        eventProgress.LastModeSecondaryId = PackId;
        eventProgress.LevelInterval = GetLevelInterval();
    }

    public void ShowPuzzleProgressPopup() => Queue<TZPuzzleProgressPopup>();

    /// <summary>Opens the popup of the picture, or that of its reward if it is complete.</summary>
    public void OpenPopup()
    {
        if (IsReadyToReward)
            Open<TZPuzzleCompletePopup>();
        else
            Open<TZPuzzleProgressPopup>();
    }

    // How the event begins and ends.

    public override void Init(GameEventV2 record)
    {
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Warning($"Player ID: {App.Player.Id}");

        base.Init(record);
        if (record.Type != PUZZLE_COLLECTION_EVENT_ID)
        {
            Log.Error($"Attempting to update Handler with non-matching event type: {record}");
            return;
        }

        // Another timestamp means another run. The clearing must come before Load and
        // InitPuzzleCollectionInfo, or it would delete the names and the address just taken from
        // the server. The timestamp is written after it, because its own key is among those
        // deleted.
        if (PuzzleCollectionEventServerTimeStamp != $"{record.ServerTimestamp}")
        {
            ClearEventProgress();
            PuzzleCollectionEventServerTimeStamp = $"{record.ServerTimestamp}";
        }

        eventProgress.Load();
        InitPuzzleCollectionInfo(record.Economy);
        KeepRolledPiece(); // the game ended before the player had decided
        // IsEventValid looks at Puzzles, so this check has to follow the server's data.
        if (IsEventValid() && !IsEventExpired)
            RefreshCurrentPuzzleInfo();
    }

    public override bool IsEventValid() => Puzzles.Length > 0;

    public override void ForgetRun() => ClearEventProgress();

    /// <summary>
    /// Only takes the piece off the board; the stored run stays until ForgetRun or a new timestamp.
    /// </summary>
    public override void OnEventEnded() => Board.ClearUIProgress();

    // What happens in levels.

    public override void OnWordRegionLoaded()
    {
        // Zeroed first, because the board sets them to 1 again when it lays or restores a piece.
        PuzzleAvailableInCurLevel = PuzzleCollectedInCurLevel = 0;
        KeepRolledPiece();
        Board.UpdatePuzzleCollectionUI();
    }

    public override void OnGameSceneBegan() => LevelIsReset = true;

    public override void OnPreprocessPlayerTurn(bool hintUsed, string? word, LineWord? line, Cell? cell) =>
        Board.OnPreprocessPlayerTurn(word);

    public override void OnValidWordSubmitted(string word) => Board.OnWordFound(word);
    public override void OnHintIncompleteWord(string word, Cell cell) => Board.OnHintUsed(cell);
    /// <summary>
    /// The stored index may belong to a level in another mode, so it is passed on only during a
    /// challenge.
    /// </summary>
    public override int GetMovingWordIndex() => PlayingChallenge ? Board.PuzzleWordIndex : -1;

    public override void AppendLevelCompleteData(Dictionary<string, object?> report)
    {
        report["Puzzle Piece Earned"] = EarnedPuzzlePiece;
        report["Puzzles Completed"] = CompletedPuzzles.Length;
    }

    public override void OnLevelComplete(int levelsProgressed)
    {
        LevelIsReset = false;
        eventProgress.LevelsLapsed += levelsProgressed;

        // The player's level has already advanced: at level 11 after one level, the piece must
        // have been laid in level 10. This is read before the reset below, which clears
        // ObtainedPuzzlePiece.
        var hasPiece = Board.ObtainedPuzzlePiece && eventProgress.LastLevel == App.Player.Level - levelsProgressed;
        Board.ResetPuzzleLevelUI();
        if (!hasPiece || IsEventExpired)
            return;

        // The piece counts as taken even if it is still flying to the button. Its arrival then
        // changes nothing, because ObtainedPuzzlePiece is already false.
        PuzzleAvailableInCurLevel = PuzzleCollectedInCurLevel = 1;
        HandleCurrentPuzzleProgression();
    }

    // The state of the event, and its buttons.

    public override bool EventCompleted() => IsEventExpired;
    public override bool IsRewardReadyToCollect() => CollectedPiecesCount == Pieces;
    public override int LastProgressTimestamp() => LastProgressTimestampPref;

    public override void UpdateProgress(IDictionary? data = null)
    {
        // Stored before the base call, so that whatever reads LastProgressTimestamp during it sees
        // the new time.
        LastProgressTimestampPref = ServerHandler.UnixServerTime;
        base.UpdateProgress();
    }

    public override string GetEventIcon() => Icon;
    public override string GetEventDisplayName() => Texts.Say("puzzle_time_upper", "PUZZLE TIME");
    public override string GetGameButtonText() => $"{PuzzleCollectedInCurLevel}/{PuzzleAvailableInCurLevel}";
    public override string GetRoundButtonText() => $"{CollectedPiecesCount}/{Pieces}";

    /// <summary>
    /// The order matters: with no pieces the name is shown, even if a reward is ready. With 4 of 9
    /// and no reward ready, it is "4/9".
    /// </summary>
    public override string GetMainMenuButtonText() =>
        CollectedPiecesCount == 0 ? GetEventDisplayName()
        : IsReadyToReward ? Texts.Say("reward_upper", "REWARD")
        : GetRoundButtonText();

    public override string GetHackPanelEventData() =>
        $"{CurrentPuzzleName} {GetRoundButtonText()} for {CoinReward} coins";

    /// <summary>
    /// The pill needs a piece as well: during the level one that was laid, after it one that was
    /// won. A lost piece therefore hides the pill at the end.
    /// </summary>
    public override bool ShowEventUI(LayoutType layout, DisplayContext context) =>
        !EventCompleted() && !InCategoryPack && (layout != LayoutType.EventProgress ||
            (context == DisplayContext.LevelComplete ? PuzzleCollectedInCurLevel : PuzzleAvailableInCurLevel) > 0);

    /// <summary>
    /// Without the cast, 4 of 9 would be divided as integers and give 0 instead of about 0.44.
    /// </summary>
    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentPuzzle>().SetupSlider(
            GetRoundButtonText(), (float)CollectedPiecesCount / Pieces);

    public override void OnMainMenuButtonPressed(bool connected)
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.pc_lobby_event_button;
        OpenPopup();
    }

    public override void OnGameButtonPressed(bool connected)
    {
        AmplitudePluginHelper.LastFeatureAccessPoint =
            InDailyChallenge ? FeatureAccessPoints.pc_dc_event_button : FeatureAccessPoints.pc_gameplay_event_button;
        OpenPopup();
    }

    public override void OnLevelCompleteButtonPressed(bool connected) => OpenPopup();

    public override void OnMyEventPopupClosed()
    {
        base.OnMyEventPopupClosed();
        // The popup can close after the event has ended, and then nothing may be stored.
        if (Instance == this)
            UpdateProgress();
    }
}

/// <summary>
/// Adds nothing to the progress bar; the separate type lets Load ask for this event's own content.
/// </summary>
public sealed class EventListItemContentPuzzle : EventListItemContentProgressbar;
