namespace Glyphora.Minigames.ImageQuiz;

/// <summary>Remembers which words of the quiz were played, by the numbers of their rows.</summary>
public sealed class QuizUserData
{
    public List<int> UsedLevels { get; private init; } = [];

    static string Key => MinigameFiles.Key("IMAGEQUIZ:usedLevels");

    public static QuizUserData Load()
    {
        var key = Key;
        return new()
        {
            UsedLevels = SavedRecords.Keep(
                key, PlainLists.GetInts(key).ToList(), rows => PlainLists.SetInts(key, rows)),
        };
    }
}
