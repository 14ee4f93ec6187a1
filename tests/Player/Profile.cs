namespace Glyphora.Player;

/// <summary>Where the played game remembers: the given folder, or one that is gone when the play is over.</summary>
public sealed class Profile(string? given) : IDisposable
{
    const int Tries = 100;

    public string Folder { get; } = given ?? Directory.CreateTempSubdirectory("glyphora-played-").FullName;

    public void Dispose()
    {
        for (var left = given == null ? Tries : 0; left > 0 && Directory.Exists(Folder); left--)
        {
            try
            {
                Directory.Delete(Folder, recursive: true);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(20); // the game server is still closing its files
            }
        }
    }
}
