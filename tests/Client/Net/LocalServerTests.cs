/*
 * Runs the real server program through LocalServer and checks that the game reaches it and that it
 * closes its database. Each test sets Program before LocalServer.Start, then waits until the
 * player's id is no longer NoId, which shows that the server has answered. Both end with Quit and
 * wait until the side files of the database are gone.
 */
namespace Glyphora.Client.Tests;

[Collection(RealTime.Name)]
public sealed class LocalServerTests : GameFixture
{
    [Fact]
    public void The_game_starts_its_server_with_what_it_is_to_offer()
    {
        var tuning = Path.Combine(Stage.DataFolder, "fair.json");
        File.WriteAllText(tuning, """{ "settings": { "fair": { "en": true } } }""");
        var server = Stage.One<LocalServer>();
        server.Program = Path.Combine(AppContext.BaseDirectory, "Glyphora.Server");
        // The file offers only "fair", so "hints" in the reply must come from the other offer:
        // both are in force together.
        server.Arguments = ["--offer", "everything", "--offer", tuning];

        LocalServer.Start();
        InRealTime(() => App.Player.Id != Player.NoId);

        Dictionary<string, object?>? settings = null;
        App.NetworkManager.DoGet($"/api/settings/{App.Player.Id}", (_, reply) => settings = reply);
        InRealTime(() => settings != null);
        Assert.Contains("fair", settings!);
        Assert.Contains("hints", settings!);

        Stage.Current.Quit();
        Frames(1);
        InRealTime(() => Directory.GetFiles(server.DataFolder, "*.db-*").Length == 0); // its records are closed
    }

    [Fact]
    public void A_server_that_cannot_start_is_tried_again_until_it_can()
    {
        ExpectErrors("can't start");
        var server = Stage.One<LocalServer>();
        server.Program = Path.Combine(AppContext.BaseDirectory, "Glyphora.Server");
        // A file of that name keeps the folder from being created, so each start fails until the
        // file is deleted.
        File.WriteAllText(server.DataFolder, ""); // in the folder's place

        LocalServer.Start();
        InRealTime(() => Errors.Count > 0);
        var start = Stage.Clock.RealNow;
        InRealTime(() => Stage.Clock.RealNow > start + 100); // two or three more tries
        // The further tries fail as well, but only the first failure is logged.
        Assert.Single(Errors);

        File.Delete(server.DataFolder);
        InRealTime(() => App.Player.Id != Player.NoId);
        Stage.Current.Quit();
        Frames(1);
        InRealTime(() => Directory.GetFiles(server.DataFolder, "*.db-*").Length == 0);
    }
}
