namespace Glyphora.Server.Members;

/// <summary>
/// A game repeats a post of points until it hears the answer, so the same may come many times. No post comes again once
/// a later one of its kind has come, so each player's latest are all that has to be remembered.
/// </summary>
static class Posts
{
    public const string Table = """
        CREATE TABLE IF NOT EXISTS posts (
            number INTEGER PRIMARY KEY, player INTEGER NOT NULL, post TEXT NOT NULL, UNIQUE (player, post));
        CREATE INDEX IF NOT EXISTS posts_by_player ON posts (player);
        """;

    const int Largest = 100_000, LongestId = 64, Remembered = 1000;

    /// <summary>
    /// How many points a post brings: those that it names when its id "post" comes for the first time, and 0 after
    /// that.
    /// </summary>
    public static int Points(Records records, Player player, Body body, string name = "points", int least = 0)
    {
        var points = body.Number(name, least, Largest);
        return IsNew(records, player, body) ? points : 0;
    }

    /// <summary>Whether the id "post" comes for the first time. A post without an id is always new.</summary>
    public static bool IsNew(Records records, Player player, Body body)
    {
        if (!body.Has("post"))
            return true;

        if (body.Text("post") is not { Length: > 0 and <= LongestId } id)
            throw Wrong.Request($"A post's id has 1 to {LongestId} characters");
        if (records.Execute("INSERT OR IGNORE INTO posts (player, post) VALUES ($1, $2)", player.Id, id) == 0)
            return false;

        records.Execute(
            "DELETE FROM posts WHERE player = $1 AND number <= " +
            "(SELECT number FROM posts WHERE player = $1 ORDER BY number DESC LIMIT 1 OFFSET $2)",
            player.Id, Remembered);
        return true;
    }
}
