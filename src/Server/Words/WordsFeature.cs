/*
 * Answers requests for a word's meaning from one WordBook, made when the routes are set up and
 * shared by all requests.
 */
using System.Text.Json.Nodes;

namespace Glyphora.Server.Words;

/// <summary>What words mean.</summary>
static class WordsFeature
{
    public static void Plug(Backend server)
    {
        var book = new WordBook(server.Arguments.Definitions);
        server.Routes.MapGet("/api/word/definitions/{word}", (string word) =>
        {
            var reply = new JsonObject { ["data_flush"] = false };
            // The book compares bytes, so case matters: "Fox" is sought as "fox", and its answer
            // names the lookup "FOX".
            if (book.Find(word.ToLowerInvariant()) is not { } meaning)
                return Reply.Refusal(reply);

            reply["definition"] = new JsonObject
            {
                ["lookup"] = word.ToUpperInvariant(),
                ["lexical_category"] = meaning.Category,
                ["definition"] = meaning.Definition,
            };
            return Reply.Success(reply);
        });
    }
}
