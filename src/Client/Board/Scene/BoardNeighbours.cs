namespace Glyphora.Client;

/// <summary>
/// The features that a level asks something, or tells. Each puts itself here when it comes up; one that isn't here has
/// no part in the level.
/// </summary>
public sealed class BoardNeighbours
{
    public static BoardNeighbours Current => Stage.One<BoardNeighbours>();

    /// <summary>Those that have something on the board, in the order in which they choose a line.</summary>
    public List<IBoardGuest> Guests { get; } = [];

    public ILevelTutorial? Tutorial { get; set; }
    public IWordDefinitions? Definitions { get; set; }
    public ILevelAds? Ads { get; set; }
    public ILevelAnswerReminder? Reminder { get; set; }
    public IStoreForHints? Store { get; set; }
    public IHintDiscount? Pet { get; set; }

    public bool IsTutorialShowing => Tutorial?.IsShowing == true;
}

/// <summary>
/// A feature that puts something on the lines of the board or counts what the player does there. Everything else is
/// heard from the board's own events.
/// </summary>
public interface IBoardGuest
{
    /// <summary>Lines that hold something of this feature, so that others leave them alone.</summary>
    IEnumerable<int> OccupiedLines => [];

    /// <summary>May lead a hint to another line; null lets the board choose.</summary>
    LineWord? ChooseLineForHint(IReadOnlyList<LineWord> lines, LineWord? line, bool isPickerHint) => line;

    /// <summary>A button beside the board makes room while the player spells.</summary>
    void OnSpelling(bool isSpelling)
    {
    }

    void OnHintCompletedWord(string word)
    {
    }

    void OnHintRevealedLetter(string word, Cell cell)
    {
    }

    void OnAnyHintUsed(bool wasFree)
    {
    }

    void OnExtraWordFound()
    {
    }
}

/// <summary>The hand that teaches the first word.</summary>
public interface ILevelTutorial
{
    /// <summary>It will show in this level.</summary>
    bool IsDue { get; }

    bool IsShowing { get; }
}

public interface IWordDefinitions
{
    /// <param name="source">"Required Word" or "Extra Word".</param>
    void Show(string word, string source);
}

public interface ILevelAds
{
    /// <summary>Whether an advertisement comes now. The bus posts "OnInterstitialResponse" when it is over.</summary>
    bool ShowAfterLevel();

    void OnInvalidWordSubmitted();
}

public interface ILevelAnswerReminder
{
    /// <summary>May remind the player tomorrow, with a word that is still to be found.</summary>
    void Send(string? nextWord);
}

public interface IStoreForHints
{
    /// <summary>The player has too few coins for what they want.</summary>
    void OpenOutOfCoins(TrackerPurchasePoints purchasePoint);
}

public interface IHintDiscount
{
    /// <summary>The pet that makes hints of this kind cheaper.</summary>
    string GetPetName(TokenHintType kind);

    /// <summary>How many coins less a hint of this kind costs.</summary>
    decimal GetHintDiscount(TokenHintType kind);
}
