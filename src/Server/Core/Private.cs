namespace Glyphora.Server;

/// <summary>
/// Keeps from the machine's other users what they mustn't read: device ids, which are the players' keys, and the codes
/// in their mail.
/// </summary>
static class Private
{
    const UnixFileMode OwnersFile = UnixFileMode.UserRead | UnixFileMode.UserWrite;
    const UnixFileMode OwnersFolder = OwnersFile | UnixFileMode.UserExecute;

    /// <summary>Makes a folder. One that was there before keeps its rights: other users may keep files in it.</summary>
    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path); // on Windows, it lies in the user's own folder
        else
            Directory.CreateDirectory(path, OwnersFolder);
    }

    /// <summary>Writes a file that only its owner can read. After a crash, it is the old one or the new.</summary>
    public static void Write(string path, string text)
    {
        var beside = path + ".new";
        MakeFile(beside);
        File.WriteAllText(beside, text);
        File.Move(beside, path, overwrite: true);
    }

    /// <summary>Makes a file that only its owner can read, or closes an existing one to the others.</summary>
    public static void MakeFile(string path)
    {
        if (OperatingSystem.IsWindows())
            return;

        using (new FileStream(path, new FileStreamOptions
        {
            Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, Share = FileShare.ReadWrite,
            UnixCreateMode = OwnersFile,
        }))
            File.SetUnixFileMode(path, OwnersFile);
    }
}
