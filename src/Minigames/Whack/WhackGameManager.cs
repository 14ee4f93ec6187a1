/*
 * Runs the rounds of the game, while WhackUIController shows them and keeps the clock. StartLevel
 * deals a level to the board, and then a click or TimeIsUp starts one of two routines.
 * CheckCheckpoint handles a right whack and LevelFailed a wrong one or none; each shows the
 * result, clears the board, and starts the next level or ends the game. The board's IsOpen
 * separates the two phases, and whacks count only while it is true.
 */
using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.Whack;

/// <summary>
/// A game in which five melons hold up a word each. The one that doesn't belong has to be whacked before time is up.
/// </summary>
public sealed class WhackGameManager : Minigame
{
    public const int PlayerLifeTotalNum = 3;

    const string PlayerLifeKey = "whack_player_life";
    const float BetweenLevels = 1.5f;

    WhackUIController board = null!;
    int livesUsed;

    /// <summary>The lives that are left. They are stored, so that leaving the game doesn't bring any back.</summary>
    public int PlayerLife
    {
        get => Stage.Settings.GetInt(PlayerLifeKey, PlayerLifeTotalNum);
        private set => Stage.Settings.SetInt(PlayerLifeKey, value);
    }

    public override int? LivesLeft => PlayerLife;

    public override bool IsPauseIgnored => !board.IsOpen;

    public override Handling Handling => Handling.Timed;

    public override void Build(SceneObject field) => board = field.Add(new WhackUIController(field, this));

    /// <summary>
    /// An empty hole has no definition, and null equals neither true nor false, so it is never
    /// offered.
    /// </summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin) => board.Items
        .Where(item => board.IsOpen && item.WordDefinition?.Incorrect == toWin)
        .Take(1).Select(item => item.Object.ToWorld.Translation);

    public void ItemClicked(WhackItem item)
    {
        if (!board.IsOpen || item.WordDefinition is not { } word)
            return;

        Run(word.Incorrect ? CheckCheckpoint(item) : LevelFailed(item));
    }

    public void TimeIsUp() => Run(LevelFailed(null));

    protected override void Begin()
    {
        Host.OnInjectTracking += report => report[TotalLivesUsed] = livesUsed;
        StartLevel();
    }

    protected override void StartLevel()
    {
        // Stored lives may be used up from an earlier game, and this is where they are refilled.
        if (PlayerLife <= 0)
            PlayerLife = PlayerLifeTotalNum;

        var level = WhackDataParser.Instance.GetWhackLevel();
        // The parser puts the odd word first, so without this it would always come up before the
        // others.
        level.WhackWords.Shuffle();
        board.Initialize(level, Host.CurrentPlayerLevel);
    }

    protected override void OnRestart()
    {
        livesUsed = 0;
        StartLevel();
    }

    IEnumerator CheckCheckpoint(WhackItem item)
    {
        Host.CountLevel();
        yield return board.DisplayResult(item, won: true);
        // The wait and the dive together take BetweenLevels: 1.35 + 0.15 seconds. Here they follow
        // the result, while in LevelFailed the result runs during the wait.
        yield return Wait.Seconds(BetweenLevels - WhackUIController.DiveSeconds);
        yield return board.ClearUI();
        if (!Win())
            StartLevel();
    }

    /// <param name="item">Null when the time has run out.</param>
    IEnumerator LevelFailed(WhackItem? item)
    {
        livesUsed++;
        // This has to come before the board is told, because UILoseLife reads PlayerLife to draw
        // the hearts.
        PlayerLife--;
        if (item != null)
            Run(board.DisplayResult(item, won: false));
        else
            board.UILoseLife();

        yield return Wait.Seconds(BetweenLevels - WhackUIController.DiveSeconds);
        yield return board.ClearUI();
        if (PlayerLife > 0)
            StartLevel();
        else
            Lose();
    }
}
