namespace Glyphora.Client;

/// <param name="Id">The server counts a post with this id once, however often it comes.</param>
public sealed record PointsPost(string Id, int Points);

/// <summary>
/// Points that the server must count exactly once, whatever becomes of a request or of the game. One post is under way
/// at a time. It is stored, and repeated unchanged until the server has it; what is won meanwhile waits for the next.
/// </summary>
/// <param name="key">Where the points are stored.</param>
/// <param name="send">Sends a post, and ends with <see cref="Acknowledge"/> or <see cref="Fail"/>.</param>
public sealed class CountedPoints(string key, Action<PointsPost> send)
{
    /// <summary>The server takes no more at once.</summary>
    const int LargestPost = 100_000;

    readonly string postKey = $"{key}_post";
    bool isUnderWay, isMoreDue;

    /// <summary>All that the server has not acknowledged, with those that are under way.</summary>
    public int Cached
    {
        get => Stage.Settings.GetInt(key);
        private set
        {
            if (value > 0)
                Stage.Settings.SetInt(key, value);
            else
                Stage.Settings.DeleteKey(key); // each cup has a key of its own
            PrefsSerializationManager.SavePlayerPrefs();
        }
    }

    /// <summary>A post has left, and its answer is awaited.</summary>
    public bool IsUnanswered => isUnderWay && Unanswered != null;

    PointsPost? Unanswered =>
        Json.Read<PointsPost>(Stage.Settings.GetString(postKey)) is { Id.Length: > 0, Points: > 0 } post ? post : null;

    public void Add(int points)
    {
        if (points != 0)
            Cached = ((decimal)Cached + points).Whole();
    }

    /// <summary>Sends all that is cached: now, or as soon as the earlier post is acknowledged.</summary>
    public void Post()
    {
        isMoreDue = isUnderWay;
        if (isUnderWay || Cached < 1)
            return;

        isUnderWay = true;
        var post = Unanswered ?? new($"{Guid.NewGuid():N}", Math.Min(Cached, LargestPost));
        isMoreDue = Cached > post.Points;
        Stage.Settings.SetString(postKey, Json.Write(post));
        send(post);
    }

    /// <summary>The server has counted the post, or will never take it.</summary>
    public void Acknowledge()
    {
        Cached -= Unanswered?.Points ?? 0;
        Stage.Settings.DeleteKey(postKey);
        isUnderWay = false;
        if (isMoreDue)
            Post();
    }

    /// <summary>The same post goes again with the next <see cref="Post"/>.</summary>
    public void Fail() => isUnderWay = false;
}
