namespace Glyphora.Client;

/// <summary>What becomes of a word that is neither on the board nor a new extra word.</summary>
/// <param name="Shakes">It is refused before the player's eyes.</param>
/// <param name="NotInLevel">Above 0: tells kindly that the level has no words of so many letters.</param>
/// <param name="IsInvalid">It counts as wrong: the streak ends.</param>
/// <param name="BreaksChain">The row of right words, which brings praise, ends.</param>
public readonly record struct Miss(bool Shakes, int NotInLevel, bool IsInvalid, bool BreaksChain)
{
    /// <param name="isExtra">It belongs to the level, but was found before.</param>
    /// <param name="isRealWord">It is a word, though not one of this level.</param>
    /// <param name="shortestAnswer">How long the shortest word on the board is.</param>
    /// <param name="isLenient">Short words that exist aren't held against the player.</param>
    public static Miss Judge(int length, bool isExtra, bool isRealWord, int shortestAnswer, bool isLenient)
    {
        if (isLenient && length == 2)
            return new(!isRealWord, isRealWord ? 2 : 0, IsInvalid: false, BreaksChain: false);

        if (isLenient && length <= 3 && shortestAnswer >= 4)
            return new(!isRealWord, isRealWord ? 3 : 0, IsInvalid: length > 1, BreaksChain: true);

        return new(Shakes: true, 0, IsInvalid: length >= 3 && !isExtra, BreaksChain: true);
    }
}
