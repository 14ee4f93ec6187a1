/*
 * Keeps a marker on a letter of an unfound word and moves it as words are found and hints are
 * used. After a word, UpdateOverlayUI reports a point or a miss, and then ResetPointer decides
 * whether the marker goes, is drawn for a new word or walks on. Its position is kept in the
 * current level (Play), from which LoadPointer can restore it, while the pointer field holds just
 * the drawn marker. Once all lines are shown, UpdateProgressBar tells the manager that the
 * challenge is completed.
 */
namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// The board of a challenge. A sun or a moon marks one word, and finding that word earns a point. After every other
/// word the marker moves on by one letter, and from the last letter it jumps to another word.
/// </summary>
public sealed class TZDailyChallengeWordRegion(SceneObject place) : WordRegion(place)
{
    SunMoonMarker? pointer;

    /// <summary>The marked word.</summary>
    public LineWord? GetCurrentSunMoonWord { get; private set; }

    public override int? LineInTurn => pointer == null ? null : Play.PointerWordIndex;

    protected override bool IsPlayed => true;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;
    static DailyChallengeGameLevel Play => Manager.CurrentLevel;
    static TZDailyChallengeMainController? Controller => TZDailyChallengeMainController.SpecificInstance;

    /// <summary>
    /// Goes by the pointer, because GetCurrentSunMoonWord keeps its last word even after the marker
    /// is removed.
    /// </summary>
    LineWord? Marked => pointer == null ? null : GetCurrentSunMoonWord;
    bool IsOnLastLetter => Play.PointerLetterIndex == GetCurrentSunMoonWord?.NumLetters - 1;

    /// <summary>Reveals a letter of the marked word, unless the player has chosen a letter.</summary>
    public override void HintClick(
        bool free = false, LineWord? line = null, Cell? cell = null, bool isPickerHint = false) =>
        base.HintClick(free, LineOf(cell) ?? (isPickerHint ? null : Marked) ?? line, cell, isPickerHint);

    public override void DoFreeHint(LineWord? line, Cell? cell, SceneObject? source = null)
    {
        // A chosen cell decides the line, then the marker, and only then the caller's line.
        line = LineOf(cell) ?? Marked ?? line;
        base.DoFreeHint(line, cell ?? line?.HiddenCells.FirstOrDefault(), source);
    }

    /// <summary>Reveals a letter as a gift, in the first word that isn't found yet.</summary>
    public override void HintReward()
    {
        if (Lines.FirstOrDefault(line => !line.IsShown) is { } line)
            GrantHint(line);
    }

    /// <summary>Stores the board. A replay is only kept in memory, for when its scene is loaded again.</summary>
    public override void SaveLevelProgress()
    {
        if (Play.Persistent && Play.GameLevel == GameLevel && IsPlayingDailyChallenge)
            base.SaveLevelProgress();
        else
            GameLevel?.LevelProgress = [GameLevel.Answers, .. Lines.Select(line => line.Progress)];
    }

    public override void Hack_GrantWord()
    {
        if (Candidates() is { Count: > 0 } missing)
            CheckAnswer(Lines[Draw(missing)].Answer);
    }

    public void Hack_GrantSunMoonWord() => CheckAnswer(Marked?.Answer ?? "");

    public override void Hack_CompleteLevel(bool notifyLevelCompleteImmediately = true)
    {
        for (var i = 0; i < NumWords; i++)
            Hack_GrantWord();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        OnHintUsed.Add(_ => App.Player.Properties.LifetimeDCHints++);
        Facts.Tell("marked", () => Marked == null ? [] : new[] { Marked.Answer });
        Facts.Tell("other word",
            () => Lines.Where(line => !line.IsShown && line != Marked).Take(1).Select(line => line.Answer));
        Facts.Tell("marker", () => Marked == null ? null : Play.PointerLetterIndex + 1);
    }

    protected override void UpdateOverlayUI(LineWord? word, bool hintUsed)
    {
        // Set by ResetPointer when the marker has run out of letters on the last unfound word, so
        // it isn't brought back here.
        if (Play.PointerGone)
            return;
        // Without a word, a challenge already begun gets its stored marker back. A new one falls
        // through to ResetPointer, which draws its first word.
        if (word == null && Play.HasStartedPreviously)
        {
            LoadPointer(Play.PointerWordIndex, Play.PointerLetterIndex);
            return;
        }

        // Finding another word costs the point if the marker has no letter left to move to: it is
        // on the last one, or its word has a single hidden letter.
        if (word is { IsShown: true } && Marked is { } marked)
        {
            if (word == marked)
            {
                Manager.OnPointsGained(word.Answer);
                // Has to come before ResetPointer, since the comet starts from the old marker.
                PlaySunMoonParticles();
            }
            else if (IsOnLastLetter || marked.HiddenCells.Count() == 1)
                Manager.OnMissedPoint.Raise(marked.Answer);
        }

        ResetPointer(hintUsed);
        Play.HasStartedPreviously = true;
    }

