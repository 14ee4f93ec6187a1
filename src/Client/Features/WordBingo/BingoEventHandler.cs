/*
 * Takes a ball from the board to a prize. OnWordRegionLoaded lays it, its collection raises
 * CurrentLevelBalls, and OnLevelComplete moves that count to BallsCollected. CallCollectedBalls
 * then turns banked balls into called numbers, and CollectRewardAndNewCard pays for a complete
 * line. Progression holds the state of the run, while Place holds where the ball of the current
 * level lies. Init has to come first, because it loads the economy and resets progress that
 * belongs to another run.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>
/// The live event of the bingo. It lays a ball on the board, and counts it as won at the end of the level. It calls the
/// balls that the player has won, and pays for a complete line.
/// </summary>
public sealed partial class BingoEventHandler : TZEventHandler, IPrizeEvent
{
    public const string EVENT_ID = "WordBingo";

    const int MAX_BALLS_PER_LVL = 1;

    /// <summary>
    /// Can still refer to a ball that has left the board, so HasMovingItem and BallWord ask
    /// IsOnBoard as well.
    /// </summary>
    LinePickup? currentBingoBall;

    /// <summary>The balls that the last level has brought, for the window after it.</summary>
    int justBanked;

    public static BingoEventHandler? Instance => TavroEventsController.Running<BingoEventHandler>();

    public static bool IsPlaying => Instance is { InExpireInterval: false } bingo && !bingo.EventCompleted();

    public BingoEcon Econ { get; private set; } = new(new());

    public BingoEventProgression Progression { get; } = new();

    public bool HasMovingItem => currentBingoBall is { IsOnBoard: true };

    /// <summary>The word on which the ball lies, or null.</summary>
    public string? BallWord => currentBingoBall is { IsOnBoard: true } ball ? ball.Line.Answer : null;

    public bool HasCollectedBalls => Progression.BallsCollected > 0;

    public int GetCurrentReward => Econ.BasePrize;

    /// <summary>
    /// With an end of 100 and an expiry of 130 this is true from 100 to 130. If both are 100, it is
    /// true from 100 on, without an upper limit.
    /// </summary>
    public bool InExpireInterval => DateTimeCheat.ServerNow >= MyEvent.TimeEnd &&
        (MyEvent.TimeEnd == MyEvent.TimeExpire || DateTimeCheat.ServerNow <= MyEvent.TimeExpire);

    /// <summary>
    /// The count rises only after this check, so with a limit of 24 the twenty-fourth card is still
    /// paid and the next one isn't.
    /// </summary>
    bool IsLimitReached => Econ.MaxBingoCalls != 0 && Progression.BingoCalls >= Econ.MaxBingoCalls;

    /// <summary>
    /// Read once for a level and then kept. After the player's level has changed, the next access
    /// gets the record of the new level.
    /// </summary>
    BingoBallPlace Place => field?.Level == App.Player.Level
        ? field
        : field = BingoBallPlace.Of(MyEvent.Id, App.Player.Level);

    /// <summary>
    /// Calls the balls that the player has won, up to the one that completes a line. The others wait for the next card.
    /// </summary>
    public List<int> CallCollectedBalls()
    {
        if (!HasCollectedBalls)
            return [];
        if (HackGuaranteeNumber && CompanyDevices.Instance.CompanyDevice)
            return CallCardFirst();

        List<int> called = [];
        // The numbers and the count for Take are fixed before the first pass, so the changes in
        // the loop don't disturb it. Each pass moves one ball from the bank to the called ones:
        // with 5 banked and a line complete at the third, 3 are returned and 2 stay banked.
        foreach (var number in Uncalled().Take(Progression.BallsCollected))
        {
            called.Add(number);
            Progression.Balls.Add(number);
            Progression.BallsCollected--;
            if (BingoCombinationCompleted() != null)
                break;
        }

        UpdateProgress();
        return called;
    }

    /// <summary>The numbers of the complete line, or null.</summary>
    public List<int>? BingoCombinationCompleted() =>
        BingoCard.CompletedLine(Progression.CurrentCard, Progression.Balls);

    /// <summary>Pays for the complete line and makes a new card, in one save.</summary>
    /// <returns>False if no line is complete, or no more cards may pay.</returns>
    public bool CollectRewardAndNewCard()
    {
        if (IsLimitReached || BingoCombinationCompleted() == null)
            return false;

        CurrencyController.CreditBeforeShow(Econ.BasePrize, "Bingo Event");
        Progression.NewCard();
        Progression.BingoCalls++;
        UpdateProgress();
        return true;
    }

    /// <summary>Also calls the balls that the player hasn't called in time.</summary>
    public void PayWaitingPrize()
    {
        // Each round calls balls up to the next line and pays for it; the balls left over go to
        // the new card. It ends when no line is complete or the limit is reached.
        do
            CallCollectedBalls();
        while (CollectRewardAndNewCard());
    }

    public bool Remembers(GameEventV2 run) => BingoEventProgression.IsOf(run.Id);

    public override void Init(GameEventV2 record)
    {
        base.Init(record);
        Econ = new(record.Economy);
        Progression.LoadFromJSON();
        // A run that was saved before goes on with its card and its counts.
        if (Progression.CurrentEventId != record.Id)
        {
            Progression.CurrentEventId = record.Id;
            Progression.BingoCalls = 0;
            Progression.BallsCollected = 0;
            Progression.NewCard();
        }

        Progression.Keep();
    }

    public override void OnWordRegionLoaded()
    {
        // Comes before the conditions, so that the count of the last level is gone even on a board
        // that gets no ball.
        justBanked = 0;
        if (!InDailyChallenge && !InCategoryPack && !EventCompleted() && WordRegion.Instance is { } board)
            PlaceBall(board);
    }

    public override void OnPreprocessPlayerTurn(bool hintUsed, string? word, LineWord? line, Cell? cell)
    {
        // The clock can end the event during a level, so this is asked on each turn, before the
        // turn is passed on.
        if (EventCompleted())
            currentBingoBall?.Remove();
        currentBingoBall?.OnPreprocessPlayerTurn(word);
    }

    public override void OnValidWordSubmitted(string word) => currentBingoBall?.OnValidWordSubmitted(word);
    public override void OnHintIncompleteWord(string word, Cell cell) => currentBingoBall?.OnHintIncompleteWord(cell);
    public override int GetMovingWordIndex() => Place.Line;

    /// <summary>
    /// OnLevelComplete sets this count to 0, so the report has to be filled before that.
    /// </summary>
    public override void AppendLevelCompleteData(Dictionary<string, object?> report) =>
        report["Bingo Ball Earned"] = Progression.CurrentLevelBalls;

    public override void OnLevelComplete(int levelsProgressed)
    {
        if (InCategoryPack || EventCompleted())
            return;

        // CurrentLevelBalls is cleared below, but the window after the level still needs the
        // number for its button and its animation.
        justBanked = Progression.CurrentLevelBalls;
        if (justBanked == 0)
            return;

        Progression.BallsCollected += justBanked;
        Progression.CurrentLevelBalls = 0;
        UpdateProgress();
    }

    public override void UpdateProgress(IDictionary? data = null)
    {
        // Set before the base method runs. A value other than 0 also switches the main menu button
        // from the event's name to the number of balls.
        Progression.LastProgressTimestamp = ServerHandler.UnixServerTime;
        base.UpdateProgress(data);
    }

    public override void OnEventEnded() => currentBingoBall?.Remove();

    public override void ForgetRun() => Progression.Delete();

    /// <summary>
    /// Also true for a player without purchases if the event is for purchasers only. Balls won
    /// earlier can still be called and paid for after the end, since CallCollectedBalls doesn't ask
    /// this and the payment asks only for the limit and a line.
    /// </summary>
    public override bool EventCompleted() =>
        Econ.PurchasersOnly && App.Player.TotalPurchased <= 0 ||
        IsLimitReached || DateTimeCheat.ServerNow >= MyEvent.TimeEnd;

    public override bool IsRewardReadyToCollect() => HasCollectedBalls || BingoCombinationCompleted() != null;
    public override int LastProgressTimestamp() => Progression.LastProgressTimestamp;

    public override string GetEventIcon() => BingoArt.Picture;
    public override string GetEventDisplayName() => Texts.Say("bingo_upper", "BINGO");
    /// <summary>
    /// The end of the level moves the ball from the first count to the second, so the sum stays the
    /// same.
    /// </summary>
    public override string GetGameButtonText() => $"{Progression.CurrentLevelBalls + justBanked}";

    /// <summary>The number of balls that wait to be called.</summary>
    public override string GetRoundButtonText() => HasCollectedBalls ? $"{Progression.BallsCollected}" : "";

    public override string GetMainMenuButtonText() =>
        LastProgressTimestamp() == 0 ? GetEventDisplayName() : $"{Progression.BallsCollected}";

    public override bool ShouldShowInDailyChallenge(bool isPlaying) => !InCategoryPack && !isPlaying;

    public override bool ShowEventUI(LayoutType layout, DisplayContext context) => (layout, context) switch
    {
        _ when InCategoryPack || EventCompleted() => false,
        (LayoutType.EventProgress, DisplayContext.Game) => Econ.IsBallLevel(App.Player.Level),
        (LayoutType.EventProgress, DisplayContext.LevelComplete) => justBanked > 0,
        _ => true,
    };

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentBingo>().Setup(this);

    public override void OnMainMenuButtonPressed(bool connected) => Open<BingoEventPopup>();
    public override void OnGameButtonPressed(bool connected) => Open<BingoEventPopup>();
    public override void OnLevelCompleteButtonPressed(bool connected) => Open<BingoEventPopup>();

    /// <summary>Lets the ball of the level fly from its pill to the event's button.</summary>
    public override IEnumerator DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        if (button == null || progress == null)
            yield break;

        progress.CanvasGroup.ReceivesTouches = false;
        button.Appear(skip, delay: 0.1f);
        if (skip)
        {
            progress.CanvasGroup.Alpha = 0;
            button.Refresh(null);
            yield break;
        }

        // Shows the bank as it was before this level: with 3 balls of which 1 is new, it says 2
        // until the ball lands.
        button.Label.Text = $"{Progression.BallsCollected - justBanked}";
        yield return Wait.Seconds(0.3);

        var ball = new SceneObject("Ball", popup.Object) { Size = progress.Icon.Size };
        ball.Add(new Artwork { Name = BingoArt.Picture });
        ball.Position = ball.PositionOn(progress.Icon);
        progress.Object.Fade(0, 0.5f).After(0.5f);
        yield return ball.Sequence()
            .Append(ball.Grow(1.15f, 0.15f, Ease.OutBack))
            .Wait(0.05f)
            .Append(ball.Fly(button.Icon, 0.3f, Ease.OutSine, Ease.InCirc))
            .Join(ball.Grow(1, 0.3f))
            .Then(ball.Destroy);

        TZAudioController.Play("Dig");
        button.Refresh(null);
        Sparks.Burst(button.Icon);
        yield return button.Object.Punch(0.25f, 0.2f, vibrato: 10);
    }

    void PlaceBall(WordRegion board)
    {
        var place = Place;
        // A ball that was already collected or lost on this level isn't laid again when the player
        // comes back.
        if (Progression.CurrentLevelBalls >= MAX_BALLS_PER_LVL || place.IsLost || !Econ.IsBallLevel(App.Player.Level))
            return;

        var picture = new Artwork { Name = BingoArt.Picture };
        // The stored place is tried first, so that the ball lies where the player left it. A new
        // record has -1 for line and cell. If the first call gives no ball, any place will do.
        currentBingoBall = LinePickup.Lay(board, place.Line, place.Cell, picture) ??
            LinePickup.LayAnywhere(board, picture);
        if (currentBingoBall is not { } ball)
            return;

        // Follow subscribes before OnBallCollected does, so the stored place is cleared by the
        // time the ball is counted.
        place.Follow(ball);
        ball.Goal = () => FlightTarget;
        ball.Collected += OnBallCollected;
    }

    void OnBallCollected()
    {
        Progression.CurrentLevelBalls++;
        UpdateProgress();
    }

    /// <summary>The numbers that weren't called yet, in random order.</summary>
    List<int> Uncalled()
    {
        // The second argument of Range is a count, which gives 1 to 75. With 20 called, 55 remain.
        var numbers = Enumerable.Range(1, BingoCard.AvailableBalls).Except(Progression.Balls).ToList();
        numbers.Shuffle();
        return numbers;
    }
}
