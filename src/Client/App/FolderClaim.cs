using System.Diagnostics;

namespace Glyphora.Client;

/// <summary>Keeps a second copy of the game out of the data folder: each would undo what the other saves.</summary>
public sealed class FolderClaim : IDisposable
{
    readonly FileStream? file;

    FolderClaim(FileStream? file) => this.file = file;

    /// <param name="patience">A game that is just ending needs a moment to leave.</param>
    /// <returns>Null when another copy is running.</returns>
    public static FolderClaim? Take(string folder, TimeSpan patience)
    {
        var path = Path.Combine(folder, "running");
        for (var watch = Stopwatch.StartNew(); ; Thread.Sleep(50))
        {
            try
            {
                Directory.CreateDirectory(folder);
                return new(new(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None));
            }
            catch (Exception exception) when (exception is UnauthorizedAccessException || !File.Exists(path))
            {
                return new(null); // nothing can be saved here, by nobody
            }
            catch (IOException) when (watch.Elapsed < patience)
            {
                // it may still be on its way out
            }
            catch (IOException)
            {
                return null;
            }
        }
    }

    public void Dispose() => file?.Dispose();
}
