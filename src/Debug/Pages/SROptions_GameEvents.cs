/*
 * Gathers the cheats for the live events on one debug page, from player levels, puzzle and piggy
 * bank to bingo, letter bank and starter pack. The event members look up the current instance of
 * their handler at each use, and the page holds no state of its own. Where a handler is missing,
 * getters give a fallback such as -1, false or empty text, and buttons that use ?. do nothing; the
 * piggy bank's action buttons throw through AskBank instead. Longer reports are handed to View as
 * functions that build the text.
 */
using System.Text;
using Glyphora.Client.Features.KeyToRiches;
using Glyphora.Client.Features.LetterBank;
using Glyphora.Client.Features.Lightning;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.PiggyBank;
using Glyphora.Client.Features.PrizeLadder;
using Glyphora.Client.Features.PuzzleTime;
using Glyphora.Client.Features.SpinKing;
using Glyphora.Client.Features.WordBingo;
using Glyphora.Client.Features.WordHunt;

namespace Glyphora.Debug;

/// <summary>The live events, together and one by one. The buttons of those that don't run do nothing.</summary>
[Page("Events", With = [typeof(Reels)])]
public sealed class SROptions_GameEvents : VelmoraSROptionsParent<SROptions_GameEvents>
{
    const string Levels = "Level", Puzzle = "PuzzleCollection Specific", Bank = "PiggyBankV3";
    const string Hunt = "Word Hunt Specific", Riches = "Key To Riches", Bingo = "Word Bingo", Letters = "Letter Bank";
    const string Ladder = "Prize Ladder", Lightning = "Lightning Level", Pack = "Tokenized Starter Pack";

    static TavroEventsController? Events => TavroEventsController.Instance;

    static KeyToRichesEventHandler? Keys => KeyToRichesEventHandler.Instance;

    static BingoEventHandler? Balls => BingoEventHandler.Instance;

    /// <summary>
    /// Index 0 of the ordered handlers is taken as the current event. "none" covers a missing
    /// controller, no handler at that index and a handler without a type.
    /// </summary>
    [Option("", "Current-est Event", 306)]
    public string CurrentEventType => Events?.GetOrderedEventHandlersByIndex(0)?.EventType ?? "none";

    [Option("", "Hacking Single Event", 307)]
    public string? CurrentSingleEvent => Events?.QAHACK_CurrentSingleEventTypeKey;

    [Option("", "Toggle Hacked Single Event", 307)]
    public void ToggleHackedSingleEvent() => Events?.QAHACK_ToggleSingleEvent();

    [Option("", "Current Event Info HUD", 308)]
    public void CurrentEventInfoHud() => View("Current Events HUD", DescribeEvents);

    /// <summary>
    /// The fallback text also appears when there is no events controller, not just when
    /// DebugGetLevel returns null.
    /// </summary>
    [Option(Levels, "current:", -1)]
    public string Level => Events?.DebugGetLevel() ?? "not supported for this game";

    [Option(Levels, "+1", 1)]
    public void PlayerLevelUp1() => Events?.HackAddLevels(1);

    [Option(Levels, "+5", 2)]
    public void PlayerLevelUp10() => Events?.HackAddLevels(5);

    [Option(Levels, "+100", 3)]
    public void PlayerLevelUp100() => Events?.HackAddLevels(100);

    /// <summary>
    /// Going down uses the same call with a negative count, so any lower limit is up to
    /// HackAddLevels.
    /// </summary>
    [Option(Levels, "-1", 4)]
    public void PlayerLevelDown1() => Events?.HackAddLevels(-1);

    [Option(Levels, "-5", 5)]
    public void PlayerLevelDown10() => Events?.HackAddLevels(-5);

    [Option(Levels, "-100", 5)]
    public void PlayerLevelDown100() => Events?.HackAddLevels(-100);

    [Option(Puzzle, "Complete Puzzle", 1)]
    public void CompletePuzzle()
    {
        if (PuzzleCollectionHandler.Instance is not { } puzzles)
            return;

        // Every piece is marked with 1 before the solution runs, one entry per piece: with four
        // pieces the list would be [1, 1, 1, 1]. The list is replaced as a whole, so earlier
        // progress isn't kept.
        puzzles.CurrentPuzzleProgress = [.. Enumerable.Repeat(1, PuzzleCollectionHandler.Pieces)];
        puzzles.HackPuzzleSolution();
    }

