using System.Reflection;
using Glyphora.Debug;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>All that a tester can press and read: a new page is covered as soon as it exists.</summary>
[Trait("Long", "yes")]
public sealed class EveryOptionTests : IDisposable
{
    readonly Profile profile = new(null);
    readonly Session session;

    public EveryOptionTests() => session = new(new RealGame(), new("", null), profile.Folder);

    public void Dispose()
    {
        session.Dispose();
        profile.Dispose();
        session.Errors.Judge();
    }

    /// <summary>In a level of an old player, and with nothing but the stage.</summary>
    [Theory]
    [InlineData("given level 120", "play 2")]
    [InlineData("until \"1\"")]
    public void Every_text_source_returns_text(params string[] lines)
    {
        Play(["given company", .. lines]);
        var sources = typeof(SRDebugger_Instantiator).GetMethods(BindingFlags.Static | BindingFlags.Public)
            .Where(method => method.ReturnType == typeof(string) && method.GetParameters().Length == 0);
        Assert.All(sources, source => Assert.NotNull(source.Invoke(null, null)));
    }

    [Fact]
    public void On_other_devices_there_is_nothing_of_it()
    {
        Play(["given level 60", "lobby", "key f1", "key f12"]);
        var parts = Stage.Current.Scenes.FindAll<Component>(evenInactive: true)
            .Where(part => part.GetType().Assembly == typeof(DebugPanel).Assembly);
        Assert.Empty(parts);
        Assert.Empty(Directory.GetFiles(Stage.DataFolder, "Screenshot*"));
        Assert.Null(Stage.Current.Input.Preview);
        Assert.DoesNotContain("option:", Facts.Names);

        session.Errors.Expect("Nobody keeps this");
        Log.Error("Nobody keeps this.");
        Assert.Equal("", ClientErrors.Text);
    }

    void Play(string[] lines)
    {
        var script = new Script(session, TextWriter.Null);
        foreach (var line in lines)
            script.Do(line);
    }
}
