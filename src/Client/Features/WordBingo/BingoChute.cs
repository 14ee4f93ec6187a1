/*
 * Keeps the visible balls in a list whose index is their place in the chute, and moves the scene
 * objects to match. For each ball the caller first runs MakeRoom, which rolls the others one place
 * on, and then Add, which puts the new ball at place 0. Clear takes them all away at the end.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>Shows how the balls come out of a cask and roll down a chute. The last four stay in view.</summary>
sealed class BingoChute : Component
{
    const int MAX_BALLS = 4;
    const float BALL_PUNCH_DURATION = 0.5f, BALLS_DISTANCE = 1.15f;
    const float BallWidth = 128, First = -140, Slope = 4;

    readonly SceneObject ballsParent, cask;
    readonly Label ballsCount;

    /// <summary>The balls in the chute, the newest first.</summary>
    readonly List<SceneObject> balls = [];

    public BingoChute(SceneObject place)
    {
        var chute = new SceneObject("Chute", place) { Y = -22, Rotation = -Slope };
        new SceneObject("Far rail", chute) { Position = new(45, -36), Size = new(700, 70) }
            .Add(BingoArt.Rail(isBehind: true));
        ballsParent = new SceneObject("Balls", chute) { Position = new(First, 10) };
        new SceneObject("Near rail", chute) { Position = new(45, -66), Size = new(716, 48) }
            .Add(BingoArt.Rail(isBehind: false));

        cask = new SceneObject("Cask", place) { Position = new(-308, -8), Size = new(188) };
        cask.Add(new Painting(BingoArt.Cask, margin: 40, state: "bingo cask"));
        ballsCount = new SceneObject("Count", cask).Fill(left: 30, right: 30)
            .Add(new Label("", TextStyles.Prize(76)) { Wraps = false });
    }

    /// <summary>How many balls are still in the cask.</summary>
    public int Count
    {
        set => ballsCount.Text = $"{value}";
    }

    /// <summary>Lets each ball roll one place on. The last one falls off.</summary>
    public void MakeRoom(float seconds)
    {
        cask.PunchRotation(8, seconds);
        TZAudioController.Play("BingoRoll");
        foreach (var (place, ball) in balls.Index())
        {
            // The ball at index 0 goes to place 1, which is 128 * 1.15 = 147.2 from the start. Its
            // index changes only when Add inserts the next ball at the front.
            ball.MoveX(BallWidth * BALLS_DISTANCE * (place + 1), seconds, Ease.InOutSine);
            // Whole turns plus Slope cancel the tilt of the chute, so the text ends upright: for
            // index 0 that is 4 - 360 = -356, and the chute's -4 makes it -360.
            ball.Turn(Slope - 360 * (place + 1), seconds, Ease.InOutSine);
        }

        if (balls.Count < MAX_BALLS)
            return;

        // The list drops the ball at once, while its object shrinks first. Destroy is bound to
        // this ball here, before RemoveAt changes what the last one is.
        balls[^1].Grow(0.2f, seconds).Then(balls[^1].Destroy);
        balls.RemoveAt(balls.Count - 1);
    }

    public SceneObject Add(int number, float pace)
    {
        var ball = new SceneObject($"Ball {number}", ballsParent) { Size = new Vector2(BallWidth) };
        ball.Add(BingoArt.Ball(BingoCard.ColumnOf(number), $"{number}"));
        balls.Insert(0, ball);
        ball.MoveX(0, 0.3f * pace, from: -BallWidth * BALLS_DISTANCE);
        ball.Turn(Slope, 0.3f * pace, from: 140);
        ball.Punch(0.2f, BALL_PUNCH_DURATION * pace).After(0.2f * pace);
        TZAudioController.Play("BingoBall");
        return ball;
    }

    public void Clear()
    {
        // The oldest ball goes first: of four, the one at place 3 starts at once and the one at
        // place 0 after 0.3 seconds.
        foreach (var (place, ball) in balls.Index())
            ball.Grow(0.1f, 0.5f, Ease.InBack).After(0.1f * (balls.Count - place - 1)).Then(ball.Destroy);
        balls.Clear();
    }
}
