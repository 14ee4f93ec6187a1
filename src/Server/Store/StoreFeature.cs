using System.Text.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Store;

/// <summary>A layout of the store: its blocks in the short view, and in the full one.</summary>
sealed record Layout(string Id, Block[] Collapsed, Block[] Expanded);

/// <param name="Name">The same in both views.</param>
/// <param name="Header">Its title, if it has one.</param>
sealed record Block(string Id, string Name, Entry[] Skus, string Header = "");

/// <summary>A package in a block. Without a platform and a target it shows to nobody.</summary>
/// <param name="Price">Sorts the block "Coins".</param>
sealed record Entry(
    string UniqueId, string Platform = "", string Target = "", decimal Price = 0, string Id = "", string Name = "");

/// <summary>How the store is laid out. The game shows the layout "Main".</summary>
static class StoreFeature
{
    static readonly JsonSerializerOptions Names = new() { PropertyNamingPolicy = JsonNamingPolicy.SnakeCaseLower };

    public static void Plug(Backend server)
    {
        var layouts = server.Tuning.Section<Dictionary<string, Layout>>("modular_stores");

        server.Routes.MapGet("/api/modular_stores", () => Reply.Success(new()
        {
            ["modular_stores"] = Write(layouts().Select(layout => new { layout.Value.Id, Name = layout.Key })),
        }));

        server.Routes.MapGet("/api/modular_stores/{id}", (string id) =>
            layouts().FirstOrDefault(layout => layout.Value.Id == id) is (var name, { } found)
                ? Reply.Success(new()
                {
                    ["modular_store_id"] = id,
                    ["name"] = name,
                    ["configuration"] = Write(new { found.Collapsed, found.Expanded }),
                })
                : Reply.Refusal());
    }

    static JsonNode? Write(object value) => JsonSerializer.SerializeToNode(value, Names);
}
