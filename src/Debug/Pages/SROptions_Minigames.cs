/*
 * Steers the minigame being played: checkpoint, rank, continues, the end of a level, and timers or
 * word lists of single games. Most options start from MinigameManager.Instance and its Game, which
 * is cast to the type an option needs; if another game is running, the cast gives null and the
 * option does nothing. Level outcomes go through Play, which also redraws the checkpoint slider,
 * and texts go through ViewOf, which opens a view only for a running game.
 */
using Glyphora.Minigames;
using Glyphora.Minigames.EmojiMatch;
using Glyphora.Minigames.Just2Emojis;
using Glyphora.Minigames.TwistyArrow;
using Glyphora.Minigames.Whack;
using Glyphora.Minigames.WordQuiz;

namespace Glyphora.Debug;

/// <summary>The game of the fair that is being played.</summary>
[Page("Minigames")]
public sealed class SROptions_Minigames : VelmoraSROptionsParent<SROptions_Minigames>
{
    const string Progress = "Progress Hacks", Melons = "Whack-A-Melon Hacks", Match = "Emoji Match Hacks";
    const string Quiz = "Word Quiz Hacks", Emojis = "Dido 2 Vezavi Hacks", Pool = "Current Level Pool + Used Levels";

    static MinigameManager? Host => MinigameManager.Instance;

    /// <summary>
    /// Unlike the other games, this controller is looked up in the current scenes and not taken
    /// from Host.Game.
    /// </summary>
    static WhackUIController? Whack => Stage.Current.Scenes.Find<WhackUIController>();

    /// <summary>
    /// The cast yields null for a different game as well as for a missing host, so callers need
    /// just one null check.
    /// </summary>
    static EmojiMatchController? EmojiMatch => Host?.Game as EmojiMatchController;

    static Just2EmojisManager? Just2Emojis => Host?.Game as Just2EmojisManager;

    static WordQuizManager? WordQuiz => Host?.Game as WordQuizManager;

    /// <summary>
    /// Reads 0 while there is no minigame manager.
    /// </summary>
    [Option("Checkpoint", "current:", -1)]
    public int CheckPoint => Host?.CurrentPlayerLevel ?? 0;

    [Option("Checkpoint", "+1", 1)]
    public void PlayerLevelUp1() => Host?.QAHACK_IncrementCheckpoint();

    [Option("Checkpoint", "-1", 1)]
    public void PlayerLevelDown1() => Host?.QAHACK_DecrementCheckpoint();

    [Option("Rank", "current:", -1)]
    public string Rank => $"{Host?.GetCurrentRank.RankName ?? "0"}";

    [Option("Rank", "+1", 1)]
    public void PlayerRankUp1() => Host?.QAHACK_IncrementRank();

    [Option("Rank", "-1", 1)]
    public void PlayerRankDown1() => Host?.QAHACK_DecrementRank();

    /// <summary>Whether continues are free. Whatever value is set, the choice is turned round.</summary>
    [Option("Continues", "Free Continues", 1)]
    public bool FreeContinues
    {
        get => Host?.QAHACK_FreeContinues == true;
        // The right side is evaluated only when Host is not null, which is why it can read Host
        // without a check of its own.
        set => Host?.QAHACK_FreeContinues = !Host.QAHACK_FreeContinues;
    }

    [Option(Progress, "Complete Level", 10)]
    public void CompleteLevel() => Play(host => host.HandleLevelComplete());

    [Option(Progress, "Fail Level", 11)]
    public void FailLevel() => Play(host => host.HandleLevelFailed());

    [Option(Progress, "Restart Level", 12)]
    public void RestartLevel() => Play(host => host.HandleGameRestart());

    [Option(Melons, "Pause 15 Seconds", 15)]
    public void Pause15Seconds() => Whack?.PauseHack();

    [Option(Melons, "Stop Timer", 16)]
    public void StopTimer() => Whack?.StopTimerHack();

    [Option(Melons, "Resume Timer", 17)]
    public void ResumeTimer() => Whack?.ResumeTimerHack();

    [Option(Match, "Slow Down Timer", 20)]
    public void EmojiMatchSlowDownTimer() => EmojiMatch?.PauseHack();

    [Option(Match, "Freeze Timer", 21)]
    public void EmojiMatchStopTimer() => EmojiMatch?.StopTimerHack();

    [Option(Match, "Resume Timer", 22)]
    public void EmojiMatchResumeTimer() => EmojiMatch?.ResumeTimerHack();

    [Option(Quiz, "Show Current Level Pool", 25)]
    public void WordQuizShowCurrentLevelPool() => ViewOf(WordQuiz, Pool, quiz => quiz.ReturnWordPool());

    /// <summary>
    /// Empty text stands for "no word quiz is running".
    /// </summary>
    [Option(Quiz, "Show Answer", 26)]
    public string WordQuizShowAnswer => WordQuiz?.ReturnCurrentAnswer() ?? "";

    /// <summary>
    /// CurrentLevelInfo is static here, so the cast game is not used for the text; it only keeps
    /// the view from opening during another game.
    /// </summary>
    [Option("Word Arrows Hacks", "Current Level Info", 27)]
    public void WordArrowsDisplayLevelInfo() => ViewOf(
        Host?.Game as TwistyGameManager, "Current Level Info", _ => TwistyGameManager.CurrentLevelInfo());

    [Option(Emojis, "Current Level Info", 28)]
    public void Just2EmojisDisplayLevelInfo() =>
        ViewOf(Just2Emojis, "Current Level Info", game => game.CurrentLevelInfo);

    [Option(Emojis, "Show Current Level Pool", 28)]
    public void Just2EmojisDisplayLevelPool() => ViewOf(Just2Emojis, Pool, game => game.ReturnWordPool());

    /// <summary>
    /// Runs an action on the manager, or nothing at all when there is none.
    /// </summary>
    static void Play(Action<MinigameManager> act)
    {
        if (Host is not { } host)
            return;

        act(host);
        // Comes after the action so that the slider is redrawn from the state the action leaves
        // behind. The slider may be absent.
        MinigamesCheckpointSlider.Instance?.UpdateUI();
    }

    /// <summary>
    /// The text is passed on as a function, so it is built when the view asks for it and not at the
    /// press of the button. The function holds on to the game that was checked here.
    /// </summary>
    static void ViewOf<T>(T? game, string title, Func<T, string> text) where T : class
    {
        if (game != null)
            View(title, () => text(game));
    }
}
