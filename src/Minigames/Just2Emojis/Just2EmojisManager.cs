/*
 * Runs the rounds of the two-picture game, from drawing a level to judging the answer. StartLevel
 * takes the level that PrepareNext drew ahead, or draws one, then lays it out and starts the
 * lesson. Taps and hints fill the tray, and CheckForAnswer passes a full tray on to Solved or
 * Failed. The flags isJudged and isTakingBack close the tray to taps while a verdict or a return
 * of letters is running; StartLevel clears both.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Minigames.Just2Emojis;

/// <summary>
/// A game in which two pictures stand for a word or a phrase. The player spells it with tiles, some of which don't
/// belong to it.
/// </summary>
public sealed class Just2EmojisManager : Minigame
{
    const int LongestLesson = 9;

    readonly J2ELevelPool pool = new(MinigameFiles.Read("Just2Emojis", "emojis_levels"));
    Easel easel = null!;
    Just2EmojisUIController screen = null!;
    Just2EmojisFTUXManager lesson = null!;
    J2ELevel? currentLevel, upcoming;
    bool isJudged, isTakingBack, isHintWaiting;
    int continuesUsed;

    public string CurrentLevelInfo => $"{currentLevel}";

    public override bool IsPauseIgnored => isJudged;

    AnswerTray Tray => easel.Tray;

    bool TakesTaps => !isJudged && !isTakingBack;

    public override void Build(SceneObject field)
    {
        easel = new(field);
        screen = new(easel);
        lesson = new(easel);
        easel.Keyboard.Tapped += LetterClick;
        Tray.Tapped += AnswerClick;
        easel.Hint.PurchasePoint = TrackerPurchasePoints.MG_Just2emojis_Hint_OOC;
        easel.Hint.CanGive = AskForHint;
        easel.Hint.Paid += Hint;
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin) => TakesTaps ? easel.NextTouch(toWin) : [];

    public string ReturnWordPool() => pool.ReturnWordPool(upcoming);

    protected override void Begin()
    {
        Host.OnInjectTracking += report => report["Total Continues Used"] = continuesUsed;
        StartLevel();
    }

    protected override void OnRestart() => ResetLevel();

    /// <summary>Does nothing, because the next level is ready behind the window.</summary>
    protected override void OnCheckpointRankUpContinue()
    {
    }

    protected override void StartLevel()
    {
        var most = lesson.IsRunning ? LongestLesson : J2ELevel.GetNumberOfLettersForIndex(Host.CurrentPlayerLevel);
        // Comparing a null upcoming gives false, so a level is drawn when none is waiting. One
        // with more letters than allowed is passed over too.
        currentLevel = upcoming?.LettersSet.Count <= most ? upcoming : pool.Draw(most);
        upcoming = null;
        isJudged = false;
        isTakingBack = false;
        isHintWaiting = false;
        screen.StartLevel(currentLevel);
        lesson.StartLevel(Host.CurrentPlayerLevel);
        Run(PrepareNext());
    }

    /// <summary>Draws the next level early, so that its pictures are painted when it begins.</summary>
    IEnumerator PrepareNext()
    {
        // Waiting a frame lets the current level be laid out before the next one is drawn and
        // painted.
        yield return null;
        screen.Prepare(upcoming = pool.Draw(J2ELevel.GetNumberOfLettersForIndex(Host.CurrentPlayerLevel + 1)));
    }

    void ResetLevel()
    {
        continuesUsed = 0;
        StartLevel();
    }

    void LetterClick(LetterKey tile)
    {
        if (!TakesTaps || !lesson.Accepts(tile) || Tray.FirstEmpty is not { } cell)
            return;

        MinigameAudioController.PlayButtonSound();
        // The letter must be in its cell before the lesson advances, because the lesson finds its
        // next letter from the first empty cell.
        cell.Put(tile);
        lesson.Advance();
        CheckForAnswer();
    }

    void AnswerClick(AnswerCell block)
    {
        if (!TakesTaps || lesson.IsRunning || block.Letter == null)
            return;

        MinigameAudioController.PlayButtonSound();
        Run(DelayedReturn(block.Index));
    }

    /// <summary>
    /// Returns the tiles from the given cell to the end, last one first. With tiles in cells 0 to
    /// 4, a tap on cell 2 returns 4, 3 and 2, with 0.05 seconds after each. Cells without a Key are
    /// skipped, so letters given by hints stay.
    /// </summary>
    IEnumerator DelayedReturn(int from)
    {
        isTakingBack = true;
        foreach (var block in Tray.Cells.Skip(from).Where(block => block.Key != null).Reverse())
        {
            block.TakeBack();
            MinigameAudioController.PlayButtonSound();
            yield return Wait.Seconds(0.05);
        }

        // The flag is cleared before the press, because AskForHint refuses for as long as it is
        // set.
        isTakingBack = false;
        if (isHintWaiting)
            easel.Hint.Press();
    }

    /// <summary>
    /// Whether a hint can be given now. While letters go back to their tiles, the hint waits for them.
    /// </summary>
    bool AskForHint()
    {
        isHintWaiting = isTakingBack;
        return TakesTaps;
    }

    /// <summary>Gives an empty cell its letter for good, and takes back all that the player has placed.</summary>
    void Hint()
    {
        // There is an empty cell to draw from, since a full tray is either being judged or giving
        // its letters back, and AskForHint refuses in both cases.
        var block = Tray.Cells.Where(cell => cell.Letter == null).ToList().Draw();
        var letter = Tray.Answer[block.Index];
        // When no tile with the letter is free, the last cell that holds one gives it up. If the
        // answer is CAT, the only T lies in cell 0 and cell 2 is drawn, that T goes back and is
        // then hidden, as cell 2 now has its letter.
        if (easel.Keyboard.Free(letter) == null)
            Tray.Cells.Last(cell => cell.Key?.Letter == letter).TakeBack();

        MinigameAudioController.PlayButtonSound();
        block.Give(letter);
        easel.Keyboard.Free(letter)!.Hide();
        // Only a tray made up wholly of given letters is judged here. If the hint fills the last
        // gap among placed tiles, those tiles still go back and the player spells on.
        if (Tray.Cells.All(cell => cell.IsGiven))
            CheckForAnswer();
        else
            Run(DelayedReturn(from: 0));
    }

    void CheckForAnswer()
    {
        if (!Tray.IsFull)
            return;

        isJudged = true;
        screen.MarkAnswer(Tray.IsRight);
        Run(Tray.IsRight ? Solved() : Failed());
    }

    IEnumerator Solved()
    {
        Host.CountLevel();
        yield return Wait.Seconds(0.5);
        // Win comes before ResetLevel, which sets continuesUsed to zero and lays out the next
        // level whatever Win returns.
        Win();
        ResetLevel();
    }

    IEnumerator Failed()
    {
        yield return Wait.Seconds(0.5);
        screen.DisplayAnswer();
        yield return Wait.Seconds(1);
        continuesUsed++;
        Lose();
    }
}
