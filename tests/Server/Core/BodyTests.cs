/*
 * Checks that Body.Number reads a whole number from 0 up to `most`, sent as a JSON number or as a
 * string, and otherwise throws with status 400.
 */
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Glyphora.Server.Tests;

public class BodyTests
{
    [Theory]
    [InlineData("3", 3)]
    [InlineData("\"0\"", 0)]
    [InlineData("4", null)]
    [InlineData("-1", null)]
    [InlineData("1.5", null)]
    [InlineData("[1]", null)]
    [InlineData("null", null)]
    public void A_number_is_whole_and_within_its_bounds(string sent, int? read)
    {
        // The text null parses to a null node, so here "stars" is present but has no value.
        var body = new Body(new JsonObject { ["stars"] = JsonNode.Parse(sent) });
        if (read != null)
            Assert.Equal(read, body.Number("stars", most: 3));
        else
            Assert.Equal(400, Assert.Throws<BadHttpRequestException>(() => body.Number("stars", most: 3)).StatusCode);
    }
}
