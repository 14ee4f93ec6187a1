/*
 * Loads the book catalogue from a tab-separated text resource and answers lookups by SKU, rarity
 * and collection. The static properties reach one Catalogue through Stage.One; it parses the table
 * when it is created and builds each grouping at its first use. The library logic draws prizes,
 * packs and shelf books from these groupings, and turns stored SKUs back into books through
 * BookInfos. The prize choices for the first books of chapters come from the game's settings, or
 * from a built-in table if those are missing or malformed.
 */
using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Library;

/// <summary>
/// The order carries meaning: ReadBook casts a position in BookRarityShorthand to this enum, so
/// both must list the rarities alike, and packs compare with &lt; Rare.
/// </summary>
public enum BookRarity { Common, Uncommon, Rare, SuperRare }

/// <summary>How the catalogue writes a <see cref="BookRarity"/>.</summary>
public enum BookRarityShorthand { C, U, R, SR }

public sealed record BookInfo(string SKU, string Title, string Author, BookRarity Rarity, string Collection)
{
    /// <summary>The name of the figure on the cover.</summary>
    [JsonIgnore]
    public string Emblem { get; init; } = "";

    public override string ToString() => Json.Write(this);
}

/// <param name="LibraryValue">What each copy adds to the score.</param>
/// <param name="FreeBookChance">How likely a book of this rarity is drawn, in percent.</param>
public sealed record BookEconInfo(BookRarity Rarity, int LibraryValue, int GoldenAppleCost, int FreeBookChance);

/// <summary>The catalogue of all books.</summary>
public static class BookList
{
    const string Resource = "game/features/library/books";

    /// <summary>
    /// The row index is the number of finished books of chapters, so a new player gets row 0 with
    /// its single book. Past the last row, GetBookChoices rolls random books instead.
    /// </summary>
    static readonly string[][] FirstChoices =
    [
        ["6BC460A2C24A2E1FE7B56092B7208446"],
        ["7E46BE65620D0C1CB6C91C992308070B", "47755AE67981C7ADFD8FF224A5D83C47", "6F7E745DAD0787EF7DDA0997A578A52B"],
        ["C55215698B92BB80396AA30221BDFD31", "1FE43F3F347A67378DCE8B83E77C09A8", "71A3F905D1E16D988F95153ACBEFE65A"],
        ["A0306D3E7FF0AD822EE5030957BA2FA5", "DC76AF05354D1033B73A9BB7E767E9D4", "19B3D0337AAF6B912BA05D9F2A420415"],
        ["9242E7B21E6BFD8D115D7D8D949462AC", "E6B7C23C609AAB4755F660FEC0F8229D", "B2D1D2348DCC240995A64CCB668997CD"],
        ["57AD2DFD5C2D84407B0E003798898161", "BD73D7DFC1BE32A7977E21A741EE6C03", "7B41E30047BF7A94261F3BDE66CA78A1"],
    ];

    sealed class Catalogue
    {
        public readonly OrderedDictionary<string, BookInfo> Books = Read(Stage.Resources.Text(Resource));

        /// <summary>
        /// Built once and then shared, so callers must not change the lists. A rarity without books
        /// has no key, and drawing a book of that rarity would throw.
        /// </summary>
        public Dictionary<BookRarity, List<BookInfo>> ByRarity =>
            field ??= Books.Values.GroupBy(book => book.Rarity).ToDictionary(all => all.Key, all => all.ToList());

        public Dictionary<string, List<BookInfo>> ByCollection => field ??= GroupBookInfosByCollection(Books.Values);
    }

    public static IReadOnlyDictionary<string, BookInfo> BookInfos => Stage.One<Catalogue>().Books;

    public static IReadOnlyList<BookInfo> BookInfosList => Stage.One<Catalogue>().Books.Values;

    public static IReadOnlyDictionary<BookRarity, List<BookInfo>> BooksByRarity => Stage.One<Catalogue>().ByRarity;

    public static IReadOnlyDictionary<string, List<BookInfo>> BooksByCollection => Stage.One<Catalogue>().ByCollection;

    /// <summary>
    /// The prizes from which the player can choose for each of the first books of chapters. The server may name others.
    /// </summary>
    public static string[][] BookOptionsSkus =>
        App.GetGameEcon().GameplayKnobs.GetJsonDictionary("tl")?.GetList("b_s") is { Count: > 0 } rows &&
        rows.All(row => row is List<object?> skus && skus.All(sku => sku is string))
            ? [.. rows.Cast<List<object?>>().Select(row => row.Cast<string>().ToArray())]
            : FirstChoices;

    public static Dictionary<string, List<BookInfo>> GroupBookInfosByCollection(IEnumerable<BookInfo> books) =>
        books.GroupBy(book => book.Collection).ToDictionary(all => all.Key, all => all.ToList());

    /// <summary>The name of a collection that the player reads.</summary>
    public static string NameOf(string collection) =>
        Texts.Say($"collection_{collection.ToLowerInvariant().Replace(' ', '_')}", collection);

    /// <summary>
    /// Blank lines go before Skip(1), so the first line with text is taken as the header.
    /// </summary>
    static OrderedDictionary<string, BookInfo> Read(string table)
    {
        var books = new OrderedDictionary<string, BookInfo>();
        foreach (var line in table.Replace("\r", "").Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1))
        {
            // A repeated SKU keeps its first book; a bad line is logged and the rest still load.
            if (ReadBook(line.Split('\t')) is not { } book || !books.TryAdd(book.SKU, book))
                Log.Error($"The catalogue of books can't use the line \"{line}\".");
        }

        return books;
    }

    /// <summary>
    /// Needs five columns; a sixth, if present, becomes the Emblem. The rarity must match a
    /// shorthand name exactly: "R" is at index 2, which gives Rare.
    /// </summary>
    static BookInfo? ReadBook(string[] columns) =>
        columns is [var sku, var title, var author, var rarity, var collection, .. var more] &&
        Enum.GetNames<BookRarityShorthand>().IndexOf(rarity) is >= 0 and var number
            ? new(sku, title, author, (BookRarity)number, collection) { Emblem = more.FirstOrDefault() ?? "" }
            : null;
}
