using System.Collections;
using System.Numerics;

namespace Glyphora.Minigames.Bubbles;

/// <summary>
/// A game in which bubbles carry parts of words, which are joined in the tub. Every visit begins with the lesson and
/// gets harder by itself, whatever the player's rank.
/// </summary>
public sealed class WordBubblesController : Minigame
{
    const float EndSeconds = 1.5f;

    sealed record Lesson(string Category, string[][] Words);

    readonly WordBubblesData data = new();
    readonly List<int> chosen = [];
    WordBubblesUIController screen = null!;
    WordBubblesLevel currentLevel = null!;
    int currentLevelIndex, remainLives = 2;
    float timer, totalTime;
    bool isRunning, toturalLevel = true;

    /// <summary>A bit for each fragment that is no part of a formed word.</summary>
    int unused;

    /// <summary>The one bubble that the lesson lets the player tap.</summary>
    int firstLevelCurrentIndex;

    public override bool IsPauseIgnored => !isRunning;

    public override bool IsTimed => true;

    public override void Build(SceneObject field)
    {
        screen = new(field, OnBubbleClick);
        Facts.Tell("lives", () => remainLives);
        Facts.Tell("chosen", () => chosen.Select(index => currentLevel.Elements[index]));
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin)
    {
        if (!isRunning || !toWin && !toturalLevel || screen.IsMoving)
            return [];

        var way = currentLevel.RequiredWords.SelectMany(word => currentLevel.WaysToSpell(word, unused))
            .FirstOrDefault(way => way.Take(chosen.Count).SequenceEqual(chosen));
        return [screen.PlaceOf(toturalLevel ? firstLevelCurrentIndex : way?[chosen.Count] ?? chosen[^1])];
    }

    protected override void StartLevel()
    {
        var row = data.Row(currentLevelIndex++);
        currentLevel = toturalLevel && MinigameFiles.Lesson<Lesson>("word-bubbles") is var (category, words)
            ? new(category, words)
            : data.Generate(row);
        chosen.Clear();
        timer = row.TimeLength;
        totalTime = row.TimeLength;
        isRunning = true;
        unused = (1 << currentLevel.Elements.Count) - 1;
        firstLevelCurrentIndex = 0;
        screen.StartLevel(currentLevel);
        screen.Head.Lives.UpdateLivesDisplay(remainLives);
        if (toturalLevel)
            screen.PointTo(0);
    }

    protected override void OnUpdate()
    {
        if (!isRunning)
            return;

        timer -= Stage.Clock.Delta;
        screen.Head.ShowTime(Math.Max(timer, 0) / totalTime, fillsUp: true);
        if (timer <= 0)
            Run(GameOver());
    }

    void OnBubbleClick(int index)
    {
        if (!isRunning || toturalLevel && index != firstLevelCurrentIndex)
            return;

        if (chosen.Remove(index))
            MinigameAudioController.PlayButtonSound(2);
        else
        {
            if (chosen.Count == WordBubblesLevel.Slots)
                chosen.Clear();
            chosen.Add(index);
            MinigameAudioController.PlayStep("Bubble", chosen.Count - 1);
        }

        screen.UpdateChosenBubblesUI(chosen);
        ValidWord();
        if (toturalLevel)
            screen.PointTo(++firstLevelCurrentIndex);
    }

    void ValidWord()
    {
        var word = string.Concat(chosen.Select(index => currentLevel.Elements[index]));
        if (!currentLevel.IsQulify(word))
            return;

        screen.Burst([.. chosen], word);
        chosen.ForEach(index => unused &= ~(1 << index));
        chosen.Clear();
        if (currentLevel.IsComplete)
            Run(LevelComplete());
    }

    IEnumerator LevelComplete()
    {
        Host.CountLevel();
        isRunning = false;
        toturalLevel = false;
        screen.PointTo(null);
        yield return Wait.Seconds(0.5);
        MinigameAudioController.PlayGameSpecificSound("Win");
        screen.Verdict.Show(right: true);
        yield return Wait.Seconds(EndSeconds - 0.5);
        if (!Win())
            StartLevel();
    }

    /// <summary>
    /// Ends a level when the time is up. If the player has a try left, another level of the same difficulty follows.
    /// Tries are never given back.
    /// </summary>
    IEnumerator GameOver()
    {
        isRunning = false;
        MinigameAudioController.PlayGameSpecificSound("Lose");
        screen.BlowAway();
        yield return Wait.Seconds(EndSeconds);
        if (remainLives == 0)
        {
            Lose();
            yield break;
        }

        remainLives--;
        currentLevelIndex--;
        StartLevel();
    }
}
