/*
 * Runs a server with two experiments for different buckets and reads the settings back over HTTP,
 * so that bucket choice and merging are tested together.
 */
namespace Glyphora.Server.Tests;

public class SettingsTests
{
    [Fact]
    public async Task An_experiment_changes_the_settings_of_its_buckets_alone()
    {
        // Each source has its own hint_cost, so 60, 120 or 200 tells which one won; mh_c stands
        // only in the base and shows that an experiment is merged key by key.
        await using var server = await TestServer.Start("""
            {
              "settings": { "word_gameplay": { "hint_cost": 120, "mh_c": 300 } },
              "experiments": [
                { "id": "1", "name": "Cheap", "buckets": ["B"], "settings": { "word_gameplay": { "hint_cost": 60 } } },
                { "id": "2", "name": "Dear", "buckets": ["A"], "settings": { "word_gameplay": { "hint_cost": 200 } } },
              ],
              "daily_challenge": { "allow_hacks": true },
            }
            """);
        var id = await server.NewPlayer(); // in bucket B

        // No player 7 was made here, so that id has no bucket and gets the base settings.
        var (inside, outside) = (await server.Get($"/api/settings/{id}"), await server.Get("/api/settings/7"));
        Assert.Equal("""{"word_gameplay":{"hint_cost":60,"mh_c":300}}""", inside.ToJsonString());
        Assert.Equal("""{"word_gameplay":{"hint_cost":120,"mh_c":300}}""", outside.ToJsonString());

        var told = await server.Get($"/api/settings/{id}?d=x");
        Assert.Equal("Cheap", $"{Assert.Single(told["debug_experiments"]!.AsArray())!["name"]}");
        Assert.Equal(2, (await server.Get($"/api/hacks/experiments/{id}?d=x"))["experiments"]!.AsArray().Count);
    }
}
