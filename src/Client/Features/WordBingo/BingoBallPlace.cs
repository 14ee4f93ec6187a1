using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>What has become of one level's ball, for a player who leaves the level and comes back.</summary>
public sealed class BingoBallPlace : EventProgression
{
    const string Key = "BINGO_BALL_PLACE";

    public int Run { get; init; }

    public int Level { get; init; }

    /// <summary>-1 while it lies nowhere.</summary>
    public int Line { get; set; } = -1;

    public int Cell { get; set; } = -1;

    public bool IsLost { get; set; }

    /// <summary>That of another level, or of another run, is of no use.</summary>
    public static BingoBallPlace Of(int run, int level) =>
        Read<BingoBallPlace>(Key) is { } stored && (stored.Run, stored.Level) == (run, level)
            ? stored
            : new() { Run = run, Level = level };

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
        (Line, Cell, IsLost) = (line, cell, isLost);
        SaveToJSON();
    }
}
