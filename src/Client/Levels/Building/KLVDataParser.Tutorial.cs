namespace Glyphora.Client;

// This part arranges the wheel in the first levels, which teach the first answer on the board and then the second.
public sealed partial class KLVDataParser
{
    const int LastTutorialLevel = 2;

    /// <summary>
    /// The places of the wheel in the order of the taught letters: those of the first two answers, then any others.
    /// </summary>
    public int[] GetIndexesForTutorialLevel(int level, int lettersSize, IReadOnlyList<string> lettersArray)
    {
        var places = Enumerable.Range(0, lettersSize).ToList();
        var ordered = new List<int>();
        if (level <= LastTutorialLevel)
        {
            foreach (var letter in TaughtAnswers().SelectMany(answer => answer))
            {
                var found = places.FindIndex(place => lettersArray[place] == letter.ToString());
                if (found < 0)
                    continue;
                ordered.Add(places[found]);
                places.RemoveAt(found);
            }
        }

        return [.. ordered, .. places];
    }

    /// <summary>
    /// Which places may be pressed. Until the first word is found, the tutorial allows the letters of the first
    /// answer only.
    /// </summary>
    public bool[] GetAllowedLetters(
        int level, int lettersSize, IReadOnlyList<string> lettersArray, IReadOnlyList<int> indexes)
    {
        var taught = TaughtAnswers().FirstOrDefault();
        if (level > LastTutorialLevel || taught is null || !Context.IsTutorialHoldingTheWheel)
            return [.. Enumerable.Repeat(true, lettersSize)];

        return [.. indexes.Select(place => taught.Contains(lettersArray[place]))];
    }

    static IEnumerable<string> TaughtAnswers() =>
        WordText.Split(PlayingLevel.GetLevel(GameplayMode.NormalProgression)?.Answers)
            .Take(2)
            .Select(answer => answer.TrimStart('*').ToUpperInvariant());
}
