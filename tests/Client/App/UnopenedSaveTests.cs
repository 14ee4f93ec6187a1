/*
 * Runs the game three times on one profile folder: the first run writes a save, the second meets
 * save files that it can't open, and the third must find the level and device id of the first. The
 * bytes read before the second run show whether it wrote over anything.
 */
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>The real game, on a day when it may not read its files.</summary>
public class UnopenedSaveTests
{
    [Theory]
    [InlineData("settings.json*")]
    [InlineData("secrets.json*")]
    [InlineData("se*.json*")]
    public void The_player_is_told_and_finds_all_as_it_was_on_a_better_day(string files)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Give("level", 12);
        session.Start();
        session.Pass(8);
        var device = App.Player.Uuid;
        PrefsSerializationManager.SaveNow();
        session.Kill();

        // To an administrator no file is forbidden, but one that another program holds is.
        var saved = Directory.GetFiles(profile.Folder, files).ToDictionary(path => path, File.ReadAllBytes);
        // ToList opens the files now; a lazy query would leave them free during the start.
        var held = saved.Keys.Select(path => File.Open(path, FileMode.Open, FileAccess.Read, FileShare.None)).ToList();
        session.Start();
        var isTold = session.PassUntil(() => session.Eyes.Texts.Any(text => text.Contains("can't be opened")), 20);
        held.ForEach(file => file.Dispose());
        // The files are free again, so level 50 would reach them if the session still saved.
        App.Player.Level = 50;
        App.Player.SaveState();
        ServerHandler.Instance.RequestDataFlush();
        session.Pass(1);
        PrefsSerializationManager.SaveNow();
        session.Kill();
        Assert.All(saved, file => Assert.Equal(file.Value, File.ReadAllBytes(file.Key)));
        Assert.True(isTold);

        session.Start();
        session.Pass(8);
        Assert.Equal((12, device), (App.Player.Level, App.Player.Uuid));
    }
}
