using System.Collections;
using Glyphora.Client.Features.ChallengeWords;
using Glyphora.Client.Features.Meanings;

namespace Glyphora.Client;

/// <param name="IsExtra">Whether the word belongs to the level but not to the board.</param>
public readonly record struct WordSubmitted(string Word, bool IsExtra);

/// <param name="Index">The letter's place in the word.</param>
public readonly record struct HintUsed(string Word, int Index, bool IsFree, bool IsPickerHint);

/// <summary>What the player is about to do: submit a word, or let a hint open a cell.</summary>
public readonly record struct PlayerTurn(bool IsHint, string? Word = null, LineWord? Line = null, Cell? Cell = null);

/// <summary>
/// The board of the level being played. Features learn here what happens in the level:
/// <c>board.OnLevelLoaded.Add(...)</c>.
/// </summary>
public partial class WordRegion(SceneObject place) : WordRegionBase(place)
{
    sealed class Current
    {
        public WordRegion? Board;
    }

    readonly HashSet<string> extraWords = [];
    IReadOnlyList<string> sortedAnswers = [];
    bool isLenient;

    /// <summary>The board that the player sees, or null outside a level.</summary>
    public static WordRegion? Instance
    {
        get
        {
            var current = Stage.One<Current>();
            return current.Board = current.Board.Alive() ??
                Stage.Current.Scenes.FindAll<WordRegion>(evenInactive: true).LastOrDefault(board => board.IsPlayed);
        }
    }

    // The events of a level, in the order in which they happen.

    /// <summary>Raised when the words are on the board, with the letters that were revealed before.</summary>
    public Happening<GameLevel> OnLevelLoaded { get; } = new("level loaded");

    /// <summary>Raised once, when all features are ready and the player can begin.</summary>
    public Happening<GameLevel> OnLevelLoadComplete { get; } = new("level ready");

    /// <summary>Raised before a word is judged, and before a hint opens a cell.</summary>
    public Happening<PlayerTurn> OnPreprocessPlayerTurn { get; } = new("player's turn");

    /// <summary>Raised when a word of the board was found, also with a hint, or a new extra word.</summary>
    public Happening<WordSubmitted> OnValidWordSubmitted { get; } = new("valid word");

    /// <summary>Raised when the player has spelled a wrong word.</summary>
    public Happening<string> OnInvalidWordSubmitted { get; } = new("invalid word");

    /// <summary>Raised when a word of the board is complete, by the player or by a hint.</summary>
    public Happening<string> OnWordFound { get; } = new("word found");

    public Happening<string> OnExtraWordFound { get; } = new("extra word found");

    public Happening<HintUsed> OnHintUsed { get; } = new("hint used");

    /// <summary>Raised when the mega hint has opened a letter of a word that isn't complete yet.</summary>
    public Happening<HintUsed> OnMegaHintUsed { get; } = new("mega hint used");

    /// <summary>Raised with the cell when any hint has opened one.</summary>
    public Happening<Cell> OnHintUsedAtLocation { get; } = new("hint used somewhere");

    /// <summary>Raised when this board is solved, and all that flew over it has landed.</summary>
    public Happening<GameLevel> OnBeforeLevelComplete { get; } = new("board solved");

    /// <summary>
    /// Raised when this board isn't needed any more: its letters are forgotten, and what it has won can be paid.
    /// </summary>
    public Happening<GameLevel> OnBoardFinished { get; } = new("board finished");

    public GameLevel? GameLevel { get; private set; }

    /// <summary>Words that belong to the level but not to the board, in upper case.</summary>
    public IReadOnlySet<string> ExtraWords => extraWords;

    /// <summary>The rare words on the board. Finding one may bring a tip.</summary>
    public IReadOnlyList<string> ExtraRequiredList { get; private set; } = [];

    /// <summary>The words that are revealed.</summary>
    public IEnumerable<string> CompletedWords => Lines.Where(line => line.IsShown).Select(line => line.Answer);

    /// <summary>
    /// Whether the current word has collected a pickup. The word's letters wait until the pickup has flown off.
    /// </summary>
    public bool IsMovingObjectCollected { get; set; }

    /// <summary>Takes every tap on a cell while the player chooses something on the board; else null.</summary>
    public Action<LineWord, Cell>? Picking { get; set; }

    public int TotalAcceptableWords => extraWords.Count + NumWords;

    /// <summary>Whether this is the board of the mode that is played.</summary>
    protected virtual bool IsPlayed => !IsPlayingDailyChallenge;

    /// <summary>Whether starred words pay coins here. They don't where the hardest word of the level does.</summary>
    protected virtual bool ShowsStars => !TZChallengeWordsManager.IsFeatureEnabled;

    protected static bool IsPlayingDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    static MainController? Level => MainController.Instance;

