/*
 * Checks what is kept in the data folder: the claim that lets one copy of the game run, the links
 * handed from copy to copy, the log and the device's id. FolderClaim.Take gives a claim, or null
 * when another copy holds the folder, and a late copy leaves its link there as a call. The holder
 * picks calls up with HearCalls and confirms them with Forget. The tests work in a temporary
 * folder that is deleted afterwards.
 */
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
            // The folder is taken, so this waits for 0.1 seconds and then gives up with null.
            Assert.Null(FolderClaim.Take(folder, patience, "glyphora://late"));
            Assert.Empty(first.HearCalls()); // the second copy has given up
        }

        // Disposing the first claim has freed the folder.
        using var next = FolderClaim.Take(folder, patience);
        Assert.NotNull(next);

        // The claim's file "running" can't serve as a folder too, so this path can't be created.
        // The game still gets a claim, and its own link comes out of HearCalls once.
        var blocked = Path.Combine(folder, "running", "profile"); // a file is in the way
        using var unsaved = FolderClaim.Take(blocked, patience, "glyphora://unsaved");
        Assert.Equal("glyphora://unsaved", Assert.Single(unsaved!.HearCalls()).Link);
        Assert.Empty(unsaved.HearCalls());
    }

    [Fact]
    public void The_game_starts_where_nothing_can_be_written()
    {
        Directory.CreateDirectory(Path.Combine(folder, "running")); // which can't be written to as a file
        // No patience at all, and still a claim instead of null: a folder that can't be written to
        // is not taken for a running copy.
        using var unsaved = FolderClaim.Take(folder, default, "glyphora://unsaved");
        Assert.Equal("glyphora://unsaved", Assert.Single(unsaved!.HearCalls()).Link);
    }

    [Fact]
    public async Task A_second_copy_hands_its_link_over_and_leaves()
    {
        using var first = FolderClaim.Take(folder, default, "glyphora://own")!;
        Assert.Equal("glyphora://own", Assert.Single(first.HearCalls()).Link);

        // Take blocks until the first copy has dealt with the link, so it has to run on another
        // thread. The link must arrive letter for letter, with %2B still encoded.
        var second = Task.Run(() => FolderClaim.Take(folder, TimeSpan.FromSeconds(20), "glyphora://a%2Bb"));
        var call = Assert.Single(await Hear(first));
        Assert.Equal("glyphora://a%2Bb", call.Link);
        Thread.Sleep(250);
        Assert.Empty(first.HearCalls()); // it comes once, though nobody has forgotten it yet

        // This releases the second copy, which ends with null because the first one has taken over
        // its link.
        first.Forget(call);
        Assert.Null(await second);
    }

    [Fact]
    public async Task A_link_that_an_ending_copy_leaves_alone_is_opened_by_the_next()
    {
        var first = FolderClaim.Take(folder, default)!;
        var second = Task.Run(() => FolderClaim.Take(folder, TimeSpan.FromSeconds(20), "glyphora://late"));
        // The first copy may leave only once the call lies in the folder. Otherwise the second
        // could find the folder free and never hand its link over.
        SpinWait.SpinUntil(() => Directory.GetFiles(folder, "called-*").Length > 0, TimeSpan.FromSeconds(20));
        first.Dispose();

        // Nobody has heard the call, so the waiting copy gets the folder itself and finds the link
        // there.
        using var next = await second;
        Assert.Equal("glyphora://late", Assert.Single(await Hear(next!)).Link);
    }

    [Fact]
    public void The_log_of_the_last_run_is_still_there()
    {
        new LogFile(folder).Write(LogLevel.Error, "It rained", new InvalidOperationException("on purpose"));
        // Making a second LogFile moves the first one's text to log.previous.txt. Neither is
        // closed, so a line has to be in the file as soon as Write returns.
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
        // No settings were saved, so the second stage can know the id only from something else in
        // the folder.
        Assert.Empty(Directory.GetFiles(folder, "settings.json*"));

        new Stage().RememberIn(folder);
        Assert.Equal(device, App.Player.Uuid);
    }

    static async Task<IReadOnlyList<FolderClaim.Call>> Hear(FolderClaim claim)
    {
        // Asks up to 200 times with 50 ms between, so it gives up after about 10 seconds. The
        // empty list then fails the caller's Assert.Single.
        for (var tries = 0; tries < 200; tries++)
        {
            if (claim.HearCalls() is { Count: > 0 } calls)
                return calls;
            await Task.Delay(50);
        }

        return [];
    }
}
