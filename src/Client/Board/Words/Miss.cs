namespace Glyphora.Client;

/// <summary>The judgement of a word that is neither on the board nor a new extra word.</summary>
/// <param name="Shakes">Whether the word shakes to show that it is wrong.</param>
/// <param name="NotInLevel">If above 0, a message says that the level has no words with this number of letters.</param>
/// <param name="IsInvalid">Whether the word counts as wrong, and ends the streak.</param>
/// <param name="BreaksChain">Whether the word ends the row of right words that brings praise.</param>
public readonly record struct Miss(bool Shakes, int NotInLevel, bool IsInvalid, bool BreaksChain)
{
    /// <param name="isExtra">Whether the word belongs to the level, but was found before.</param>
    /// <param name="isRealWord">Whether the word exists, though not in this level.</param>
    /// <param name="shortestAnswer">How long the shortest word on the board is.</param>
    /// <param name="isLenient">Whether short words that exist don't count as wrong.</param>
    public static Miss Judge(int length, bool isExtra, bool isRealWord, int shortestAnswer, bool isLenient)
    {
        if (isLenient && length == 2)
            return new(!isRealWord, isRealWord ? 2 : 0, IsInvalid: false, BreaksChain: false);

        if (isLenient && length <= 3 && shortestAnswer >= 4)
            return new(!isRealWord, isRealWord ? 3 : 0, IsInvalid: length > 1, BreaksChain: true);

        return new(Shakes: true, 0, IsInvalid: length >= 3 && !isExtra, BreaksChain: true);
    }
}