    [Option(Puzzle, "Check Puzzle Pool", 2)]
    public void CheckPuzzlePoolHUD() => View("Puzzle Pool HUD", SRDebugger_Instantiator.GetPuzzlePoolInfo);

    [Option(Bank, "Piggy Bank Info HUD", 0)]
    public void PiggyBankV3InfoHUD() => View("Piggy Bank Info HUD", SRDebugger_Instantiator.GetPiggyBankV3Info);

    [Option(Bank, "Re-Init", 1)]
    public void ReInitPiggyBankV3() => AskBank(bank => bank.HackReInit());

    [Option(Bank, "Reset Progress", 1)]
    public void ResetPiggyBankV3ResetProgress() => AskBank(bank => bank.HackResetProgress());

    [Option(Bank, "Set Bank Almost Full", 2)]
    public void SetPiggyBankV3AlmostFull() => AskBank(bank => bank.HackSetBankAlmostFull());

    [Option(Bank, "Set Bank Full", 3)]
    public void SetPiggyBankV3Ready() => AskBank(bank => bank.HackSetBundleReady());

    [Option(Hunt, "Set current extra words as event words", 6)]
    public void SetWordHuntWords() => WordHuntEvent.Instance?.SetRequiredWordsAsCurrentExtraWords();

    [Option(Hunt, "collect next smallest word", 6)]
    public void CollectWordHuntWord() => WordHuntEvent.Instance?.HackCollectSmallestWord();

    [Option(Riches, "Key Word", -2)]
    public string KeyToRichesKeyWord => Keys?.KeyWord ?? "";

    [Option(Riches, "Grant Key Word", -1)]
    public void KeyToRichesGrantKeyWord() => Keys?.GrantKeyWord();

    /// <summary>
    /// Reading gives -1 when there is no handler. That lies outside the 0 to 9 stated for input, so
    /// it can't be mistaken for a count entered here. The setter applies no limit of its own; the
    /// range stands in the attribute.
    /// </summary>
    [Option(Riches, "Key Count", 0, Least = 0, Most = 9)]
    public int KeyToRichesKeyCount
    {
        get => Keys?.HackKeyCount ?? -1;
        set => Keys?.HackKeyCount = value;
    }

    [Option(Riches, "Show Key Every Level", 1)]
    public bool KeyToRichesShowKeyEveryLevel
    {
        get => Keys?.HackShowKeyEveryLevel == true;
        set => Keys?.HackShowKeyEveryLevel = value;
    }

    [Option(Riches, "Show Chest Content", 2)]
    public bool KeyToRichesShowChestContent
    {
        get => Keys?.ShowChestContent == true;
        set => Keys?.ShowChestContent = value;
    }

    /// <summary>
    /// Reads -1 without a handler, as the key count does, and a write is then dropped.
    /// </summary>
    [Option(Riches, "Levels Counter", 3, Least = 0, Most = 1000)]
    public int KeyToRichesLevelsCounter
    {
        get => Keys?.HackLevelsCounter ?? -1;
        set => Keys?.HackLevelsCounter = value;
    }

    [Option(Riches, "-10 Levels", 4)]
    public void KeyToRichesLevelMinus10() => Keys?.LevelsCounterMinus10();

    [Option(Riches, "+10 Levels", 5)]
    public void KeyToRichesComplete10Levels() => Keys?.LevelsCounterPlus10();

    [Option(Bingo, "Guarantee Number", 1)]
    public bool GuaranteeNumber
    {
        get => Balls?.HackGuaranteeNumber == true;
        set => Balls?.HackGuaranteeNumber = value;
    }

    [Option(Bingo, "Grant a Bingo", 2)]
    public void GrantBingo() => Balls?.HACKGrantBingo();

    [Option(Bingo, "Grant All Balls", 3)]
    public void GrantAllBalls() => Balls?.HACKGrantAllBalls();

    /// <summary>
    /// The pattern test keeps the whole text null without a handler; a plain ?. inside the string
    /// would leave a lone "x". A multiplier of 25 reads "25x".
    /// </summary>
    [Option(Letters, "Multiplier:", -1)]
    public string? lbMultiplier => LetterBankEventHandler.Instance is { } bank ? $"{bank.HackMultiplier}x" : null;

