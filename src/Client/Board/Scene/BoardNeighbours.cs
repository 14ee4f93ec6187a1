namespace Glyphora.Client;

/// <summary>
/// Stands in for the features that a level asks something, until they exist.
/// Nothing is added here: a feature that comes is called directly, and its stand-in goes.
/// </summary>
public sealed class BoardNeighbours
{
    public static BoardNeighbours Current => Stage.One<BoardNeighbours>();

    public ILevelAnswerReminder? Reminder { get; set; }
    public IHintDiscount? Pet { get; set; }
}

public interface ILevelAnswerReminder
{
    /// <summary>May remind the player tomorrow, with a word that is still to be found.</summary>
    void Send(string? nextWord);
}

public interface IHintDiscount
{
    /// <summary>The pet that makes hints of this kind cheaper.</summary>
    string GetPetName(TokenHintType kind);

    /// <summary>How many coins less a hint of this kind costs.</summary>
    decimal GetHintDiscount(TokenHintType kind);
}
