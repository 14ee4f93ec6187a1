/*
 * Runs the memory game: it deals a theme's words in pairs, shows them briefly and judges every
 * second card turned. StartLevel draws the words, has the screen lay them out and starts Preview,
 * which opens play. FaceUpCard keeps the first card in card1 and passes it with the second to Pair
 * or Miss. These coroutines close play through canPlay while they run, so two verdicts never
 * overlap, and open it again unless the level or the run has ended.
 */
using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.WordMemory;

/// <summary>
/// A game in which every word lies on the table twice, face down. The player turns two cards at a time. A pair leaves
/// the table, and two different words cost a life.
/// </summary>
public sealed class WordMemoryManager : Minigame
{
    const string UsedCategoriesKey = "word_memory_category_key";

    readonly WordMemoryParser wordMemoryParser = new();
    WordMemoryUIController uiController = null!;
    CardItem? card1;
    int lives, maxLives;
    bool canPlay;

    public override bool IsPauseIgnored => !Remaining.Any();

    static string Stored => MinigameFiles.Key(UsedCategoriesKey);

    /// <summary>
    /// Evaluated afresh at each use, so it reflects a change of IsPaired immediately.
    /// </summary>
    IEnumerable<CardItem> Remaining => uiController.Cards.Where(card => !card.IsPaired);

    public override void Build(SceneObject field) => uiController = new(field, FaceUpCard);

    /// <summary>
    /// The first card may be any that remains. For the second, the equality of the words is itself
    /// compared with toWin, which picks the mate to win and a different word to lose.
    /// </summary>
    public override IEnumerable<Vector2> NextTouch(bool toWin) => !canPlay ? [] : Remaining
        .Where(card => card != card1 && (card1 == null || card.Word == card1.Word == toWin))
        .Take(1).Select(card => card.Object.ToWorld.Translation);

    protected override void StartLevel()
    {
        var level = wordMemoryParser.GetWordMemoryLevelData(Host.CurrentPlayerLevel);
        var (category, words) = GenerateLevelData(level.Pairs);
        lives = level.Lives;
        maxLives = level.Lives;
        card1 = null;
        canPlay = false;
        uiController.LoadLevel(category, words);
        uiController.ShowLives(lives, maxLives);
        Run(Preview());
    }

    (string Category, List<string> Words) GenerateLevelData(int pairs)
    {
        var themes = wordMemoryParser.WordDataSource;
        var history = new ThemeHistory(Json.Read<string[]>(Stage.Settings.GetString(Stored, "[]")) ?? []);
        // Only themes with enough words for the level are offered to the history. What it has used
        // is stored at once, so the record outlasts this run.
        var category = history.Draw([.. themes.Keys.Where(name => themes[name].Length >= pairs)]);
        Stage.Settings.SetString(Stored, Json.Write(history.Used));

        // The first shuffle decides which words of the theme are taken, the second scatters the
        // doubled words over the table. Three pairs give six entries.
        themes[category].Shuffle();
        List<string> words = [.. themes[category].Take(pairs).SelectMany(word => new[] { word, word })];
        words.Shuffle();
        return (category, words);
    }

    IEnumerator Preview()
    {
        yield return Wait.Seconds(1);
        uiController.TurnAll(faceUp: true);
        yield return Wait.Seconds(2);
        // Waits for the cards to lie face down again before play opens. The turn face up isn't
        // waited for, so the two seconds before this include it.
        yield return uiController.TurnAll(faceUp: false);
        canPlay = true;
    }

    void FaceUpCard(CardItem card)
    {
        // The second test covers the first card tapped twice as well as paired cards, which are
        // never turned back.
        if (!canPlay || card.IsFaceUp)
            return;

        card.Turn(faceUp: true);
        MinigameAudioController.PlayGameSpecificSound("CardTurn", randomIndex: true);
        if (card1 is { } first)
            Run(first.Word == card.Word ? Pair(first, card) : Miss(first, card));
        else
            card1 = card;
    }

    IEnumerator Pair(CardItem one, CardItem other)
    {
        canPlay = false;
        card1 = null;
        // Both cards must be marked before Remaining is asked, or the last pair would not count as
        // a win.
        one.IsPaired = true;
        other.IsPaired = true;
        var isWon = !Remaining.Any();
        if (isWon)
            Host.CountLevel();

        yield return Wait.Seconds(0.3);
        MinigameAudioController.PlayGameSpecificSound("Correct");
        one.Cheer();
        other.Cheer();
        yield return Wait.Seconds(0.7);
        one.Hide();
        other.Hide();
        canPlay = !isWon;
        if (canPlay)
            yield break;

        MinigameAudioController.PlayGameSpecificSound("Win");
        yield return Wait.Seconds(0.6);
        if (!Win())
            StartLevel();
    }

    IEnumerator Miss(CardItem one, CardItem other)
    {
        canPlay = false;
        card1 = null;
        yield return Wait.Seconds(0.3);
        // The life is taken before it is shown and tested. With one life left, the count falls to
        // 0, Lose is called, and the cards stay face up with play closed.
        uiController.ShowLives(--lives, maxLives);
        MinigameAudioController.PlayGameSpecificSound(lives > 0 ? "Wrong" : "Lose");
        one.Refuse();
        other.Refuse();
        yield return Wait.Seconds(0.7);
        if (lives < 1)
        {
            Lose();
            yield break;
        }

        one.Turn(faceUp: false);
        other.Turn(faceUp: false);
        // Play may open while the cards are still turning, because Turn has already marked them as
        // face down.
        canPlay = true;
    }
}
