namespace Glyphora.Client;

/// <summary>
/// Recognises outdated answers when several requests are under way, whose answers may come in any order. An answer is
/// outdated if a later request was answered before it, or if the player has made a change since it was asked for.
/// </summary>
public sealed class Newest
{
    int asked, taken;

    /// <summary>Notes that a request is sent.</summary>
    /// <returns>The number of this request, for <see cref="Takes"/>.</returns>
    public int Ask() => ++asked;

    /// <summary>
    /// Called when the player has changed something that the requests ask about. All answers that are under way are
    /// outdated then.
    /// </summary>
    public void Change() => taken = asked;

    /// <summary>
    /// Whether the answer to this request is up to date. If it is, answers to earlier requests are outdated from now
    /// on.
    /// </summary>
    public bool Takes(int turn)
    {
        var isNews = turn > taken;
        if (isNews)
            taken = turn;
        return isNews;
    }
}
