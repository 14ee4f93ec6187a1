/*
 * Turns the built-in tables into JSON and reads that JSON back as lists of packages by scheme key.
 * StoreConfig calls CompileJsonTxt when it is asked for definitions and holds none; GetJsonList
 * parses them once and keeps the lists in the shared state. The multiplier methods serve
 * NewTables, which scales the coins before the text is written.
 */
using Package = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Store;

// Makes and reads the package text, from which the modular store sells.
public static partial class PackagesManager
{
    /// <summary>A list of the text, or its packages of one category. Null when the text has no such list.</summary>
    public static List<Package>? GetJsonList(string packageScheme, string category = "")
    {
        Our.Text ??= (Json.ReadObject(StoreConfig.Current.PackageDefinitionsJson) ?? []).ToDictionary(
            scheme => scheme.Key, scheme => (scheme.Value as List<object?> ?? []).OfType<Package>().ToList());
        var list = Our.Text.GetValueOrDefault(packageScheme);
        return category == ""
            ? list
            : list?.FindAll(package => new JsonDictionary(package).GetString("category").Contains(category));
    }

    /// <summary>Writes the text from the built-in tables.</summary>
    public static string CompileJsonTxt()
    {
        // Fresh tables, because the loop writes into their rows, and the rows in the shared state
        // must not get these keys.
        var tables = NewTables();
        var config = StoreConfig.Current;
        foreach (var kind in Kinds)
        {
            foreach (var row in kind.Table(tables))
            {
                var id = $"{row[ID]}";
                row["sku"] = config.GetSku(id);
                row["platform"] = "both";
                if (kind.Category != null)
                    row["category"] = kind.Category;
                row.And(config.PackageAdditions.GetValueOrDefault(id));
            }
        }

        return Json.Write(Kinds.ToDictionary(kind => kind.SchemeKey, kind => kind.Table(tables)), indented: true);
    }

    public static decimal GetCreditPackMultiplierForGame() => App.Game switch
    {
        GameNames.Plimsett or GameNames.Nimbrel => 5,
        GameNames.Ostrelle or GameNames.Fallowmere or GameNames.Saffrenook => 1,
        _ => 10,
    };

    /// <summary>
    /// Multiplies in place, so a second run on the same rows would multiply again: 240 coins at 5
    /// become 1200, then 6000. A row without coins gets 0.
    /// </summary>
    static void TransformCreditPacks(List<Package> creditPacks, decimal multiplier)
    {
        foreach (var pack in creditPacks)
            pack[CREDITS] = new JsonDictionary(pack).GetDecimal(CREDITS, 0) * multiplier;
    }
}
