namespace Glyphora.Client;

/// <summary>
/// Tells news from old answers, which may come in any order. Of two answers, the one to the later question holds. What
/// was asked before a change of ours says nothing about what has changed.
/// </summary>
public sealed class Newest
{
    int asked, taken;

    /// <summary>A question leaves.</summary>
    /// <returns>Its turn, for <see cref="Takes"/>.</returns>
    public int Ask() => ++asked;

    /// <summary>The player has changed what the questions are about.</summary>
    public void Change() => taken = asked;

    /// <summary>Whether this answer is news. Those to earlier questions aren't from now on.</summary>
    public bool Takes(int turn)
    {
        var isNews = turn > taken;
        if (isNews)
            taken = turn;
        return isNews;
    }
}
