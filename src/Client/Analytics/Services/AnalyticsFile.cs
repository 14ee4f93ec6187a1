using System.Text;

namespace Glyphora.Client;

/// <summary>
/// Writes what a service is told to a file, one line of JSON for each call. A file that can't be written never disturbs
/// the game.
/// </summary>
public sealed class AnalyticsFile(string name)
{
    /// <summary>The largest file in bytes. A full file replaces the single older copy, and a new one begins.</summary>
    public const int MostText = 2_000_000;

    bool isFailing;

    public static string Folder => Path.Combine(Stage.DataFolder, "analytics");

    public string Newer => Path.Combine(Folder, $"{name}.jsonl");

    public string Older => Path.Combine(Folder, $"{name}.previous.jsonl");

    /// <summary>Raised when lines were lost, because the file or the disk was full.</summary>
    public event Action? Forgot;

    public void Write(string kind, string what, Extras? properties = null)
    {
        var line = Json.Write(new
        {
            time = $"{Stage.Current.Calendar.GetUtcNow():yyyy-MM-ddTHH:mm:ss.fff}Z",
            kind,
            name = what,
            properties = properties ?? new Dictionary<string, object?>(),
        });
        try
        {
            Append(Encoding.UTF8.GetBytes(line + '\n'));
            isFailing = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (!isFailing)
                Log.Warning($"The file \"{name}\" of the analytics can't be written now: {exception.Message}");
            isFailing = true;
            Forgot?.Invoke();
        }
    }

    void Append(byte[] line)
    {
        var known = new FileInfo(Newer);
        if (!known.Exists)
            Directory.CreateDirectory(Folder);
        else if (known.Length + line.Length >= MostText)
        {
            File.Move(Newer, Older, overwrite: true);
            Forgot?.Invoke();
        }

        using var file = new FileStream(
            Newer, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.ReadWrite, bufferSize: 0);
        if (file.Length > 0)
        {
            file.Seek(-1, SeekOrigin.End);
            if (file.ReadByte() != '\n')
                file.WriteByte((byte)'\n'); // the last line may be incomplete
        }

        file.Write(line);
    }
}
