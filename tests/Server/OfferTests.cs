using Microsoft.Extensions.Logging;

namespace Glyphora.Server.Tests;

public class OfferTests
{
    [Fact]
    public async Task An_edit_is_seen_at_once_and_a_broken_one_changes_nothing()
    {
        await using var server = await TestServer.Start("""{ "settings": { "quick_play": { "q_p": false } } }""");
        Assert.Equal("""{"quick_play":{"q_p":false}}""", (await server.Get("/api/settings/7")).ToJsonString());

        server.Write("product.json", """{ "settings": { "quick_play": { "q_p": true } } } // switched on""");
        Assert.Equal("""{"quick_play":{"q_p":true}}""", (await server.Get("/api/settings/7")).ToJsonString());

        server.Write("product.json", """{ "settings": { "quick_play": """);
        Assert.Equal("""{"quick_play":{"q_p":true}}""", (await server.Get("/api/settings/7")).ToJsonString());
    }

    [Theory]
    [InlineData("{ broken")]
    [InlineData("""{ "setings": {} }""")]
    [InlineData("""{ "settings": { "quick_play": true } }""")]
    [InlineData("""{ "awards": [{ "kind": "credits" }] }""")]
    [InlineData(null)] // no such file
    public void A_broken_file_is_reported_once(string? text)
    {
        var path = Path.GetTempFileName();
        File.Delete(path);
        if (text != null)
            File.WriteAllText(path, text);

        var log = new CountingLogger();
        var file = new ProductFile(path, log);
        Assert.Empty(file.Current.Settings);
        Assert.Empty(file.Current.Settings);
        Assert.Equal(1, log.Lines);
        File.Delete(path);
    }

    [Fact]
    public void The_games_own_file_is_whole()
    {
        var log = new CountingLogger();
        var product = new ProductFile(new Arguments().Knobs, log).Current;
        Assert.Equal(0, log.Lines);
        Assert.True(product.Knobs["word_gameplay"].GetPropertyCount() > 1); // the game reads no section with less
        Assert.NotEmpty(product.Settings);
    }

    [Fact]
    public async Task An_experiment_changes_the_settings_of_its_buckets_alone()
    {
        await using var server = await TestServer.Start("""
            {
              "settings": { "word_gameplay": { "hint_cost": 120, "mh_c": 300 } },
              "experiments": [
                { "id": "1", "name": "Cheap", "buckets": ["B"], "settings": { "word_gameplay": { "hint_cost": 60 } } },
                { "id": "2", "name": "Dear", "buckets": ["A"], "settings": { "word_gameplay": { "hint_cost": 200 } } },
              ],
            }
            """);
        var id = await server.NewPlayer(); // in bucket B

        var (inside, outside) = (await server.Get($"/api/settings/{id}"), await server.Get("/api/settings/7"));
        Assert.Equal("""{"word_gameplay":{"hint_cost":60,"mh_c":300}}""", inside.ToJsonString());
        Assert.Equal("""{"word_gameplay":{"hint_cost":120,"mh_c":300}}""", outside.ToJsonString());

        var told = await server.Get($"/api/settings/{id}?d=x");
        Assert.Equal("Cheap", $"{Assert.Single(told["debug_experiments"]!.AsArray())!["name"]}");
        Assert.Equal(2, (await server.Get($"/api/hacks/experiments/{id}?d=x"))["experiments"]!.AsArray().Count);
    }

    sealed class CountingLogger : ILogger
    {
        public int Lines { get; private set; }

        public void Log<T>(LogLevel level, EventId id, T state, Exception? error, Func<T, Exception?, string> format) =>
            Lines++;
        public bool IsEnabled(LogLevel level) => true;
        public IDisposable? BeginScope<T>(T state) where T : notnull => null;
    }
}
