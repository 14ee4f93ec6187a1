using System.Collections;
using System.Numerics;
using static Glyphora.Minigames.MinigameAudioController;
using static Glyphora.Minigames.SnackBlock.SnakeGridSpaceType;

namespace Glyphora.Minigames.SnackBlock;

/// <summary>
/// Moves the snake's head, which climbs by itself and is dragged sideways. The segments of the tail are the player's
/// lives.
/// </summary>
public sealed class SnakeBlockController(SnakeBlockManager game, SnakeBlockLevelStreamer streamer, Caterpillar figure)
    : Component
{
    public const float SnakeRadius = 0.3f, WorldWidth = 6.1875f;

    const int StartingLifes = 3;
    const float FoodReach = 0.6f, GraceSeconds = 3, UsualInterval = 0.33f;

    /// <summary>
    /// The gap that stays between the head and a block beside it. Without it, sliding along the block would count as a
    /// push.
    /// </summary>
    const float Hair = 0.005f;

    float xInputThisFrame, removeTailProgress;
    bool resetting;

    /// <summary>Where the head is, in rows. The middle of the path is 0.</summary>
    public Vector2 Head { get; set; }

    /// <summary>How fast the head climbs, in rows a second; 0 while something stops it.</summary>
    public float Climb { get; private set; }

    public int LivesRemaining => figure.Length;

    /// <summary>How many lives were lost in this run.</summary>
    public int LivesUsed { get; private set; }

    /// <summary>How many seconds of pushing cost a segment.</summary>
    static float LiveDeductionInterval
    {
        get
        {
            var knobs = MinigameManager.Instance!.CurrentKnobsData;
            return (knobs.GetJsonDictionary("econ") ?? knobs).GetFloat("ctt", UsualInterval);
        }
    }

    public void Init(bool reset)
    {
        StopRoutines();
        Head = default;
        Climb = 0;
        xInputThisFrame = 0;
        resetting = false;
        Enabled = true;
        removeTailProgress = float.PositiveInfinity;
        if (reset)
            LivesUsed = 0;

        var length = reset ? StartingLifes : LivesRemaining;
        figure.Reset();
        AddTail(length);
    }

    /// <summary>Goes on with new lives. At first the snake stands and blinks, and can be steered.</summary>
    public IEnumerator Continue()
    {
        resetting = true;
        Enabled = true;
        removeTailProgress = float.PositiveInfinity;
        AddTail(StartingLifes);
        yield return figure.Blink();
        yield return Wait.Seconds(GraceSeconds);
        resetting = false;
    }

    public void AddTail(int count = 1)
    {
        PlayGameSpecificSound("AddTail");
        count.Times(figure.AddTail);
    }

    /// <summary>Adds a step of a drag. Several may come before the snake takes its next step.</summary>
    public void HandleHorizInput(float amount) => xInputThisFrame += amount;

    protected override void OnFixedStep()
    {
        if (game.IsPaused)
        {
            Climb = 0;
            return;
        }

        var from = Head;
        var step = Stage.Clock.FixedStep;
        Head += new Vector2(SidewaysMove(), 0);
        xInputThisFrame = 0;

        var climb = resetting ? 0 : 1 / game.SpeedForLevel;
        var (ahead, room) = resetting ? default : Cast(Vector2.UnitY);
        var isBlocked = ahead != null && room <= climb * step + Hair;
        Climb = isBlocked ? 0 : climb;
        Head += new Vector2(0, Climb * step);
        figure.Follow(Head, Head - from, step);

        Eat(from);
        if (isBlocked)
            Push(ahead!, step);
        else
            removeTailProgress = float.PositiveInfinity; // the next push costs a segment at once
    }

    float SidewaysMove()
    {
        const float edge = WorldWidth / 2 - SnakeRadius;
        var wanted = Math.Clamp(Head.X + WorldWidth * xInputThisFrame, -edge, edge) - Head.X;
        var side = Math.Sign(wanted);
        return side == 0 ? 0 : side * Math.Clamp(Cast(new(side, 0)).Room - Hair, 0, Math.Abs(wanted));
    }

    /// <summary>The nearest block that would stop the head. The right word does so only from the front.</summary>
    (SnakeBlockBlock? Block, float Room) Cast(Vector2 way)
    {
        (SnakeBlockBlock? Block, float Room) nearest = (null, float.PositiveInfinity);
        for (var i = 0; i < streamer.Blocks.Count; i++)
        {
            var block = streamer.Blocks[i];
            var stops = block.IsSolid && (way.X == 0 || block.MyType != WordBlockadeValid);
            if (stops && block.Cast(Head, SnakeRadius, way) is var room && room < nearest.Room)
                nearest = (block, room);
        }

        return nearest;
    }

    /// <summary>Eats all apples along the head's last move, however far it was dragged.</summary>
    void Eat(Vector2 from)
    {
        var (low, high) = (Vector2.Min(from, Head), Vector2.Max(from, Head));
        for (var i = 0; i < streamer.Blocks.Count; i++)
        {
            if (streamer.Blocks[i] is { MyType: FoodSpace, IsGone: false } food &&
                Vector2.Distance(Vector2.Clamp(food.At, low, high), food.At) < FoodReach)
            {
                food.Hide();
                AddTail();
            }
        }
    }

    void Push(SnakeBlockBlock block, float seconds)
    {
        if (block.IsWord)
            streamer.DisableAvoidText();
        if (block.MyType == WordBlockadeValid)
        {
            TakeWord(block);
            return;
        }

        removeTailProgress += seconds;
        if (removeTailProgress < LiveDeductionInterval)
            return;

        removeTailProgress = 0;
        LivesUsed++;
        figure.RemoveTail();
        block.Shudder();
        PlayGameSpecificSound("Collision");
        if (LivesRemaining == 0)
            Fail(block);
        else if (block.IsWord && block.RemoveLastLetter())
            TakeWord(block);
    }

    /// <summary>
    /// Ends the run. Obstacles disappear, so that the player can go on afterwards. A word stays, with at least one
    /// letter.
    /// </summary>
    void Fail(SnakeBlockBlock block)
    {
        Enabled = false;
        game.HandleFailed();
        if (!block.IsWord)
            streamer.HideRow(block.Row);
        else if (block.Word.Length > 1)
            block.RemoveLastLetter();
    }

    void TakeWord(SnakeBlockBlock block)
    {
        PlayGameSpecificSound("CorrectWord");
        streamer.HideRow(block.Row);
        game.HandleComplete();
    }
}
