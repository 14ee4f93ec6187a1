namespace Glyphora.Client;

/// <summary>
/// Writes the game's log to a file in its data folder, where an engineer can read it later. The log of the previous run
/// is kept, too.
/// </summary>
public sealed class LogFile
{
    /// <summary>The largest file in bytes. An error that repeats itself must not fill the disk.</summary>
    const long MostText = 5_000_000;

    readonly string path;
    long length;

    public LogFile(string folder)
    {
        path = Path.Combine(folder, "log.txt");
        Quietly(() =>
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(path))
                File.Move(path, Path.Combine(folder, "log.previous.txt"), overwrite: true);
        });
        var game = $"{DeviceProperties.UserAgent} {DeviceProperties.OSVersion}";
        Write(LogLevel.Note, $"{DateTime.Now:yyyy-MM-dd} {game}", null);
    }

    public void Write(LogLevel level, string text, Exception? exception)
    {
        var line = $"{DateTime.Now:HH:mm:ss.fff} {level}: {text}{(exception == null ? "" : $"\n{exception}")}\n";
        length += line.Length;
        if (length < MostText)
            Quietly(() => File.AppendAllText(path, line));
    }

    /// <summary>Writes without reporting a failure, because there is no other log to write it to.</summary>
    static void Quietly(Action write)
    {
        try
        {
            write();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
        }
    }
}
