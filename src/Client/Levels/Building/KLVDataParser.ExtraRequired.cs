using System.Text.Json;

namespace Glyphora.Client;

// This part decides which levels ask for rare words on the board besides the common ones, and chooses those words.
public sealed partial class KLVDataParser
{
    /// <summary>For the debug menu: whether no level asks for extra words.</summary>
    public bool QAHACK_NoExtraRequired { get; set; }

    /// <summary>Why the last level asks for as many extra words as it does. For the debug menu.</summary>
    public string DebugLastReqDetermination { get; private set; } = "n/a";
    public string DebugLastReqResult { get; private set; } = "n/a";

    public int CalculateRequiredExtraWordsKLV() => CalculateRequired(Context.Econ.ExtraReqQuantityPerLevel);
    public int CalculateRequiredExtraWordsPCT() => CalculateRequired(quantity: 1);

    /// <summary>Stars an answer of a prepared level, which is played as it is and gets no more words.</summary>
    public void StarAnswer(GameLevel prepared)
    {
        var isOnGrid = Context.Product is GameNames.Pellicot or GameNames.Ushermoor;
        var hasStars = App.GetBehavior().MetaGameBehavior.SupportExtraRequiredWords && !QAHACK_NoExtraRequired;
        if (hasStars && !isOnGrid && CalculateRequiredExtraWordsKLV() > 0)
            Require(prepared, WordText.Split(prepared.Answers), needed: 0, starsAnAnswerAtLeast: true);
    }

    int CalculateRequired(int quantity)
    {
        if (Context.IsPlayingDailyChallenge)
        {
            DebugLastReqDetermination = "playing challenge";
            return 0;
        }

        var chapter = ChapterBookLogic.GetCurrentCumulativeChapter();
        var beginning = Context.Econ.ExtraReqBeginningChapter;
        if (chapter < beginning)
        {
            DebugLastReqDetermination = $"chapter ({chapter}) <= {beginning}";
            return 0;
        }

        if (Context.ExtraWordLevels is not { } chosen)
            return 0;

        var current = ChapterBookLogic.GetLevelWithinChapter();
        var isChosen = chosen.Contains(current);
        DebugLastReqDetermination = $"chosen lvls:{JsonSerializer.Serialize(chosen)} vs current: {current}\n" +
            (isChosen ? "lvl was chosen!" : "lvl not chosen");
        return isChosen ? quantity : 0;
    }

    void CalculateExtraRequiredWords(GameLevel level, string[] answers, bool isOnGrid, int atLeast)
    {
        var needed = Math.Max(isOnGrid ? CalculateRequiredExtraWordsPCT() : CalculateRequiredExtraWordsKLV(), atLeast);
        if (needed <= 0)
            return;

        var econ = Context.Econ;
        var played = App.Player.Properties.LevelsPlayedPostPurchase;
        var isPostPurchase = played >= econ.ExtraReqPostPurchaseMin && played <= econ.ExtraReqPostPurchaseMax;
        Context.ExtraRequiredWordsPostPurchase = isPostPurchase;
        if (isPostPurchase)
        {
            needed++;
            DebugLastReqDetermination += " : post purchase extra";
            DebugLastReqResult = needed.ToString();
        }

        if (QAHACK_NoExtraRequired)
        {
            needed = 0;
            DebugLastReqDetermination = "qa hack no extra";
        }
        if (!App.GetBehavior().MetaGameBehavior.SupportExtraRequiredWords)
        {
            needed = 0;
            DebugLastReqDetermination = "extra required words not supported";
        }

        // A crossword has room for only one such word, in a column of its own.
        Require(level, answers, isOnGrid ? Math.Min(needed, 1) : needed, starsAnAnswerAtLeast: !isOnGrid);
    }

    static void Require(GameLevel level, string[] answers, int needed, bool starsAnAnswerAtLeast)
    {
        level.ExtraWordsNeeded = needed;
        var chosen = Choose(WordText.Split(level.AvailExtraReq), needed);
        var added = chosen
            .Where(word => !answers.Contains(word) && !answers.Contains("*" + word) &&
                !word.Equals("n/a", StringComparison.OrdinalIgnoreCase))
            .ToArray();

        // If the board has no room for them, they replace other words.
        var room = Context.Econ.RemLevelWordMax - added.Length;
        if (added.Length > 0 && answers.Length > room)
        {
            level.WordRemoval(room, removePercent: 0, rareWords: null);
            answers = WordText.Split(level.Answers);
        }

        string[] board = [.. answers, .. added.Select(word => "*" + word)];
        if (starsAnAnswerAtLeast && board.Length > 0 && !board.Any(word => word.StartsWith('*')))
        {
            var starred = Stage.Current.Dice.Next(board.Length);
            board[starred] = "*" + board[starred];
        }

        level.Answers = WordText.Join(board);
        level.ExtraRequiredWords = string.Concat(added.Select(word => word + WordText.Separator));
        level.ExtraWords = WordText.Join(WordText.Split(level.ExtraWords).Except(chosen));
    }

    static string[] Choose(string[] candidates, int needed)
    {
        if (needed < candidates.Length)
            Stage.Current.Dice.Shuffle(candidates);
        return [.. candidates.Take(needed)];
    }
}
