using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>Stores what has happened to the ball of one level, for players who leave the level and come back.</summary>
public sealed class BingoBallPlace() : EventProgression(Key)
{
    const string Key = "BINGO_BALL_PLACE";

    public int Run { get; init; }

    public int Level { get; init; }

    /// <summary>The line on which the ball lies; -1 if it isn't on the board.</summary>
    public int Line { get; set; } = -1;

    public int Cell { get; set; } = -1;

    public bool IsLost { get; set; }

    /// <summary>
    /// What is stored for a level, or a new record. What belongs to another level or another run is dropped.
    /// </summary>
    public static BingoBallPlace Of(int run, int level)
    {
        var stored = Read<BingoBallPlace>(Key);
        var place = (stored?.Run, stored?.Level) == (run, level) ? stored! : new() { Run = run, Level = level };
        place.Keep();
        return place;
    }

    public void Follow(LinePickup ball)
    {
        Store(ball.LineIndex, ball.CellIndex);
        ball.Moved += () => Store(ball.LineIndex, ball.CellIndex);
        ball.Collected += () => Store(-1, -1);
        ball.Lost += () => Store(-1, -1, isLost: true);
    }

    public override void SaveToJSON() => Write(Key, this);

    void Store(int line, int cell, bool isLost = false)
    {
        Line = line;
        Cell = cell;
        IsLost = isLost;
    }
}
