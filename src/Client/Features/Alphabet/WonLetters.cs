using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// Letters that the player has won or bought instead of collecting them on the board. They don't go into the box, but
/// are stored until the player keeps their draw.
/// </summary>
public sealed class WonLetters
{
    readonly string key;

    WonLetters(string key) => this.key = key;

    /// <summary>Letters from the chests that are opened with keys.</summary>
    public static WonLetters OfKeys { get; } = new("ab_key_letters");

    public static WonLetters OfPurchase { get; } = new("ab_bought_letters");

    public IReadOnlyList<string> Letters => [.. Stored.Select(won => won.Letter)];

    List<Won> Stored
    {
        get => Json.Read<List<Won>>(CPlayerPrefs.GetString(key, "[]")) ?? [];
        set => CPlayerPrefs.SetString(key, Json.Write(value));
    }

    public void Add(Rarity rarity, int count) => Stored = [.. Stored, .. Roll(rarity, count)];

    /// <summary>Replaces the letters by as many others of the same rarities.</summary>
    public void RerollLetters() =>
        Stored = [.. Stored.CountBy(won => won.Rarity).SelectMany(kind => Roll(kind.Key, kind.Value))];

    public void Clear() => Stored = [];

    /// <returns>False if there are no letters to draw, or the player doesn't have the feature.</returns>
    public bool Show(bool showNext = true)
    {
        if (!IsAvailable || Stored.Count == 0)
            return false;

        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZAlphabetCollectionBoxPopup>(showNext)?.SetupUIFor(this);
        return true;
    }

    static IEnumerable<Won> Roll(Rarity rarity, int count) => Alphabet2Manager.Instance?
        .RollLettersForRarity(rarity, count).Select(letter => new Won(rarity, letter)) ?? [];

    sealed record Won(Rarity Rarity, string Letter);
}
