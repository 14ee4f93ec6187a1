using System.Text.Encodings.Web;
using System.Text.Json;

namespace Glyphora.Engine;

/// <summary>
/// What the game keeps between runs: whole numbers, floats and texts by key, in one readable file. Writes stay in
/// memory until a save. A save never leaves half a file: it writes a new one, which then takes the old one's place in
/// one step. The old one is kept as a copy to fall back on. Other users of the machine can read neither of them. A
/// damaged file is kept under another name. A file that can't be opened may still be good, so the store writes nothing
/// at all then.
/// </summary>
public sealed class SettingsStore
{
    static readonly JsonWriterOptions Layout = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Indented = true,
    };

    readonly Dictionary<string, object> values = [];
    readonly Dictionary<string, Action> followers = [];
    readonly string? path;
    Task saving = Task.CompletedTask;
    byte[]? waiting;

    /// <summary>A store that forgets: nothing it holds outlives the process.</summary>
    public SettingsStore()
    {
    }

    public SettingsStore(string path)
    {
        this.path = path;
        _ = TryRead(path) || TryRead(Previous);
    }

    /// <summary>Raised when a save is on the disk, on the thread that wrote it.</summary>
    public event Action? Written;

    /// <summary>
    /// Whether there is a file that could not be opened. Every save fails then, so that the next start can try to open
    /// it again.
    /// </summary>
    public bool IsUnopened { get; private set; }

    /// <summary>The number of changes so far. Storing a value that is already there doesn't count.</summary>
    public int Changes { get; private set; }

    /// <summary>Everything that is stored: whole numbers, floats and texts.</summary>
    public IReadOnlyDictionary<string, object> All
    {
        get
        {
            CatchUp();
            return values;
        }
    }

    string Previous => path + ".previous";

    public int GetInt(string key, int defaultValue = 0) => Get(key, defaultValue);
    public float GetFloat(string key, float defaultValue = 0) => Get(key, defaultValue);
    public string GetString(string key, string defaultValue = "") => Get(key, defaultValue);

    public void SetInt(string key, int value) => Set(key, value);
    public void SetFloat(string key, float value) => Set(key, value);
    public void SetString(string key, string value) => Set(key, value);

    public bool HasKey(string key)
    {
        CatchUp(key);
        return values.ContainsKey(key);
    }

    public void DeleteKey(string key)
    {
        followers.Remove(key);
        Changes += values.Remove(key) ? 1 : 0;
    }

    public void DeleteAll()
    {
        followers.Clear();
        values.Clear();
        Changes++;
    }

    /// <summary>
    /// Changes settings, but leaves it to the next change to have them saved. Until then a restart finds them as they
    /// were.
    /// </summary>
    public void ChangeInPassing(Action change)
    {
        var before = Changes;
        change();
        Changes = before;
    }

    /// <summary>
    /// Lets a setting follow something in memory, until it is deleted or follows something else.
    /// </summary>
    /// <param name="store">
    /// Stores what has changed. It is called whenever the setting is read, and by <see cref="CatchUp()"/>.
    /// </param>
    public void Follow(string key, Action store) => followers[key] = store;

    /// <summary>Stores the changes of all that settings follow. It is called every frame.</summary>
    public void CatchUp()
    {
        foreach (var (_, store) in followers)
            store();
    }

    /// <summary>Saves everything, and returns when it is on the disk.</summary>
    public void Save()
    {
        CatchUp();
        FinishSaves();
        if (path != null)
            Write(Text(values));
    }

    /// <summary>
    /// Writes others in place of these, and returns when they are on the disk. In memory, these stay: the others are
    /// for the game's next start.
    /// </summary>
    public void SaveInstead(IReadOnlyDictionary<string, object> others)
    {
        FinishSaves();
        if (path != null)
            Write(Text(others));
    }

    /// <summary>Takes everything as it is now and writes it while the game goes on.</summary>
    public Task SaveInBackground()
    {
        if (path == null)
            return Task.CompletedTask;

        // While one save writes, at most one waits. It takes along whatever is saved until its turn comes.
        if (Interlocked.Exchange(ref waiting, Text(values)) == null)
            saving = saving.ContinueWith(_ => Write(Interlocked.Exchange(ref waiting, null)!), TaskScheduler.Default);
        return saving;
    }

    /// <summary>Waits for the saves in the background, however they end.</summary>
    public void FinishSaves() => saving.ContinueWith(_ => { }, TaskScheduler.Default).Wait();

    T Get<T>(string key, T defaultValue)
    {
        CatchUp(key);
        return values.TryGetValue(key, out var value) && value is T held ? held : defaultValue;
    }

    void CatchUp(string key)
    {
        if (followers.TryGetValue(key, out var store))
            store();
    }

    void Set<T>(string key, T value) where T : notnull
    {
        if (values.TryGetValue(key, out var old) && old is T held && EqualityComparer<T>.Default.Equals(held, value))
            return;

        values[key] = value;
        Changes++;
    }

    static byte[] Text(IReadOnlyDictionary<string, object> all)
    {
        using var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, Layout))
        {
            json.WriteStartObject();
            WriteSection<int>(json, all, "ints", json.WriteNumber);
            WriteSection<float>(json, all, "floats", (key, value) => json.WriteString(key, value.ToString()));
            WriteSection<string>(json, all, "texts", json.WriteString);
            json.WriteEndObject();
        }

        return text.ToArray();
    }

    static void WriteSection<T>(
        Utf8JsonWriter json, IReadOnlyDictionary<string, object> all, string name, Action<string, T> write)
    {
        json.WriteStartObject(name);
        foreach (var (key, value) in all)
        {
            if (value is T held)
                write(key, held);
        }

        json.WriteEndObject();
    }

    void Write(byte[] text)
    {
        if (IsUnopened)
            throw new IOException($"{path} could not be opened at the start, and is left as it is.");

        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path!))!);
        var beside = path + ".new";
        using (var stream = OpenForThisUser(beside))
        {
            stream.Write(text);
            stream.Flush(flushToDisk: true);
        }

        PutInPlace(beside);
        Written?.Invoke();
    }

    /// <summary>
    /// Renames the new file. Windows refuses that while another program looks at the old one, as a virus scanner does
    /// for a moment.
    /// </summary>
    void PutInPlace(string beside)
    {
        for (var tries = OperatingSystem.IsWindows() ? 20 : 1; ; tries--)
        {
            try
            {
                if (File.Exists(path))
                    File.Replace(beside, path, Previous);
                else
                    File.Move(beside, path!, overwrite: true);
                return;
            }
            catch (Exception e) when (tries > 1 && e is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(25);
            }
        }
    }

    static FileStream OpenForThisUser(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    bool TryRead(string from)
    {
        try
        {
            if (TryTake(File.ReadAllBytes(from)))
                return true;

            var aside = Enumerable.Range(1, int.MaxValue).Select(number => $"{from}.damaged-{number}")
                .First(name => !Path.Exists(name));
            File.Move(from, aside);
            Log.Warning($"{from} is damaged, and is kept as {aside}.");
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            // nothing was saved there yet
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            IsUnopened = true;
            Log.Warning($"{from} can't be opened, and nothing is saved over it: {e.Message}");
        }

        return false;
    }

    bool TryTake(byte[] text)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            foreach (var entry in json.RootElement.GetProperty("ints").EnumerateObject())
                values[entry.Name] = entry.Value.GetInt32();
            foreach (var entry in json.RootElement.GetProperty("floats").EnumerateObject())
                values[entry.Name] = float.Parse(entry.Value.GetString()!);
            foreach (var entry in json.RootElement.GetProperty("texts").EnumerateObject())
                values[entry.Name] = entry.Value.GetString()!;
            return true;
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException
            or KeyNotFoundException or ArgumentNullException)
        {
            values.Clear();
            return false;
        }
    }
}