    /// <summary>Shows a level. Features have to subscribe to the events before.</summary>
    public virtual void Load(GameLevel gameLevel)
    {
        GameLevel = gameLevel;
        var group = Object.GetOrAdd<Group>();
        group.Alpha = 0; // until the words stand in their places
        group.FadesAsOne = true;
        Run(LoadLevel(gameLevel));
    }

    /// <summary>The first word that is still to be found.</summary>
    public string? GetFirstIncompleteWord() => Lines.FirstOrDefault(line => !line.IsShown)?.Answer;

    public void CheckLinesShowing()
    {
        foreach (var line in Lines)
            line.CheckShown();
    }

    /// <summary>Whether the cell belongs to this word.</summary>
    public virtual bool IsCellFoundInWord(string word, Cell? cell) =>
        cell != null && Lines.FirstOrDefault(line => line.Answer == word)?.Cells.Contains(cell) == true;

    /// <inheritdoc cref="IsCellFoundInWord(string, Cell)"/>
    public bool IsCellFoundInWord(string word, int lineIndex, int cellIndex) =>
        IsCellFoundInWord(word, Lines.ElementAtOrDefault(lineIndex)?.Cells.ElementAtOrDefault(cellIndex));

    /// <summary>
    /// Whether this word completes the line. Crossing words may reveal all letters of a line, which then can't be found
    /// any more.
    /// </summary>
    public bool IsFullWith(string word, LineWord line) =>
        line.Cells.All(cell => cell.IsShown || IsCellFoundInWord(word, cell));

    /// <summary>The revealed word that the cell belongs to, or an empty text.</summary>
    public string GetLineAnswer(Cell cell) =>
        Lines.FirstOrDefault(line => line.IsShown && line.Cells.Contains(cell))?.Answer ?? "";

    public void TryShowWordDefinition(Cell cell)
    {
        if (GetLineAnswer(cell) is { Length: > 0 } word)
            TZDefinitionManager.Instance.ShowFoundWord(word);
    }

    protected override void OnCreate()
    {
        isLenient = LevelCurveHelper.GetLCS() is LevelCurveSwitch.v2 or LevelCurveSwitch.v3;
        Bus.Hear(Notifications.OnInterstitialResponse, OnInterstitialResponse);
    }

    /// <summary>
    /// Called when the level has loaded or a word has changed, for a board that shows more than words.
    /// </summary>
    /// <param name="word">The word that was found or got a hint; null after loading.</param>
    protected virtual void UpdateOverlayUI(LineWord? word, bool hintUsed)
    {
    }

    /// <summary>Follows each <see cref="UpdateOverlayUI"/>.</summary>
    protected virtual void UpdateProgressBar()
    {
    }

    /// <summary>The answers sorted by length, then by the alphabet. The star before a word is ignored.</summary>
    protected virtual string[] InBoardOrder(GameLevel level)
    {
        var words = WordText.Split(level.Answers.ToUpperInvariant()).DistinctBy(Plain).ToDictionary(Plain);
        return [.. WordText.InAlphabet(words.Keys).OrderBy(word => word.Length).Select(word => words[word])];
    }

    /// <summary>Called when all lines exist, before letters are revealed. A crossword joins them here.</summary>
    protected virtual void JoinLines()
    {
    }

    static string Plain(string answer) => answer.TrimStart('*');

    IEnumerator LoadLevel(GameLevel level)
    {
        yield return Wait.EndOfFrame;

        var answers = InBoardOrder(level);
        sortedAnswers = [.. answers.Select(Plain)];
        extraWords.Clear();
        extraWords.UnionWith(WordText.Split(level.ExtraWords.ToUpperInvariant()).Except(sortedAnswers));

        Clear();
        foreach (var answer in answers)
        {
            var line = AddLine(Plain(answer));
            line.CellClicked = OnCellClicked;
            if (answer != line.Answer && ShowsStars)
                line.SetStarred();
        }

        JoinLines();
        Restore(level);
        CheckLinesShowing();
        SaveLevelProgress();
        ScaleToFit();
        Object.Fade(1, 0.2f);
        Object.Grow(1, 0.35f, Ease.OutBack, from: 0.92f);
        OnLevelLoaded.Raise(level);
        TellOfTurn(null, hintUsed: false);

        yield return Wait.EndOfFrame;
        OnLevelLoadComplete.RaiseOnce(level);
        CheckGameComplete(); // the game may have ended with a full board
    }

    void TellOfTurn(LineWord? word, bool hintUsed)
    {
        UpdateOverlayUI(word, hintUsed);
        UpdateProgressBar();
    }

    void OnCellClicked(LineWord line, Cell cell)
    {
        if (Picking != null)
            Picking(line, cell);
        else if (IsLevelCompletionFlowInProgress)
            return; // the player clicks to go on
        else if (cell.IsShown)
            TryShowWordDefinition(cell);
        else
        {
            if (HackTapToReveal)
                line.ShowHintGetCell(cell);
            cell.TryCellClickedAction();
        }
    }
}
