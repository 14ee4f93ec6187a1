/*
 * Reads two text resources for one language when it is constructed: the word lists as JSON, and a
 * table with a letter and its frequency on each line. A table line that can't be read is logged
 * and left out, and the rest still loads.
 */
using System.Globalization;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>The collections of one language, and how often each letter comes.</summary>
public sealed class AlphabetData
{
    const string Folder = "game/features/alphabet";

    public AlphabetData(string language)
    {
        Language = language;
        var resources = Stage.Resources;
        AlphabetCollections =
            Json.Read<Dictionary<int, List<string>>>(resources.Text($"{Folder}/alphabet_collection_{language}")) ?? [];
        foreach (var line in resources.Text($"{Folder}/alphabet_rarity_{language}").Split('\n'))
        {
            // A line needs exactly two columns: "a", a tab and "8.2" store 8.2 under "A". The
            // invariant culture reads the point as a decimal point on every device, and a repeated
            // letter overwrites the earlier number.
            if (line.Split('\t') is [var letter, var number] &&
                float.TryParse(number, CultureInfo.InvariantCulture, out var frequency))
                AlphabetLetterData[letter.ToUpperInvariant()] = frequency;
            else if (line.Trim() != "")
                Log.Error($"The alphabet's rarities in \"{language}\" have a line that can't be read: {line}");
        }
    }

    public string Language { get; }

    /// <summary>The words of each collection. Collections are numbered from 0 without gaps.</summary>
    public Dictionary<int, List<string>> AlphabetCollections { get; }

    public OrderedDictionary<string, float> AlphabetLetterData { get; } = [];

    public bool HasDataLoaded => AlphabetCollections.Count > 0 && AlphabetLetterData.Count > 0;
}
