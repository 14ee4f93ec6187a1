namespace Glyphora.Client;

/// <param name="Id">The server counts a post with this id once, however often it comes.</param>
public sealed record PointsPost(string Id, int Points);

/// <summary>
/// Points that the server must count exactly once, whatever becomes of a request or of the game. One post is under way
/// at a time. It is stored, and repeated unchanged until the server has it; what is won meanwhile waits for the next.
/// </summary>
/// <param name="key">The key under which the points are stored.</param>
/// <param name="send">Sends a post, and calls <see cref="Acknowledge"/> or <see cref="Fail"/> in the end.</param>
public sealed class CountedPoints(string key, Action<PointsPost> send)
{
    /// <summary>The most points that the server takes at once.</summary>
    const int LargestPost = 100_000;

    readonly string postKey = $"{key}_post";
    bool isUnderWay, isMoreDue;

    /// <summary>All points that the server hasn't acknowledged, including those that are under way.</summary>
    public int Cached
    {
        get => Stage.Settings.GetInt(key);
        private set
        {
            if (value > 0)
                Stage.Settings.SetInt(key, value);
            else
                Stage.Settings.DeleteKey(key); // each cup has its own key, and old ones would pile up
        }
    }

    /// <summary>Whether a post was sent and its answer is awaited.</summary>
    public bool IsUnanswered => isUnderWay && Unanswered != null;

    PointsPost? Unanswered =>
        Json.Read<PointsPost>(Stage.Settings.GetString(postKey)) is { Id.Length: > 0, Points: > 0 } post ? post : null;

    public void Add(int points)
    {
        if (points != 0)
            Cached = ((decimal)Cached + points).Whole();
    }

    /// <summary>Sends all cached points: now, or as soon as the earlier post is acknowledged.</summary>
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

    /// <summary>Called when the server has counted the post, or will never take it.</summary>
    public void Acknowledge()
    {
        // A restart before the next save would repeat the post, and the server wouldn't count it again.
        Stage.Settings.ChangeInPassing(() =>
        {
            Cached -= Unanswered?.Points ?? 0;
            Stage.Settings.DeleteKey(postKey);
        });
        isUnderWay = false;
        if (isMoreDue)
            Post();
    }

    /// <summary>Called when no answer came. The next <see cref="Post"/> sends the same post again.</summary>
    public void Fail() => isUnderWay = false;
}
