using System.Text.Json;

namespace Glyphora.Minigames.WordQuiz;

public sealed record WordQuizLevel(string Word, string Definition) : IQuizLevel
{
    public int KeyboardLetterNum { get; set; }

    string IQuizLevel.Answer => Word;

    /// <summary>
    /// Reads the levels. A row holds the word, an item that isn't used, and the definition, which may be split at its
    /// commas.
    /// </summary>
    public static List<WordQuizLevel> Parse(string wordData) => [.. Rows(wordData).Select(row =>
    {
        var definition = row.Length == 3 ? row[2] : string.Join(',', row[2..]).Replace("\"", "");
        return new WordQuizLevel(row[0].ToUpperInvariant(), definition.Replace("\t", "").Replace("\n", "").Trim());
    })];

    /// <summary>The rows of a list of puzzles. Rows with fewer than three items are left out.</summary>
    public static IEnumerable<string[]> Rows(string wordData)
    {
        foreach (var row in Json.Read<JsonElement[][]>(wordData)!)
        {
            if (row.Length >= 3)
                yield return [.. row.Select(item => item.ToString())];
            else
                Log.Error($"The puzzle [{string.Join(", ", row)}] is incomplete.");
        }
    }

    public override string ToString() =>
        $"Word: {Word} | Definition: {Definition} | KeyboardLetterNum | {KeyboardLetterNum}";
}
