using System.Text.Json.Nodes;
using Glyphora.Player;
using Glyphora.Server;

namespace Glyphora.Bench;

/// <summary>A server that nobody plays on, which says whether it takes a tuning.</summary>
sealed class Examiner : IDisposable
{
    readonly Profile data = new(null);
    readonly HttpClient client = new();
    readonly GameServer server;
    readonly string file;
    bool isRefused;

    /// <param name="below">The tunings over which the one in question is laid.</param>
    public Examiner(IEnumerable<string> below)
    {
        file = Path.Combine(data.Folder, "tried.json");
        File.WriteAllText(file, "{}");
        var arguments = new Arguments
        {
            Port = 0, WithParent = true, Data = data.Folder,
            Tunings = [Arguments.FindTuning("shipped"), .. below, file],
        };
        server = GameServer.Start(arguments, TimeProvider.System, _ => isRefused = true).GetAwaiter().GetResult();
    }

    public bool Takes(JsonNode tuning)
    {
        File.WriteAllText(file, $"{tuning}");
        isRefused = false;
        client.GetAsync(server.Address).Wait(); // before it answers, it looks for a new tuning
        return !isRefused;
    }

    public void Dispose()
    {
        server.DisposeAsync().AsTask().Wait();
        client.Dispose();
        data.Dispose();
    }
}
