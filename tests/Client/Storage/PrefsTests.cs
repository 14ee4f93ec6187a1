/*
 * Checks how settings get to the disk and back: plain ones in Stage.Settings, enciphered ones
 * through CPlayerPrefs, lists and points, and whole records whose changes are noticed without a
 * call to save. Each test has a temporary folder of its own, in which Start opens a stage; a
 * second Start there plays a restart. Values are written by an explicit save or at the end of a
 * frame. After a frame, FinishSaves comes before a test looks into the file, and a new
 * SettingsStore then reads what is really there.
 */
using System.Numerics;
using SkiaSharp;

namespace Glyphora.Client.Tests;

public sealed class PrefsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public PrefsTests() => Start();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// The new stage takes the place of the last one and learns from the folder what was saved, so
    /// a test that wants to see its values again saves them first.
    /// </summary>
    void Start() => new Stage().RememberIn(folder);

    [Fact]
    public void Protected_values_survive_a_restart_and_cannot_be_read_in_the_file()
    {
        CPlayerPrefs.SetString("token", "a secret Ö");
        CPlayerPrefs.SetInt("tries", 2);
        CPlayerPrefs.SetLong("long", long.MinValue);
        CPlayerPrefs.SetFloat("part", 0.1f);
        CPlayerPrefs.SetDouble("double", Math.PI);
        Stage.Settings.Save();
        Assert.DoesNotContain("secret", File.ReadAllText(Path.Combine(folder, "settings.json")));

        Start();
        Assert.Equal("a secret Ö", CPlayerPrefs.GetString("token"));
        Assert.Equal(2, CPlayerPrefs.GetInt("tries"));
        // A number can be read as text too, but "2" is no truth value, so the next line gets
        // false.
        Assert.Equal("2", CPlayerPrefs.GetString("tries"));
        Assert.False(CPlayerPrefs.GetBool("tries"));
        Assert.Equal(long.MinValue, CPlayerPrefs.GetLong("long"));
        Assert.Equal(0.1f, CPlayerPrefs.GetFloat("part"));
        Assert.Equal(Math.PI, CPlayerPrefs.GetDouble("double"));

        CPlayerPrefs.DeleteKey("tries");
        Assert.Equal(9, CPlayerPrefs.GetInt("tries", 9));
        Assert.True(CPlayerPrefs.GetBool("tries", true));
    }

    [Fact]
    public void What_cannot_be_deciphered_gives_the_default()
    {
        CPlayerPrefs.SetInt("coins", 5);
        // The text itself is enciphered properly, but under the name coins. Under another name it
        // must not give 5, or values could be swapped between keys.
        Stage.Settings.SetString("other", Stage.Settings.GetString("coins")); // copied from another key
        Stage.Settings.SetString("plain", "5");
        Stage.Settings.SetInt("number", 5);

        // The default is -1 for the number and true for the truth value, so neither can be
        // mistaken for a 5 that was read or for a plain false.
        foreach (var key in new[] { "other", "plain", "number" })
            Assert.Equal((-1, true), (CPlayerPrefs.GetInt(key, -1), CPlayerPrefs.GetBool(key, true)));
    }

    [Fact]
    public void The_secrets_belong_to_this_user_and_have_a_copy()
    {
        CPlayerPrefs.SetInt("coins", 5);
        Stage.Settings.Save();
        var secrets = Path.Combine(folder, "secrets.json");
        // Windows has no such file modes, and .NET throws there when asked for them.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(secrets));

        // With the secrets emptied, coins can be deciphered only with the help of the copy.
        File.WriteAllText(secrets, "");
        Start();
        Assert.Equal(5, CPlayerPrefs.GetInt("coins"));
    }

    [Fact]
    public void Lists_and_points_come_back()
    {
        var errors = 0;
        // Counts from the beginning, so an error in one of the round trips would spoil the 2
        // expected at the end as well.
        Log.Written += (level, _, _) => errors += level == LogLevel.Error ? 1 : 0;
        CryptoPlayerPrefsX.SetIntArray("ints", [1, -2]);
        CryptoPlayerPrefsX.SetVector2Array("ways", [new(1, 2), new(3, 4)]);
        CryptoPlayerPrefsX.SetVector3("place", new(1, 2, 3));
        CryptoPlayerPrefsX.SetColor("colour", new SKColorF(0.1f, 0.2f, 0.3f, 1));
        // Nine flags, one more than a byte holds, so that the last has to go into a second byte.
        bool[] flags = [true, false, false, true, false, false, false, false, true];
        CryptoPlayerPrefsX.SetBoolArray("flags", flags);

        Assert.Equal([1, -2], CryptoPlayerPrefsX.GetIntArray("ints"));
        Assert.Equal([new(1, 2), new(3, 4)], CryptoPlayerPrefsX.GetVector2Array("ways"));
        Assert.Equal(new(1, 2, 3), CryptoPlayerPrefsX.GetVector3("place"));
        Assert.Equal(new SKColorF(0.1f, 0.2f, 0.3f, 1), CryptoPlayerPrefsX.GetColor("colour"));
        Assert.Equal(flags, CryptoPlayerPrefsX.GetBoolArray("flags"));
        // As bits the nine flags take 2 bytes, which leaves 5 for what is stored beside them. With
        // a byte for each flag, the flags alone would be longer than 7.
        Assert.Equal(7, Convert.FromBase64String(CPlayerPrefs.GetString("flags")).Length);

        Assert.False(CryptoPlayerPrefsX.SetIntArray("none", []));
        Assert.Empty(CryptoPlayerPrefsX.GetFloatArray("ints")); // another kind of list
        Assert.Equal(Quaternion.Identity, CryptoPlayerPrefsX.GetQuaternion("place")); // too short
        // For a missing list the caller names the value and the length: 4, twice.
        Assert.Equal([4, 4], CryptoPlayerPrefsX.GetIntArray("missing", 4, 2));
        Assert.Equal(2, errors);
    }

    [Fact]
    public void Readable_lists_skip_what_does_not_belong_there()
    {
        // The number 7 becomes the text "7", and null is dropped rather than turned into an empty
        // text.
        Stage.Settings.SetString("texts", """["a", 7, null]""");
        Assert.Equal(["a", "7"], CryptoPlayerPrefsX.GetStringArray("texts"));

        PlayerPrefsExtension.SetIntArray("ints", [1, 2, 3]);
        Assert.Equal("1,2,3,", Stage.Settings.GetString("ints"));
        // Split at the commas this gives 1, x, nothing and 3. What isn't a number is left out, and
        // the reading goes on behind it.
        Stage.Settings.SetString("ints", "1,x,,3");
        Assert.Equal([1, 3], PlayerPrefsExtension.GetIntArray("ints"));
    }

    [Fact]
    public void A_frame_that_changes_something_ends_with_one_write()
    {
        var file = Path.Combine(folder, "settings.json");
        var record = new EasySaver(new Saved());
        // The record is asked when the frame collects its changes, so coins gets into the file
        // although nothing here sets it directly.
        Stage.One<PrefsSerializationManager>().Collecting += record.SoftSaveChanged;
        CPlayerPrefs.SetInt("secret", 3);
        Stage.Settings.SetInt("level", 3);
        Assert.False(File.Exists(file));

        Stage.Current.Frame(0.02);
        // The write may still be under way when the frame returns, so it is awaited before the
        // file is opened.
        Stage.Settings.FinishSaves();
        Assert.Equal((3, 5), (new SettingsStore(file).GetInt("level"), new SettingsStore(file).GetInt("coins")));
        // A .previous file is the sign of a second write here. The secret, the level and the coins
        // must therefore have gone to the disk together.
        Assert.False(File.Exists(file + ".previous"));

        // What is as it was isn't written again.
        CPlayerPrefs.SetInt("secret", 3);
        Stage.Settings.SetInt("level", 3);
        record.SoftSaveFull();
        PrefsSerializationManager.SavePlayerPrefs();
        // The level does become 4, but a change made in passing is no reason to write by itself.
        Stage.Settings.ChangeInPassing(() => Stage.Settings.SetInt("level", 4));
        Stage.Current.Frame(0.02);
        Stage.Settings.FinishSaves();
        Assert.False(File.Exists(file + ".previous"));
    }

    [Fact]
    public void A_save_that_the_disk_refuses_is_tried_again_and_awaited()
    {
        var file = Path.Combine(folder, "settings.json");
        // A folder with the name of the new file is in the way, so the save fails until the folder
        // is deleted.
        Directory.CreateDirectory(file + ".new");
        Stage.Settings.SetInt("level", 3);
        var isTold = false;
        Log.Written += (level, _, _) => isTold |= level == LogLevel.Error;
        // Taken before the first frame, so that it stands for the save that fails. It must stay
        // open after the error and complete once a later try succeeds.
        var saved = Stage.One<PrefsSerializationManager>().FrameSaved;
        PlayUntil(() => isTold);
        Assert.False(saved.IsCompleted);

        Directory.Delete(file + ".new");
        PlayUntil(() => saved.IsCompleted);
        Assert.True(File.Exists(file));

        // Plays frames of 0.02 seconds until the condition holds, and fails after 5000
        // milliseconds of real time. The number of frames isn't fixed, since the save takes its
        // own time.
        static void PlayUntil(Func<bool> isDone) => Assert.True(SpinWait.SpinUntil(() =>
        {
            Stage.Current.Frame(0.02);
            return isDone();
        }, 5000));
    }

    /// <summary>
    /// Has a member for each kind of change that must be noticed: plain and nullable values, texts,
    /// an array, a set, lists and dictionaries within each other, and a list behind a read-only
    /// interface.
    /// </summary>
    sealed class Trip
    {
        public int Day { get; set; }
        public int? Guests { get; set; }
        public string? Guide { get; set; }
        public DateTime? End { get; set; }
        public int[] Map { get; } = [1, 2];
        public HashSet<string> Seen { get; } = [];
        public List<Trip> Detours { get; } = [];
        public Dictionary<string, List<int>> Finds { get; } = new() { ["shells"] = [] };
        public IReadOnlyList<int> Route { get; } = new List<int>();
        /// <summary>
        /// The property's type has no members, while the object behind it has Tents. A change there
        /// is what the test calls beyond the property's type.
        /// </summary>
        public Stay Night { get; } = new Camp();
    }

    class Stay;

    sealed class Camp : Stay
    {
        public int Tents { get; set; }
    }

    [Fact]
    public void Whatever_changes_in_a_kept_record_is_on_the_disk_after_its_frame()
    {
        var file = Path.Combine(folder, "settings.json");
        _ = Stage.One<PrefsSerializationManager>();
        var trip = SavedRecords.Keep("trip", new Trip());
        // The order matters: a detour is added before its finds are touched, shells get a 7 and a
        // 0 before they are removed, and the guide is Ada before it is null. Each step must also
        // change the text. Swapping the map from [1, 2] to [2, 1] keeps its length and its
        // numbers, and guests go from null to 0, which are easily taken for the same.
        Action[] changes =
        [
            () => trip.Day++, () => trip.Guests = 0, () => trip.Guide = "Ada", () => trip.End = DateTime.MaxValue,
            () => (trip.Map[0], trip.Map[1]) = (2, 1), () => trip.Seen.Add("fox"), () => trip.Detours.Add(new()),
            () => trip.Detours[0].Finds["shells"].Add(7), () => trip.Finds["shells"].Add(0),
            () => trip.Finds.Remove("shells"), () => trip.Guide = null, () => trip.Detours.Clear(),
            () => ((List<int>)trip.Route).Add(3),
        ];
        foreach (var change in changes)
        {
            var before = Stage.Settings.GetString("trip");
            change();
            Stage.Current.Frame(0.02);
            Stage.Settings.FinishSaves();
            // Being different from before shows that the change was noticed, and being equal to
            // the whole record that nothing else was lost.
            Assert.NotEqual(before, new SettingsStore(file).GetString("trip"));
            Assert.Equal(Json.Write(trip), new SettingsStore(file).GetString("trip"));
        }

        // So does what a record has beyond its property's type, though it is up to its owner to write that.
        var saves = 0;
        // The same record is kept under a second name, with a function that counts instead of
        // writing. One call has come by the first CatchUp, and Tents brings the second.
        SavedRecords.Keep("night", trip, _ => saves++);
        Stage.Settings.CatchUp();
        ((Camp)trip.Night).Tents++;
        Stage.Settings.CatchUp();
        Assert.Equal(2, saves);

        // Who reads the setting doesn't have to wait for the frame's end, and the next record takes over from there.
        trip.Day = 5;
        // Reading the setting already gives day 5, without a frame in between. The record made
        // from it now owns the name, so day 6 in the old one must not reach the setting.
        var next = SavedRecords.Keep("trip", Json.Read<Trip>(Stage.Settings.GetString("trip"))!);
        trip.Day = 6;
        Assert.Equal(5, Json.Read<Trip>(Stage.Settings.GetString("trip"))!.Day);

        // A record that is still kept must not bring a deleted setting back when it changes.
        Stage.Settings.DeleteKey("trip");
        next.Day = 7;
        Stage.Current.Frame(0.02);
        Stage.Settings.FinishSaves();
        Assert.False(new SettingsStore(file).HasKey("trip"));
    }

    /// <summary>
    /// Unlike the read-only list in Trip, a read-only set is refused, even with an ordinary HashSet
    /// behind it.
    /// </summary>
    sealed class Loose
    {
        public IReadOnlySet<int> Some { get; } = new HashSet<int>();
    }

    /// <summary>
    /// The list sits inside a struct, where eggs could be added without the property of Nest being
    /// set.
    /// </summary>
    record struct Basket(List<int> Eggs);

    sealed class Nest
    {
        public Basket Basket { get; set; }
    }

    sealed class Hidden
    {
        /// <summary>
        /// Next changes this field, but no property shows it, so a look at the properties would
        /// find nothing new.
        /// </summary>
        int count;

        public int Next() => ++count;
    }

    [Fact]
    public void A_record_whose_changes_would_be_missed_is_refused()
    {
        // .NET throws this exception when a static initializer fails, so the refusal comes from
        // one. It runs once for a type, and later uses of that type fail the same way.
        Assert.Throws<TypeInitializationException>(() => SavedRecords.Keep("loose", new Loose()));
        Assert.Throws<TypeInitializationException>(() => SavedRecords.Keep("hidden", new Hidden()));
        Assert.Throws<TypeInitializationException>(() => SavedRecords.Keep("struct", new Nest()));
    }

    class Base
    {
        [SoftSaved("base")]
        readonly int hidden = 1;

        public int Unused => hidden;
    }

    sealed class Saved : Base
    {
        [SoftSaved("coins", highPrioritySave: true), HardSaved("c")]
        public int Coins = 5;

        [SoftSaved("flag")]
        public bool Flag = true;

        [SoftSaved("list"), HardSaved("l")]
        public IReadOnlyList<int> List { get; } = [1, 2];

        [SoftSaved("none")]
        public string? None { get; }
    }

    [Fact]
    public void Tagged_members_are_saved_by_their_type()
    {
        var saver = new EasySaver(new Saved());
        // The lite save takes coins, which has high priority, and leaves the flag for the full
        // one.
        saver.SoftSaveLite();
        Assert.Equal(5, Stage.Settings.GetInt("coins"));
        Assert.False(Stage.Settings.HasKey("flag"));

        saver.SoftSaveFull();
        Assert.Equal("True", Stage.Settings.GetString("flag"));
        Assert.Equal("[1,2]", Stage.Settings.GetString("list"));
        // A null is saved as an empty text. If the key were missing, the default "missing" would
        // come back instead.
        Assert.Equal("", Stage.Settings.GetString("none", "missing"));
        Assert.Equal(1, Stage.Settings.GetInt("base"));

        var record = new Dictionary<string, object?>();
        saver.AddHardSavesToDictionary(record);
        // Hard saves go by their own names, c and l, and are text even for the number 5. Members
        // without that tag stay out.
        Assert.Equal(new Dictionary<string, object?> { ["c"] = "5", ["l"] = "[1,2]" }, record);
    }

    [Fact]
    public void A_disk_that_takes_nothing_is_told_once_until_a_save_succeeds()
    {
        var blocked = Path.Combine(folder, "profile");
        // A file has the name of the folder that the stage wants to use, so nothing can be saved
        // until it is deleted.
        File.WriteAllText(blocked, "a file where the folder should be");
        new Stage().RememberIn(blocked);
        var told = 0;
        Log.Written += (_, _, _) => told++;

        PrefsSerializationManager.SaveNow();
        PrefsSerializationManager.SaveNow();
        Assert.Equal(1, told);

        CPlayerPrefs.SetInt("coins", 5);
        File.Delete(blocked);
        // With the file gone the folder can be made. The count stays at 1, as a success isn't
        // reported, and the new stage below finds the coins that were set meanwhile.
        PrefsSerializationManager.SaveNow();
        Assert.Equal(1, told);
        new Stage().RememberIn(blocked);
        Assert.Equal(5, CPlayerPrefs.GetInt("coins"));
    }
}
