/*
 * Checks SettingsStore against real files in a temporary folder. What a test saves through one
 * store is read back through another built on the same path, so the values come from the disk and
 * not from memory. xUnit makes a new instance of the class for each case, which gives each one an
 * empty folder, and Dispose deletes it.
 */
namespace Glyphora.Engine.Tests;

public sealed class SettingsStoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    string FilePath => Path.Combine(folder, "settings.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void What_was_saved_comes_back_with_its_type()
    {
        var store = new SettingsStore(FilePath);
        store.SetInt("level", -7);
        // 0.1 has no exact binary form and infinity is no JSON number, so the equal checks below
        // fail on any loss in writing or reading.
        store.SetFloat("volume", 0.1f);
        store.SetFloat("endless", float.PositiveInfinity);
        store.SetString("name", "Ærø \"Ö\"\n🍎");
        store.Save();
        store.SetInt("unsaved", 1);

        var again = new SettingsStore(FilePath);
        Assert.Equal(-7, again.GetInt("level"));
        Assert.Equal(0.1f, again.GetFloat("volume"));
        Assert.Equal(float.PositiveInfinity, again.GetFloat("endless"));
        Assert.Equal("Ærø \"Ö\"\n🍎", again.GetString("name"));
        Assert.False(again.HasKey("unsaved"));

        // A read of another type gives the default.
        Assert.Equal("none", again.GetString("level", "none"));
        Assert.Equal(5, again.GetInt("name", 5));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"ints\":{\"level\":3")]
    [InlineData("\0\0\0\0\0\0")]
    [InlineData("{\"ints\":{\"level\":\"x\"}}")]
    public void A_damaged_file_falls_back_to_the_copy_before_it(string damage)
    {
        var store = new SettingsStore(FilePath);
        store.SetInt("level", 1);
        store.Save();
        // The second save turns the first file into the copy before it, so level is 2 in the file
        // and 1 in the copy.
        store.SetInt("level", 2);
        store.Save();
        File.WriteAllText(FilePath, damage);

        _ = new Stage();
        var told = new List<string>();
        // The handler comes before the store because the damage is told while the constructor
        // runs: told is checked before a value is read.
        Log.Written += (_, text, _) => told.Add(text);
        var again = new SettingsStore(FilePath);
        Assert.Contains(FilePath, Assert.Single(told));
        Assert.Equal(1, again.GetInt("level"));

        // The first save after that must not put the damaged file in the good copy's place.
        again.SetInt("level", 3);
        again.Save();
        File.WriteAllText(FilePath, damage);
        // The copy still holds 1 and not 3. No save follows the second damage, so building a store
        // is enough to put the bad file aside under a name of its own.
        Assert.Equal(1, new SettingsStore(FilePath).GetInt("level"));
        Assert.Equal([damage, damage], Directory.GetFiles(folder, "*.damaged-*").Select(File.ReadAllText));
    }

    [Theory]
    [InlineData("")]
    [InlineData(".previous")]
    public void Nothing_is_written_beside_a_file_that_cannot_be_opened(string ending)
    {
        // A directory of that name exists but can't be opened as a file. GetFiles below lists no
        // directories, so this one doesn't count.
        Directory.CreateDirectory(FilePath + ending);
        var store = new SettingsStore(FilePath);
        store.SetInt("level", 1);
        Assert.Throws<IOException>(store.Save);
        Assert.Empty(Directory.GetFiles(folder));
    }

    [Fact]
    public async Task Saves_in_the_background_end_with_the_newest()
    {
        var store = new SettingsStore(FilePath);
        var saves = new List<Task>();
        for (var i = 1; i <= 50; i++)
        {
            store.SetInt("level", i);
            saves.Add(store.SaveInBackground());
        }

        await Task.WhenAll(saves);
        Assert.Equal(50, new SettingsStore(FilePath).GetInt("level"));
    }

    [Fact]
    public void A_failed_save_reaches_the_caller_and_the_next_one_works()
    {
        var store = new SettingsStore(FilePath);
        Directory.CreateDirectory(FilePath + ".new");
        Assert.ThrowsAny<Exception>(store.Save);
        var saves = Enumerable.Range(0, 20).Select(_ => store.SaveInBackground()).ToList();
        // Waits until the background saves are over. IsFaulted is false for a task that still
        // runs, so the check below needs this.
        store.FinishSaves();
        Assert.All(saves, save => Assert.True(save.IsFaulted));

        Directory.Delete(FilePath + ".new");
        store.SetInt("level", 4);
        store.Save();
        Assert.Equal(4, new SettingsStore(FilePath).GetInt("level"));
    }
}
