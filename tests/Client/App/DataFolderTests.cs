namespace Glyphora.Client.Tests;

/// <summary>What the game keeps besides its settings.</summary>
public sealed class DataFolderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void One_copy_of_the_game_runs_at_a_time()
    {
        var patience = TimeSpan.FromSeconds(0.1);
        using (var first = FolderClaim.Take(folder, patience))
        {
            Assert.NotNull(first);
            Assert.False(first.HearsCall());
            Assert.Null(FolderClaim.Take(folder, patience));
            Assert.True(first.HearsCall());
            Assert.False(first.HearsCall());
        }

        using var next = FolderClaim.Take(folder, patience);
        Assert.NotNull(next);

        var blocked = Path.Combine(folder, "running", "profile"); // a file is in the way
        using var unsaved = FolderClaim.Take(blocked, patience);
        Assert.NotNull(unsaved);
    }

    [Fact]
    public void The_log_of_the_last_run_is_still_there()
    {
        new LogFile(folder).Write(LogLevel.Error, "It rained", new InvalidOperationException("on purpose"));
        new LogFile(folder).Write(LogLevel.Note, "It was dry", null);
        Assert.Contains("Error: It rained\nSystem.Inv", File.ReadAllText(Path.Combine(folder, "log.previous.txt")));
        Assert.EndsWith("Note: It was dry\n", File.ReadAllText(Path.Combine(folder, "log.txt")));
    }

    [Fact]
    public void The_server_knows_a_player_whose_settings_are_lost()
    {
        new Stage().RememberIn(folder);
        var device = App.Player.Uuid;
        Assert.NotEqual("", device);
        Assert.Empty(Directory.GetFiles(folder, "settings.json*"));

        new Stage().RememberIn(folder);
        Assert.Equal(device, App.Player.Uuid);
    }
}
