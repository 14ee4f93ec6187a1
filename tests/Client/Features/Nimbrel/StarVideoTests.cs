using Glyphora.Client.Features.Nimbrel;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>A video for stars takes a moment to come: the game looks for a network first.</summary>
[Trait("Long", "yes")]
public sealed class StarVideoTests : IDisposable
{
    readonly Profile profile = new(null);
    readonly Session session;

    public StarVideoTests() => session = new(new RealGame(), new("", null, Product: "Nimbrel"), profile.Folder);

    public void Dispose()
    {
        session.Dispose();
        profile.Dispose();
    }

    [Theory]
    [InlineData(true, 108)]
    [InlineData(false, 8)]
    public void The_first_choice_after_a_level_is_the_only_one(bool isVideo, int stars)
    {
        Do("given level 9", "given board AABB/CCDD", "until Play", "wait 1", "tap Play", "until Board", "wait 2",
            "clear", "until \"LEVEL 9 COMPLETE!\"", "wait 1");
        var video = session.Stage.Scenes.FindAll<StarVideo>().Single();
        if (isVideo)
            video.Choose(isOnline: true);
        Do("tap \"+8\"");
        if (!isVideo)
            video.Choose(isOnline: true);
        Do(isVideo ? "expect ad video" : "expect ad none", "until \"•LEVEL 10•\"", $"expect stars {stars}");
    }

    void Do(params string[] lines)
    {
        foreach (var line in lines)
            new Script(session, TextWriter.Null).Do(line);
        session.Errors.Judge();
    }
}
