namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>Decides where the key lies on the board, and what its tips say.</summary>
public static class KeyToRichesTile
{
    public const string Picture = "old-key";

    /// <summary>
    /// Chooses a word for the key. Among the words of the most common length, it is the middle one; the key lies in its
    /// middle. If two lengths are equally common, the longer words are taken.
    /// </summary>
    /// <param name="lengths">The lengths of the free lines, in the order of the board.</param>
    /// <returns>The index in that list, and the index of the cell.</returns>
    public static (int Line, int Cell)? Choose(IEnumerable<int> lengths) =>
        lengths.Index().GroupBy(line => line.Item, line => line.Index)
            .MaxBy(lines => (lines.Count(), lines.Key)) is { } commonest
            ? (commonest.ElementAt((commonest.Count() - 1) / 2), (commonest.Key - 1) / 2)
            : null;

    /// <returns>Null if the board has no such cell.</returns>
    public static LinePickup? Lay(WordRegion board, int line, int cell)
    {
        var key = LinePickup.Lay(board, line, cell, new Artwork { Name = Picture });
        key?.StepsOnLetters = true;
        return key;
    }

    public static string FlyoutText(bool isFtux, int keysMissing) => isFtux
        ? Texts.Say("key_riches_ftux_tooltip", "Identify words to collect Keys")
        : string.Format(
            keysMissing < 2
                ? Texts.Say("key_riches_next_single", "{0} Key until next reward!")
                : Texts.Say("key_riches_next_plural", "{0} Keys until next reward!"),
            keysMissing);
}
