using System.Text.Json;
using System.Text.Json.Nodes;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Server;

namespace Glyphora.Client.Tests;

public sealed class ShippedEventsTests : GameFixture
{
    static readonly JsonDocumentOptions Lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    protected override IEnumerable<Feature> Features => Client.Features.All.Features;

    [Fact]
    public void Each_event_of_the_main_feed_is_of_a_type_that_a_feature_handles()
    {
        var tunings = Path.GetDirectoryName(Arguments.FindTuning("shipped"))!;
        Assert.Empty(
            from file in Directory.GetFiles(tunings, "*.json", SearchOption.AllDirectories)
            from entry in JsonNode.Parse(File.ReadAllText(file), null, Lenient)!["events"]?.AsObject() ?? []
            let type = $"{entry.Value!["type"]}"
            where entry.Value["feed"] == null && !TavroEventsController.TypeLookup.ContainsKey(type)
            select $"{Path.GetFileName(file)}: {type}");
    }
}
