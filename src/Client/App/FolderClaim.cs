using System.Diagnostics;

namespace Glyphora.Client;

/// <summary>
/// Keeps a second copy of the game out of the data folder: each would undo what the other saves. The second one leaves
/// a call for the first, which the player is looking for.
/// </summary>
public sealed class FolderClaim : IDisposable
{
    readonly FileStream? file;
    readonly string call;

    FolderClaim(FileStream? file, string call) => (this.file, this.call) = (file, call);

    /// <param name="patience">A game that is just ending needs a moment to leave.</param>
    /// <returns>Null when another copy is running.</returns>
    public static FolderClaim? Take(string folder, TimeSpan patience)
    {
        var (path, call) = (Path.Combine(folder, "running"), Path.Combine(folder, "called"));
        var hasCalled = false;
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(50))
        {
            try
            {
                Directory.CreateDirectory(folder);
                return new(new(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None), call);
            }
            catch (Exception exception) when (exception is UnauthorizedAccessException || !File.Exists(path))
            {
                return new(null, call); // nothing can be saved here, by nobody
            }
            catch (IOException)
            {
                if (!hasCalled)
                    File.WriteAllText(call, "");
                hasCalled = true;
                if (watch.Elapsed >= patience)
                    return null;
            }
        }
    }

    /// <summary>Whether another copy has called since this was last asked.</summary>
    public bool HearsCall()
    {
        if (!File.Exists(call))
            return false;

        try
        {
            File.Delete(call);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false; // the other copy is still writing it
        }
    }

    public void Dispose() => file?.Dispose();
}
