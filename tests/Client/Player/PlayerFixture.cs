using Glyphora.Client.Storage;

namespace Glyphora.Client.Tests.Players;

/// <summary>A player on a device that remembers, without the rest of the game.</summary>
public abstract class PlayerFixture : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("player-").FullName;

    protected PlayerFixture() => Start();

    protected static Player Me => App.Player;

    protected void Restart()
    {
        PrefsSerializationManager.SaveNow();
        Start();
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Start() => new Stage(seed: 3).RememberIn(folder);
}
