namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>The words of a pack. Each level is made from one of them.</summary>
public sealed class CategoryPackWordBank
{
    public List<string> AllWordsList { get; } = [];

    public int Size => AllWordsList.Count;

    /// <summary>
    /// Reads a table with a column for each pack. Its first line has the packs' ids; the second line and the first
    /// column are for the people who edit it.
    /// </summary>
    public static Dictionary<int, CategoryPackWordBank> Read(string table)
    {
        var banks = new Dictionary<int, CategoryPackWordBank>();
        var lines = table.Replace("\r", "").Split('\n').Select(line => line.Split(',')[1..]).ToList();
        var packs = lines[0].Select(cell => int.TryParse(cell, out var id) ? id : (int?)null).ToList();
        foreach (var id in packs.OfType<int>())
            banks[id] = new();

        foreach (var (column, cell) in lines.Skip(2).SelectMany(cells => cells.Index()))
        {
            if (cell.Trim().ToUpperInvariant() is not { Length: > 0 } word)
                continue;
            if (packs.ElementAtOrDefault(column) is not { } id)
            {
                Log.Error($"The packs' word {word} stands in a column without a pack; the rest is not read.");
                break;
            }

            banks[id].AllWordsList.Add(word);
        }

        return banks;
    }
}
