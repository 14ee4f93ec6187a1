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

    public EveryOptionTests()
    {
        session = new(new RealGame(), new("", null), profile.Folder);
        session.Give("company", true);
    }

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
        var script = new Script(session, TextWriter.Null);
        foreach (var line in lines)
            script.Do(line);

        var sources = typeof(SRDebugger_Instantiator).GetMethods(BindingFlags.Static | BindingFlags.Public)
            .Where(method => method.ReturnType == typeof(string) && method.GetParameters().Length == 0);
        Assert.All(sources, source => Assert.NotNull(source.Invoke(null, null)));
    }
}
