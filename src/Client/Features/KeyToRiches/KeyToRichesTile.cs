namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>The key on the board: where it is laid, and what it says.</summary>
public static class KeyToRichesTile
{
    public const string Picture = "old-key";

    /// <summary>In the middle of the middle one of the words of the commonest length; of two, the longer.</summary>
    /// <param name="lengths">Of the lines that are free, in the order of the board.</param>
    /// <returns>The place in that list, and the cell.</returns>
    public static (int Line, int Cell)? Choose(IEnumerable<int> lengths) =>
        lengths.Index().GroupBy(line => line.Item, line => line.Index)
            .MaxBy(lines => (lines.Count(), lines.Key)) is { } commonest
            ? (commonest.ElementAt((commonest.Count() - 1) / 2), (commonest.Key - 1) / 2)
            : null;

    /// <returns>Null when the board has no such place.</returns>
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
