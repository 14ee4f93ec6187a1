/*
 * Plays back what the handler has already decided. OnStart has the banked balls called and looks
 * for a complete line, and only then fills the cells and starts a coroutine. With balls or a line
 * to show, CallBalls rolls out the balls and inks their cells, and ends with the prize button or,
 * without a line, the play button. Otherwise HighlightLines runs. The list of cells has the order
 * of the card, on which both the filling and the highlighting rely.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.WordBingo.BingoArt;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>
/// Shows the bingo card. When it opens, the balls that the player has won are called. If a line is complete, the player
/// collects the prize.
/// </summary>
public sealed class BingoEventPopup : EventPopup
{
    const float BALL_MOVE_DURATION = 0.8f, BALL_MOVE_DELAY = 0.7f, COMBINATION_DURATION = 3, COLLECT_PRIZE_DELAY = 1.5f;
    const float Grid = BingoArt.Cell * BingoCard.CardSize;

    /// <summary>How fast the balls come once the player has clicked.</summary>
    const float HurriedPace = 0.15f;

    readonly List<BingoCell> bingoCells = [];
    readonly List<SceneObject> letters = [];
    BingoEventHandler eventHandler = null!;
    BingoChute chute = null!;
    SceneObject bingoCard = null!, levelGroup = null!, collectGroup = null!, bingoCompletedGroup = null!;
    CloseButton closeButton = null!;
    Label prizeText = null!;
    Countdown timer = null!;
    List<int> collectedBalls = [];
    List<int>? completedBingo;

    /// <summary>
    /// DEFAULT and CONTINUE show the same controls. DEFAULT is for a window that opens with nothing
    /// to call, CONTINUE for the time after balls that completed no line.
    /// </summary>
    public enum State { DEFAULT, COLLECT, CONTINUE }

    public State CurrentState { get; private set; }

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "bingo_upper", "BINGO")
        .Close(out closeButton, Close)
        .Row(row =>
        {
            row.Layout.Padding = new(26, 0, 26, 0);
            AddTimer(row, out timer);
            row.Spread().Art(out _, "coin", 76).Number(out prizeText, size: 64);
        }, gap: 10, height: 70)
        .Own("Bingo card", new(Grid + 2 * Border, Grid + Head + Border), BuildCard)
        .Own("Foot", new(800, 290), BuildFoot));

    protected override void OnStart()
    {
        if ((Handler ?? BingoEventHandler.Instance) is not BingoEventHandler running)
        {
            Close();
            return;
        }

        Handler = eventHandler = running;
        // Has to come before the search for a line, which must see the new balls too.
        collectedBalls = eventHandler.CallCollectedBalls();
        completedBingo = eventHandler.BingoCombinationCompleted();
        if (completedBingo == null) // a line that is won can still be collected
            timer.Ended += Close;
        prizeText.Text = $"{eventHandler.Econ.BasePrize}";

        // The new balls are left out, so their cells start bare and get their ink when the ball
        // rolls out. If 5, 12 and 40 are called and 40 is new, only 5 and 12 are marked now.
        var daubed = eventHandler.Progression.Balls.Except(collectedBalls).ToHashSet();
        foreach (var (cell, number) in bingoCells.Zip(eventHandler.Progression.CurrentCard))
            cell.Show(number, daubed.Contains(number));

        UpdateUI(collectedBalls.Count > 0 || completedBingo != null ? State.COLLECT : State.DEFAULT);
        Run(CurrentState == State.COLLECT ? CallBalls() : HighlightLines());
    }

    void BuildCard(SceneObject card)
    {
        bingoCard = card;
        card.Add(new Painting(BingoArt.Card, margin: 40, state: "bingo card"));
        // Positions count from the centre of the card, so the middle of the first column lies two
        // cells to the left: (1 - 5) / 2 = -2.
        var (left, top) = ((BingoArt.Cell - Grid) / 2, card.Height / 2);
        for (var i = 0; i < BingoCard.Cells; i++)
        {
            // Cell 7 is in row 1, column 2, the same row-by-row count that BingoCard uses.
            var (row, column) = Math.DivRem(i, BingoCard.CardSize);
            var position = new Vector2(left + column * BingoArt.Cell, top - Head - (row + 0.5f) * BingoArt.Cell);
            var place = new SceneObject("Cell", card) { Position = position, Size = new(BingoArt.Cell) };
            bingoCells.Add(place.Add(new BingoCell(place)));
        }

        foreach (var (column, letter) in Letters.Index())
        {
            var position = new Vector2(left + column * BingoArt.Cell, top - Head / 2 + 2);
            letters.Add(new("Letter", card) { Position = position, Size = new(104) });
            letters[column].Add(Ball(column, $"{letter}"));
        }
    }

    /// <summary>Adds the chute, the play button and the prize. They share one place, and take turns in it.</summary>
    void BuildFoot(SceneObject foot)
    {
        var tray = new SceneObject("Tray", foot, active: false).Fill();
        chute = tray.Add(new BingoChute(tray));

        levelGroup = new SceneObject("Way on", foot).Fill();
        AddPlay(new Flow(levelGroup, isColumn: true, gap: 30).Text(out _, "bingo_event_text",
            "Find the word before its ball hops away.\nFill any line to win the prize!"), out _);

        bingoCompletedGroup = new SceneObject("Bingo", foot, active: false) { Y = 98, Size = new(520, 112) };
        bingoCompletedGroup.Add(new Ribbon { Text = Texts.Say("bingo_exc_upper", "BINGO!"), Tone = Tone.Alert });
        collectGroup = new SceneObject("Prize", foot, active: false) { Y = -82, Size = new(foot.Width, 138) };
        new Flow(collectGroup, isColumn: true).Primary(out _, "collect_upper", "COLLECT", OnCollectClick, "coin");
    }

    void UpdateUI(State state)
    {
        CurrentState = state;
        chute.Object.IsOn = state == State.COLLECT;
        // The ways out are hidden during COLLECT. With a complete line the state stays COLLECT,
        // which leaves the prize button to close the window.
        levelGroup.IsOn = closeButton.Object.IsOn = state != State.COLLECT;
    }

    IEnumerator CallBalls()
    {
        var spectator = new Spectator();
        var pace = 1f;
        // Counts the balls called now and those that wait for the next card: with 3 and 2 it
        // starts at 5 and ends at 2.
        var left = chute.Count = collectedBalls.Count + eventHandler.Progression.BallsCollected;
        yield return Pause(0.5f);

        foreach (var number in collectedBalls)
        {
            chute.MakeRoom(0.5f * pace);
            yield return Pause(0.5f);

            var ball = chute.Add(number, pace);
            chute.Count = --left;
            yield return Pause(BALL_MOVE_DELAY);

            // A number that isn't on the card has no cell to ink. The flight isn't awaited and
            // goes on while the next ball rolls.
            if (bingoCells.Find(cell => cell.Number == number) is { } hit)
                SendDaub(ball, hit);
            yield return Pause(0.3f);
        }

        chute.Clear();
        // As long as the flight of the ink and not shortened by the pace, so that the last spot
        // lands before the line is shown.
        yield return Wait.Seconds(0.8);

        if (completedBingo != null)
            yield return ShowLine(completedBingo);
        else
        {
            UpdateUI(State.CONTINUE);
            levelGroup.Fade(1, 0.3f, from: 0);
        }

        // A click ends it, and hurries all that is left.
        Wait Pause(float seconds)
        {
            if (!spectator.IsImpatient)
                return spectator.Rest(seconds);

            // The pace stays low from here on, for the rolling balls as well as the rests: 0.7
            // seconds become 0.105.
            pace = HurriedPace;
            return Wait.Seconds(seconds * pace);
        }
    }

    void SendDaub(SceneObject ball, BingoCell cell)
    {
        var daub = new SceneObject("Ink", bingoCard) { Size = cell.Object.Size };
        daub.Add(new Raised());
        daub.Add(Daub(cell.Number));
        daub.Position = daub.PositionOn(ball);
        // The flight takes 0.8 seconds. The ink grows until 0.48 and shrinks from 0.64 on; only
        // after landing is the cell marked and the flying ink destroyed.
        daub.Sequence()
            .Append(daub.Fly(cell.Object, BALL_MOVE_DURATION, Ease.OutQuint))
            .Insert(0, daub.Grow(1.45f, BALL_MOVE_DURATION * 0.6f, from: 0.5f))
            .Insert(BALL_MOVE_DURATION * 0.8f, daub.Grow(0.8f, BALL_MOVE_DURATION * 0.2f, Ease.InQuad))
            .Call(cell.Daub)
            .Then(daub.Destroy);
    }

    IEnumerator ShowLine(List<int> line)
    {
        TZAudioController.Play("Bingo");
        // NumbersOf leaves out the free cell, so a line through the centre has 4 numbers instead
        // of 5.
        var isThroughCentre = line.Count < BingoCard.CardSize;
        foreach (var cell in bingoCells)
        {
            // The free cell's 0 is never in the line, so it needs a test of its own.
            if (cell.Number == BingoCard.Free ? isThroughCentre : line.Contains(cell.Number))
                cell.StartBingoAnima();
        }

        foreach (var (i, letter) in letters.Index())
        {
            // The letters start 0.12 seconds apart, the fifth after 0.48.
            letter.Jump(letter.Position, height: 60, seconds: 0.4f).After(0.12f * i)
                .AtStart(() => Sparks.Burst(letter, reach: 1.5f));
        }

        chute.Object.IsOn = false;
        bingoCompletedGroup.IsOn = true;
        bingoCompletedGroup.Grow(1, 0.5f, Ease.OutBack, from: 0);
        yield return Wait.Seconds(COLLECT_PRIZE_DELAY);

        collectGroup.IsOn = true;
        collectGroup.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
    }

    /// <summary>Shows all lines that can win, one after the other.</summary>
    IEnumerator HighlightLines()
    {
        yield return Wait.Seconds(0.5);
        // Has no end of its own: i runs from 0 to 11 and starts over, so a full round takes 36
        // seconds.
        for (var i = 0; ; i = (i + 1) % BingoCard.Combinations.Count)
        {
            // Combinations hold positions on the card and not numbers, so the index of the cell is
            // compared.
            foreach (var (place, cell) in bingoCells.Index())
                cell.Highlight(BingoCard.Combinations[i].Contains(place));
            yield return Wait.Seconds(COMBINATION_DURATION);
        }
    }

    void OnCollectClick()
    {
        // The handler checks the line and the limit again. The reward window opens only if it has
        // paid, but this window closes in either case.
        if (eventHandler.CollectRewardAndNewCard())
        {
            Meta.ShowUGUIFlyOut<TZGiftRewardPopup>()?.Setup(
                [new GiftReward(GiftRewardType.COINS, eventHandler.Econ.BasePrize)]);
        }

        Close();
    }
}