    protected override void UpdateProgressBar()
    {
        Controller?.UpdateProgressBar(TZDailyChallengeParticles.FlightSeconds);
        if (Lines.All(line => line.IsShown))
            Manager.OnChallengeCompleted();
    }

    static int Draw(List<int> lines) => lines[Stage.Current.Dice.Next(lines.Count)];

    LineWord? LineOf(Cell? cell) => Lines.FirstOrDefault(line => line.Cells.Contains(cell));

    List<int> Candidates() => [.. Enumerable.Range(0, NumWords).Where(line => !Lines[line].IsShown)];

    /// <summary>Reveals a letter. If that completes the word, it counts as found but earns no point.</summary>
    void GrantHint(LineWord line)
    {
        line.ShowHintGetCell();
        TZAudioController.Play(GeneralClip.UseHint);
        if (line.IsShown)
            CompleteByHint(line);
        // A hint elsewhere leaves the marker alone. It moves only if its own letter was revealed.
        if (Marked is { } marked && marked.Cells[Play.PointerLetterIndex].IsShown)
            ResetPointer(hintUsed: true);
        UpdateProgressBar();
        CheckGameComplete();
    }

    void ResetPointer(bool hintUsed)
    {
        var candidates = Candidates();
        // With no word left, the marker just goes. If its own word is the only one left and it
        // stands on the last letter, it has nowhere to jump, and PointerGone records that.
        if (candidates.Count == 0 || candidates.Count == 1 && Marked is { IsShown: false } && IsOnLastLetter)
        {
            RemovePointer();
            Play.PointerGone = candidates.Count == 1;
        }
        else if (Marked is not { IsShown: false } marked)
        {
            RemovePointer();
            Mark(Draw(candidates));
            Play.CurrentSunMoonWord = GetCurrentSunMoonWord!.Answer;
        }
        else if (!hintUsed || marked.Cells[Play.PointerLetterIndex].IsShown)
            Walk(marked, candidates, hintUsed);
    }

    void Walk(LineWord marked, List<int> candidates, bool hintUsed)
    {
        if (IsOnLastLetter)
        {
            // Another word is sure to remain, since ResetPointer has already handled a single
            // candidate on its last letter. Draw therefore never gets an empty list here.
            candidates.Remove(Play.PointerWordIndex);
            Mark(Draw(candidates));
            return;
        }

        // Skips shown letters: from index 1, with index 2 shown, the marker goes to 3. If no
        // hidden letter follows, the marked word still takes part in the draw, so the marker may
        // return to that word's first hidden letter.
        if (marked.Cells.Skip(Play.PointerLetterIndex + 1).FirstOrDefault(cell => !cell.IsShown) is { } next)
            Place(Play.PointerWordIndex, marked.GetHintCellIndex(next));
        else
            Mark(Draw(candidates));
        if (!hintUsed)
            HintFeatureManager.Instance?.CheckForStandardHintPulse();
    }

    void Mark(int word) => Place(word, Lines[word].GetHintCellIndex(Lines[word].HiddenCells.First()));

    void LoadPointer(int wordIndex, int letterIndex)
    {
        // Checks both stored indexes against the board, since a bad one would throw in Place. The
        // marker is then left as it is.
        if (Lines.ElementAtOrDefault(wordIndex) is not { } line)
            Log.Warning("trying to get a child that is out of bounds, not loading the DC pointer");
        else if (letterIndex < 0 || letterIndex >= line.NumLetters)
            Log.Error("trying to get a grandchild that is out of bounds, not loading the DC pointer");
        else
            Place(wordIndex, letterIndex);
    }

    void Place(int word, int letter)
    {
        var line = GetCurrentSunMoonWord = Lines[word];
        (Play.PointerWordIndex, Play.PointerLetterIndex) = (word, letter);
        pointer ??= SunMoonMarker.CreatePointer(Object, Manager.Status.PlayingDayMorning);
        // With letters 1 and 3 hidden, the last chance is at 3 and not at 1.
        pointer.SitOn(line.Cells[letter], isLastChance: line.HiddenCells.LastOrDefault() == line.Cells[letter]);
    }

    void RemovePointer()
    {
        pointer?.Vanish();
        pointer = null;
    }

    /// <summary>
    /// Sends the marker to the star that is being filled. Another marker takes its place on the board.
    /// </summary>
    void PlaySunMoonParticles()
    {
        if (pointer == null || Controller?.Bar is not { } bar || MonoUtils.Instance?.TextFlyTransform is not { } sky)
            return;

        TZDailyChallengeParticles.PlayParticles(
            sky, pointer.Object, bar.StarFor(Play.ProgressDefinitionsIndex), Manager.Status.PlayingDayMorning);
        // Clearing the field makes Place create a new marker for the next word, while the comet
        // flies on its own.
        pointer.Object.Destroy();
        pointer = null;
    }
}
