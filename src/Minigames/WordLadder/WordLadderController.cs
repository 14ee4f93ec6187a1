/*
 * Runs the word ladder from the draw of a level to its win or loss. The screen reports taps
 * through LetterChosen and SubmitLetter: the first remembers the tile and has the level work out
 * the letters on offer, the second applies the picked letter to the level and then lets the screen
 * show it. The rules for words live in CurrentLevel, while this class holds the chosen tile and
 * whether the run is over. TakesTaps guards both handlers and the bot in NextTouch, so input rests
 * during a flight and after an end. Build has to come before StartLevel, which hands the new level
 * to the screen.
 */
using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.WordLadder;

/// <summary>
/// A game in which the player changes one word into another. They tap a letter of the word and pick another for it,
/// again and again. A tap on a letter that no other can replace ends the run.
/// </summary>
public sealed class WordLadderController : Minigame
{
    const string Folder = "WordLadder";

    readonly HashSet<string> validWords = LoadWordsLists();
    readonly List<string[]> levels = [];
    WordLadderUIController screen = null!;
    int? chosenLetter;

    public WordLadderLevel CurrentLevel { get; private set; } = null!;

    public bool IsGameOver { get; private set; }

    /// <summary>
    /// The pattern is also false while CurrentLevel is still null, before the first level starts.
    /// </summary>
    public override bool IsPauseIgnored => CurrentLevel is { IsComplete: true };

    bool TakesTaps => !IsGameOver && !CurrentLevel.IsComplete && !screen.IsFlying;

    public override void Build(SceneObject field) => screen = new(field, LetterChosen, SubmitLetter);

    public override IEnumerable<Vector2> NextTouch(bool toWin)
    {
        if (!TakesTaps)
            return [];

        var word = CurrentLevel.ChosenWord;
        var offers = word.Select((_, index) => CurrentLevel.GenerateLettersForTappedLetter(index)).ToList();
        if (toWin && CurrentLevel.NextStep() is { } next)
        {
            // The next word differs from the present one in a single place, so the shared prefix
            // gives its index: COLD to CORD share two letters, so tile 2 is tapped first and then
            // the key R.
            var index = word.AsSpan().CommonPrefixLength(next);
            return [chosenLetter == index ? screen.PlaceOf(next[index]) : screen.PlaceOf(index)];
        }

        // To lose, the bot changes letters at random until one can't be changed.
        var fewest = offers.IndexOf(offers.MinBy(letters => letters.Count)!);
        // Leaves out the letter that the required word has here, so that wandering doesn't bring
        // the word closer to its goal.
        var wandering = chosenLetter is { } chosen
            ? offers[chosen].FindAll(letter => letter != CurrentLevel.RequiredWord[chosen])
            : [];
        // With no tile chosen, the tap goes to the one with the fewest replacements, which ends
        // the run if it has none. If the chosen tile offers nothing to wander to, the next tile is
        // tapped, and after the last the first.
        return wandering.Count > 0
            ? [screen.PlaceOf(wandering[Stage.Dice.Next(wandering.Count)])]
            : [screen.PlaceOf(chosenLetter == null ? fewest : (chosenLetter.Value + 1) % word.Length)];
    }

    protected override void Begin()
    {
        StartLevel();
        Log.Note("Controller has been initialized");
    }

    /// <summary>Every level is played once before any comes again.</summary>
    protected override void StartLevel()
    {
        if (levels.Count == 0)
            levels.AddRange(LoadLevelDefinitions());
        var drawn = Stage.Dice.Next(levels.Count);
        CurrentLevel = new(levels[drawn][0], levels[drawn][1], validWords);
        IsGameOver = false;
        chosenLetter = null;
        levels.RemoveAt(drawn);
        screen.StartLevel(CurrentLevel);
    }

    /// <summary>
    /// Joins six lists, two kinds by three lengths, in capitals, because the keys and the
    /// candidates of a level are capitals too. It is static because a field initializer calls it.
    /// </summary>
    static HashSet<string> LoadWordsLists() =>
    [
        .. from kind in (string[])["common", "uncommon"]
           from length in (int[])[3, 4, 5]
           from word in Json.Read<string[]>(MinigameFiles.Read(Folder, $"{kind}_words/{length}"))!
           select word.ToUpperInvariant(),
    ];

    IEnumerable<string[]> LoadLevelDefinitions()
    {
        var lines = MinigameFiles.Read(Folder, "word_ladder_levels").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        // The first line is skipped as a heading. Further columns are ignored, and a line whose
        // words differ in length, or whose target is unknown, is logged and left out.
        foreach (var line in lines.Skip(1))
        {
            if (line.Split(',') is [var from, var to, ..] && from.Length == to.Length && validWords.Contains(to))
                yield return [from, to];
            else
                Log.Error($"The ladder \"{line}\" can't be climbed.");
        }
    }

    void LetterChosen(int index)
    {
        if (!TakesTaps)
            return;

        var letters = CurrentLevel.GenerateLettersForTappedLetter(index);
        chosenLetter = index;
        screen.LetterChosen(index, letters);
        MinigameAudioController.PlayButtonSound();
        if (letters.Count == 0)
            Run(GameOver());
    }

    void SubmitLetter(LetterKey key)
    {
        if (!TakesTaps || chosenLetter is not { } index)
            return;

        // Forgetting the tile means that a key counts once per chosen tile. The level must change
        // before the screen is told, because ValidWord builds its rungs from the level's ladder.
        chosenLetter = null;
        CurrentLevel.SubmitLetter(index, key.Letter);
        MinigameAudioController.PlayGameSpecificSound("PlaceLetter");
        screen.ValidWord(key, index);
        if (CurrentLevel.IsComplete)
            Run(LevelComplete());
    }

    IEnumerator LevelComplete()
    {
        Host.CountLevel();
        screen.LevelComplete(victory: true);
        MinigameAudioController.PlayGameSpecificSound("Correct");
        yield return Wait.Seconds(1.5);
        if (!Win())
            StartLevel();
    }

    IEnumerator GameOver()
    {
        IsGameOver = true;
        screen.LevelComplete(victory: false);
        MinigameAudioController.PlayGameSpecificSound("Wrong");
        yield return Wait.Seconds(1.5);
        Lose();
    }
}
