namespace Glyphora.Client;

/// <summary>
/// Keeps all that the game says of itself in its data folder, where an engineer finds it after the event. The run
/// before this one has a file, too.
/// </summary>
public sealed class LogFile
{
    /// <summary>In bytes. A mistake that repeats itself must not fill the disk.</summary>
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

    /// <summary>Who can't write a log has nobody to tell.</summary>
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
