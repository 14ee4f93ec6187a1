using System.Diagnostics;

namespace Glyphora.Client;

/// <summary>
/// Keeps a second copy of the game out of the data folder: each would undo what the other saves. The second one leaves
/// a call for the first, with the link that it was started by. Whoever has the folder hears the calls, so that a link
/// is opened exactly once, also when the first copy is just ending.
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
        (this.file, this.folder) = (file, folder);
        own = link == "" ? null : new(NewId(), link);
    }

    /// <param name="Link">Empty when the player has only looked for the game.</param>
    public sealed record Call(string Id, string Link);

    /// <param name="patience">A game that is just ending needs a moment to leave.</param>
    /// <param name="link">What the player has opened this copy by.</param>
    /// <returns>Null when another copy is running.</returns>
    public static FolderClaim? Take(string folder, TimeSpan patience, string link = "")
    {
        var path = Path.Combine(folder, "running");
        string? call = null;
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(50))
        {
            if (call != null && !File.Exists(call))
                return null; // it was heard

            try
            {
                Directory.CreateDirectory(folder);
                var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
                return new(file, folder, call == null ? link : ""); // else it hears its own call
            }
            catch (IOException exception) when (TellsOfLock(exception))
            {
                call ??= LeaveCall(folder, link);
                if (watch.Elapsed < patience)
                    continue;

                if (call != null)
                    File.Delete(call);
                return null;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                return new(null, folder, link); // nothing can be saved here, by nobody
            }
        }
    }

    /// <summary>The calls since this was last asked, in their order. Each comes once.</summary>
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

    /// <summary>Its link is safe elsewhere. Until then a copy that comes after a crash hears it again.</summary>
    public void Forget(Call call)
    {
        try
        {
            File.Delete(Path.Combine(folder, CallPrefix + call.Id));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // This copy knows that it has heard it.
        }
    }

    public void Dispose() => file?.Dispose();

    /// <summary>In the order of time.</summary>
    static string NewId() => $"{Guid.CreateVersion7():N}";

    /// <summary>The number of the error is the system's own: 32 on Windows, 11 on Linux, 35 on macOS.</summary>
    static bool TellsOfLock(IOException exception) => (exception.HResult & 0xFFFF) is 32 or 11 or 35;

    /// <summary>It appears with its text.</summary>
    /// <returns>Null when the disk is full.</returns>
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
        catch (IOException)
        {
            File.Delete(draft);
            return null;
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
            return null; // its copy has given up
        }
        finally
        {
            heard.Add(id);
        }
    }
}
