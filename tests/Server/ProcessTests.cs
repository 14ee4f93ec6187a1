using System.Diagnostics;
using System.Net.Http.Json;
using System.Text.Json.Nodes;

namespace Glyphora.Server.Tests;

/// <summary>The program as the game starts it.</summary>
public sealed class ProcessTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("glyphora-server-").FullName;
    readonly HttpClient client = new() { DefaultRequestHeaders = { { "X-Device", "phone" } } };

    [Fact]
    public async Task A_killed_server_has_every_record_it_took()
    {
        using (var server = Start(out var address))
        {
            for (var level = 1; level <= 20; level++)
                (await Upload(address, level)).EnsureSuccessStatusCode();
            server.Kill();
            server.WaitForExit();
        }

        using (var server = Start(out var address))
        {
            var reply = await client.PostAsJsonAsync($"{address}/api/users", new { device = "phone" });
            Assert.Equal("20", $"{(await reply.Content.ReadFromJsonAsync<JsonObject>())!["user"]!["level"]}");
            server.Kill();
            server.WaitForExit();
        }
    }

    [Fact]
    public async Task It_ends_with_the_game()
    {
        using var server = Start(out var address, "--with-parent");
        Assert.Equal("127.0.0.1", new Uri(address).Host);

        server.StandardInput.Close();
        await server.WaitForExitAsync().WaitAsync(TimeSpan.FromMinutes(1));
        Assert.Equal(0, server.ExitCode);
    }

    [Fact]
    public async Task A_damaged_database_is_put_aside()
    {
        File.WriteAllText(Path.Combine(folder, "players.db"), new string('x', 5000));
        using var server = Start(out var address);
        (await Upload(address, 3)).EnsureSuccessStatusCode();
        Assert.Single(Directory.GetFiles(folder, "players.db.damaged-*"));
        server.Kill();
        server.WaitForExit();
    }

    [Theory]
    [InlineData("--port")]
    [InlineData("--port", "many")]
    [InlineData("--colour", "red")]
    public void Arguments_it_does_not_know_are_refused(params string[] arguments) =>
        Assert.Null(Arguments.Read(arguments));

    [Fact]
    public async Task An_empty_value_is_refused_in_a_sentence()
    {
        string[] arguments = [typeof(GameServer).Assembly.Location, "--data", ""];
        using var server = Process.Start(new ProcessStartInfo("dotnet", arguments)
        {
            RedirectStandardError = true,
        })!;
        Assert.Equal("--data needs a value.", (await server.StandardError.ReadToEndAsync()).Trim());
        await server.WaitForExitAsync();
        Assert.Equal(2, server.ExitCode);
    }

    public void Dispose()
    {
        client.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    Task<HttpResponseMessage> Upload(string address, int level) => client.PutAsJsonAsync(
        $"{address}/api/users/5", new { device = "phone", user = new { level = $"{level}" } });

    Process Start(out string address, params string[] more)
    {
        var program = typeof(GameServer).Assembly.Location;
        var server = Process.Start(new ProcessStartInfo("dotnet", [program, "--port", "0", "--data", folder, .. more])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        address = server.StandardOutput.ReadLine()!.Split(' ')[^1];
        return server;
    }
}
