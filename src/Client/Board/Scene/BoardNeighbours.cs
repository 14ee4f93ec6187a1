namespace Glyphora.Client;

/// <summary>
/// Stands in for the features that a level asks something, until they exist.
/// Nothing is added here: a feature that comes is called directly, and its stand-in goes.
/// </summary>
public sealed class BoardNeighbours
{
    public static BoardNeighbours Current => Stage.One<BoardNeighbours>();

    public ILevelAnswerReminder? Reminder { get; set; }
}

public interface ILevelAnswerReminder
{
    /// <summary>May remind the player tomorrow, with a word that is still to be found.</summary>
    void Send(string? nextWord);
}
