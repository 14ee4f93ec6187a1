namespace Glyphora.Client;

/// <summary>The texts on a hint button.</summary>
/// <param name="Price">The text on the lower edge; empty when tokens pay.</param>
/// <param name="Tokens">The number on the corner; empty when there are none.</param>
public readonly record struct HintTag(string Price, string Tokens)
{
    const int MostShown = 99;

    /// <param name="free">The word "FREE" if the next hint is a gift; null otherwise.</param>
    public static HintTag Of(int tokens, string price, string? free) => tokens < 1
        ? new(free ?? price, "")
        : new(free ?? "", tokens > MostShown ? $"{MostShown}+" : $"{tokens}");
}