    [Option(Letters, "2x", 1)]
    public void lbSet2x() => MultiplyLetters(2);

    [Option(Letters, "3x", 2)]
    public void lbSet3x() => MultiplyLetters(3);

    [Option(Letters, "4x", 3)]
    public void lbSet4x() => MultiplyLetters(4);

    [Option(Letters, "5x", 4)]
    public void lbSet5x() => MultiplyLetters(5);

    [Option(Letters, "10x", 5)]
    public void lbSet10x() => MultiplyLetters(10);

    [Option(Letters, "25x", 6)]
    public void lbSet25x() => MultiplyLetters(25);

    [Option(Letters, "50x", 7)]
    public void lbSet50x() => MultiplyLetters(50);

    [Option("Ziva Vuvi Slot", "Free Spins?", 312)]
    public bool FreeSpins
    {
        get => RiroRuzoEventHandler.Instance?.QAHACK_FreeSpins == true;
        set => RiroRuzoEventHandler.Instance?.QAHACK_FreeSpins = value;
    }

    /// <summary>
    /// Reading takes the property, but writing goes through HackSetLevelsCompleted, which leaves
    /// the handler in charge of the change. Without a handler a write is dropped and the value
    /// reads -1.
    /// </summary>
    [Option(Ladder, "Levels Completed", 1, Least = 0, Most = 50)]
    public int LevelsCompleted
    {
        get => PrizeLadderEventHandler.Instance?.LevelsCompleted ?? -1;
        set => PrizeLadderEventHandler.Instance?.HackSetLevelsCompleted(value);
    }

    [Option(Lightning, "Completed Count", 1)]
    public int LightningCompletedCount
    {
        get => LightningLevelsEventHandler.Instance?.PointsCollected ?? 0;
        set
        {
            // The points are set first and saved second, as the save has to take in the new
            // number.
            LightningLevelsEventHandler.Instance?.PointsCollected = value;
            LightningLevelsEventHandler.Instance?.SaveEventProgress();
        }
    }

    [Option(Lightning, "Set Next Level as Lightning Level", 2)]
    public void SetNextLevelAsLightiningLevel() =>
        LightningLevelsEventHandler.Instance?.SetNextLevelAsLightiningLevel();

    [Option(Pack, "Pack Purchased", 700)]
    public bool TokenizedPackPurchased
    {
        get => App.Player.TokenizedStarterPackPurchased;
        set => App.Player.TokenizedStarterPackPurchased = value;
    }

    /// <summary>
    /// The zone's offset at that moment is added to the time the pack was shown: 18:00 with an
    /// offset of -5 hours reads 13:00. Without a handler the value is null.
    /// </summary>
    [Option(Pack, "Time Started", 701)]
    public DateTime? TokenizedPackStarted => TokenizedStarterPackHandler.Instance is { PackShownAt: var shown }
        ? shown + Stage.Current.Calendar.LocalTimeZone.GetUtcOffset(shown)
        : null;

    static string DescribeEvents()
    {
        // The unlock level comes first and doesn't depend on the controller, so without one the
        // report is this single line.
        var text = new StringBuilder($"Event Unlock Level {App.GetGameEcon().EventsUnlockLevel}\n");
        // Each handler adds its type, its data and a blank line. The data is escaped so that
        // characters in it aren't taken for markup.
        foreach (var handler in Events?.CurrentEventHandlers ?? [])
            text.Append($"{handler.EventType}\n{Markup.Escape(handler.GetHackPanelEventData())}\n\n");
        return $"{text}";
    }

    /// <summary>
    /// A missing handler is noticed while the argument is being worked out, so ask isn't called and
    /// the button fails with the message instead of passing silently.
    /// </summary>
    static void AskBank(Action<PiggyBankV3Handler> ask) => ask(PiggyBankV3Handler.Instance ??
        throw new InvalidOperationException("Piggy Bank Handler needs to be instantiated to use this hack"));

    /// <summary>
    /// Replaces the multiplier, so 2x followed by 5x gives 5, not 10.
    /// </summary>
    static void MultiplyLetters(int by) => LetterBankEventHandler.Instance?.HackMultiplier = by;
}
