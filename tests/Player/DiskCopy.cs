using Microsoft.Data.Sqlite;

namespace Glyphora.Player;

/// <summary>
/// What game and server have stored, as a kill at this moment would leave it. Both may go on meanwhile.
/// </summary>
public sealed class DiskCopy : IDisposable
{
    const string Database = ".db";

    /// <summary>Where the copy is.</summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("glyphora-left-").FullName;

    public DiskCopy(string folder)
    {
        // A file's previous version comes last: it takes the file's place while that is being replaced.
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        foreach (var file in files.OrderBy(file => file.EndsWith(".previous")))
        {
            var target = Path.Combine(Folder, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            if (file.EndsWith(Database))
                CopyDatabase(file, target);
            else if (!file.Contains(Database + "-")) // its unwritten pages are in the copy
                CopyFile(file, target);
        }
    }

    /// <summary>Gives a folder back what it had, and removes everything else from it.</summary>
    public void PutBack(string folder)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        foreach (var file in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(folder, Path.GetRelativePath(Folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target);
        }
    }

    public void Dispose() => Directory.Delete(Folder, recursive: true);

    static void CopyFile(string file, string target)
    {
        try
        {
            File.Copy(file, target);
        }
        catch (FileNotFoundException)
        {
            // it has another name by now
        }
    }

    static void CopyDatabase(string file, string target)
    {
        using var from = new SqliteConnection($"Data Source={file};Pooling=False");
        using var to = new SqliteConnection($"Data Source={target};Pooling=False");
        from.Open();
        to.Open();
        from.BackupDatabase(to);
    }
}
