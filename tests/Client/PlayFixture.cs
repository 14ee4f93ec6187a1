using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>
/// The real game with its server, played by the commands of a script. An error in the log that the test didn't expect
/// fails it.
/// </summary>
[Trait("Long", "yes")]
public abstract class PlayFixture : IDisposable
{
    readonly Profile profile = new(null);
    readonly Script script;

    protected PlayFixture(string? product = null)
    {
        Session = new(new RealGame(), new("", null, product), profile.Folder);
        script = new(Session, TextWriter.Null);
    }

    protected Session Session { get; }

    /// <summary>Where the game remembers. It is gone when the test is over.</summary>
    protected string Folder => profile.Folder;

    public void Dispose()
    {
        Session.Dispose();
        profile.Dispose();
        Session.Errors.Judge();
    }

    protected void Do(params string[] commands) => script.Do(commands);
}
