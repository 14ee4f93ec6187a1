using Glyphora.Client.Levels;

namespace Glyphora.Client.Board;

/// <summary>Counts the words found in a row, and pays golden apples for them.</summary>
public sealed class WordStreak : MonoSingleton<WordStreak>
{
    int currentStreak;

    public static int CurrentStreak => Instance?.currentStreak ?? 0;

    protected override void OnStart()
    {
        if (WordRegion.Instance is not { } board || LevelContext.Current.IsPlayingDailyChallenge)
            return;

        board.OnValidWordSubmitted.Add(Count);
        board.OnInvalidWordSubmitted.Add(_ => currentStreak = 0);
        board.OnLevelComplete.Add(_ => currentStreak = 0);
    }

    void Count(WordSubmitted word)
    {
        if (!word.IsExtra)
            currentStreak++;
        GoldenApplesManager.CreditBalance(word.IsExtra ? 1 : currentStreak, "Gameplay", skipTracking: true);
    }
}
