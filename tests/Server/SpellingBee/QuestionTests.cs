/*
 * Reads the spelling questions as a game would, batch after batch, and checks their order, their
 * numbering and the requests that are refused. The expected values rest on a round of 400 words,
 * after which the same words return.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

public class QuestionTests
{
    const string Route = "/api/minigames?v=1&type=spelling_bee&question=";

    [Fact]
    public async Task Questions_begin_short_and_come_again_in_another_order()
    {
        await using var server = await TestServer.Start();
        List<JsonNode> all = [];
        // Each request starts at the number after the last one received, so a gap or overlap
        // between batches shows up in the ids below.
        while (all.Count < 800)
            all.AddRange((await server.Get(Route + (all.Count + 1)))["questions"]!.AsArray()!);

        Assert.Equal(Enumerable.Range(1, all.Count), all.Select(question => (int)question["id"]!));
        var (first, second) = (Words(all[..400]), Words(all[400..800]));
        // The sort is stable and keeps duplicates, so this one equality proves both that lengths
        // never fall and that no word comes twice.
        Assert.Equal(first.OrderBy(word => word.Length), first.Distinct());
        Assert.NotEqual(first, second);
        Assert.Equal(first.Order(), second.Order());
        Assert.All(all, question => Assert.Matches(@"^[\w-]+\.png$", $"{question["img"]}"));

        static List<string> Words(List<JsonNode> questions) => [.. questions.Select(question => $"{question["ca"]}")];
    }

    [Fact]
    public async Task A_bad_number_type_or_language_is_refused()
    {
        await using var server = await TestServer.Start();
        // In turn: no number, one below the first, no number at all, one far too large, and an
        // unknown type.
        string[] paths = [Route, Route + 0, Route + "x", Route + int.MaxValue, "/api/minigames?question=1&type=x"];
        foreach (var path in paths)
            Assert.Equal(HttpStatusCode.BadRequest, (await server.Send("GET", path)).Status);
        Assert.Equal(HttpStatusCode.BadRequest, (await server.Send("GET", Route + 1, language: "it")).Status);
    }
}
