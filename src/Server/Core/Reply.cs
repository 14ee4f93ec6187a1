using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>Answers to the game, which reads only those whose status is 200.</summary>
static class Reply
{
    public static JsonObject Success(JsonObject? reply = null) => With(true, reply ?? []);

    /// <summary>Refuses a valid request, such as one with the wrong code.</summary>
    public static JsonObject Refusal(JsonObject? reply = null) => With(false, reply ?? []);

    static JsonObject With(bool success, JsonObject reply)
    {
        reply.Insert(0, "success", success);
        return reply;
    }
}

/// <summary>
/// What is thrown at a request that a game without faults never sends. The request's transaction is undone.
/// </summary>
static class Wrong
{
    public static BadHttpRequestException Request(string why) => new(why, StatusCodes.Status400BadRequest);

    public static BadHttpRequestException Forbidden(string why) => new(why, StatusCodes.Status403Forbidden);

    public static BadHttpRequestException Unknown(string why) => new(why, StatusCodes.Status404NotFound);
}
