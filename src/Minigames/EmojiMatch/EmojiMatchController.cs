using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.EmojiMatch;

/// <summary>
/// A game in which pictures are tied to their words against the clock. A wrong link or a slow board costs a life.
/// </summary>
public sealed class EmojiMatchController : Minigame
{
    const int MostLives = 3;
    const float WaitForAnswerTime = 1.5f;

    readonly MatchBoards boards = new(MinigameFiles.Read("EmojiMatch", "pair_data"));
    EmojiMatchUIController screen = null!;
    MatchPair[]? upcoming;
    bool firstSession = true;
    float timerSpeed = 1;

    public int CurrentLives { get; private set; } = MostLives;

    public override bool IsPauseIgnored => Table.BlockInput;

    public override bool IsTimed => true;

    public override int? LivesLeft => CurrentLives;

    MatchTable Table => screen.Table;

    /// <summary>The seconds that the player has for a board. Null for the first level, which has no limit.</summary>
    public static float? GetLevelDuration(int level) => level < 1 ? null : 5 * MathF.Pow(0.9981618f, level - 2);

    public override void Build(SceneObject field)
    {
        screen = new(field);
        Table.Decided += isWon =>
        {
            EndBoard();
            Run(Verdict(isWon));
        };
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin) => Table.NextTouch(toWin);

    public void PauseHack() => timerSpeed = 0.1f;

    public void StopTimerHack() => timerSpeed = 0;

    public void ResumeTimerHack() => timerSpeed = 1;

    protected override void Begin()
    {
        screen.Guide.Say(Localization.Localize("match_up_lesson", "Drag from each picture to its word."));
        StartLevel();
    }

    /// <summary>Starts a level with fresh lives, as the player gets them after each window of the host.</summary>
    protected override void StartLevel()
    {
        CurrentLives = MostLives;
        GetAndDisplayLevel();
    }

    void GetAndDisplayLevel()
    {
        EndBoard();
        screen.Lives.UpdateLivesDisplay(CurrentLives);
        Table.Lay(upcoming ?? boards.GetLevel());
        upcoming = null;

        var duration = firstSession ? null : GetLevelDuration(Host.CurrentPlayerLevel);
        firstSession = false;
        screen.ShowTime(1);
        if (duration is { } seconds)
            Run(Countdown(seconds));
        else if (Host.CurrentPlayerLevel < 1)
            screen.StartFTUX();
        Run(PrepareNext());
    }

    /// <summary>
    /// Paints the pictures of the next board ahead. Otherwise this would take some of the player's time for it.
    /// </summary>
    IEnumerator PrepareNext()
    {
        yield return null;
        Table.Prepare(upcoming = boards.GetLevel());
    }

    IEnumerator Countdown(float seconds)
    {
        for (var left = seconds; left > 0; left -= Stage.Clock.Delta * timerSpeed)
        {
            screen.ShowTime(left / seconds);
            yield return null;
        }

        screen.ShowTime(0);
        MinigameAudioController.PlayGameSpecificSound("Wrong");
        OnFailure();
    }

    void EndBoard()
    {
        StopRoutines();
        screen.EndFTUX();
    }

    IEnumerator Verdict(bool isWon)
    {
        if (isWon)
            Host.CountLevel();
        yield return Wait.Seconds(WaitForAnswerTime);
        if (isWon)
            OnLevelComplete();
        else
            OnFailure();
    }

    void OnLevelComplete()
    {
        screen.Guide.Say(null);
        if (Win())
            Table.ClearLevel();
        else
            GetAndDisplayLevel();
    }

    /// <summary>Takes a life, except in the first level.</summary>
    void OnFailure()
    {
        if (Host.CurrentPlayerLevel < 1 || --CurrentLives > 0)
        {
            GetAndDisplayLevel();
            return;
        }

        screen.Lives.UpdateLivesDisplay(CurrentLives);
        Table.ClearLevel();
        Lose();
    }
}
