using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>Answers that the game reads. It reads none whose status isn't 200.</summary>
static class Reply
{
    public static JsonObject Success(JsonObject? reply = null) => With(true, reply ?? []);

    /// <summary>No to a proper request, such as one with the wrong code.</summary>
    public static JsonObject Refusal(JsonObject? reply = null) => With(false, reply ?? []);

    static JsonObject With(bool success, JsonObject reply)
    {
        reply.Insert(0, "success", success);
        return reply;
    }
}

/// <summary>Thrown at a request that a sound game never sends. Its transaction is undone.</summary>
static class Wrong
{
    public static BadHttpRequestException Request(string why) => new(why, StatusCodes.Status400BadRequest);

    public static BadHttpRequestException Forbidden(string why) => new(why, StatusCodes.Status403Forbidden);

    public static BadHttpRequestException Unknown(string why) => new(why, StatusCodes.Status404NotFound);
}
