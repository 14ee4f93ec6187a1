using System.Diagnostics;

namespace Glyphora.Client;

/// <summary>
/// Makes sure that only one copy of the game uses the data folder, as two would overwrite each other's data. A second
/// copy leaves a file, a "call", with the link that started it, and ends. The copy that has the folder reads the calls.
/// So a link is opened exactly once, even if the first copy is just ending.
/// </summary>
public sealed class FolderClaim : IDisposable
{
    const string CallPrefix = "called-";

    static readonly TimeSpan BetweenLooks = TimeSpan.FromSeconds(0.2);

    readonly FileStream? file;
    readonly string folder;
    readonly HashSet<string> heard = [];
    long lastLook;
    Call? own;

    FolderClaim(FileStream? file, string folder, string link)
    {
        this.file = file;
        this.folder = folder;
        own = link == "" ? null : new(NewId(), link);
    }

    /// <param name="Link">The link that started the second copy; empty if it was started without one.</param>
    public sealed record Call(string Id, string Link);

    /// <param name="patience">How long to wait for a copy that may just be ending.</param>
    /// <param name="link">The link that started this copy.</param>
    /// <returns>Null when another copy is running.</returns>
    public static FolderClaim? Take(string folder, TimeSpan patience, string link = "")
    {
        var path = Path.Combine(folder, "running");
        string? call = null;
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(50))
        {
            if (call != null && !File.Exists(call))
                return null; // the other copy has read it

            try
            {
                Directory.CreateDirectory(folder);
                var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
                return new(file, folder, call == null ? link : ""); // a link that was left as a call is read from there
            }
            catch (IOException exception) when (TellsOfLock(exception))
            {
                call ??= LeaveCall(folder, link);
                if (watch.Elapsed < patience)
                    continue;

                if (call != null)
                    Delete(call);
                return null;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return new(null, folder, link); // no copy can save anything here
            }
        }
    }

    /// <summary>The calls since the last time, in their order. Each comes once.</summary>
    public IReadOnlyList<Call> HearCalls()
    {
        if (own is { } first)
        {
            own = null;
            return [first];
        }

        if (Stopwatch.GetElapsedTime(lastLook) < BetweenLooks || !Directory.Exists(folder))
            return [];

        lastLook = Stopwatch.GetTimestamp();
        var calls = Directory.GetFiles(folder, $"{CallPrefix}*").Order(StringComparer.Ordinal);
        return [.. calls.Select(Read).OfType<Call>()];
    }

    /// <summary>
    /// Deletes a call when its link is stored elsewhere. Until then, a copy that starts after a crash reads it again.
    /// </summary>
    public void Forget(Call call) => Delete(Path.Combine(folder, CallPrefix + call.Id));

    public void Dispose() => file?.Dispose();

    /// <summary>Makes an id. Sorted ids are in the order of time.</summary>
    static string NewId() => $"{Guid.CreateVersion7():N}";

    /// <summary>
    /// Whether the error says that another copy has the file. The number depends on the system: 32 on Windows, 11 on
    /// Linux, 35 on macOS.
    /// </summary>
    static bool TellsOfLock(IOException exception) => (exception.HResult & 0xFFFF) is 32 or 11 or 35;

    /// <summary>Leaves a call. The file gets its name only when it is complete.</summary>
    /// <returns>The file's path; null when the disk is full, or the folder can't be written to.</returns>
    static string? LeaveCall(string folder, string link)
    {
        var id = NewId();
        var (draft, call) = (Path.Combine(folder, $"calling-{id}"), Path.Combine(folder, CallPrefix + id));
        try
        {
            File.WriteAllText(draft, link);
            File.Move(draft, call);
            return call;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Delete(draft);
            return null;
        }
    }

    static void Delete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // A call that stays is read once by each copy, which remembers it.
        }
    }

    Call? Read(string path)
    {
        var id = Path.GetFileName(path)[CallPrefix.Length..];
        try
        {
            return heard.Contains(id) ? null : new(id, File.ReadAllText(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null; // the copy that left it has deleted it
        }
        finally
        {
            heard.Add(id);
        }
    }
}
