namespace Glyphora.Server.Members;

/// <summary>A game repeats a post of points until it hears the answer, so the same may come many times.</summary>
static class Posts
{
    const int Largest = 100_000, LongestId = 64;

    /// <summary>What a post brings: its number the first time that its id "post" comes, and after that 0.</summary>
    public static int Points(Records records, Player player, Body body, string name = "points", int least = 0)
    {
        var points = body.Number(name, least, Largest);
        if (!body.Has("post"))
            return points;

        return body.Text("post") is { Length: > 0 and <= LongestId } id
            ? records.Once(player, $"post {id}") ? points : 0
            : throw Wrong.Request($"A post's id has 1 to {LongestId} characters");
    }
}
